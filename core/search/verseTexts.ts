import type { ChapterMap } from '../bible/text';
import { plainVerseText } from '../bible/verseMarkup';
import type { VerseNumbers } from './verseNumbers';

export interface VerseText {
  /** Its number in the whole Bible. */
  verse: number;
  /** As it is stored. */
  text: string;
  /** Without markup, and with the texts that stand between the verse and the next. */
  searched: string;
}

/** The verses of a version whose books come in their order; some may be missing. */
export function* verseTexts(
  books: readonly (ChapterMap | undefined)[],
  verses: VerseNumbers,
): Generator<VerseText> {
  for (const [at, book] of books.entries())
    for (const [chapter, { verses: ofChapter, inserts = [] }] of Object.entries(book ?? {}))
      for (const { num, text } of ofChapter) {
        const place = { bookId: at + 1, chapter: Number(chapter), verse: num };
        const verse = verses.numberOf(place);
        if (verse < 0) continue;
        const after = inserts.filter((insert) => insert.after === num);
        const between = after.flatMap((insert) => insert.verses?.map((each) => each.text) ?? []);
        yield { verse, text, searched: [text, ...between].map(plainVerseText).join(' ') };
      }
}
