/*
 * Draws up to three rows of verse buttons: the span that was asked for, the history and the
 * chapter. A click hands the place to `tab.moveTo`; the studied verse comes back through the study
 * context, and the rows mark its button with `aria-pressed`. `showPressed` finds the button by
 * that attribute, so a row without it would not scroll.
 */
import { marks } from '@contract/marks';
import { findBook } from '@core/bible/books';
import type { Passage } from '@core/search/passages';
import CloseIcon from '@mui/icons-material/Close';
import OpenIcon from '@mui/icons-material/OpenInNew';
import { type KeyboardEvent, type ReactNode, useLayoutEffect, useRef } from 'react';
import { moveFocusInGrid } from '@/kit/gridKeys';
import { usePaneWidth } from '@/kit/paneWidth';
import { countVerses, verseExists } from '@/scripture/verseCounts';
import { verseHistory } from '@/scripture/verseHistory';
import { refHeading, refLabel } from '@/scripture/verseRef';
import { useStored } from '@/store/storedValue';
import { useSelected } from '@/utils/observable';
import { useStudy } from './studyContext';
import styles from './VerseStudy.module.css';
import type { VerseTab } from './verseTab';

/**
 * The last number of a span row whose span has no `rangeEnd`; a shorter chapter ends sooner.
 */
const CHAPTER_CHIPS = 30;
/** Room for the verse before. */
const BEFORE_PRESSED_PX = 50;

/** The verses to go to: of the span that was asked for, of the history and of the chapter. */
export function PlaceRows({ tab }: { tab: VerseTab }) {
  const span = useSelected(tab.state, (state) => state.span);
  return (
    <div className={styles.rows} {...{ [marks.noAutolink]: '1' }}>
      {span && <SpanRow span={span} tab={tab} />}
      <HistoryRow tab={tab} />
      <ChapterRow tab={tab} />
    </div>
  );
}

interface RowProps {
  label: string;
  /** The place of the studied verse in the row, where it is kept in sight. */
  current: number;
  onKeyDown?(event: KeyboardEvent<HTMLElement>): void;
  children: ReactNode;
}

function Row({ label, current, onKeyDown, children }: RowProps) {
  const row = useRef<HTMLDivElement>(null);
  const width = usePaneWidth(row);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another row, or another verse of it.
  useLayoutEffect(() => {
    // It runs before the browser paints, so the row is not seen to jump. Without a width there is
    // nothing to line up yet.
    if (width) showPressed(row.current);
  }, [label, current, width]);
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset would bring its own frame.
    <div
      ref={row}
      role="group"
      aria-label={label}
      onKeyDown={onKeyDown}
      {...{ [marks.sidewaysScroll]: '' }}
    >
      <span>{label}</span>
      {children}
    </div>
  );
}

/**
 * Near the beginning of its row, where it also stays in a pane that is made narrower. The page itself
 * does not move.
 */
function showPressed(row: HTMLElement | null): void {
  const button = row?.querySelector('[aria-pressed="true"]');
  // A row may have no pressed button, such as a history that lacks the studied verse. It then
  // stays where it is.
  if (!row?.firstElementChild || !button) return;
  const { right } = row.firstElementChild.getBoundingClientRect();
  // The distance is taken from the right edge of the label, which is the row's first child. With
  // that edge at 80 and the button at 400, the row scrolls on by 400 - 80 - 50 = 270. The browser
  // keeps the result within the row's range, so a negative sum at the start does no harm.
  row.scrollLeft += button.getBoundingClientRect().left - right - BEFORE_PRESSED_PX;
}

function SpanRow({ span, tab }: { span: Passage; tab: VerseTab }) {
  const { verse, actions } = useStudy();
  const { book, chapter, verse: first = 1, rangeEnd: last = CHAPTER_CHIPS } = span;
  const verses = [];
  // Stops at the first verse that does not exist, so a range beyond the chapter is cut short: 30
  // to 99 in John 3, which has 36 verses, gives 30 to 36.
  for (let number = first; number <= last && verseExists(book, chapter, number); number += 1)
    verses.push(number);
  // With a first verse, the heading ends in the last number drawn and not in `rangeEnd`: the range
  // above reads 30-36. A span without a verse is headed by its chapter alone.
  const label = refHeading(`${book} ${chapter}`);
  return (
    <Row
      label={span.verse ? `${label}:${first}-${verses.at(-1)}` : label}
      current={verses.indexOf(verse.verse)}
    >
      {verses.map((number) => (
        <button
          key={number}
          type="button"
          className={styles.chip}
          aria-pressed={number === verse.verse}
          onClick={() => {
            const target = { book, chapter, verse: number };
            tab.moveTo(target, false);
            // The Bible follows a click in this row; the buttons of the other two rows that change
            // the verse only move the tab.
            actions.showInBible(target);
          }}
        >
          {number}
        </button>
      ))}
      <button type="button" className={styles.chip} onClick={tab.clearSpan}>
        Clear
      </button>
    </Row>
  );
}

function HistoryRow({ tab }: { tab: VerseTab }) {
  const { reference, actions } = useStudy();
  const entries = useStored({ get: verseHistory.getAll, subscribe: verseHistory.subscribe });
  // A single entry offers nothing to go back to, so the row begins at two.
  if (entries.length < 2) return null;
  // Compared without regard to case, as the book of an entry may be in small letters. The result
  // is -1 when the studied verse is not among the entries, and then no button is pressed.
  const current = entries.findIndex(
    (entry) => refLabel(entry).toLowerCase() === reference.toLowerCase(),
  );
  return (
    <Row label="History" current={current}>
      {entries.map((entry, position) => {
        const { chapter, verse } = entry;
        // Some screens write a book in small letters.
        const book = findBook(entry.book)?.name ?? entry.book;
        // An entry may stand for a whole chapter. To study it means to begin at verse 1, while the
        // button that opens the Bible sends `verse: null` instead.
        const place = { book, chapter: Number(chapter), verse: Number(verse ?? 1) };
        const label = refHeading({ ...entry, book });
        return (
          <span key={refLabel(entry)} className={styles.past}>
            <button
              type="button"
              className={styles.chip}
              aria-pressed={position === current}
              onClick={() => tab.moveTo(place, false)}
            >
              {label}
            </button>
            <button
              type="button"
              title={`Open ${label} in the Bible`}
              onClick={() => actions.openInBible(verse ? place : { ...place, verse: null })}
            >
              <OpenIcon />
            </button>
            <button
              type="button"
              title={`Remove ${label}`}
              onClick={() => verseHistory.remove(entry)}
            >
              <CloseIcon />
            </button>
          </span>
        );
      })}
    </Row>
  );
}

function ChapterRow({ tab }: { tab: VerseTab }) {
  const { verse } = useStudy();
  const { book, chapter } = verse;
  // Verse numbers begin at 1, so a count of 3 gives 1, 2, 3. A count of 0 gives an empty list, and
  // the row is left out.
  const numbers = Array.from({ length: countVerses(book, chapter) }, (_, at) => at + 1);
  if (numbers.length === 0) return null;
  return (
    <Row label={refHeading(`${book} ${chapter}`)} current={verse.verse} onKeyDown={moveFocusInGrid}>
      {numbers.map((number) => (
        <button
          key={number}
          type="button"
          className={styles.chip}
          // The arrow keys lead to the others: a chapter has up to 176.
          tabIndex={number === verse.verse ? 0 : -1}
          aria-pressed={number === verse.verse}
          onClick={() => tab.moveTo({ book, chapter, verse: number })}
        >
          {number}
        </button>
      ))}
    </Row>
  );
}
