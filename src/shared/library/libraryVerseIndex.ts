/** Which paragraphs of the library cite a verse. Each Bible book's shard is read when first asked for. */
import { on } from '@contract/events';
import {
  TITLE_MARK,
  VERSE_INDEX_FOLDER,
  VERSE_MANIFEST_FILE,
  type VerseIndexEntry,
  type VerseIndexListing,
  type VerseIndexManifest,
  type VerseIndexShard,
} from '@contract/verseIndex';
import { safeFilePath } from '@core/books/fileNames';
import { oneLine } from '@core/text/oneLine';
import { loadContentFile } from '@/scripture/contentFile';
import { fetchContentPart, manifestHash } from '@/store/content';
import type { Content } from '@/store/contentStatus';
import { bookTitleForSlug, loadLibraryCatalog } from './catalog';

export interface LibraryVersePassage {
  /** The book's slug. */
  bookId: string;
  bookTitle: string;
  /** Among the sections of the book's file, and the paragraphs of that section. */
  sectionIdx: number;
  paraIdx: number;
  sectionTitle: string;
  explicit: boolean;
  snippet: string;
}

export interface VerseBookCount {
  bookId: string;
  bookTitle: string;
  count: number;
}

export interface VerseBookCitations extends VerseBookCount {
  passages: LibraryVersePassage[];
}

const { compare: compareText } = new Intl.Collator();
const byCount = (a: VerseBookCount, b: VerseBookCount) =>
  b.count - a.count || compareText(a.bookTitle, b.bookTitle);

interface MonolithCounts {
  generated?: string;
  files?: number;
  paragraphs?: number;
  refs?: number;
  explicitTags?: number;
  bareRefs?: number;
}

export type VerseIndexStats = MonolithCounts & { sharded?: true; shards?: number; bytes?: number };

export const VERSE_INDEX: Content = {
  path: VERSE_MANIFEST_FILE,
  name: 'The library’s verse index',
};

const CACHED_CHAPTERS = 8;
const MONOLITH_FILE = '/data/library-verse-index.json';
const REFERENCE = /^((?:[123] *)?[A-Za-z][A-Za-z ]*?) *(\d+) *[:.] *(\d+)/;

let manifest: Promise<VerseIndexManifest | null> | undefined;
let monolith: Promise<(VerseIndexShard & MonolithCounts) | null> | undefined;
const shards = new Map<string, Promise<VerseIndexShard | null>>();
const chapters = new Map<string, Promise<VerseIndexShard | null>>();
let hasLoaded = false;

// The index may be built, or built anew, while the page is open.
on('qm-content-changed', () => {
  manifest = undefined;
  monolith = undefined;
  shards.clear();
  chapters.clear();
  hasLoaded = false;
});

async function read<File>(
  path: string | null,
  failure: string,
  load: (path: string) => Promise<File> = loadContentFile,
): Promise<File | null> {
  try {
    if (!path) throw new Error('not a file name');
    const file = await load(path);
    hasLoaded ||= path !== VERSE_MANIFEST_FILE;
    return file;
  } catch (error) {
    console.warn(`[libraryVerseIndex] ${failure}`, (error as Error).message);
    return null;
  }
}

function loadVerseManifest() {
  manifest ??= read<VerseIndexManifest>(
    VERSE_MANIFEST_FILE,
    'no shard manifest, using monolith:',
  ).then((file) => {
    // One that is there but could not be read is worth another try.
    if (!file && manifestHash(VERSE_MANIFEST_FILE)) manifest = undefined;
    return file;
  });
  return manifest;
}

function loadVerseMonolith() {
  monolith ??= read(MONOLITH_FILE, 'unavailable:');
  return monolith;
}

/** Null when the index could not be read. */
async function shardForRef(reference: string): Promise<VerseIndexShard | null> {
  const listed = (await loadVerseManifest())?.shards;
  if (!listed) return loadVerseMonolith();
  const listing = listingOf(reference, listed);
  if (!listing) return {};
  return once(shards, listing.file, () => readShard(listing));
}

/** The same for one chapter of a shard: its megabytes are read whole only for a look at many. */
async function chapterForRef(reference: string): Promise<VerseIndexShard | null> {
  const listing = listingOf(reference, (await loadVerseManifest())?.shards);
  const chapter = Number(REFERENCE.exec(reference)?.[2]);
  if (!listing?.names || !listing.chapters || shards.has(listing.file))
    return shardForRef(reference);
  const { names, chapters: places } = listing;
  const verses = places[chapter];
  if (!verses) return {};
  const readParts = async (path: string) => {
    const [head, index] = await Promise.all([
      fetchContentPart(path, ...names),
      fetchContentPart(path, ...verses),
    ]);
    return JSON.parse(`{${head},"index":{${index}}}`);
  };
  for (const old of [...chapters.keys()].slice(0, -CACHED_CHAPTERS)) chapters.delete(old);
  return once(chapters, `${listing.file} ${chapter}`, () => readShard(listing, readParts));
}

function listingOf(reference: string, listed: VerseIndexManifest['shards'] = {}) {
  const book = REFERENCE.exec(reference)?.[1]?.toLowerCase();
  return Object.entries(listed).find(([name]) => name.toLowerCase() === book)?.[1];
}

function readShard(
  { file }: VerseIndexListing,
  load?: (path: string) => Promise<VerseIndexShard>,
): Promise<VerseIndexShard | null> {
  const failure = `shard ${file.replace(/\.json$/, '')} failed:`;
  return read(safeFilePath(VERSE_INDEX_FOLDER, file), failure, load);
}

/** What failed is read again when it is next asked for. */
async function once(
  loads: typeof shards,
  key: string,
  load: () => Promise<VerseIndexShard | null>,
): Promise<VerseIndexShard | null> {
  const loading = loads.get(key) ?? load();
  loads.set(key, loading);
  const shard = await loading;
  if (!shard) loads.delete(key);
  return shard;
}

/** "john 3.16-18" becomes "John 3:16". Other names of a book are not translated. */
export function normalizeRef(text: string): string {
  const tidy = oneLine(text);
  const [, book, chapter, verse] = REFERENCE.exec(tidy) ?? [];
  if (!book) return tidy;
  return `${book.charAt(0).toUpperCase()}${book.slice(1)} ${Number(chapter)}:${Number(verse)}`;
}

function passageOf(
  entry: VerseIndexEntry,
  { books, sections }: VerseIndexShard,
): LibraryVersePassage {
  if (Array.isArray(entry)) {
    const [book, s, p, title, x, q] = entry;
    const [b = '', t = b] = (books?.[book] ?? '').split(TITLE_MARK);
    return passageOf({ b, t, s, p, st: sections?.[title] ?? '', x, q }, {});
  }
  return {
    bookId: entry.b,
    bookTitle: bookTitleForSlug(entry.b) ?? entry.t ?? '',
    sectionIdx: entry.s,
    paraIdx: entry.p,
    sectionTitle: entry.st,
    explicit: Boolean(entry.x),
    snippet: entry.q ?? '',
  };
}

/** For a screen that tells a failure (null) from a verse that nobody cites. */
export async function findVersePassages(reference: string): Promise<LibraryVersePassage[] | null> {
  const found = await findEntries(reference);
  if (!found) return null;
  return found.entries
    .map((entry) => passageOf(entry, found.shard))
    .sort(
      (a, b) => Number(b.explicit) - Number(a.explicit) || compareText(a.bookTitle, b.bookTitle),
    );
}

/** As `booksForVerse` without the passages, for hundreds of verses; null when it failed. */
export async function countCitingBooks(reference: string): Promise<VerseBookCount[] | null> {
  const found = await findEntries(reference);
  if (!found) return null;
  const { entries, shard } = found;
  const counts = new Map<string, number>();
  for (const entry of entries) {
    const name = Array.isArray(entry) ? (shard.books?.[entry[0]] ?? '') : entry.b;
    counts.set(name, (counts.get(name) ?? 0) + 1);
  }
  return [...counts]
    .map(([name, count]) => {
      const [bookId = '', title = bookId] = name.split(TITLE_MARK);
      return { bookId, bookTitle: bookTitleForSlug(bookId) ?? title, count };
    })
    .sort(byCount);
}

async function findEntries(reference: string) {
  const key = normalizeRef(reference);
  if (!REFERENCE.test(key)) return { shard: {}, entries: [] };
  const [shard] = await Promise.all([chapterForRef(key), loadLibraryCatalog()]);
  return shard && { shard, entries: shard.index?.[key] ?? [] };
}

function limited<Row>(rows: Row[], limit: number): Row[] {
  return limit > 0 ? rows.slice(0, limit) : rows;
}

export async function passagesForVerse(reference: string, limit = 0) {
  return limited((await findVersePassages(reference)) ?? [], limit);
}

/** The books with the most passages first. */
function groupByBook(passages: LibraryVersePassage[]): VerseBookCitations[] {
  const groups = new Map<string, VerseBookCitations>();
  for (const passage of passages) {
    const { bookId, bookTitle } = passage;
    const group = groups.get(bookId) ?? { bookId, bookTitle, count: 0, passages: [] };
    group.count = group.passages.push(passage);
    groups.set(bookId, group);
  }
  return [...groups.values()].sort(byCount);
}

export async function booksForVerse(reference: string, limit = 0) {
  return limited(groupByBook(await passagesForVerse(reference)), limit);
}

async function prefetchBook(book?: string | null): Promise<VerseIndexShard | null> {
  return book ? shardForRef(`${oneLine(book)} 1:1`) : null;
}

async function stats(): Promise<VerseIndexStats | null> {
  const found = await loadVerseManifest();
  if (found?.shards) {
    const listed = Object.values(found.shards);
    const sum = (field: 'verses' | 'bytes') =>
      listed.reduce((total, shard) => total + (shard[field] ?? 0), 0);
    return {
      generated: found.generated,
      sharded: true,
      shards: listed.length,
      refs: sum('verses'),
      bytes: sum('bytes'),
    };
  }
  const whole = await loadVerseMonolith();
  if (!whole) return null;
  const { generated, files, paragraphs, refs, explicitTags, bareRefs } = whole;
  return { generated, files, paragraphs, refs, explicitTags, bareRefs };
}

export const libraryVerseIndex = {
  normalizeRef,
  passagesForVerse,
  booksForVerse,
  prefetchBook,
  stats,
  load: loadVerseMonolith,
  isLoaded: () => hasLoaded,
};
