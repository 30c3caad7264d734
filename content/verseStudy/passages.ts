/*
 * Turns a Bible reference into the King James words it names, and checks quotations against such
 * words. A reference is split by a pattern, its book is read and parsed once, and the verses asked
 * for are picked out, stripped of markup and joined. Whatever cannot be found throws an error that
 * repeats the reference, so a wrong one cannot pass as an empty text. The check for misquotations
 * takes passages already fetched and compares bare words, so capitals and punctuation make no
 * difference.
 */
import type { Printed } from '@contract/printed';
import { bookCode, findBook } from '@core/bible/books';
import type { ChapterMap } from '@core/bible/text';
import { plainVerseText } from '@core/bible/verseMarkup';
import { asPrinted } from '@core/printed';
import type { Folder } from '../step';

/**
 * After the chapter there must be a verse, a range of verses or a last chapter, so "John 3" alone
 * does not match. The name takes all it can before the last space and number: "2 John 1:12-13"
 * gives the name "2 John", chapter 1, verse 12 and last verse 13.
 */
const PASSAGE =
  /^(?<name>.+) (?<chapter>\d+)(?::(?<verse>\d+)(?:-(?<lastVerse>\d+))?|-(?<lastChapter>\d+))$/;

type GetPassage = (ref: string) => Printed;

/** Gives the King James text of "Acts 2:38", "Acts 2:38-41" or "Revelation 2-3", which must exist. */
export function createGetPassage(bibles: Pick<Folder, 'text'>): GetPassage {
  // Parsed books by name. They live as long as the function returned below, so many references to
  // one book read its file once.
  const books = new Map<string, ChapterMap>();
  return (ref) => {
    // A reference that does not fit the pattern leaves all five undefined, and the check of the
    // book then refuses it.
    const { name, chapter, verse, lastVerse, lastChapter } = PASSAGE.exec(ref)?.groups ?? {};
    const book = findBook(name);
    // The name must be the book's full name, letter for letter. An abbreviation such as "Jn" is
    // refused even if the lookup knows it.
    if (!book || book.name !== name) throw new Error(`${ref} names no book`);
    const text =
      books.get(name) ?? JSON.parse(bibles.text(`/data/bibles/KJV/${bookCode(book)}.json`));
    books.set(name, text);
    // Without a last chapter this is a list of one. "Revelation 2-3" gives 2 and 3, and the verses
    // of both follow each other in one flat list.
    const verses = numbers(chapter, lastChapter).flatMap((number) => {
      // A chapter that the book does not have counts as one without verses, so both cases below
      // end in the same error.
      const all: ChapterMap[string]['verses'] = text[number]?.verses ?? [];
      // With no verse named the whole chapter is meant. The single undefined stands for a missing
      // chapter: an empty list would vanish in the flattening, and "Acts 29-30" would give an
      // empty text where it should throw.
      if (!verse) return all.length ? all : [undefined];
      // Verses are found by their own number, not by their place in the list. One that is missing
      // comes out as undefined, so "John 11:50-58" fails as a whole though its first verses exist.
      return numbers(verse, lastVerse).map((num) => all.find((it) => it.num === num));
    });
    const texts = verses.map((it) => {
      if (!it) throw new Error(`${ref} does not exist`);
      return plainVerseText(it.text);
    });
    return asPrinted(texts.join(' '));
  };
}

/**
 * Counts from first to last, both included: "38" and "41" give a length of 4 and so 38, 39, 40,
 * 41. An undefined last falls back to first, which is how a single verse or chapter becomes a list
 * of one.
 */
function numbers(first: string | undefined, last = first): number[] {
  const length = Number(last) - Number(first) + 1;
  return Array.from({ length }, (_, index) => Number(first) + index);
}

/** What a note has in quotation marks, and the passages do not say. */
export function misquotations(note: string, passages: readonly string[]): string[] {
  // The passages are joined first, so a quotation may come from any of them.
  const text = wordsOf(passages.join(' '));
  // Only straight double quotation marks count. The text between them is taken without the marks,
  // in the order of the note.
  const quotations = Array.from(note.matchAll(/"([^"]+)"/g), ([, words = '']) => words);
  // Both sides go through the same reduction to words. Against 1 John 1:8, "We have no sin" is
  // found as " we have no sin ", while "we have sin" is returned, because "no" stands between its
  // words there.
  return quotations.filter((quotation) => !text.includes(wordsOf(quotation)));
}

/**
 * Reduces a text to lower-case words with one space between them. Apostrophes, straight or curly,
 * go first, so that "Christ’s" becomes "christs" and not two words; digits and other signs only
 * part the words. The space at each end makes a search match whole words: " sin " is not found in
 * " since ".
 */
function wordsOf(text: string): string {
  const words =
    text
      .toLowerCase()
      .replace(/['’]/g, '')
      .match(/[a-z]+/g) ?? [];
  return ` ${words.join(' ')} `;
}
