/*
 * Shows a disputed word with the asserted and the contested sense, its source quotation, and the
 * other places where the same word was disputed. The instances are looked up once, by the word and
 * the verse in the navigation data. Both the verses and the list of other instances in the side
 * column are derived from them, and either section is left out when empty.
 */
import '@/scripture/originalFonts.css';
import type { DebateTag } from '@contract/debates';
import { plural } from '@core/text/plural';
import { displaySpeaker } from '@/shared/debates/speakerNames';
import { debateTags } from '@/shared/debates/verifier';
import cards from '../cards.module.css';
import { tagsOnVerse, tagsUnder } from '../corpus';
import { toneStyle } from '../tones';
import { DetailSection, SpeakerLine, VerbatimQuote, VerseChips } from './blocks';
import { type DetailProps, useDetail } from './detailContext';
import styles from './PassageDetail.module.css';

/** A disputed word, with what each side took it to mean. */
export function LexicalPivotView({ tag }: DetailProps) {
  const { originalWord, transliteration, strongs, notes } = tag;
  const instances = instancesOf(tag, useDetail().nav.detailVerseRef);
  // The tag on view is dropped here and not in instancesOf, because its own verses still belong in
  // the list below.
  const others = instances.filter(({ id }) => id !== tag.id);
  // Instances often share a verse. The Set keeps the first of each reference in order of
  // appearance, which also keeps the React keys of VerseChips distinct.
  const verses = [...new Set(instances.flatMap(({ verseRefs = [] }) => verseRefs))];
  return (
    <>
      <div className={`${cards.card} ${styles.word}`} style={toneStyle('gray')}>
        <div className={styles.dated}>
          <span lang="grc" className={cards.greek}>
            {originalWord}
          </span>
          <i>{transliteration}</i>
          {strongs && <span>Strong's {strongs}</span>}
        </div>
        <div className={styles.senses}>
          <Sense title="Asserted sense" sense={tag.assertedSense} of={displaySpeaker(tag)} />
          <Sense title="Contested sense" sense={tag.contestedSense} of={tag.targetSpeaker} />
        </div>
      </div>
      <div className={styles.mainAndSide}>
        <div>
          {notes && <DetailSection title="Argument context">{notes}</DetailSection>}
          <DetailSection title="Verbatim from source">
            <VerbatimQuote tag={tag} />
          </DetailSection>
        </div>
        <div>
          {verses.length > 0 && (
            <DetailSection title={`Disputed at ${plural(verses.length, 'verse')}`}>
              <VerseChips refs={verses} />
            </DetailSection>
          )}
          {others.length > 0 && (
            <DetailSection title={plural(others.length, 'other instance')}>
              {others.map((other) => (
                <div key={other.id} className={styles.ruled}>
                  <SpeakerLine tag={other} />
                  {other.verseRefs?.join(', ')}
                </div>
              ))}
            </DetailSection>
          )}
        </div>
      </div>
    </>
  );
}

/**
 * The line naming who took it so needs both a sense and a name. Without a sense a dash is shown
 * alone, even if the speaker is known.
 */
function Sense({ title, sense, of }: { title: string; sense?: string; of?: string }) {
  return (
    <div>
      <div className={cards.capitals}>{title}</div>
      {sense || '—'}
      {sense && of && <div className={cards.muted}>So {of} took it</div>}
    </div>
  );
}

/** Where the word was disputed on the verse on view; else the tag alone. */
function instancesOf(tag: DebateTag, verseRef?: string): DebateTag[] {
  const index = debateTags();
  // Only ids are kept, so that the pivots below can be tested against the verse without searching
  // its tags again for each.
  const ofVerse = new Set(tagsOnVerse(index, verseRef).map(({ id }) => id));
  const pivots = tagsUnder(index, 'byCategory', 'lexical-pivot');
  // The word must be non-empty as well as equal, or pivots that record no word would count as
  // instances of one another.
  const found = pivots.filter(
    ({ id, originalWord }) => originalWord && originalWord === tag.originalWord && ofVerse.has(id),
  );
  // The tag itself can be missing from what is found, if it does not cite the verse but others
  // with its word do. The fallback searches the pivots only, so a tag of another category gives an
  // empty list, and the page then shows neither verses nor other instances.
  return found.length > 0 ? found : pivots.filter(({ id }) => id === tag.id);
}
