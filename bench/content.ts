import { execFileSync } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { books } from '@core/bible/books';
import type { ChapterTimes } from './contentInPage';
import { figure, median } from './figures';
import { inspect, startWorkbench } from './workbench';

const ROUNDS = 5;

/** Building the texts, and reading them in the real window. */
export async function benchContent(): Promise<void> {
  const folder = mkdtempSync(join(tmpdir(), 'quillmeridian-bench-'));
  // With an empty cache of its own, or nothing would be built.
  process.env.QM_CONTENT_CACHE = join(folder, 'cache');
  const full = secondsOf('build/content-tool/main.js', '--into', join(folder, 'content'));
  delete process.env.QM_CONTENT_CACHE;
  figure('full content build', full, 60, 's');
  const idle = Array.from({ length: ROUNDS }, () => secondsOf('setup/content.mjs'));
  figure('content build with nothing to do', median(idle), 0.3, 's');

  const workbench = startWorkbench(folder);
  const page = await inspect(folder);
  const script = readFileSync(new URL('./contentInPage.js', import.meta.url), 'utf8');
  const rounds: ChapterTimes[][] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    // Each copy of the script has books of its own, none of them read yet.
    await page.evaluate(script);
    rounds.push((await page.evaluate('contentInPage.timesToRead()')) as ChapterTimes[]);
  }
  const slowest = (use: keyof ChapterTimes) =>
    Math.max(
      ...books.map((_, book) => median(rounds.map((times) => times[book]?.[use] ?? Number.NaN))),
    );
  figure('first getChapter, in the slowest book', slowest('first'), 15, 'ms');
  figure('later getChapter, in the slowest book', slowest('later'), 0.2, 'ms');

  workbench.kill();
  await once(workbench, 'exit');
  rmSync(folder, { recursive: true, force: true });
}

function secondsOf(...program: string[]): number {
  const startedAt = performance.now();
  execFileSync(process.execPath, program);
  return (performance.now() - startedAt) / 1000;
}
