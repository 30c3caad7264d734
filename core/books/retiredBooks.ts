import type { LibraryTarget } from '@contract/screens/library';
import type { BookId } from './types';

export const MIGRATION_FOLDER = '/data/migrations/';
export const MIGRATION_INDEX_PATH = `${MIGRATION_FOLDER}index.json`;

export interface MigrationIndex {
  /** The migration tables of each book, by slug. */
  books?: Record<string, { file: string }[]>;
  /** The books that were merged into others, by slug. */
  retired?: Record<string, Omit<RetiredBook, 'slug'>>;
}

interface RetiredBook {
  slug: string;
  id: BookId;
  /** The slug of the surviving book. */
  into: string;
  /** The table from the retired book's last version to a version of the surviving one. */
  file: string;
  from: string;
  to: string;
}

function retiredBooksOf(index?: MigrationIndex | null): RetiredBook[] {
  return Object.entries(index?.retired ?? {}).map(([slug, book]) => ({ ...book, slug }));
}

export function findRetiredBook(
  index: MigrationIndex | null | undefined,
  slugOrId: BookId | null | undefined,
): RetiredBook | null {
  const key = String(slugOrId ?? '');
  if (!key) return null;
  const books = retiredBooksOf(index);
  return books.find(({ slug }) => slug === key) ?? books.find(({ id }) => `${id}` === key) ?? null;
}

/** The book's own tables, then those of each book that was merged into it. */
export function migrationFilesFor(
  index: MigrationIndex | null | undefined,
  slug: string,
): string[] {
  const books = new Map(Object.entries(index?.books ?? {}));
  const filesOf = (book: string) => (books.get(book) ?? []).map(({ file }) => file);
  const merged = retiredBooksOf(index).filter(({ into }) => into === slug);
  return [...filesOf(slug), ...merged.flatMap((book) => [...filesOf(book.slug), book.file])];
}

interface Place {
  sectionIdx: number;
  paraIdx: number;
}

/** The same passage in the surviving book; null when the target's book is not a retired one. */
export async function retargetRetiredBook<Target extends LibraryTarget, Table, Mode extends string>(
  target: Target,
  index: MigrationIndex | null | undefined,
  idForSlug: (slug: string) => string | null,
  loadTable: (file: string) => Promise<Table | null>,
  mode: Mode,
  migrateAnchor: (
    anchor: Place & { bv: string },
    context: { tables: Table[]; current: string; mode: Mode },
  ) => (Place & { pn?: number }) | null,
): Promise<Target | null> {
  const retired = findRetiredBook(index, target.openBookId);
  const openBookId = retired && idForSlug(retired.into);
  if (!retired || !openBookId) return null;

  // The reader moves a paragraph number itself, once it knows which version it counts in.
  if (typeof target.pn === 'number')
    return { ...target, openBookId, bv: target.bv || retired.from };
  if (target.sectionIdx == null) return { ...target, openBookId };

  const { sectionIdx, paraIdx, ...unplaced } = target;
  const table = await loadTable(retired.file).catch(() => null);
  const old = { sectionIdx: Number(sectionIdx) || 0, paraIdx: Number(paraIdx) || 0 };
  const place =
    table &&
    migrateAnchor({ ...old, bv: retired.from }, { tables: [table], current: retired.to, mode });
  if (!place) return { ...unplaced, openBookId } as Target;
  return {
    ...target,
    openBookId,
    sectionIdx: place.sectionIdx,
    paraIdx: place.paraIdx,
    bv: retired.to,
    ...(place.pn !== undefined && { pn: place.pn }),
  };
}
