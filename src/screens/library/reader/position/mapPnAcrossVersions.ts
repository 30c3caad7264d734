/*
 * Carries a paragraph number from one version of a book to another by passing it through the chain
 * of migration tables between them.
 */
import { decodeMigrationTable, migrationChain } from '@core/books/migration/table';
import {
  MIGRATION_INDEX_PATH,
  type MigrationIndex,
  migrationFilesFor,
} from '@core/books/retiredBooks';
import { loadMigrationTable } from '@/shared/library/migrateUserData';
import { fetchJsonOrNull } from '@/store/content';

/** A paragraph's number in another version of its book; null when no tables lead there. */
export async function mapPnAcrossVersions(
  slug: string,
  from: string,
  to: string,
  pn: number,
): Promise<number | null> {
  const index = await fetchJsonOrNull<MigrationIndex>(MIGRATION_INDEX_PATH);
  const tables = await Promise.all(migrationFilesFor(index, slug).map(loadMigrationTable));
  // Tables that came back null are dropped first, so a lost file can only matter if the route
  // needs it.
  const chain = migrationChain(
    tables.filter((table) => table !== null),
    from,
    to,
  );
  if (!chain?.length) return null;
  // Once a step has no counterpart for the number, null runs through the remaining steps.
  return chain.reduce<number | null>(
    (number, table) =>
      number === null ? null : (decodeMigrationTable(table).mapPn(number)?.pn ?? null),
    pn,
  );
}
