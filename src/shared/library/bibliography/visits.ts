/*
 * Records which books, pages and sections were read, as bibliography entries. Before the first
 * visit after a page load, it brings in books from saved reading positions and then from the older
 * citation bin, each guarded by a stored flag. A visit is then merged into the entry of its book
 * and written if something changed. Both imports add only entries whose id is not there yet, so
 * they do not overwrite an existing one.
 */
import { joinPageRanges } from '@core/citations/pageRanges';
import type { CitedBook } from '@core/citations/types';
import { isPlainObject } from '@core/isPlainObject';
import { kvStore } from '@/store/kvStore';
import { storedValue } from '@/store/storedValue';
import { resolveBook } from '../catalog';
import { citationBin } from '../citations/citationBin';
import { type BibliographyEntry, bibliography } from './entries';
import { getCitationSettings, setCitationSettings } from './settings';

const MOST_SECTIONS = 200;

type BookId = number | string;

interface BookVisit {
  bookId: BookId | null | undefined;
  meta?: CitedBook;
  /** A number, or a label such as "xii". */
  page?: number | string | null;
  /** Counts only where there is no page. */
  section?: string | null;
  now?: number;
}

const isBinMigrated = storedValue('quillMeridian.citationBin.migrated', { fallback: false });
/** The entries that were visited since the page was loaded. */
const visited = new Set<string>();

/**
 * A catalogue book gets "b" and its id, so its number, slug and title all lead to one entry. Any
 * other book gets "x" and a hash of title and author; the given id counts only where the title is
 * missing. Changing this hash would cut stored entries off from later visits.
 */
export function bibliographyEntryId(bookId: BookId, meta: CitedBook = {}): string {
  const book = resolveBook(bookId);
  if (book) return `b${book.id}`;
  let hash = 5381;
  for (const unit of `${meta.title || bookId}|${meta.author ?? ''}`.split('')) {
    // `Math.imul` keeps the low 32 bits exact, and `>>> 0` makes the result unsigned, so the id
    // has no minus sign.
    hash = (Math.imul(hash, 33) ^ unit.charCodeAt(0)) >>> 0;
  }
  return `x${hash.toString(36)}`;
}

/** The catalogue must have been loaded. A visit that adds nothing writes nothing. */
export function recordBookVisit(visit: BookVisit): BibliographyEntry | null {
  const { bookId, meta = {}, page, section, now = Date.now() } = visit;
  if (bookId == null) return null;
  // This must come before the look-up of the stored entry, so that a visit extends an imported
  // entry and keeps its `firstOpened`.
  if (visited.size === 0) {
    seedFromReadingPositions(now);
    migrateCitationBin(now);
  }
  const fresh = newEntry(bookId, meta, now);
  const stored = bibliography.get(fresh.id);
  const entry = { ...(stored ?? fresh), ...placesSeen(stored ?? fresh, visit) };
  delete entry.seeded;
  // An entry from the old bin stays marked as carried until a page or section of it is known.
  if (page || section) delete entry.carried;
  // The opening time moves once per entry and page load. If every visit moved it, the comparison
  // below would find a difference each time and write again.
  if (!visited.has(entry.id)) entry.lastOpened = fresh.lastOpened;
  visited.add(entry.id);
  if (JSON.stringify(entry) === JSON.stringify(stored)) return stored;
  return bibliography.put({ ...entry, updatedAt: fresh.updatedAt });
}

/**
 * Gives just the list that the visit extends. "12" is added to the pages as the range [12, 12],
 * "xii" to the labels; an empty page or "0" falls through to the section.
 */
function placesSeen(entry: BibliographyEntry, visit: BookVisit): Partial<BibliographyEntry> {
  const { pages = [], labels = [], sections = [] } = entry;
  const page = String(visit.page ?? '').trim();
  if (/\D/.test(page)) return { labels: [...new Set([...labels, page])] };
  if (Number(page) > 0) {
    const seen = Number(page);
    return { pages: joinPageRanges([...pages, [seen, seen]]) };
  }
  const section = visit.section?.trim();
  // A full list takes no more sections, which bounds the size of an entry.
  if (!section || sections.length >= MOST_SECTIONS) return {};
  return { sections: [...new Set([...sections, section])] };
}

/**
 * The catalogue's author, title and year go before those of `meta`. `time` must be a valid time,
 * as `toISOString` throws on any other.
 */
function newEntry(bookId: BookId, meta: CitedBook, time: number): BibliographyEntry {
  const book = resolveBook(bookId);
  const { author, title, year } = book ?? meta;
  const opened = new Date(time).toISOString();
  return {
    id: bibliographyEntryId(bookId, meta),
    bookId: book?.id ?? String(bookId),
    kind: 'book',
    author: author ?? '',
    title: title ?? '',
    year: Number(year) || null,
    firstOpened: opened,
    lastOpened: opened,
    updatedAt: opened,
    pages: [],
    labels: [],
    sections: [],
    overrides: {},
  };
}

/**
 * Needs the loaded catalogue: positions of books that it cannot resolve are dropped, and the flag
 * is set all the same, so they are not tried again.
 */
function seedFromReadingPositions(now: number): void {
  if (getCitationSettings().seeded) return;
  const positions = kvStore.getJSON<unknown>('quillmeridian-reading-progress', {});
  const entries = Object.entries(isPlainObject(positions) ? positions : {})
    .filter(([bookId]) => resolveBook(bookId))
    .map(([bookId, position]) => {
      const time = timeOr(now, isPlainObject(position) && position.timestamp);
      return { ...newEntry(bookId, {}, time), seeded: true };
    });
  addMissing(entries);
  setCitationSettings({ seeded: true });
}

/** Takes the older citation bin over, once; gives the number of entries that it made. */
export function migrateCitationBin(now = Date.now()): number {
  if (isBinMigrated.get()) return 0;
  const entries = citationBin
    .get()
    .filter((book) => book?.title || book?.id != null)
    .map((book) => {
      // The filter leaves a book without an id only if it has a title, so the hash has something
      // to work on.
      const bookId = book.id ?? bibliographyEntryId('', book);
      // The publisher and place are kept for books outside the catalogue; for the others, the
      // catalogue record is cited.
      const imprint = resolveBook(bookId) ? {} : { publisher: book.publisher, place: book.place };
      return { ...newEntry(bookId, book, timeOr(now, book._addedAt)), ...imprint, carried: true };
    });
  const count = addMissing(entries);
  isBinMigrated.set(true);
  return count;
}

function addMissing(entries: BibliographyEntry[]): number {
  const missing = entries.filter(({ id }) => !bibliography.get(id));
  bibliography.putMany(missing);
  return missing.length;
}

/**
 * Accepts milliseconds or a date text. Anything else, an unreadable date or time 0 gives `now`, so
 * `newEntry` gets a time it can format.
 */
function timeOr(now: number, stored: unknown): number {
  const isTime = typeof stored === 'number' || typeof stored === 'string';
  return (isTime && new Date(stored).getTime()) || now;
}
