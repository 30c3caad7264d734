import { readFileSync } from 'node:fs';
import { BOOK_CODES } from '@core/bible/books';
import type { ChapterMap } from '@core/bible/text';
import Database from 'better-sqlite3';
import { type Figure, figure, median } from './figures';
import { memoryOf } from './memory';
import { longestOf, tasksDuring } from './tasks';
import { loadScript, newFolder, openWorkbench } from './workbench';

const ROUNDS = 100;
const BUILDS = 3;

/** The index of the Bible's words in the real window, against SQLite's on the same verses. */
export async function benchSearch(): Promise<Figure[]> {
  const page = await openWorkbench(newFolder());
  const blocks: number[] = [];
  const sizes: number[] = [];
  for (let build = 0; build < BUILDS; build += 1) {
    // Each copy of the script has an index and texts of its own, and lets go of the last one's.
    await loadScript(page, 'searchInPage');
    const before = await memoryOf(page);
    const script = `performance.mark('shown'); searchInPage.initialize()`;
    blocks.push(longestOf(await tasksDuring(page, script)));
    sizes.push(((await memoryOf(page)) - before) / 1e6);
  }

  const database = indexInSqlite();
  const ratios: Figure[] = [];
  for (const query of ['grace', 'the lord']) {
    const ours = `searchInPage.timesToSearch('${query}', ${ROUNDS})`;
    const [own, theirs] = [median(await page.evaluate(ours)), median(timesIn(database, query))];
    console.log(`"${query}": ${own.toFixed(3)} ms, SQLite ${theirs.toFixed(3)} ms`);
    ratios.push(figure(`the best 100 verses for "${query}"`, own / theirs, 'times SQLite FTS5'));
  }
  return [
    ...ratios,
    figure('index and text of the KJV and the ASV', median(sizes), 'MB'),
    figure('building that index', median(blocks), 'ms, the longest block'),
  ];
}

function indexInSqlite(): Database.Database {
  const database = new Database(':memory:');
  database.exec('CREATE VIRTUAL TABLE verses USING fts5(text)');
  const insert = database.prepare('INSERT INTO verses VALUES (?)');
  for (const code of BOOK_CODES) {
    const file = readFileSync(`build/content/data/bibles/KJV/${code}.json`, 'utf8');
    const chapters = Object.values(JSON.parse(file) as ChapterMap);
    for (const { text } of chapters.flatMap(({ verses }) => verses)) insert.run(text);
  }
  return database;
}

function timesIn(database: Database.Database, query: string): number[] {
  const best = database.prepare(
    'SELECT rowid, text FROM verses WHERE verses MATCH ? ORDER BY rank LIMIT 100',
  );
  return Array.from({ length: ROUNDS }, () => {
    const startedAt = performance.now();
    best.all(query);
    return performance.now() - startedAt;
  });
}
