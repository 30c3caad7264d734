import { findBook } from '@core/bible/books';
import type { Bible } from '../formats/bible';
import type { PrintedWord } from './words';

type Place = [book: string, chapter: number, verse: number];

/** Where a translation counts its verses otherwise than the English Bibles. */
export interface Renumbering {
  /** Verses that have so many words more in English, from the next one; below 0, their last ones open it. */
  longer?: [...Place, words: number][];
  /** Verses that are two in English, with the number of words in the first. */
  divided: [...Place, words: number][];
  /** Verses that end the one before. */
  joined: Place[];
  /** Last verses of a chapter that open the next one: as a verse, or as the start of its first. */
  moved: [...Place, as: 'verse' | 'start'][];
}

export function countAsInEnglish(bible: Bible<PrintedWord[]>, renumbering: Renumbering): void {
  const chapterOf = (name: string, chapter: number) => {
    const book = findBook(name);
    return (book && bible.get(book)?.[chapter - 1]) ?? [];
  };
  for (const [book, chapter, verse, words] of renumbering.longer ?? []) {
    const verses = chapterOf(book, chapter);
    const [own = [], next = chapterOf(book, chapter + 1)[0] ?? []] = verses.slice(verse - 1);
    if (words > 0) own.push(...next.splice(0, words));
    else next.unshift(...own.splice(words));
  }
  for (const [book, chapter, verse, words] of renumbering.divided) {
    const verses = chapterOf(book, chapter);
    const whole = verses[verse - 1] ?? [];
    verses.splice(verse - 1, 1, whole.slice(0, words), whole.slice(words));
  }
  for (const [book, chapter, verse] of renumbering.joined) {
    const verses = chapterOf(book, chapter);
    verses[verse - 2]?.push(...(verses.splice(verse - 1, 1)[0] ?? []));
  }
  for (const [book, chapter, verse, as] of renumbering.moved) {
    const moved = chapterOf(book, chapter).splice(verse - 1, 1)[0] ?? [];
    const next = chapterOf(book, chapter + 1);
    if (as === 'verse') next.unshift(moved);
    else next[0]?.unshift(...moved);
  }
}

/** For a translation that has a verse and the next one the other way round. */
export function exchangeWithNext<Verse>(bible: Bible<Verse>, [name, chapter, verse]: Place): void {
  const book = findBook(name);
  const verses = book && bible.get(book)?.[chapter - 1];
  verses?.splice(verse - 1, 2, ...verses.slice(verse - 1, verse + 1).reverse());
}
