/*
 * Lays the chapter out as a grid with a head for each column and a row for each verse. The loaded
 * columns feed the rest: the verse numbers, the words for the cards and whether links between
 * words are needed are derived from them. Providers around the rows serve the word cards, and
 * inside them one element listens for the pointer to mark linked words. The open menu and the
 * missing verse asked about are kept here, one of each for the whole grid.
 */
import type { HebrewInterlinearWord, InterlinearWord } from '@contract/interlinear';
import { findBook } from '@core/bible/books';
import {
  type CSSProperties,
  type PointerEvent,
  type ReactNode,
  useMemo,
  useRef,
  useState,
} from 'react';
import { useSettled } from '@/kit/useSettled';
import { GreekWordCardProvider } from '@/shared/words/greek/GreekWordCardProvider';
import { HebrewWordCardProvider } from '@/shared/words/hebrew/HebrewWordCardProvider';
import { wordLinksFile } from '@/shared/words/wordLinksFile';
import Menus, { type OpenMenu } from '../header/Menus';
import { useReader } from '../reader';
import { useDrawnVerses } from '../verses/useDrawnVerses';
import { ColumnHeader } from './ColumnHeader';
import { columnWordKey } from './ColumnWords';
import { isEdition } from './columnTable';
import { type MissingVerse, MissingVersePopover } from './MissingVersePopover';
import { ParallelColumnsRow } from './ParallelColumnsRow';
import type { OriginalWord } from './readColumn';
import { type Column, useColumnChapters } from './useColumnChapters';
import styles from './VersionColumns.module.css';
import { clearLinks, linkedWordAt, markLinks } from './wordLinks';

/** Up to four texts of the chapter, verse against verse. */
export default function VersionColumns() {
  const { reference, layers } = useReader();
  const columns = useColumnChapters();
  const numbers = useMemo(() => verseNumbers(columns), [columns]);
  // A number of rows, not a verse number: with the verses 1, 2 and 4 and a count of 3, verse 4 is
  // drawn.
  const count = useDrawnVerses();
  const [menu, setMenu] = useState<OpenMenu>();
  const [missing, setMissing] = useState<MissingVerse>();

  return (
    <article className={styles.frame} style={{ '--columns': columns.length } as CSSProperties}>
      <div className={`${styles.row} ${styles.heads}`} data-heads="">
        {columns.map((column, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: it has the focus while its column gets another text.
          <ColumnHeader key={index} column={column} isFirst={index === 0} openMenu={setMenu} />
        ))}
      </div>
      <WordCards columns={columns}>
        <LinkedWords columns={columns}>
          {numbers.slice(0, count).map((num) => (
            <ParallelColumnsRow
              key={num}
              num={num}
              book={reference.book}
              chapter={reference.chapter}
              columns={columns}
              isSelected={num === reference.verse}
              showsDifferences={layers.differences}
              onCompare={setMissing}
            />
          ))}
        </LinkedWords>
      </WordCards>
      <Menus menu={menu} onChange={setMenu} />
      <MissingVersePopover
        missing={missing}
        columns={columns}
        onClose={() => setMissing(undefined)}
      />
    </article>
  );
}

/** One set of listeners for the Greek words of all columns, and one for the Hebrew. */
function WordCards({ columns, children }: { columns: readonly Column[]; children: ReactNode }) {
  const { book } = useReader().reference;
  // A verse without `words` adds nothing, so translations can stay in this list.
  const greek = useMemo(
    () => wordsOf<InterlinearWord>(columns.filter(({ id }) => id !== 'HEB')),
    [columns],
  );
  const hebrew = useMemo(
    () => wordsOf<HebrewInterlinearWord>(columns.filter(({ id }) => id === 'HEB')),
    [columns],
  );
  // The Hebrew cards are there for the Old Testament alone. Going on to a book of the New changes
  // the tree at this place, so React mounts the rows anew.
  return (
    <GreekWordCardProvider words={greek}>
      {findBook(book)?.testament === 'OT' ? (
        <HebrewWordCardProvider words={hebrew}>{children}</HebrewWordCardProvider>
      ) : (
        children
      )}
    </GreekWordCardProvider>
  );
}

/**
 * Maps the key that each word carries on the page to its data. Key and index must be formed as in
 * the cells, or a card would not find its word. The cast relies on the caller to pick columns of
 * one language.
 */
function wordsOf<Word extends OriginalWord>(columns: readonly Column[]): ReadonlyMap<string, Word> {
  const words = new Map<string, Word>();
  for (const { id, chapter } of columns)
    for (const verse of chapter.verses.values())
      for (const [index, word] of (verse.words ?? []).entries())
        words.set(columnWordKey(id, verse.num, index), word as Word);
  return words;
}

/** While the pointer rests on a word, what translates it is marked in the other columns. */
function LinkedWords({ columns, children }: { columns: readonly Column[]; children: ReactNode }) {
  const grid = useRef<HTMLDivElement>(null);
  const hasOriginals = columns.some(({ id }) => isEdition(id));
  // Null where no column is an edition, so translations alone do not ask for the file. The memo
  // keeps one promise from render to render.
  const links = useSettled(
    useMemo(() => (hasOriginals ? wordLinksFile.find() : null), [hasOriginals]),
  );

  // Pointer events bubble, so one handler serves every word. Moving onto something that is no
  // linked word clears the marks. Until the links are loaded, an empty table is passed.
  function onPointerOver({ target }: PointerEvent): void {
    const word = linkedWordAt(target);
    if (!grid.current) return;
    if (word && hasOriginals) markLinks(grid.current, word, links ?? {});
    else clearLinks(grid.current);
  }

  // Once the pointer is outside, no `pointerover` reaches this element, so leaving it has to clear
  // the marks too.
  return (
    <div
      ref={grid}
      onPointerOver={onPointerOver}
      onPointerLeave={({ currentTarget }) => clearLinks(currentTarget)}
    >
      {children}
    </div>
  );
}

/**
 * Takes every verse that at least one column has, so that a text without it still gets a cell in
 * that row.
 */
function verseNumbers(columns: readonly Column[]): number[] {
  const numbers = new Set(columns.flatMap(({ chapter }) => [...chapter.verses.keys()]));
  // Without the comparison, numbers are sorted as text and 10 would come before 2.
  return [...numbers].sort((a, b) => a - b);
}
