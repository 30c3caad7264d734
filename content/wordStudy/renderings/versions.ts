import type { ChapterAlignment } from '@contract/interlinear';
import { bookCode, books, greekCode, type Testament } from '@core/bible/books';
import type { ChapterMap } from '@core/bible/text';
import { verseWords } from '@core/bible/words';
import type { VerseRef } from '../../formats/bible';
import type { Folder } from '../../step';
import type { Corpus } from '../corpus';

/** A verse of a version, and the words of the corpus that are read there. */
export interface EnglishVerse {
  at: VerseRef;
  /** As `verseWords` counts them. */
  words: string[];
  originals: number[];
}

export function readVersion(
  id: string,
  testament: Testament,
  corpus: Corpus,
  bibles: Folder,
): EnglishVerse[] {
  return books
    .filter((book) => book.testament === testament)
    .flatMap((book) => {
      const path = `/data/bibles/${id}/${bookCode(book)}.json`;
      const chapters: ChapterMap = JSON.parse(bibles.text(path));
      return Object.entries(chapters).flatMap(([chapter, { verses }]) =>
        verses.map(({ num, text }) => {
          const at = { book, chapter: Number(chapter), verse: num };
          const originals = corpus.versesAt(at).flatMap(corpus.wordsOf).filter(corpus.isRead);
          return { at, words: verseWords(text).map(mainPart), originals };
        }),
      );
    });
}

/** Of words that only a dash joins, "immerse,—if", the longer one. */
function mainPart(word: string): string {
  return word.split(/[—–]+/).reduce((best, part) => (part.length > best.length ? part : best));
}

/** English words of a verse, and those of the corpus that they render. */
export type Link = [english: number[], originals: number[]];

/** The links of a version that is aligned by hand. */
export function createReadLinks(id: string, corpus: Corpus, alignments: Folder) {
  const chapters = new Map<string, ChapterAlignment>();
  return ({ at: { book, chapter, verse } }: EnglishVerse): Link[] => {
    const code = book.testament === 'NT' ? greekCode(book) : bookCode(book);
    const path = `/data/align/${id}/${code}_${chapter}.json`;
    const file: ChapterAlignment = chapters.get(path) ?? JSON.parse(alignments.text(path));
    chapters.set(path, file);
    const places = file.s?.[verse] ?? [[chapter, verse]];
    const originals = places.flatMap(([chapter, verse]) => {
      const found = corpus.verseOf({ book, chapter, verse });
      return found === undefined ? [] : corpus.wordsOf(found);
    });
    return (file.v[verse] ?? []).map(([english, words]) => [
      english,
      words.flatMap((index) => originals[index] ?? []),
    ]);
  };
}
