/*
 * Numbers the words of books and notes, for each word family, the paragraphs that have it. Adding
 * a book fills tables that the whole index shares, in which a book is known by its position in the
 * order of adding. The shards and the numbered words are read out of these tables, so they are
 * complete only after the last book.
 */
import {
  type ParagraphIndexShard,
  type ParagraphPosting,
  paragraphShardOf,
} from '@contract/paragraphIndex';
import { bookParagraphs } from '@core/books/bookParagraphs';
import { foldLigatures, searchTextOf } from '@core/books/searchText';
import { tracedFamily, wordRuns } from '@core/search/tracedWords';
import { writeWordNumbers } from '@core/search/wordNumbers';

export function createParagraphIndex() {
  const books: string[] = [];
  const lengths: number[] = [];
  const numbers: Uint8Array[] = [];
  const postings = new Map<string, ParagraphPosting[]>();
  /** By word, as it is written: its number, and its family, which is empty when it has none. */
  const known = new Map<string, { number: number; family: string }>();

  // A new word's number is how many words were known before it, so the keys of `known`, in their
  // order, are the word list by number. Setting a known word again does not move it.
  function lookUp(written: string) {
    const word = foldLigatures(written).toLowerCase();
    const entry = known.get(word) ?? { number: known.size, family: tracedFamily(word) };
    known.set(word, entry);
    return entry;
  }

  function addBook(slug: string, xml: string, hidden: ReadonlySet<number>): void {
    const book = books.push(slug) - 1;
    let length = 0;
    const paragraphs = bookParagraphs(xml).map((inner, at) => {
      // A hidden paragraph leaves an empty list in its place, so that those after it keep their
      // positions.
      if (hidden.has(at)) return [];
      return wordRuns(searchTextOf(inner)).map((run) => {
        length += run.length;
        return run.map(({ word }) => {
          const { number, family } = lookUp(word);
          if (family) add(family, book, at);
          return number;
        });
      });
    });
    lengths.push(length);
    numbers.push(writeWordNumbers(paragraphs));
  }

  function add(family: string, book: number, paragraph: number): void {
    const ofFamily = postings.get(family) ?? [];
    postings.set(family, ofFamily);
    // Books are added one after another, so only the last posting can belong to this book. Repeats
    // are kept as the count: a family twice in paragraph 2 of book 0 gives [0, 2, 2].
    const last = ofFamily.at(-1);
    if (last?.[0] === book) last.push(paragraph);
    else ofFamily.push([book, paragraph]);
  }

  /** By name. */
  function shards(): Map<string, ParagraphIndexShard> {
    const named = new Map<string, ParagraphIndexShard>();
    for (const [family, ofFamily] of [...postings].sort(([a], [b]) => (a < b ? -1 : 1))) {
      const name = paragraphShardOf(family);
      // The shards share the same two arrays, so each one, once written, can be read without the
      // others.
      const shard = named.get(name) ?? { books, lengths, index: {} };
      named.set(name, shard);
      shard.index[family] = ofFamily;
    }
    return named;
  }

  function numberedWords() {
    // Where each book's bytes end in the joined buffer; it begins where the one before ends. Books
    // of 5 and 3 bytes give [5, 8].
    let end = 0;
    const ends = numbers.map(({ length }) => {
      end += length;
      return end;
    });
    return { numbers: Buffer.concat(numbers), words: [...known.keys()], books, lengths, ends };
  }

  return { addBook, shards, numberedWords };
}
