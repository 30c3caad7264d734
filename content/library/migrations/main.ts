/** `npm run migration-tables -- <old content folder>`: records a table for each book that has changed. */
import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { type BookVersion, compareVersions } from './compareVersions';
import type { RecordedTables } from './writeMigrations';

const TABLES_FILE = 'content/library/migrations/tables.json';

const [oldFolder, newFolder = 'build/content'] = process.argv.slice(2);
if (!oldFolder) throw new Error('Name the content folder of the last release.');

/**
 * The whole record is read first and written back once after the loop, so the tables of books that
 * this run passes over are kept, and an error midway leaves the file as it was.
 */
const recorded: RecordedTables = JSON.parse(readFileSync(TABLES_FILE, 'utf8'));
for (const file of readdirSync(join(oldFolder, 'xml-v3'))) {
  const slug = basename(file, '.xml');
  const [old, next] = [readVersion(oldFolder, slug), readVersion(newFolder, slug)];
  // A book that is in only one of the folders gets no table, nor does one whose ads alone have
  // changed.
  if (!old || !next || old.xml === next.xml) continue;
  const table = compareVersions(old, next);
  // A new table replaces the one with the same `from`: where a→b is recorded, a→c takes its place.
  recorded[slug] = [...(recorded[slug] ?? []).filter(({ from }) => from !== table.from), table];
  console.log(`${slug}: ${table.from} → ${table.to}`);
}
writeFileSync(TABLES_FILE, `${JSON.stringify(recorded)}\n`);

function readVersion(folder: string, slug: string): BookVersion | null {
  const read = (path: string) =>
    existsSync(join(folder, path)) ? readFileSync(join(folder, path), 'utf8') : null;
  const xml = read(`xml-v3/${slug}.xml`);
  return xml === null ? null : { xml, ads: JSON.parse(read(`data/ads/${slug}.json`) ?? '{}').hide };
}
