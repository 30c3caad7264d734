import type { Bible, VerseRef } from '../../formats/bible';
import type { GreekWord } from './sblText';

/** A word with its place in the English verses. Its index in the table is that of every file. */
export interface PlacedWord {
  word: GreekWord;
  at: VerseRef;
  /** "John 3:16" */
  ref: string;
  /** "n43003016005" for the fifth word of John 3:16; the order of the texts is that of the words. */
  id: string;
}

export function placeWords(bible: Bible<GreekWord[]>): PlacedWord[] {
  const digits = (number: number) => String(number).padStart(3, '0');
  return [...bible].flatMap(([book, chapters]) =>
    chapters.flatMap((verses, chapter) =>
      verses.flatMap((words, verse) => {
        const at = { book, chapter: chapter + 1, verse: verse + 1 };
        const ref = `${book.name} ${at.chapter}:${at.verse}`;
        const place = `n${book.id}${digits(at.chapter)}${digits(at.verse)}`;
        return words.map((word, index) => ({ word, at, ref, id: place + digits(index + 1) }));
      }),
    ),
  );
}
