/** Moves the user's notes, hashtags, bookmarks, reading places and sheets into new book versions. */
import { on } from '@contract/events';
import type { StudySheet } from '@contract/studySheet';
import { splitParagraphKey } from '@core/books/anchors';
import { bookPath } from '@core/books/catalog';
import { safeFilePath } from '@core/books/fileNames';
import { type BookMigrationContext, migrateAnchor } from '@core/books/migration/migrateAnchor';
import {
  type ContextFor,
  migrateKeyedAnchors,
  migrateLibraryNotes,
  migrateReadingPositions,
} from '@core/books/migration/migrateRecords';
import type { BookMigrationTable } from '@core/books/migration/table';
import {
  findRetiredBook,
  MIGRATION_FOLDER,
  MIGRATION_INDEX_PATH,
  type MigrationIndex,
  migrationFilesFor,
} from '@core/books/retiredBooks';
import { fetchJsonOrNull, manifestHash } from '@/store/content';
import { contentLoader } from '@/store/contentLoader';
import {
  getAllParagraphNotes,
  PARAGRAPH_NOTES_KEY,
  replaceAllParagraphNotes,
} from '@/store/notes/paragraphNotes';
import { reanchorSheets } from '@/store/study/sheetParagraphs';
import { listSheets, saveSheet } from '@/store/study/sheets';
import { showAdsEnabled } from './ads';
import { BOOKMARKS_KEY, getAllBookmarks, replaceAllBookmarks } from './bookmarks';
import { bookIdForSlug, bookSlugFor, loadLibraryCatalog } from './catalog';
import { libraryTags, replaceAllLibraryTags } from './libraryTags';
import { readingProgress } from './readingProgress';

/**
 * The numbers say how many records changed in each store. `ran: false` covers both a missing index
 * and a run that failed.
 */
export type LibraryMigrationResult =
  | { ran: false; reason: string }
  | ({ ran: true } & Record<'notes' | 'tags' | 'bookmarks' | 'progress' | 'sheets', number>);

/** As names of keys begin. */
const KEYS = [PARAGRAPH_NOTES_KEY, libraryTags.KEY, BOOKMARKS_KEY, 'qm_study_sheet:'];

const { find: loadTableFile } = contentLoader<BookMigrationTable>();

/**
 * The run under way, if there is one; callers share it rather than start a second over the same
 * stores.
 */
let running: Promise<LibraryMigrationResult> | null = null;

/** Runs now, and again when the sync brings records or the build brings books. */
export function installLibraryMigration(): void {
  // A run that is under way has read its books already.
  const runAgain = () => Promise.resolve(running).then(migrateLibraryUserData);
  // Compared by their beginnings, because a study sheet's key continues after the colon. Pulled
  // keys of other kinds start no run.
  on('qm-kv-pulled', ({ keys }) => {
    if (keys.some((key) => KEYS.some((start) => key.startsWith(start)))) runAgain();
  });
  on('qm-content-changed', runAgain);
  migrateLibraryUserData();
}

/**
 * Never rejects: an error becomes a result with its reason, so the callers that ignore the promise
 * leave no unhandled rejection.
 */
export function migrateLibraryUserData(): Promise<LibraryMigrationResult> {
  running ??= migrate()
    .catch((error) => ({ ran: false as const, reason: String(error) }))
    .finally(() => {
      // Cleared before the shared promise settles, so a run queued behind it by `runAgain` starts
      // afresh instead of getting the old result.
      running = null;
    });
  return running;
}

export function loadMigrationTable(file: string): Promise<BookMigrationTable | null> {
  return loadTableFile(safeFilePath(MIGRATION_FOLDER, file));
}

async function migrate(): Promise<LibraryMigrationResult> {
  const index = await fetchJsonOrNull<MigrationIndex>(MIGRATION_INDEX_PATH);
  if (!index?.books) return { ran: false, reason: 'no migration index' };
  // The slug and id lookups in `loadContext` don't wait for the catalogue, so it must be loaded
  // first.
  await loadLibraryCatalog();
  // All contexts are fetched before any store is touched, which lets `migrateStores` work without
  // waiting.
  const entries = [...booksInUse()].map(async (id) => [id, await loadContext(id, index)] as const);
  const contexts = new Map(await Promise.all(entries));
  return migrateStores((bookId) => contexts.get(bookId));
}

/**
 * Collects book ids from all five kinds of record, so that tables are loaded only for books the
 * user has something in. The set removes ids found in several stores.
 */
function booksInUse(): Set<string> {
  const booksOf = ({ items }: StudySheet) =>
    items.flatMap((item) => (item.kind === 'para' ? String(item.bookId) : []));
  return new Set([
    ...Object.keys(getAllParagraphNotes()).map((key) => splitParagraphKey(key).bookId),
    ...[libraryTags.getAll(), getAllBookmarks(), readingProgress.get()].flatMap(Object.keys),
    ...listSheets().flatMap(booksOf),
  ]);
}

/** Null leaves the book's records as they are. */
async function loadContext(
  bookId: string,
  index: MigrationIndex,
): Promise<BookMigrationContext | null> {
  // A book in the catalogue keeps its id, and `into` stays undefined. One that isn't there is
  // looked up among the retired books, and its records go to the successor.
  const ownSlug = bookSlugFor(bookId);
  const slug = ownSlug ?? findRetiredBook(index, bookId)?.into;
  const into = ownSlug ? undefined : bookIdForSlug(slug);
  const current = slug && manifestHash(bookPath(slug));
  // A null `into` means that the successor has no id in this catalogue, so there is nowhere to
  // move the records. Without a manifest hash the version to move to isn't known.
  if (!slug || !current || into === null) return null;
  const tables = await Promise.all(migrationFilesFor(index, slug).map(loadMigrationTable));
  // One missing table would leave a gap between versions, so the book is left alone until a later
  // run finds them all.
  if (!tables.every((table) => table !== null)) return null;
  // Hiding advertisements changes which paragraphs a section holds, so the mode goes along with
  // the tables.
  return { tables, current, into, mode: showAdsEnabled() ? 'shown' : 'hidden' };
}

/** Nothing waits between a read and its write, so nothing that the user does is overwritten. */
function migrateStores(contextFor: ContextFor): LibraryMigrationResult {
  // Each store goes through the same steps: read, migrate in memory, and write only if something
  // changed, so a run with nothing to do writes nothing.
  const notes = migrateLibraryNotes(getAllParagraphNotes(), contextFor);
  if (notes.changed) replaceAllParagraphNotes(notes.all);
  const tags = migrateKeyedAnchors(libraryTags.getAll(), contextFor);
  if (tags.changed) replaceAllLibraryTags(tags.all);
  const bookmarks = migrateKeyedAnchors(getAllBookmarks(), contextFor);
  if (bookmarks.changed) replaceAllBookmarks(bookmarks.all);
  const progress = migrateReadingPositions(readingProgress.get(), contextFor);
  if (progress.changed) readingProgress.set(progress.all);

  const before = listSheets();
  const { sheets, changed } = reanchorSheets(before, contextFor, migrateAnchor);
  // Compared by object identity: a sheet handed back as the same object wasn't changed and isn't
  // saved again.
  for (const sheet of sheets) if (!before.includes(sheet)) saveSheet(sheet);

  return {
    ran: true,
    notes: notes.changed,
    tags: tags.changed,
    bookmarks: bookmarks.changed,
    progress: progress.changed,
    sheets: changed,
  };
}
