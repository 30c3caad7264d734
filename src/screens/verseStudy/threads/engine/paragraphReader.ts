import {
  type NumberedWords,
  type ParagraphIndexShard,
  type ParagraphPosting,
  paragraphShardOf,
  paragraphShardPath,
} from '@contract/paragraphIndex';
import { bookParagraphs, paragraphSources, sectionStarts } from '@core/books/bookParagraphs';
import { lettersOnly } from '@core/books/paragraphText';
import { decodeXmlEntities } from '@core/books/parse/xmlText';
import { searchTextOf } from '@core/books/searchText';
import type { CitedSection } from '@core/citations/types';
import { spellingOf, wordsOf } from '@core/search/tracedWords';
import { findPhraseIn } from '@core/search/wordNumbers';
import { LRUCache } from 'lru-cache';
import { loadOnce } from '@/utils/loadOnce';

export type ParagraphReader = ReturnType<typeof createParagraphReader>;

interface FamilyPostings extends Pick<ParagraphIndexShard, 'books' | 'lengths'> {
  postings: ParagraphPosting[];
}

export const shardPathOf = (family: string) => paragraphShardPath(paragraphShardOf(family));

interface Book {
  paragraphs: string[];
  /** How many of them stand before each section. */
  starts(): number[];
  sourceOf(at: number): CitedSection;
}

export interface FoundParagraph {
  /** Empty for a paragraph without text, or beyond the end of the book. */
  text: string;
  /** Its place among all paragraphs of the file. */
  pn: number;
  section: CitedSection;
}

function readBook(xml: string): Book {
  let starts: number[] | undefined;
  let sources: Book['sourceOf'] | undefined;
  return {
    paragraphs: bookParagraphs(xml),
    sourceOf(at) {
      sources ??= paragraphSources(xml);
      return sources(at);
    },
    starts() {
      starts ??= sectionStarts(xml);
      return starts;
    },
  };
}

const paragraphOf = ({ paragraphs, sourceOf }: Book, pn: number): FoundParagraph => {
  return { text: searchTextOf(paragraphs[pn] ?? ''), pn, section: sourceOf(pn) };
};

interface PhraseQuery {
  phrase: string;
  words: string;
}

/** Reads the files of the paragraph index and the books that it counts, each by its address. */
export function createParagraphReader() {
  // Megabytes of text each. An index is not parsed whole for a word of it.
  const shards = new LRUCache<string, string>({ max: 2 });
  const books = new LRUCache<string, Book>({ max: 8 });

  const readNumbers = loadOnce(
    async (address: string) => new Uint8Array(await fetchBytes(address)),
  );
  const readWords = loadOnce(async (address: string): Promise<NumberedWords> => {
    return JSON.parse(await fetchText(address));
  });

  /** Of the sections, by their letters. */
  const readTitles = loadOnce(
    async (address: string) => {
      const titles = (await fetchText(address)).matchAll(/<section\s[^>]*?\btitle="([^"]*)"/g);
      return Array.from(titles, ([, title = '']) => lettersOnly(decodeXmlEntities(title)));
    },
    { keep: 1 },
  );

  async function openBook(address: string): Promise<Book> {
    const book = books.get(address) ?? readBook(await fetchText(address));
    books.set(address, book);
    return book;
  }

  return {
    /** Null for a word that no book has. */
    async findPostings(address: string, family: string): Promise<FamilyPostings | null> {
      const text = shards.get(address) ?? (await fetchText(address));
      shards.set(address, text);
      const postings = readList<ParagraphPosting>(text, `${JSON.stringify(family)}:[[`, ']]');
      const slugs = readList<string>(text, '"books":["', '"]');
      const lengths = readList<number>(text, '"lengths":[', ']');
      return postings && { books: slugs ?? [], lengths: lengths ?? [], postings };
    },

    async paragraphsAt(address: string, places: number[]): Promise<FoundParagraph[]> {
      const book = await openBook(address);
      return places.map((at) => paragraphOf(book, at));
    },

    /** By the section, and by the paragraph within it. */
    async paragraphsInSections(
      address: string,
      places: [number, number][],
    ): Promise<FoundParagraph[]> {
      const book = await openBook(address);
      return places.map(([section, at]) => paragraphOf(book, (book.starts()[section] ?? 0) + at));
    },

    /** The place of an article among the sections of its book; -1 without one. */
    async findSection(address: string, title: string): Promise<number> {
      return (await readTitles(address)).indexOf(lettersOnly(title));
    },

    /** The same for a phrase; `words` is the address of the words that the file numbers. */
    async findPhrase(address: string, { phrase, words }: PhraseQuery): Promise<FamilyPostings> {
      const [bytes, known] = await Promise.all([readNumbers(address), readWords(words)]);
      const isSame = wordsOf(phrase).map(spellingOf);
      const tables = isSame.map((is) => Uint8Array.from(known.words, (word) => Number(is(word))));
      const { books, lengths, ends } = known;
      const postings = ends.map((end, book): ParagraphPosting => {
        const ofBook = bytes.subarray(ends[book - 1] ?? 0, end);
        return [book, ...findPhraseIn(ofBook, tables)];
      });
      return { books, lengths, postings: postings.filter(({ length }) => length > 1) };
    },

    /** The paragraphs that have all of these words, in lower case, anywhere. */
    async textsWith(address: string, words: string[]): Promise<string[]> {
      return bookParagraphs(await fetchText(address))
        .map(searchTextOf)
        .filter((text) => {
          const folded = text.toLowerCase();
          return words.every((word) => folded.includes(word));
        });
    },

    async clear(): Promise<void> {
      shards.clear();
      books.clear();
      readNumbers.clear();
      readWords.clear();
    },
  };
}

async function open(address: string): Promise<Response> {
  const answer = await fetch(address);
  if (!answer.ok) throw new Error(`HTTP ${answer.status} for ${address}`);
  return answer;
}

const fetchText = async (address: string) => (await open(address)).text();
const fetchBytes = async (address: string) => (await open(address)).arrayBuffer();

/** The list that follows a key of the file. `opening` and `closing` include its brackets. */
function readList<Item>(text: string, opening: string, closing: string): Item[] | null {
  const at = text.indexOf(opening);
  if (at < 0) return null;
  const start = text.indexOf('[', at);
  return JSON.parse(text.slice(start, text.indexOf(closing, start) + closing.length));
}
