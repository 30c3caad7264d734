/*
 * Times the content build in child processes, then the reading of chapters in a page. The builds
 * share one temporary folder and cache and run from the smaller job to the larger, while the idle
 * runs come after the cache setting is gone. For the chapters, the same page gets a new copy of
 * the script each round, and the medians of the rounds are compared book by book.
 */
import { execFileSync } from 'node:child_process';
import { join } from 'node:path';
import { books } from '@core/bible/books';
import type { ChapterTimes } from './contentInPage';
import { type Figure, figure, median } from './figures';
import { loadScript, newFolder, openWorkbench } from './workbench';

const ROUNDS = 5;

/** Building the texts, and reading them in the real window. */
export async function benchContent(): Promise<Figure[]> {
  const folder = newFolder();
  // With an empty cache of its own, or nothing would be built.
  process.env.QM_CONTENT_CACHE = join(folder, 'cache');
  const build = ['build/content-tool/main.js', '--into', join(folder, 'content')];
  const texts = secondsOf(
    ...build,
    'bibles',
    'originals/greek',
    'originals/hebrew',
    'crossReferences',
  );
  // Runs on the folder and cache that the texts have just been built into, so swapping the two
  // runs would change what both figures mean.
  const library = secondsOf(...build);
  // Child processes inherit the environment, and the idle runs below must not be pointed at the
  // temporary cache.
  delete process.env.QM_CONTENT_CACHE;
  const idle = Array.from({ length: ROUNDS }, () => secondsOf('setup/content.mjs'));

  const page = await openWorkbench(newFolder());
  const rounds: ChapterTimes[][] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    // Each copy of the script has books of its own, none of them read yet.
    await loadScript(page, 'contentInPage');
    rounds.push((await page.evaluate('contentInPage.timesToRead()')) as ChapterTimes[]);
  }
  // Takes the median of each book over the rounds first, and the largest of those after: medians
  // of 4, 9 and 6 ms give 9. A book without any times gives NaN, which Math.max passes on.
  const slowest = (use: keyof ChapterTimes) =>
    Math.max(
      ...books.map((_, book) => median(rounds.map((times) => times[book]?.[use] ?? Number.NaN))),
    );
  return [
    figure('content build: the Bibles and their helps', texts, 's', 60),
    figure('content build: the library with its indexes', library, 's'),
    figure('content build with nothing to do', median(idle), 's'),
    figure('first getChapter, in the slowest book', slowest('first'), 'ms'),
    figure('later getChapter, in the slowest book', slowest('later'), 'ms'),
  ];
}

/**
 * Blocks until the program ends, and includes the start of its process. A program that exits with
 * an error throws here, so a failed build gives no time.
 */
function secondsOf(...program: string[]): number {
  const startedAt = performance.now();
  execFileSync(process.execPath, program);
  return (performance.now() - startedAt) / 1000;
}
