/** Which paragraphs of the library cite a verse. Each Bible book's shard is read when first asked for. */

import { on } from '@contract/events';
import {
  type Bytes,
  TITLE_MARK,
  VERSE_INDEX_FOLDER,
  VERSE_MANIFEST_FILE,
  type VerseIndexEntry,
  type VerseIndexListing,
  type VerseIndexManifest,
  type VerseIndexShard,
} from '@contract/verseIndex';
import { safeFilePath } from '@core/books/fileNames';
import { capitalize } from '@core/text/capitalize';
import { oneLine } from '@core/text/oneLine';
import { fetchContentPart, manifestHash } from '@/store/content';
import { contentLoader } from '@/store/contentLoader';
import type { Content } from '@/store/contentStatus';
import { failedTo, messageOf } from '@/utils/errorReports';
import { loadOnce } from '@/utils/loadOnce';
import { bookTitleForSlug, loadLibraryCatalog } from './catalog';

export interface LibraryVersePassage {
  /** The book's slug. */
  bookId: string;
  bookTitle: string;
  /** Among the sections of the book's file, and the paragraphs of that section. */
  sectionIdx: number;
  paraIdx: number;
  sectionTitle: string;
  /**
   * Explicit citations are listed before the others in `findVersePassages`.
   */
  explicit: boolean;
  snippet: string;
}

interface VerseBookCount {
  bookId: string;
  bookTitle: string;
  count: number;
}

export interface VerseBookCitations extends VerseBookCount {
  passages: LibraryVersePassage[];
}

const { compare: compareText } = new Intl.Collator();
/**
 * Most citations first; equal counts are ordered by title.
 */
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

/**
 * `sharded` is set only when the figures come from the manifest. Figures from the single file have
 * the other counts instead.
 */
export type VerseIndexStats = MonolithCounts & { sharded?: true; shards?: number; bytes?: number };

export const VERSE_INDEX: Content = {
  path: VERSE_MANIFEST_FILE,
  name: 'The library’s verse index',
};

const CACHED_CHAPTERS = 8;
const MONOLITH_FILE = '/data/library-verse-index.json';
/**
 * The book may begin with 1, 2 or 3, with or without a space. There is no anchor at the end, so
 * "John 3:16-18" matches as far as 16; "Jude 3" has no verse and doesn't match. The lazy name
 * leaves trailing spaces out of the first group.
 */
const REFERENCE = /^((?:[123] *)?[A-Za-z][A-Za-z ]*?) *(\d+) *[:.] *(\d+)/;

/** Each holds what its reader expects. */
type IndexFile = VerseIndexManifest & VerseIndexShard & MonolithCounts;

const files = contentLoader<IndexFile>({ keep: 0 });
/**
 * True once a shard, part of one or the single file was read; the manifest alone doesn't count.
 */
let hasLoaded = false;
let index = emptyIndex();

// The index may be built, or built anew, while the page is open.
on('qm-content-changed', () => {
  // Replacing the whole object forgets the manifest, the single file, the shards and the chapters
  // together, so old byte ranges are never used with a new file.
  index = emptyIndex();
  hasLoaded = false;
});

/** Nothing has been read yet. */
function emptyIndex() {
  // Nothing is requested here: each loader starts on its first call. Shards are kept by file name,
  // and chapters by file and number.
  return {
    manifest: loadOnce(() =>
      readIfThere(VERSE_MANIFEST_FILE, 'no shard manifest, using monolith:'),
    ),
    monolith: loadOnce(() => readIfThere(MONOLITH_FILE, 'unavailable:')),
    shards: loadOnce(readShard, { keyOf: ({ file }) => file }),
    chapters: loadOnce(readChapter, {
      keep: CACHED_CHAPTERS,
      // For example "john.json 3". The byte ranges needn't be in the key, as they follow from the
      // listing and the chapter.
      keyOf: ({ listing, chapter }) => `${listing.file} ${chapter}`,
    }),
  };
}

/**
 * The common path for every file of the index: it logs a failure under one label and throws it on,
 * so that the caller decides whether it means "missing" or "try again".
 */
async function read(
  path: string | null,
  failure: string,
  load: (path: string) => Promise<IndexFile> = files.load,
): Promise<IndexFile> {
  try {
    // Thrown inside the `try` so that a refused file name is logged like a failed download.
    if (!path) throw new Error('not a file name');
    const file = await load(path);
    hasLoaded ||= path !== VERSE_MANIFEST_FILE;
    return file;
  } catch (error) {
    console.warn(`[libraryVerseIndex] ${failure}`, messageOf(error));
    throw error;
  }
}

/** Null for a file that is missing. One that is there but could not be read is worth another try. */
async function readIfThere(path: string, failure: string): Promise<IndexFile | null> {
  try {
    return await read(path, failure);
  } catch (error) {
    // A path that the content manifest lists ought to be there, so its failure is passed on. For
    // an unlisted one null is an answer, which the loader can keep.
    if (manifestHash(path)) throw error;
    return null;
  }
}

function readShard({ file }: VerseIndexListing): Promise<VerseIndexShard> {
  return read(safeFilePath(VERSE_INDEX_FOLDER, file), `shard ${nameOf(file)} failed:`);
}

interface ChapterParts {
  listing: VerseIndexListing;
  chapter: number;
  names: Bytes;
  verses: Bytes;
}

/**
 * Fetches two byte ranges of a shard, the names and one chapter's verses, and joins them into the
 * shape of a whole shard, so that later steps treat both alike.
 */
function readChapter({ listing: { file }, names, verses }: ChapterParts): Promise<VerseIndexShard> {
  const path = safeFilePath(VERSE_INDEX_FOLDER, file);
  return read(path, `shard ${nameOf(file)} failed:`, async (path) => {
    // A range holds the members of an object without its outer braces, so they are put back before
    // parsing.
    const readPart = (text: string) => JSON.parse(`{${text}}`);
    const [head, entries] = await Promise.all([
      fetchContentPart(path, names, readPart),
      fetchContentPart(path, verses, readPart),
    ]);
    return { ...head, index: entries };
  });
}

const nameOf = (file: string) => file.replace(/\.json$/, '');

/** Without it the index counts as one file. */
async function listedShards(): Promise<VerseIndexManifest['shards']> {
  return (await orNull(index.manifest()))?.shards;
}

/** For what the log already has. */
const orNull = <Value>(load: Promise<Value>): Promise<Value | null> =>
  load.catch(failedTo("read the library's verse index", null));

/** Null, or a failure, when the index could not be read. */
async function shardForRef(reference: string): Promise<VerseIndexShard | null> {
  const listed = await listedShards();
  // Three results must stay distinct: without a manifest the single file answers, a book that the
  // manifest doesn't list gives an empty shard because nobody cites it, and null means that
  // nothing could be read.
  if (!listed) return index.monolith();
  const listing = listingOf(reference, listed);
  return listing ? index.shards(listing) : {};
}

/** The same for one chapter of a shard: its megabytes are read whole only for a look at many. */
async function chapterForRef(reference: string): Promise<VerseIndexShard | null> {
  const listing = listingOf(reference, await listedShards());
  const chapter = Number(REFERENCE.exec(reference)?.[2]);
  // Falls back to the whole shard when the listing has no byte ranges, and also when that shard is
  // in memory already, which saves a request.
  if (!listing?.names || !listing.chapters || index.shards.loaded(listing))
    return shardForRef(reference);
  const { names, chapters } = listing;
  const verses = chapters[chapter];
  // A chapter without a range has no citations, so it gets an empty shard without a request.
  return verses ? index.chapters({ listing, chapter, names, verses }) : {};
}

/**
 * Names are compared without case, so "1 john" finds "1 John". With no manifest the empty default
 * gives undefined.
 */
function listingOf(reference: string, listed: VerseIndexManifest['shards'] = {}) {
  const book = REFERENCE.exec(reference)?.[1]?.toLowerCase();
  return Object.entries(listed).find(([name]) => name.toLowerCase() === book)?.[1];
}

/** "john 3.16-18" becomes "John 3:16". Other names of a book are not translated. */
export function normalizeRef(text: string): string {
  // "John 03 : 016-18" becomes "John 3:16": the conversion to numbers drops the zeros and the
  // range is cut off. A text that isn't a verse, such as "Jude   3", is only tidied. The result is
  // the key looked up in a shard, so its spelling must match the keys there.
  const tidy = oneLine(text);
  const [, book, chapter, verse] = REFERENCE.exec(tidy) ?? [];
  if (!book) return tidy;
  return `${capitalize(book)} ${Number(chapter)}:${Number(verse)}`;
}

function passageOf(
  entry: VerseIndexEntry,
  { books, sections }: VerseIndexShard,
): LibraryVersePassage {
  // Turns the compact tuple into the keyed form and calls itself once more with that. With
  // books[0] holding slug "zeal" and title "Zeal", [0, 4, 2, 0, 1, 'first'] becomes book zeal,
  // section 4, paragraph 2, explicit, under the first section title.
  if (Array.isArray(entry)) {
    const [book, s, p, title, x, q] = entry;
    // A name without a title mark gives one part, so the slug serves as the title too.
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
  // `map` makes a new array, so sorting doesn't reorder the entries of the kept shard.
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
    // Counts under the raw name and splits it only afterwards, so the title is looked up once for
    // each name, not for each citation.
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
  // Anything that isn't a verse is answered as "no citations" without a request.
  if (!REFERENCE.test(key)) return { shard: {}, entries: [] };
  // The catalogue has to be there before titles are looked up by slug, which is done without
  // waiting. Both loads run side by side.
  const [shard] = await Promise.all([orNull(chapterForRef(key)), loadLibraryCatalog()]);
  // A null shard is passed on as the failure; a verse missing from a shard that was read gives an
  // empty list.
  return shard && { shard, entries: shard.index?.[key] ?? [] };
}

function limited<Row>(rows: Row[], limit: number): Row[] {
  // A limit of 0, the default of the callers, means no limit.
  return limit > 0 ? rows.slice(0, limit) : rows;
}

/**
 * Here a failure looks like an empty result; use `findVersePassages` where the difference matters.
 */
export async function passagesForVerse(reference: string, limit = 0) {
  return limited((await findVersePassages(reference)) ?? [], limit);
}

/** The books with the most passages first. */
function groupByBook(passages: LibraryVersePassage[]): VerseBookCitations[] {
  // Passages keep their incoming order within a book, so explicit ones still lead each group.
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
  // The " 1:1" only makes the name parse as a reference: "John" is looked up as "John 1:1". The
  // whole shard is read, after which `chapterForRef` answers that book's verses from it.
  return book ? orNull(shardForRef(`${oneLine(book)} 1:1`)) : null;
}

async function stats(): Promise<VerseIndexStats | null> {
  const found = await orNull(index.manifest());
  if (found?.shards) {
    const listed = Object.values(found.shards);
    // A shard that doesn't state the figure counts as 0.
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
  // Without a manifest the whole single file is read just for its counts.
  const whole = await orNull(index.monolith());
  if (!whole) return null;
  // Only the counts are picked out, so the index itself isn't handed to the caller.
  const { generated, files, paragraphs, refs, explicitTags, bareRefs } = whole;
  return { generated, files, paragraphs, refs, explicitTags, bareRefs };
}

export const libraryVerseIndex = {
  normalizeRef,
  passagesForVerse,
  booksForVerse,
  prefetchBook,
  stats,
  load: () => orNull(index.monolith()),
  isLoaded: () => hasLoaded,
};
