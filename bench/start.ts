import type { ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { launchBrowser } from '@host/desktop/browser';
import { figure, median } from './figures';
import { browserStartedAt, inspect, startWorkbench, watchedBrowser } from './workbench';

const ROUNDS = 7;

interface Picture {
  /** Milliseconds that the set-up and the host took before the browser was started. */
  beforeBrowser: number;
  /** Milliseconds from then on. */
  milliseconds: number;
  heap: number;
}

/** The workbench's first screen, against an empty window of the same browser. */
export async function benchStart(): Promise<void> {
  const folder = mkdtempSync(join(tmpdir(), 'quillmeridian-bench-'));
  const server = createServer((_, response) => {
    response.setHeader('content-type', 'text/html');
    response.end('<!doctype html><title>Empty</title><p>Empty</p>');
  }).listen(0, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;

  const workbench: Picture[] = [];
  const empty: Picture[] = [];
  for (let round = 0; round <= ROUNDS; round += 1) {
    workbench.push(await firstPicture(join(folder, 'workbench'), startWorkbench));
    empty.push(await firstPicture(join(folder, 'empty'), (profile) => startEmpty(profile, port)));
  }
  server.close();
  rmSync(folder, { recursive: true, force: true });

  // The first round fills the browser's caches.
  const usual = (pictures: Picture[], of: keyof Picture) =>
    median(pictures.slice(1).map((picture) => picture[of]));
  const ratio = (of: keyof Picture) => usual(workbench, of) / usual(empty, of);
  figure('start to browser', usual(workbench, 'beforeBrowser'), 300, 'ms');
  figure('browser to first screen', ratio('milliseconds'), 1.4, 'times an empty window');
  figure('memory after start', ratio('heap'), 10, 'times an empty page');
}

async function firstPicture(
  profile: string,
  start: (profile: string) => ChildProcess,
): Promise<Picture> {
  const startedAt = Date.now();
  const running = start(profile);
  const page = await inspect(profile);
  const shownAt = await page.evaluate(largestPaint);
  const session = await page.context().newCDPSession(page);
  await session.send('HeapProfiler.collectGarbage');
  const { usedSize } = await session.send('Runtime.getHeapUsage');
  running.kill();
  if (running.exitCode === null) await once(running, 'exit');
  const browserAt = browserStartedAt(profile);
  return {
    beforeBrowser: browserAt - startedAt,
    milliseconds: shownAt - browserAt,
    heap: usedSize,
  };
}

/** When the screen itself stood there, which is more than its first line or colour. */
function largestPaint(): Promise<number> {
  return new Promise((resolve) => {
    new PerformanceObserver((list) => {
      const paint = list.getEntries().at(-1);
      resolve(performance.timeOrigin + (paint?.startTime ?? Number.NaN));
    }).observe({ type: 'largest-contentful-paint', buffered: true });
  });
}

function startEmpty(profile: string, port: number): ChildProcess {
  const folder = join(profile, 'browser');
  const options = { program: watchedBrowser(profile), folder, port, width: 1400, height: 900 };
  const headless = !process.env.DISPLAY;
  return launchBrowser({ ...options, headless }).process;
}
