/*
 * Shows a tag from its own fields, without looking up others: a card in the tone of its category,
 * then the annotation and the quotation beside the source and the verses. The annotation and the
 * verses lose their whole section when there are none, whereas the quotation and the source keep
 * their headings.
 */
import { categoryName } from '@/shared/debates/categories';
import cards from '../cards.module.css';
import { categoryTone, toneStyle } from '../tones';
import { DetailSection, SourceDebateLink, SpeakerLine, VerbatimQuote, VerseChips } from './blocks';
import type { DetailProps } from './detailContext';
import styles from './PassageDetail.module.css';

/** A tag by itself, whatever it marks. */
export function CorpusTagView({ tag }: DetailProps) {
  // A tag without `verseRefs` counts as citing none, so the length can be tested directly. The
  // source link gets this tag both as `tag` and as `from`, since no other is involved.
  const { category, notes, debateId, verseRefs = [] } = tag;
  return (
    <>
      <div className={cards.card} style={toneStyle(categoryTone(category))}>
        <span className={`${cards.badge} ${cards.capitals}`}>{categoryName(category)}</span>
        <SpeakerLine tag={tag} unnamed="Unattributed" />
      </div>
      <div className={styles.mainAndSide}>
        <div>
          {notes && <DetailSection title="Annotation">{notes}</DetailSection>}
          <DetailSection title="Verbatim from source">
            <VerbatimQuote tag={tag} />
          </DetailSection>
        </div>
        <div>
          <DetailSection title="Source">
            {debateId && <SourceDebateLink tag={tag} from={tag} />}
          </DetailSection>
          {verseRefs.length > 0 && (
            <DetailSection title="Verses cited">
              <VerseChips refs={verseRefs} />
            </DetailSection>
          )}
        </div>
      </div>
    </>
  );
}
