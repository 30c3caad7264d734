/*
 * Shows passages as cards and lets the reader copy, cite or open them. A list is first narrowed to
 * the open decade, then drawn in portions. Each card traces the marked words in the full text,
 * picks an excerpt around the first hit, and works out the writer from the part on show. Positions
 * refer to the full text throughout, except inside markedText, which shifts them to the excerpt
 * and back again.
 */
import { lettersOnly } from '@core/books/paragraphText';
import { pagesAcross, printedPageFor } from '@core/books/text/printedPages';
import { yearOf } from '@core/citations/model';
import { createTracer } from '@core/search/tracedWords';
import { inQuotationMarks } from '@core/text/inQuotationMarks';
import { oneLine } from '@core/text/oneLine';
import { cutAtSpans, endOf, inTextOrder, type Span, textOf } from '@core/text/spans';
import { Button, CircularProgress } from '@mui/material';
import { memo, type ReactNode, useMemo, useState } from 'react';
import { openScreen } from '@/kit/openScreen';
import { useBriefStatus } from '@/kit/useBriefStatus';
import { useSettled } from '@/kit/useSettled';
import { passageCitation } from '@/shared/assistant/copying/sourceCitation';
import { citedAs, writerOfPart } from '@/shared/library/citations/citedAs';
import { useScripture } from '@/shared/library/citations/citedWriter';
import { formatCitation } from '@/shared/library/citations/formatCitation';
import { loadPageMap } from '@/shared/library/pageMaps';
import { copyToClipboard } from '@/utils/clipboard';
import { inOrder } from '@/utils/inOrder';
import { decadeOf } from './engine/catalogView';
import type { ThreadsPassage } from './engine/passage';
import type { LayerKey } from './layers';
import styles from './Threads.module.css';

/**
 * Both the first portion and the step by which the list grows.
 */
const MOST_PASSAGES = 60;
/**
 * Measured in characters, and used both as the limit above which a passage is shortened and as the
 * usual size of the excerpt.
 */
const SHORT_LENGTH = 320;
/** So much of the sentence stays before the word. */
const BEFORE_THE_WORD = 120;
const COPIED_MS = 1600;

/** While a decade is open, only its own. */
export function passagesOf(passages: ThreadsPassage[], active: LayerKey | null) {
  // The active layer may also be something other than a decade, and then nothing is filtered. Once
  // a decade is open, undated passages drop out, because they belong to none.
  if (typeof active !== 'number') return passages;
  return passages.filter(({ year }) => year !== null && decadeOf(year) === active);
}

interface ListProps {
  passages: ThreadsPassage[];
  /** Separated by a line feed, so that the cards stay as they are while others come. */
  marked?: string;
}

export function PassageList({ passages, marked }: ListProps) {
  // With 150 passages the list shows 60, then 120; the next click sets the limit to 180, so all
  // 150 are drawn and the button disappears. The limit is not set back when other passages come
  // in.
  const [most, setMost] = useState(MOST_PASSAGES);
  return (
    <>
      {passages.slice(0, most).map((passage) => (
        <PassageCard key={keyOf(passage)} passage={passage} marked={marked} />
      ))}
      {passages.length > most && (
        <p className={styles.hint}>
          Showing {most} of {passages.length.toLocaleString()}.{' '}
          <Button size="small" onClick={() => setMost(most + MOST_PASSAGES)}>
            Show more
          </Button>
        </p>
      )}
    </>
  );
}

/**
 * A passage is located either by its paragraph in the book or by section and paragraph within it.
 * Paragraph 12 of book 7 gives "7 12", and paragraph 4 of section 3 gives "7 3:4"; the colon keeps
 * the two forms apart. An index of 0 is valid and survives the ?? test.
 */
function keyOf({ bookId, paraIdx, sectionIdx, paraInSection }: ThreadsPassage): string {
  return `${bookId} ${paraIdx ?? `${sectionIdx}:${paraInSection}`}`;
}

interface CardProps {
  passage: ThreadsPassage;
  marked?: string;
}

/**
 * The memo compares props by identity, so a card is skipped only while it gets the same passage
 * object and an equal marked string.
 */
export const PassageCard = memo(function PassageCard({ passage, marked = '' }: CardProps) {
  const [isWhole, setWhole] = useState(false);
  const [copied, showCopied] = useBriefStatus(COPIED_MS);
  const { title, author, text, extract, slug, section, paraIdx = -1 } = passage;
  const year = yearOf({ book: passage, section });
  // The memo hands useSettled the same object until the slug changes; without it each render would
  // start another load.
  const pageMap = useSettled(useMemo(() => loadPageMap(slug), [slug]));
  // Blank lines are filtered out, so no tracer is ever made for a blank term, and a card without
  // marked words gets no spans.
  const terms = useMemo(() => marked.split('\n').filter((term) => term.trim()), [marked]);
  const spans = useMemo(() => terms.flatMap((term) => createTracer(term)(text)), [terms, text]);
  const isLong = text.length > SHORT_LENGTH;
  // A text of exactly 320 characters is still shown whole; 321 is the first length to be cut.
  const shown =
    isLong && !isWhole ? excerptAround(passage, spans) : { index: 0, length: text.length };
  useScripture();
  // Judged from the part on show, so the name in the header can change when the full passage is
  // opened.
  const writer = writerOfPart(text, shown, author);
  // Judged from the whole text, unlike the writer above, because the copy button copies the whole
  // text even while the card shows an excerpt. It is a function so that the citation is only
  // formatted when it is shown or copied. The page falls back to a single printed page if no range
  // is found.
  const citation = () =>
    formatCitation({ ...passage, id: passage.bookId }, 'sbl', {
      section: {
        ...section,
        author: writerOfPart(text, { index: 0, length: text.length }, author),
      },
      pageRange: pagesAcross(pageMap, paraIdx) ?? printedPageFor(pageMap, paraIdx),
    });

  // The label changes to "Copied" only when the clipboard reports success. The button argument
  // says which of the two labels changes.
  async function copy(button: string, copiedText: string) {
    if (await copyToClipboard(copiedText)) showCopied(button);
  }

  return (
    <article
      className={styles.card}
      data-testid="threads-passage"
      {...citedAs(writer, (bookAuthor) =>
        passageCitation({ bookTitle: title, bookAuthor, bookYear: year }),
      )}
    >
      <header>
        <b>{title}</b> {writer}
        {year !== null && ` · ${year}`}
        {passage.verses && ` · on ${passage.verses.join(', ')}`}
      </header>
      <p>
        {shown.index > 0 && '…'}
        {markedText(text, shown, spans)}
        {endOf(shown) < text.length && '…'}
      </p>
      {extract && !lettersOnly(text).includes(lettersOnly(extract)) && (
        <p className={styles.citation}>In a note: …{extract}…</p>
      )}
      {isWhole && (
        <p className={styles.citation}>
          <i>{citation()}</i>
        </p>
      )}
      <footer>
        {isLong && (
          <Button size="small" aria-expanded={isWhole} onClick={() => setWhole(!isWhole)}>
            {isWhole ? 'Less' : 'Full passage'}
          </Button>
        )}
        <Button
          size="small"
          onClick={() => copy('cited', `${inQuotationMarks(text)}\n\n${citation()}`)}
        >
          {copied === 'cited' ? 'Copied' : 'Copy with citation'}
        </Button>
        <Button size="small" onClick={() => copy('plain', text)}>
          {copied === 'plain' ? 'Copied' : 'Text only'}
        </Button>
        <Button size="small" onClick={() => openScreen('LIBRARY', placeOf(passage, terms[0]))}>
          Open in library
        </Button>
      </footer>
    </article>
  );
});

/**
 * Builds one of two kinds of target for the library. Without a section the paragraph index goes
 * out as pn; with one, the index within the section goes out under the name paraIdx, so the two
 * must not be mixed up. Section 0 counts as a section, hence the comparison with undefined.
 */
function placeOf(passage: ThreadsPassage, searchTerm?: string) {
  const { bookId, paraIdx: pn, sectionIdx, paraInSection: paraIdx, text } = passage;
  // The time makes each request differ from the last, even when the same passage is opened twice.
  const book = { openBookId: bookId, bookId, searchTerm, _ts: Date.now() };
  if (sectionIdx === undefined) return { ...book, pn };
  return { ...book, sectionIdx, paraIdx, snippet: oneLine(text) };
}

/** The beginning, unless the first of what was looked for stands further down. */
function excerptAround({ text, extract }: ThreadsPassage, spans: Span[]): Span {
  const first = inTextOrder(spans)[0];
  // Without a traced word the extract is looked for instead. If it does not occur, indexOf gives
  // -1, which is raised to 0, the start of the text.
  const at = first?.index ?? Math.max(0, text.indexOf(extract ?? ''));
  const end = first ? endOf(first) : at + (extract?.length ?? 0);
  // Only texts longer than 320 characters get here, so this fixed span cannot run past the end.
  if (end <= SHORT_LENGTH) return { index: 0, length: SHORT_LENGTH };
  // For a word of 4 characters at 500, the search for a space goes back from 380. If one stands at
  // 377, the excerpt starts at 378 and would end by 698; with the last space before that at 694,
  // its length is 316. If no space is found, -1 + 1 starts it at 0.
  const index = text.lastIndexOf(' ', Math.max(0, at - BEFORE_THE_WORD)) + 1;
  const last = index + SHORT_LENGTH;
  const cut = last < text.length ? text.lastIndexOf(' ', last) : text.length;
  // Taking the larger end keeps what was looked for whole, even if it is longer than the excerpt
  // or the last space falls before it.
  return { index, length: Math.max(cut, end) - index };
}

function markedText(text: string, shown: Span, spans: Span[]): ReactNode {
  // A word that the excerpt cuts through is left unmarked. The others are counted from the start
  // of the excerpt: with a start of 378, a span at 500 becomes 122.
  const within = spans
    .filter((span) => span.index >= shown.index && endOf(span) <= endOf(shown))
    .map((span) => ({ ...span, index: span.index - shown.index }));
  // A piece that is not a string is a span within the excerpt, so the start is added back before
  // the full text is read: 122 + 378 is 500 again.
  return inOrder(
    cutAtSpans(textOf(text, shown), within).map((piece) =>
      typeof piece === 'string' ? (
        piece
      ) : (
        <mark key={piece.index}>
          {textOf(text, { ...piece, index: piece.index + shown.index })}
        </mark>
      ),
    ),
  );
}

export function Reading({ children }: { children: string }) {
  return (
    <p className={styles.reading} role="status">
      <CircularProgress size={14} /> {children}
    </p>
  );
}
