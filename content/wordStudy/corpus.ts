import type { MorphCorpusId, MorphWordTable } from '@contract/morphology';
import { type BookInfo, findBook } from '@core/bible/books';
import { hebrewToEnglishRef } from '@core/bible/versification';
import { verseKey } from '../formats/verseKey';
import type { Folder } from '../step';

/** A tagged corpus, with its verses by their English numbers. */
export interface Corpus {
  table: MorphWordTable;
  /** The verses of the original behind an English one. */
  versesAt(ref: { book: BookInfo; chapter: number; verse: number }): number[];
  /** The words of a verse that are read, as indexes. */
  wordsOf(verse: number): number[];
  /** The Strong's number of a word. */
  numberOf(word: number): string;
}

export function readCorpus(originals: Folder, id: MorphCorpusId): Corpus {
  const table: MorphWordTable = JSON.parse(originals.text(`/data/morph/${id}.json`));
  const unread = new Set(table.ketiv);
  const books = table.books.map(({ name }) => findBook(name) as BookInfo);
  const byPlace = new Map<string, number[]>();
  for (const [index, [at, chapter, verse]] of table.verses.entries()) {
    const book = books[at] as BookInfo;
    const english =
      book.testament === 'OT' ? hebrewToEnglishRef(book.name, chapter, verse) : { chapter, verse };
    const key = verseKey({ book, chapter: english.chapter, verse: english.verse ?? 1 });
    byPlace.set(key, [...(byPlace.get(key) ?? []), index]);
  }
  return {
    table,
    versesAt: (ref) => byPlace.get(verseKey(ref)) ?? [],
    wordsOf: (verse) => {
      const [, , , first = 0, count = 0] = table.verses[verse] ?? [];
      return Array.from({ length: count }, (_, step) => first + step).filter(
        (word) => !unread.has(word),
      );
    },
    numberOf: (word) => table.strongs[table.words[word]?.[1] ?? -1] ?? '',
  };
}
