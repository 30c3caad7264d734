/*
 * Lays a paragraph's text out as ordinary paragraphs and numbered lists, and draws each stretch
 * with its links and editorial notes. Stretches are passed down as offsets into the whole text and
 * not as cut strings, so that what is drawn can still be located in the paragraph. Each block also
 * carries what is needed to cite words copied from it.
 */
import type { DebateContentItem } from '@contract/debates';
import { splitParagraphLists } from '@core/debates/numberedPoints';
import { asPrinted } from '@core/printed';
import { capitalize } from '@core/text/capitalize';
import { oneLine } from '@core/text/oneLine';
import { cutAtSpans, spanOf } from '@core/text/spans';
import type { ReactNode } from 'react';
import { citationLine, citedTabTitle } from '@/shared/debates/records';
import { citedByWords } from '@/shared/library/citations/citedAs';
import { inOrder } from '@/utils/inOrder';
import { DialecticalAnchoredText } from '../../guide/anchors/DialecticalAnchoredText';
import { useTabInView } from './context';
import { InferredNote } from './InferredNote';
import styles from './text.module.css';

/** Letters that an editor supplied: "[eter]". */
const EDITORIAL_BRACKET = /\[[A-Za-z][A-Za-z.'’\s]{0,5}\]/g;

interface Props {
  item: DebateContentItem;
  index: number;
  /** The tools, which follow the last word. */
  children?: ReactNode;
}

/** A paragraph's text, with the points that it numbers as lists. */
export function ParagraphBody({ item, index, children }: Props) {
  const { debate, tab } = useTabInView();
  const { text = '' } = item;
  // Takes the words later and builds the citation for just those; line breaks in them are
  // flattened first.
  const cited = citedByWords((words) =>
    citationLine({
      debate,
      item,
      sessionTitle: citedTabTitle(tab),
      paraIndex: index,
      words: asPrinted(oneLine(words)),
    }),
  );
  const range = (start: number, end: number) => (
    <Range item={item} index={index} start={start} end={end} />
  );
  // Blank stretches between lists would become empty paragraphs, and a blank one at the end would
  // take the tools away from the last visible word. The offsets of the others don't change.
  const segments = splitParagraphLists(text).filter(
    (it) => it.type === 'list' || text.slice(it.start, it.end).trim(),
  );
  return segments.map((segment, at) => {
    // Belongs to the last segment alone; in a list it goes into the last point.
    const tools = at === segments.length - 1 && children;
    if (segment.type === 'text') {
      return (
        <p key={segment.start} {...cited}>
          {range(segment.start, segment.end)}
          {tools}
        </p>
      );
    }
    const { items, kind, start } = segment;
    return (
      <ol
        key={`list ${items[0]?.start}`}
        type={kind === 'roman' ? 'I' : undefined}
        start={kind === 'roman' ? 1 : start}
        className={styles.points}
        {...cited}
      >
        {items.map((point) => (
          <li key={point.start}>
            {range(point.start, point.end)}
            {point === items.at(-1) && tools}
          </li>
        ))}
      </ol>
    );
  });
}

/** A stretch of the text. What the editor supplied in it tells so. */
function Range(props: { item: DebateContentItem; index: number; start: number; end: number }) {
  const { item, index, start, end } = props;
  const { debate, tabIndex, focusTagId } = useTabInView();
  const { text = '', refScheme, placesMeant, editorialNote: note } = item;
  const draw = (from: number, to: number) => (
    <DialecticalAnchoredText
      key={from}
      text={text}
      range={[from, to]}
      refScheme={refScheme}
      placesMeant={placesMeant}
      debateId={debate.id}
      sessionIndex={tabIndex}
      paragraphIndex={index}
      focusTagId={focusTagId}
    />
  );
  // Without a note there is nothing to tell about the brackets, so they are drawn as ordinary
  // text.
  if (!note) return draw(start, end);

  // Found in the cut stretch, so these spans count from its beginning and not from the
  // paragraph's.
  const supplied = [...text.slice(start, end).matchAll(EDITORIAL_BRACKET)].map(spanOf);
  let at = start;
  return inOrder(
    cutAtSpans(text.slice(start, end), supplied).map((piece) => {
      // Turns lengths back into offsets of the whole text, which needs the pieces in order and
      // without gaps. For "P[eter] said" starting at 100, the pieces are 100 to 101, 101 to 107
      // and 107 to 112, and the middle one becomes the note.
      const from = at;
      at += piece.length;
      if (typeof piece === 'string') return draw(from, at);
      return (
        <InferredNote key={from} note={capitalize(note)} testId="debate-editorial-bracket">
          {text.slice(from, at)}
        </InferredNote>
      );
    }),
  );
}
