/**
 * The catalogue is a content file. Until `loadLibraryCatalog` has finished, the look-ups here find
 * nothing: a screen stands inside `CatalogGate`, and other code awaits the load.
 */
import { emit, on } from '@contract/events';
import { CATALOG_FILE, type CatalogBook } from '@contract/libraryCatalog';
import { bookFileOf, bookShortTitle, slugOfBookPath } from '@core/books/catalog';
import type { BookId } from '@core/books/types';
import { oneAtATime } from '@core/oneAtATime';
import {
  fetchJsonOrNull,
  isContentAvailable,
  loadContentManifest,
  manifestHash,
} from '@/store/content';
import type { Content } from '@/store/contentStatus';

export { bookShortTitle, type CatalogBook };

export const LIBRARY_CONTENT: Content = { path: CATALOG_FILE, name: 'The library' };

export const notOnServerText = 'Coming in the next update.';

/** The books that can be opened. A new list after each 'qm-catalog-changed'. */
export let libraryCatalog: readonly CatalogBook[] = [];

/** Every record, also of the books that the content store lacks. */
let records: readonly CatalogBook[] = [];
let byId = new Map<string, CatalogBook>();
let bySlug = new Map<string, CatalogBook>();
/** Undefined until the file has been read. */
let loadedVersion: string | null | undefined;
let isFollowing = false;

const enqueue = oneAtATime();

/** Never fails: without the file the list stays empty, and the next call tries again. */
export async function loadLibraryCatalog(): Promise<readonly CatalogBook[]> {
  if (!isFollowing) on('qm-content-changed', loadLibraryCatalog);
  isFollowing = true;
  await enqueue(async () => {
    await loadContentManifest();
    const version = manifestHash(CATALOG_FILE);
    if (version === loadedVersion) return prune();
    const books = await fetchJsonOrNull<CatalogBook[]>(CATALOG_FILE);
    if (Array.isArray(books)) setLibraryCatalog(books, version);
  });
  return libraryCatalog;
}

export function isCatalogLoaded(): boolean {
  return loadedVersion !== undefined;
}

export function setLibraryCatalog(books: readonly CatalogBook[], version: string | null = null) {
  records = books;
  loadedVersion = version;
  byId = new Map(books.map((book) => [String(book.id), book]));
  bySlug = new Map(books.map((book) => [slugOfBookPath(book.xmlUrl) ?? '', book]));
  bySlug.delete('');
  prune();
}

/** Loads the catalogue without the books that the content store lacks, and counts those. */
export async function pruneCatalogToManifest(): Promise<number> {
  await loadLibraryCatalog();
  return records.length - libraryCatalog.length;
}

function prune(): void {
  const kept = records.filter(isBookOnServer);
  const isSame =
    kept.length === libraryCatalog.length && kept.every((book, i) => book === libraryCatalog[i]);
  if (isSame) return;
  libraryCatalog = kept;
  emit('qm-catalog-changed', { removed: records.length - kept.length });
}

export function isBookOnServer(book?: Partial<CatalogBook> | null): boolean {
  const path = book && bookFileOf(book);
  return !path || isContentAvailable(path);
}

/** By the id itself: the text "12" does not find book 12. */
export function findCatalogBook(id: unknown): CatalogBook | undefined {
  return libraryCatalog.find((book) => book.id === id);
}

export function findRemovedBook(id: BookId | null | undefined): CatalogBook | null {
  const book = byId.get(String(id));
  return book && !libraryCatalog.includes(book) ? book : null;
}

/**
 * The book that a link names: by its id (number or text), its slug or, as the Commentary Reader's
 * links do, its title. It may be one that is not on the server. Null may mean a retired book.
 */
export function resolveBook(name: BookId | null | undefined): CatalogBook | null {
  if (name == null) return null;
  const isNamed = (book: CatalogBook) =>
    book.title === name || slugOfBookPath(book.xmlPathV3) === name;
  return byId.get(String(name)) ?? bySlug.get(String(name)) ?? records.find(isNamed) ?? null;
}

export function bookSlugFor(idOrSlug: BookId | null | undefined): string | null {
  const key = idOrSlug?.toString() ?? '';
  return slugOfBookPath((byId.get(key) ?? bySlug.get(key))?.xmlUrl);
}

export function bookIdForSlug(slug: BookId | null | undefined): string | null {
  return bySlug.get(slug?.toString() ?? '')?.id.toString() ?? null;
}

export function bookTitleForSlug(slug: BookId | null | undefined): string | null {
  return bySlug.get(slug?.toString() ?? '')?.title || null;
}

export function bookTitleById(id: BookId | null | undefined, fallback = ''): string {
  const book = resolveBook(id);
  return book ? bookShortTitle(book) : fallback;
}
