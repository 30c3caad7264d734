/*
 * Presents a disputed word with the senses claimed for it, a bar, and an explanation. One function
 * picks the most telling tag among candidates; the panel takes such a pivot together with the tags
 * to count. The bar rests on the tags of the pivot's debate and claim that have a side, while the
 * senses and the explanation come from the pivot alone.
 */
import '@/scripture/originalFonts.css';
import type { DebateTag } from '@contract/debates';
import { tagProposition } from '@core/debates/dialecticModel';
import type { ReactNode } from 'react';
import { Quotation } from '@/kit/Quotation';
import { MachineAssessedBadge, VerifierNote } from '@/shared/debates/marks/VerifierNote';
import { displaySpeaker } from '@/shared/debates/speakerNames';
import { hasWithheld } from '@/shared/debates/verifier';
import cards from '../../cards.module.css';
import { toneStyle } from '../../tones';
import styles from './Analysis.module.css';
import { useAnalysis } from './analysisContext';
import { SourceLink } from './Card';

/**
 * Describes how the share below is worked out, so it must change along with that sum.
 */
const MACHINE_NOTE =
  'Computed by software from the share of affirmative-side tags that cite this verse; it is not a lexicon finding and has not been reviewed.';

/** The tag that says most of the disputed word. */
export function findPivot(pivots: readonly DebateTag[]): DebateTag | undefined {
  // Each pass asks for less than the one before: word with both senses, word with the asserted
  // sense, word alone, then whatever comes first. A complete tag thus wins over an earlier one
  // that has just the word. An empty list gives undefined.
  return (
    pivots.find((pivot) => pivot.originalWord && pivot.assertedSense && pivot.contestedSense) ??
    pivots.find(({ originalWord, assertedSense }) => originalWord && assertedSense) ??
    pivots.find(({ originalWord }) => originalWord) ??
    pivots[0]
  );
}

/** Those who affirm one claim may deny another. */
function isOnSameClaim(tag: DebateTag, pivot: DebateTag): boolean {
  // The debate has to match as well, since the same proposition may be argued elsewhere with the
  // sides differently filled.
  return tag.debateId === pivot.debateId && tagProposition(tag) === tagProposition(pivot);
}

/** A word of the verse over whose sense the debaters fought. */
export function LexicalPivotPanel({ pivot, tags }: { pivot: DebateTag; tags: DebateTag[] }) {
  const { verseRef, openPassageDetail } = useAnalysis();
  const { id, originalWord, transliteration, strongs } = pivot;
  const mode = pivot.argumentMode?.replaceAll('-', ' ');
  // Tags without a side count neither for nor against. Of five tags on the claim, two without a
  // side and two affirmative, the share is 2 of 3, and the bar shows 67%.
  const sides = tags.filter((tag) => tag.side && isOnSameClaim(tag, pivot));
  const affirmative = sides.filter(({ side }) => side === 'affirmative');
  // One man's mark settles nothing.
  const isCounted = sides.length > 1;
  // A speaker with several affirmative tags is named once, though each of his tags counts in the
  // share.
  const names = [...new Set(affirmative.map(displaySpeaker))].join(' and ');
  return (
    <section>
      <h3>
        Lexical pivot
        {originalWord && (
          <>
            {' · '}
            <span lang="grc" className={cards.greek}>
              {originalWord}
            </span>
          </>
        )}
        {transliteration && <small> ({transliteration})</small>}
      </h3>
      <div className={styles.box}>
        <div className={styles.line}>
          <span lang="grc" className={styles.word}>
            {originalWord}
          </span>
          <span className={`${cards.muted} ${styles.atEnd}`}>
            {strongs && `Strong's ${strongs} · `}
            {mode || 'lexical disputation'}
          </span>
        </div>
        <Sense of={displaySpeaker(pivot)} sense={pivot.assertedSense} />
        <Sense of={pivot.targetSpeaker} sense={pivot.contestedSense} />
        <ConfidenceBar confidence={isCounted ? affirmative.length / sides.length : 0} />
        <div className={styles.line} data-testid="lexical-machine">
          <MachineAssessedBadge what={MACHINE_NOTE} />
          <small className={cards.muted}>
            The bar counts marks in this debate, and does not say which sense is right:{' '}
            {isCounted
              ? `${affirmative.length} of the ${sides.length} on this verse and claim are by the side that affirmed the printed question of the debate${names && ` (${names})`}. It shows no less than a half.`
              : 'fewer than two on this verse have a side, and so it stands at a half.'}
          </small>
        </div>
        <VerifierNote tag={pivot} />
        <p>{explanation(pivot)}</p>
        <div className={cards.pills} style={toneStyle('blue')}>
          <SourceLink
            label="lexicon entry"
            onClick={() => openPassageDetail('lexical-pivot', id, pivot.verseRefs?.[0] ?? verseRef)}
          />
          {mode && <span className={cards.pill}>{mode}</span>}
        </div>
      </div>
    </section>
  );
}

/** What the word meant to one of them, as we put it. */
function Sense({ of, sense }: { of?: string; sense?: string }) {
  // A missing sense draws nothing. A sense whose holder is unknown is put as the other reading,
  // without a name.
  return sense && <p>{of ? `${of} took it as: ${sense}` : `The other reading: ${sense}`}</p>;
}

/**
 * Notes on the tag come first, then its quoted words if something was withheld from it, and last a
 * sentence made up from the two senses. In that sentence a dash stands for a sense that is absent.
 */
function explanation(pivot: DebateTag): ReactNode {
  const { notes, verbatimText, assertedSense = '—', contestedSense = '—' } = pivot;
  if (notes) return notes;
  // The words are credited to whoever is recorded as having said them, and to the tag's speaker
  // when nobody is.
  if (hasWithheld(pivot) && verbatimText)
    return <Quotation words={verbatimText} by={pivot.wordsBy ?? displaySpeaker(pivot)} />;
  return `The asserted sense (${assertedSense}) is disputed against the contested reading (${contestedSense}). The minority position is indexed in the counter-move panel.`;
}

/**
 * Must stay in rising order, because the first band whose limit is not below the value is taken.
 */
const BANDS = [
  { name: 'idiosyncratic', upTo: 0.33 },
  { name: 'contested', upTo: 0.66 },
  { name: 'settled', upTo: 1 },
];

function ConfidenceBar({ confidence: share }: { confidence: number }) {
  // Held between 0.5 and 0.95, so a few marks never look like certainty: 1 of 4 is drawn as 50%
  // and contested, 3 of 3 as 95% and settled. The 0 passed for too few marks also becomes 0.5, as
  // the text under the bar says; change the lower bound and that text together.
  const confidence = Math.min(0.95, Math.max(0.5, share));
  const band = BANDS.find(({ upTo }) => confidence <= upTo);
  return (
    <div className={styles.confidence} style={toneStyle('teal')}>
      <div>
        <div style={{ width: `${Math.round(100 * confidence)}%` }} />
      </div>
      {BANDS.map(({ name }) => (
        <small key={name} data-active={name === band?.name}>
          {name}
        </small>
      ))}
    </div>
  );
}
