/*
 * Times the Bible search inside the workbench page and runs the same two queries on an SQLite FTS5
 * table filled from the KJV files. benchSearch drives the page through script strings that use the
 * loaded `searchInPage` global, while indexInSqlite and timesIn work in this Node process. The
 * cost of building comes first, on a new copy of the script per build. One more copy is then
 * loaded, so that the first search starts with no index in that copy.
 */
import { readFileSync } from 'node:fs';
import { BOOK_CODES } from '@core/bible/books';
import type { ChapterMap } from '@core/bible/text';
import { type Database, openSqlite } from '@services/sqlite';
import { type Figure, figure, median } from './figures';
import { memoryOf } from './memory';
import type { askQuestions } from './searchInPage';
import { longestWorkOf, tasksDuring } from './tasks';
import { loadScript, newFolder, openWorkbench } from './workbench';

const ROUNDS = 100;
const BUILDS = 3;

type Answers = Awaited<ReturnType<typeof askQuestions>>;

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
    blocks.push(longestWorkOf(await tasksDuring(page, script)));
    sizes.push(((await memoryOf(page)) - before) / 1e6);
  }

  await loadScript(page, 'searchInPage');
  // This has to come before askQuestions, whose searches would leave the index ready and make the
  // first search look fast.
  const first = await page.evaluate<number>('searchInPage.timeToFirstResults()');
  const asked = await page.evaluate<Answers>('searchInPage.askQuestions()');

  const database = indexInSqlite();
  const ratios: Figure[] = [];
  for (const query of ['grace', 'the lord']) {
    // The query is pasted into the script between single quotes, so a query with an apostrophe
    // would break the script.
    const ours = `searchInPage.timesToSearch('${query}', ${ROUNDS})`;
    // One of our times is already the mean of 20 searches, one of SQLite's is a single query. With
    // medians of 0.2 and 0.4 ms the ratio would be 0.5.
    const [own, theirs] = [median(await page.evaluate(ours)), median(timesIn(database, query))];
    console.log(`"${query}": ${own.toFixed(3)} ms, SQLite ${theirs.toFixed(3)} ms`);
    ratios.push(figure(`the best 100 verses for "${query}"`, own / theirs, 'times SQLite FTS5'));
  }
  // The missed shares lie between 0 and 1, hence the factor of 100: 3 misses in 20 questions give
  // 0.15, shown as 15 %.
  return [
    figure(
      'questions without an answer among the first three verses',
      100 * asked.missedAmongThree,
      '%',
      10,
    ),
    figure('the same among the first ten', 100 * asked.missedAmongTen, '%', 3),
    figure('the first search after a start', first, 'ms', 2000),
    figure('a later question', median(asked.times), 'ms', 50),
    ...ratios,
    figure('index and text of the Bible', median(sizes), 'MB'),
    figure('loading that index', median(blocks), 'ms, the longest block'),
  ];
}

function indexInSqlite(): Database {
  const database = openSqlite(':memory:');
  database.exec('CREATE VIRTUAL TABLE verses USING fts5(text)');
  const insert = database.prepare('INSERT INTO verses VALUES (?)');
  for (const code of BOOK_CODES) {
    // The path is relative, so the benchmark must be started in the folder that holds the built
    // content.
    const file = readFileSync(`build/content/data/bibles/KJV/${code}.json`, 'utf8');
    const chapters = Object.values(JSON.parse(file) as ChapterMap);
    for (const { text } of chapters.flatMap(({ verses }) => verses)) insert.run(text);
  }
  return database;
}

function timesIn(database: Database, query: string): number[] {
  // Prepared once, outside the timed part. It selects the text too, because the page's search is
  // timed with its texts.
  const best = database.prepare(
    'SELECT rowid, text FROM verses WHERE verses MATCH ? ORDER BY rank LIMIT 100',
  );
  return Array.from({ length: ROUNDS }, () => {
    const startedAt = performance.now();
    best.all(query);
    return performance.now() - startedAt;
  });
}
