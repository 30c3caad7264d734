/*
 * Gives two ratios for the services behind the workbench: a whole question against a bare
 * full-text query, and a store write during searches against one without them. The page asks the
 * timed questions and makes the writes, while this process runs the bare queries and the competing
 * searches. Both parts share one page, and the second needs the `storeInPage` script that
 * benchServices loads.
 */
import { join } from 'node:path';
import { LIBRARY_PASSAGES_FILE } from '@contract/libraryPassages';
import { queryWordsOf } from '@services/search/queryWords';
import { openSqlite } from '@services/sqlite';
import type { Page } from 'playwright-core';
import { type Figure, figure, median } from './figures';
import { loadScript, newFolder, openWorkbench } from './workbench';

const QUESTIONS = [
  'What does the Bible teach about infant baptism?',
  'Is faith more than the belief of testimony?',
  'How did the first Christians worship on Sunday?',
  'Why does God allow suffering?',
  'What is the gift of the Holy Spirit?',
  'How should a preacher prepare his sermon?',
  'Who was Melchizedek?',
];
const ROUNDS = 3;
const WRITES = 200;
const SEARCHES_AT_ONCE = 10;

export async function benchServices(): Promise<Figure[]> {
  const page = await openWorkbench(newFolder());
  await loadScript(page, 'storeInPage');
  // The time of this first question is dropped, so that one-off costs of a first search stay out
  // of the figures.
  await page.evaluate(timeQuestion, 'grace');
  // The two run one after the other, so the load that writeFigure makes cannot slow the questions.
  return [await questionFigure(page), await writeFigure(page)];
}

async function questionFigure(page: Page): Promise<Figure> {
  const database = openSqlite(join('build/content', LIBRARY_PASSAGES_FILE), { readOnly: true });
  const bareQuery = database.prepare(
    'SELECT rowid FROM passages_fts WHERE passages_fts MATCH ? ORDER BY rank LIMIT 300',
  );
  const [bare, whole]: [number[], number[]] = [[], []];
  for (const question of Array.from({ length: ROUNDS }, () => QUESTIONS).flat()) {
    const { words } = queryWordsOf(question);
    const startedAt = performance.now();
    // The quotes make FTS5 take a word as text and not as an operator. The words faith and belief
    // become `"faith" OR "belief"`.
    bareQuery.all(words.map((word) => `"${word}"`).join(' OR '));
    bare.push(performance.now() - startedAt);
    whole.push(await page.evaluate(timeQuestion, question));
  }
  database.close();
  const sum = (times: number[]) => times.reduce((all, time) => all + time, 0);
  // Sums let slow questions weigh more than quick ones: whole times of 60 and 100 ms over bare
  // times of 10 and 30 ms give 4.
  return figure('a question to the search service', sum(whole) / sum(bare), 'bare queries');
}

/**
 * Runs in the page, so it can use only its argument and the page's globals. The address is fetched
 * before the clock starts, and the reply is read in full before it stops.
 */
async function timeQuestion(query: string): Promise<number> {
  const address = await quillmeridianHost?.invoke('account-service', {});
  const startedAt = performance.now();
  const headers = { 'Content-Type': 'application/json' };
  const body = JSON.stringify({ query, top_k: 18 });
  const reply = await fetch(`${address}/search-v2`, { method: 'POST', headers, body });
  if ((await reply.json()).success !== true) throw new Error('the search has failed');
  return performance.now() - startedAt;
}

async function writeFigure(page: Page): Promise<Figure> {
  const timeWrites = () => page.evaluate<number[]>(`storeInPage.timesToWrite(${WRITES})`);
  const address = await page.evaluate(() => quillmeridianHost?.invoke('account-service', {}));
  // Must be measured before the searches below are created, for they start at once.
  const alone = median(await timeWrites());
  let isDone = false;
  // Asked from here, for a write holds up its page.
  const searches = Array.from({ length: SEARCHES_AT_ONCE }, async (_, i) => {
    // The loops start at different questions and wrap around: the one with i = 8 begins with
    // question 1. They look at isDone only between requests, so it has to be set before they are
    // awaited.
    for (let next = i; !isDone; next += 1) {
      const body = JSON.stringify({ query: QUESTIONS[next % QUESTIONS.length] });
      await (await fetch(`${address}/search-v2`, { method: 'POST', body })).text();
    }
  });
  const busy = median(await timeWrites());
  isDone = true;
  await Promise.all(searches);
  return figure('a write while ten searches run', busy / alone, 'times one without');
}
