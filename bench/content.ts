import { execFileSync } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { ChapterTimes } from './contentInPage';
import { figure, median } from './figures';
import { inspect, startWorkbench } from './workbench';

/** Building the texts, and reading them in the real window. */
export async function benchContent(): Promise<void> {
  const folder = mkdtempSync(join(tmpdir(), 'quillmeridian-bench-'));
  const full = secondsOf('build/content-tool/main.js', join(folder, 'content'));
  figure('full content build', full, 60, 's');
  const idle = Array.from({ length: 5 }, () => secondsOf('setup/content.mjs'));
  figure('content build with nothing to do', median(idle), 0.3, 's');

  const workbench = startWorkbench(folder);
  const page = await inspect(folder);
  await page.evaluate(readFileSync(new URL('./contentInPage.js', import.meta.url), 'utf8'));
  const times = (await page.evaluate('contentInPage.timesToRead()')) as ChapterTimes[];
  figure(
    'first getChapter of a book, the slowest',
    Math.max(...times.map(({ first }) => first)),
    15,
    'ms',
  );
  figure(
    'later getChapter, in the slowest book',
    Math.max(...times.map(({ later }) => later)),
    0.2,
    'ms',
  );

  workbench.kill();
  await once(workbench, 'exit');
  rmSync(folder, { recursive: true, force: true });
}

function secondsOf(...program: string[]): number {
  const startedAt = performance.now();
  execFileSync(process.execPath, program);
  return (performance.now() - startedAt) / 1000;
}
