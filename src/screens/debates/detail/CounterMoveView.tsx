/*
 * Shows one counter-move against the background of its family, the counter-moves that share its
 * name. The family gives the count of outcomes, the debates, the notes and the verses; the title,
 * the remark and the quotation are the tag's own. The verse the user came from is used apart from
 * these, for the outcome block and to find related lexical pivots.
 */
import type { DebateTag } from '@contract/debates';
import { plural } from '@core/text/plural';
import { OutcomeBlock } from '@/shared/debates/marks/OutcomeBlock';
import { debateTags } from '@/shared/debates/verifier';
import cards from '../cards.module.css';
import { outcomeClass, outcomeCount, tagsOnVerse, tagsUnder } from '../corpus';
import { TagNote, TagWords } from '../TagWords';
import { counterMoveTone, TONE_COLORS, toneStyle } from '../tones';
import { DetailSection, SourceDebateLink, VerbatimQuote, VerseChips } from './blocks';
import { type DetailProps, useDetail } from './detailContext';
import styles from './PassageDetail.module.css';

const LONGEST_TITLE = 140;

/** An objection, and how it fared wherever it was made. */
export function CounterMoveView({ tag }: DetailProps) {
  const { nav } = useDetail();
  const { detailVerseRef } = nav;
  const index = debateTags();
  const family = familyOf(tag);
  // Each debate counts once, in the order in which the family names them. Tags without a debate
  // are dropped, or they would add one to the number: the ids a, b, a and undefined make two
  // debates.
  const debates = [...new Set(family.map(({ debateId }) => debateId).filter(Boolean))];
  // `flatMap` filters and maps in one go: a tag without notes on its outcome gives an empty array,
  // which vanishes. The `id` stays with the text as its key.
  const notes = family.flatMap(({ id, outcomeEvidence }) =>
    outcomeEvidence?.notes ? { id, text: outcomeEvidence.notes } : [],
  );
  // These come from the whole family, so there can be more of them than this tag cites.
  const verses = [...new Set(family.flatMap(({ verseRefs = [] }) => verseRefs))];
  // Looks only at the verse the user came from, not at all of `verses`, though `tagsOnVerse` also
  // brings in tags on ranges that overlap it.
  const pivots = tagsOnVerse(index, detailVerseRef).filter(
    ({ category }) => category === 'lexical-pivot',
  );
  const tone = counterMoveTone(tag.outcome);
  // Never empty: a tag with no outcome falls under 'open' and a withheld one under 'withheld', so
  // these form groups of their own in the badge and the outcome block. If this tag is the only
  // 'open' one in a family of four, the badge counts 1× of 4.
  const outcome = outcomeClass(tag);
  // The tagged words then stand where the name would. A tag with no `_withheld` list keeps its
  // name.
  const isNameWithheld = tag._withheld?.includes('counterMoveName');

  return (
    <>
      <div className={cards.card} style={toneStyle(tone)}>
        <span className={cards.badge}>{outcomeCount(outcome, family)}</span> in{' '}
        {plural(debates.length, 'debate')}
        <div className={styles.large}>
          {isNameWithheld ? <TagWords tag={tag} max={LONGEST_TITLE} /> : tag.counterMoveName}
        </div>
        <TagNote tag={tag} />
        <OutcomeBlock
          tags={family.filter((other) => outcomeClass(other) === outcome)}
          verseRef={detailVerseRef}
          color={TONE_COLORS[tone].text}
        />
      </div>
      <div className={styles.mainAndSide}>
        <div>
          {notes.length > 0 && (
            <DetailSection title="How it played out">
              {notes.map(({ id, text }) => (
                <p key={id} className={styles.ruled}>
                  {text}
                </p>
              ))}
            </DetailSection>
          )}
          <DetailSection title="Verbatim from primary source">
            <VerbatimQuote tag={tag} />
          </DetailSection>
        </div>
        <div>
          <DetailSection title={`Source debates (${debates.length})`}>
            <ul className={styles.list}>
              {debates.map((id) => {
                // A debate gets one link however often the move was made in it, and its first tag
                // in the family stands for it. There is always one, as the ids were taken from the
                // family; the test after it is for the type.
                const first = family.find(({ debateId }) => debateId === id);
                return <li key={id}>{first && <SourceDebateLink tag={first} from={tag} />}</li>;
              })}
            </ul>
          </DetailSection>
          {verses.length > 0 && (
            <DetailSection title={`Cited at ${plural(verses.length, 'verse')}`}>
              <VerseChips refs={verses} />
            </DetailSection>
          )}
          {pivots.length > 0 && (
            <DetailSection title="Related lexical pivots">
              {pivots.map(({ id, originalWord, assertedSense }) => (
                <p key={id} className={styles.ruled}>
                  <span lang="grc" className={cards.greek}>
                    {originalWord}
                  </span>
                  <br />
                  {assertedSense}
                </p>
              ))}
            </DetailSection>
          )}
        </div>
      </div>
    </>
  );
}

/** Every objection of the same name. One without a name stands alone. */
function familyOf(tag: DebateTag): DebateTag[] {
  // Names have to be equal to the letter. Nameless tags are compared by `id` instead, because
  // undefined equals undefined and would throw them all into one family.
  const name = tag.counterMoveName;
  return tagsUnder(debateTags(), 'byCategory', 'counter-move').filter((other) =>
    name ? other.counterMoveName === name : other.id === tag.id,
  );
}
