import { marks } from '@contract/marks';
import { findBook } from '@core/bible/books';
import type { TypedSpan } from '@core/bible/verseReferences';
import CloseIcon from '@mui/icons-material/Close';
import OpenIcon from '@mui/icons-material/OpenInNew';
import { type KeyboardEvent, type ReactNode, useMemo } from 'react';
import { moveFocusInGrid } from '@/kit/gridKeys';
import { findChapter } from '@/scripture/bibleService';
import { verseExists } from '@/scripture/verseCounts';
import { verseHistory } from '@/scripture/verseHistory';
import { refLabel } from '@/scripture/verseRef';
import { useStored } from '@/store/storedValue';
import { useSelected } from '@/utils/observable';
import { useStudy } from './studyContext';
import styles from './VerseStudy.module.css';
import type { VerseTab } from './verseTab';

const CHAPTER_CHIPS = 30;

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
  onKeyDown?(event: KeyboardEvent<HTMLElement>): void;
  children: ReactNode;
}

function Row({ label, onKeyDown, children }: RowProps) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset would bring its own frame.
    <div role="group" aria-label={label} onKeyDown={onKeyDown}>
      <span>{label}</span>
      {children}
    </div>
  );
}

function SpanRow({ span, tab }: { span: TypedSpan; tab: VerseTab }) {
  const { verse, actions } = useStudy();
  const { book, chapter } = span;
  const last = span.endVerse ?? CHAPTER_CHIPS;
  const verses = [];
  for (let number = span.verse; number <= last && verseExists(book, chapter, number); number += 1)
    verses.push(number);
  const label = `${book} ${chapter}`;
  return (
    <Row label={span.wholeChapter ? label : `${label}:${span.verse}-${last}`}>
      {verses.map((number) => (
        <button
          key={number}
          type="button"
          className={styles.chip}
          aria-pressed={number === verse.verse}
          onClick={() => {
            const target = { book, chapter, verse: number };
            tab.moveTo(target, false);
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
  const { actions } = useStudy();
  const entries = useStored({ get: verseHistory.getAll, subscribe: verseHistory.subscribe });
  if (entries.length < 2) return null;
  return (
    <Row label="History">
      {entries.map((entry, position) => {
        const { chapter, verse } = entry;
        // Some screens write a book in small letters.
        const book = findBook(entry.book)?.name ?? entry.book;
        const place = { book, chapter: Number(chapter), verse: Number(verse ?? 1) };
        const label = refLabel({ ...entry, book });
        return (
          <span key={refLabel(entry)} className={styles.past}>
            <button
              type="button"
              className={styles.chip}
              aria-pressed={position === 0}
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
  const numbers = useMemo(() => verseNumbers(book, chapter), [book, chapter]);
  if (numbers.length === 0) return null;
  return (
    <Row label={`${book} ${chapter}`} onKeyDown={moveFocusInGrid}>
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

function verseNumbers(book: string, chapter: number): number[] {
  const read = (version: string) => findChapter(book, chapter, version)?.verses ?? [];
  const verses = read('kjv');
  return (verses.length > 0 ? verses : read('asv')).map(({ num }) => num);
}
