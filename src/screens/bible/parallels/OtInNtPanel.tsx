/*
 * Looks up a verse in the index of quotations and lists the passages at the other end, each as a
 * link with its words beneath. The index comes from the parallels context and the chapter from the
 * reader. findEntries picks the direction, and toEntry shapes each result. The rows read their own
 * texts, so a link can stand there before its words have come.
 */
import type { NamedVerse, OtInNtIndex } from '@contract/editions';
import { findBook } from '@core/bible/books';
import type { ChapterRef } from '@core/bible/chapters';
import type { VerseText } from '@/scripture/bibleService';
import { refHeading } from '@/scripture/verseRef';
import { useReader } from '../reader';
import styles from './Parallels.module.css';
import { useParallels } from './ParallelsProvider';
import { useVerseText } from './useVerseText';

interface Entry {
  label: string;
  /** Its first verse, in the order of the data. */
  target: NamedVerse;
  /**
   * Ascending, and empty when the data gives a chapter without verses.
   */
  verses: number[];
}

/** The passages that a verse of the New Testament quotes, or that quote one of the Old. */
export function OtInNtPanel({ verse: { num } }: { verse: VerseText }) {
  const { reference } = useReader();
  const index = useParallels()?.otInNt;
  if (!index) return null;
  const { heading, entries } = findEntries(index, reference, num);
  if (entries.length === 0) return null;
  return (
    <aside className={styles.otInNt}>
      <h4>{heading}</h4>
      {entries.map((entry) => (
        <EntryRow key={entry.label} entry={entry} />
      ))}
    </aside>
  );
}

function EntryRow({ entry: { label, target, verses } }: { entry: Entry }) {
  const { actions } = useReader();
  const [book, chapter, verse] = target;
  return (
    <>
      <button
        type="button"
        className={styles.link}
        onClick={() => actions.showPassage({ book, chapter }, verse)}
      >
        {refHeading(label)}
      </button>
      <p>
        {verses.map((num) => (
          <VerseWords key={num} verse={[book, chapter, num]} isNumbered={verses.length > 1} />
        ))}
      </p>
    </>
  );
}

function VerseWords({ verse, isNumbered }: { verse: NamedVerse; isNumbered: boolean }) {
  const text = useVerseText(verse);
  // An empty text renders nothing, so no lone verse number shows up.
  return (
    text && (
      <>
        {isNumbered && <sup>{verse[2]}</sup>} {text}{' '}
      </>
    )
  );
}

function findEntries({ fwd, rev }: OtInNtIndex, { book, chapter }: ChapterRef, verse: number) {
  // The index has its book names in small letters. A gap at any level gives an empty list.
  const sources = fwd[book.toLowerCase()]?.[chapter]?.[verse] ?? [];
  const uses = rev[book.toLowerCase()]?.[chapter]?.[verse] ?? [];
  // Sources win: a verse that has both is shown with its sources alone.
  if (sources.length > 0)
    return { heading: 'Old Testament behind this verse', entries: sources.map(toEntry) };
  const entries = uses.map(([book, chapter, verse]) => toEntry([book, chapter, [verse]]));
  return { heading: 'Taken up in the New Testament', entries };
}

function toEntry([name, chapter, verses]: [string, number, number[]]): Entry {
  const book = findBook(name)?.name ?? name;
  const sorted = verses.toSorted((a, b) => a - b);
  const numbers = sorted.join(', ');
  // ['Isaiah', 40, [5, 3]] is labelled "Isaiah 40:3, 5" but leads to verse 5, since sorting makes
  // a copy and the data's order stays. Without verses it is "Isaiah 40" and leads to verse 1.
  const label = `${book} ${chapter}${numbers && `:${numbers}`}`;
  return { label, target: [book, chapter, verses[0] ?? 1], verses: sorted };
}
