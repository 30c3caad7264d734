import type { MorphCorpusId, MorphWordTable } from '@contract/morphology';
import { type BookInfo, findBook } from '@core/bible/books';
import type { VerseRef } from '../formats/bible';
import { verseKey } from '../formats/verseKey';
import { type Originals, readOriginals } from '../originals/bsb/originals';
import type { Folder } from '../step';

/** A tagged corpus, whose verses are found by their English numbers. Words are indexes into it. */
export interface Corpus {
  table: MorphWordTable;
  /**
   * The verses of the original behind an English one. The title of a psalm belongs to its first
   * verse, as most versions print it.
   */
  versesAt(at: VerseRef): number[];
  /** By its own numbers. */
  verseOf(at: VerseRef): number | undefined;
  /** All words of a verse. */
  wordsOf(verse: number): number[];
  /** Not a written form that another reading replaces. */
  isRead(word: number): boolean;
  /** The Strong's number of a word. */
  numberOf(word: number): string;
  /** Whether it is a noun, a verb, an adjective or an adverb. */
  isContent(word: number): boolean;
}

const CONTENT = /^(noun|verb|adj|adv)/;

export function readCorpus(originals: Pick<Folder, 'text'>, id: MorphCorpusId): Corpus {
  const table: MorphWordTable = JSON.parse(originals.text(`/data/morph/${id}.json`));
  const unread = new Set(table.ketiv);
  const verses = new Map<string, number>();
  const chapters = new Map<BookInfo, never[][][]>();
  for (const [index, [at, chapter, verse]] of table.verses.entries()) {
    const book = findBook(table.books[at]?.name) as BookInfo;
    verses.set(verseKey({ book, chapter, verse }), index);
    const ofBook = chapters.get(book) ?? [];
    chapters.set(book, ofBook);
    ofBook[chapter - 1] ??= [];
    (ofBook[chapter - 1] as never[][])[verse - 1] = [];
  }
  const places = new Map<BookInfo, Originals>(
    [...chapters].map(([book, ofBook]) => [book, readOriginals(book, ofBook)]),
  );
  const isContentFeature = table.feats.map(({ pos = '' }) => CONTENT.test(pos));
  const verseOf = (at: VerseRef) => verses.get(verseKey(at));
  return {
    table,
    verseOf,
    versesAt({ book, chapter, verse }) {
      const placesOf = places.get(book)?.placesOf ?? (() => []);
      const title = verse === 1 ? placesOf(chapter, 0) : [];
      return [...title, ...placesOf(chapter, verse)].flatMap(
        ([chapter, verse]) => verseOf({ book, chapter, verse }) ?? [],
      );
    },
    wordsOf(verse) {
      const [, , , first = 0, count = 0] = table.verses[verse] ?? [];
      return Array.from({ length: count }, (_, step) => first + step);
    },
    isRead: (word) => !unread.has(word),
    numberOf: (word) => table.strongs[table.words[word]?.[1] ?? -1] ?? '',
    isContent: (word) =>
      [table.words[word]?.[2] ?? []].flat().some((feature) => isContentFeature[feature]),
  };
}
