/**
 * The files of the paragraph index, and the paragraphs that they count. An index file takes several
 * megabytes: it is kept as text, of which only the entries of the words that are asked for are read.
 */
import {
  type ParagraphIndexShard,
  type ParagraphPosting,
  paragraphShardOf,
  paragraphShardPath,
} from '@contract/paragraphIndex';
import { bookParagraphs } from '@core/books/bookParagraphs';
import { bookPath } from '@core/books/catalog';
import { LRUCache } from 'lru-cache';
import { readBookPieces } from '@/shared/library/bookFile';
import { fetchContentText } from '@/store/content';
import { runGeneratorSliced } from '@/utils/slices';

const shards = new LRUCache<string, string>({ max: 2 });
const books = new LRUCache<string, string[]>({ max: 8 });

export function releaseMemory(): void {
  shards.clear();
  books.clear();
}

/** Where the stem stands, and the slugs that the postings count in. Null for a stem of no book. */
export async function findPostings(
  stem: string,
): Promise<{ books: string[]; postings: ParagraphPosting[] } | null> {
  const name = paragraphShardOf(stem);
  const text = shards.get(name) ?? (await fetchContentText(paragraphShardPath(name), { tries: 1 }));
  shards.set(name, text);
  const postings = readList<ParagraphPosting>(text, `${JSON.stringify(stem)}:[[`, ']]');
  const slugs = readList<ParagraphIndexShard['books'][number]>(text, '"books":["', '"]');
  return postings && { books: slugs ?? [], postings };
}

/** The list that follows a key of the file. `opening` and `closing` include its brackets. */
function readList<Item>(text: string, opening: string, closing: string): Item[] | null {
  const at = text.indexOf(opening);
  if (at < 0) return null;
  const start = text.indexOf('[', at);
  return JSON.parse(text.slice(start, text.indexOf(closing, start) + closing.length));
}

export async function readParagraphs(slug: string): Promise<string[]> {
  const known = books.get(slug) ?? (await loadParagraphs(slug));
  books.set(slug, known);
  return known;
}

/** As they are written in the book's file. Fails when that cannot be read. */
export async function loadParagraphs(slug: string): Promise<string[]> {
  return runGeneratorSliced(bookParagraphs(await readBookPieces(bookPath(slug))));
}
