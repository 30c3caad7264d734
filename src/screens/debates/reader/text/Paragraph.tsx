/*
 * Draws one paragraph of a debate, in two stages. At first it is plain text in a box of guessed
 * height; once it comes near the view, it is replaced by the full version with page label,
 * interjection, body, tools, notes and quotation mark. The outer element stays the same through
 * both and carries the attributes by which other code finds the paragraph, so scrolling to it
 * works before the full version is drawn.
 */
import type { DebateContentItem } from '@contract/debates';
import { isBodyParagraph, isRuleLine } from '@core/debates/paragraphs';
import { memo, useEffect, useRef, useState } from 'react';
import { ScriptureText } from '@/scripture/links/ScriptureText';
import { whenNear } from '@/utils/whenNear';
import type { Place } from '../places/places';
import { QuotationMark } from '../places/QuotationMark';
import { useTabInView } from './context';
import { InferredNote } from './InferredNote';
import { inferredPageNote } from './inferredFacts';
import { ParagraphBody } from './ParagraphBody';
import { ParagraphTools } from './ParagraphTools';
import styles from './text.module.css';

interface Props {
  item: DebateContentItem;
  index: number;
  /**
   * The page that the label is compared with, so that it isn't repeated on every paragraph of a
   * page.
   */
  pageBefore: DebateContentItem['pageStart'];
  /** Set where the user was brought to this paragraph. */
  shown: Place | null;
  isGlowing: boolean;
}

/** Far from the view it is nothing but its text, for the browser's own search. */
export const Paragraph = memo((props: Props) => {
  const { item, index, isGlowing } = props;
  const element = useRef<HTMLDivElement>(null);
  // Goes from false to true and not back: a paragraph once drawn in full stays so when it is
  // scrolled away.
  const [isNear, setNear] = useState(false);
  useEffect(() => {
    // What is returned here serves as the effect's cleanup, which runs on unmounting and when the
    // state changes.
    if (!isNear && element.current) return whenNear(element.current, () => setNear(true));
  }, [isNear]);

  const { text = '', annotations = [] } = item;
  return (
    <div
      ref={element}
      className={styles.paragraph}
      style={{ containIntrinsicBlockSize: `auto ${guessedLines(item)}lh` }}
      data-debate-para={index}
      data-block-group=""
      data-align={item.align}
      data-quoted={item.quoted ? '' : undefined}
      data-glowing={isGlowing ? '' : undefined}
    >
      {isNear ? (
        <WholeParagraph {...props} />
      ) : (
        <p>{[text, ...annotations.map(({ note }) => note)].join('\n')}</p>
      )}
    </div>
  );
});

function WholeParagraph({ item, index, pageBefore, shown }: Props) {
  const { tab } = useTabInView();
  // The default scheme here reaches the notes; the body gets the item and reads the scheme from it
  // without this default.
  const { text = '', timestamp, annotations = [], refScheme = 'old-print', placesMeant } = item;
  return (
    <>
      <PageLabel item={item} pageBefore={pageBefore} />
      <Interjection item={item} />
      {timestamp && <small>{timestamp} </small>}
      {isRuleLine(text) ? (
        <hr data-testid="debate-rule" />
      ) : (
        <ParagraphBody item={item} index={index}>
          {isBodyParagraph(item, tab) && <ParagraphTools item={item} index={index} />}
        </ParagraphBody>
      )}
      {annotations.map(({ keyword, note, at }) => (
        <p key={`${at} ${keyword} ${note}`} className={styles.annotation}>
          <b>Note: {keyword}</b>{' '}
          <ScriptureText text={note} style={INHERIT} scheme={refScheme} placesMeant={placesMeant} />
        </p>
      ))}
      {shown?.quotation && <QuotationMark place={shown} />}
    </>
  );
}

/** How high the paragraph stands until it has been laid out. */
export function guessedLines({ text, annotations = [] }: DebateContentItem): number {
  // In line heights: 400 letters with two notes give 1 + 5 + 2 = 8.
  return 1 + (text?.length ?? 0) / LETTERS_IN_LINE + annotations.length;
}

const LETTERS_IN_LINE = 80;
/**
 * One object for all notes, so the style prop keeps its identity between renders.
 */
const INHERIT = { fontFamily: 'inherit' };

function PageLabel({ item, pageBefore }: Pick<Props, 'item' | 'pageBefore'>) {
  const { debate } = useTabInView();
  const { pageStart, pageEnd } = item;
  // Compared as strings, so that 12 and "12" count as the same page.
  if (!pageStart || String(pageStart) === String(pageBefore)) return null;
  // A paragraph from page 12 to 13 reads "pp. 12-13"; one that ends where it starts reads "p. 12".
  const runsOn = pageEnd && String(pageEnd) !== String(pageStart);
  const inferred = inferredPageNote(debate, pageStart);
  return (
    <span className={styles.page}>
      {runsOn ? `pp. ${pageStart}-${pageEnd}` : `p. ${pageStart}`}
      {inferred && <InferredNote note={inferred} testId="debate-inferred-page" />}
    </span>
  );
}

function Interjection({ item: { interjection } }: Pick<Props, 'item'>) {
  if (!interjection?.speaker) return null;
  const { speaker, kind } = interjection;
  // A speaker given as "Audience" would only repeat the sentence, so brackets are added for other
  // names alone.
  const who = speaker === 'Audience' ? '' : ` (${speaker})`;
  return (
    <p className={styles.interjection} data-testid="debate-interjection">
      {kind === 'audience' ? `Interjection from the audience${who}` : `Interjection by ${speaker}`}
    </p>
  );
}
