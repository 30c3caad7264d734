import type { BookMigrationTable } from '@core/books/migration/table';
import { MIGRATION_FOLDER, MIGRATION_INDEX_PATH } from '@core/books/retiredBooks';
import type { Output } from '../../step';
import recorded from './tables.json';

/** By slug. They hold no words, and cannot be made again once the old version is gone. */
export type RecordedTables = Record<string, BookMigrationTable[]>;

export function writeMigrations(output: Pick<Output, 'json'>, bySlug = recorded as RecordedTables) {
  const books: Record<string, { file: string }[]> = {};
  for (const [slug, tables] of Object.entries(bySlug)) {
    books[slug] = tables.map((table) => {
      const file = `${slug}.${table.from}-${table.to}.json`;
      output.json(MIGRATION_FOLDER + file, table);
      return { file };
    });
  }
  output.json(MIGRATION_INDEX_PATH, { books, retired: {} });
}
