import {
  type ParagraphIndexShard,
  type ParagraphPosting,
  paragraphShardOf,
  paragraphShardPath,
} from '@contract/paragraphIndex';
import { bookParagraphs, paragraphText } from '@core/books/bookParagraphs';
import { LRUCache } from 'lru-cache';

export type ParagraphReader = ReturnType<typeof createParagraphReader>;

export interface StemPostings {
  /** The slugs that the postings count in. */
  books: string[];
  postings: ParagraphPosting[];
}

export const shardPathOf = (stem: string) => paragraphShardPath(paragraphShardOf(stem));

/** Reads the files of the paragraph index and the books that it counts, each by its address. */
export function createParagraphReader() {
  // Megabytes of text each. An index is not parsed whole for a word of it.
  const shards = new LRUCache<string, string>({ max: 2 });
  const books = new LRUCache<string, string[]>({ max: 8 });

  return {
    /** Null for a stem that no book has. */
    async findPostings(address: string, stem: string): Promise<StemPostings | null> {
      const text = shards.get(address) ?? (await fetchText(address));
      shards.set(address, text);
      const postings = readList<ParagraphPosting>(text, `${JSON.stringify(stem)}:[[`, ']]');
      const slugs = readList<ParagraphIndexShard['books'][number]>(text, '"books":["', '"]');
      return postings && { books: slugs ?? [], postings };
    },

    /** Empty for a paragraph without text, or beyond the end of the book. */
    async textsAt(address: string, places: number[]): Promise<string[]> {
      const paragraphs = books.get(address) ?? bookParagraphs(await fetchText(address));
      books.set(address, paragraphs);
      return places.map((at) => paragraphText(paragraphs[at] ?? ''));
    },

    /** The paragraphs that have all of these words, in lower case, anywhere. */
    async textsWith(address: string, words: string[]): Promise<string[]> {
      return bookParagraphs(await fetchText(address))
        .map(paragraphText)
        .filter((text) => {
          const folded = text.toLowerCase();
          return words.every((word) => folded.includes(word));
        });
    },

    async clear(): Promise<void> {
      shards.clear();
      books.clear();
    },
  };
}

async function fetchText(address: string): Promise<string> {
  const answer = await fetch(address);
  if (!answer.ok) throw new Error(`HTTP ${answer.status} for ${address}`);
  return answer.text();
}

/** The list that follows a key of the file. `opening` and `closing` include its brackets. */
function readList<Item>(text: string, opening: string, closing: string): Item[] | null {
  const at = text.indexOf(opening);
  if (at < 0) return null;
  const start = text.indexOf('[', at);
  return JSON.parse(text.slice(start, text.indexOf(closing, start) + closing.length));
}
