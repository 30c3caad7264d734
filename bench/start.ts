import type { ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { launchBrowser } from '../host/desktop/browser';
import { findBrowser } from '../host/desktop/findBrowser';
import { figure, median } from './figures';
import { INSPECT_PORT, inspect, startWorkbench } from './workbench';

const ROUNDS = 7;

interface Picture {
  /** From the start of the first process. */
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
  const time = (pictures: Picture[]) => median(pictures.slice(1).map((p) => p.milliseconds));
  const heap = (pictures: Picture[]) => median(pictures.slice(1).map((p) => p.heap));
  console.log(`the first screen takes ${time(workbench)} ms, an empty window ${time(empty)} ms`);
  figure('start to first screen', time(workbench) / time(empty), 1.4, 'times an empty window');
  figure('memory after start', heap(workbench) / heap(empty), 10, 'times an empty page');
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
  return { milliseconds: Math.round(shownAt - startedAt), heap: usedSize };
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
  const options = { program: findBrowser(), folder, port, width: 1400, height: 900 };
  const headless = !process.env.DISPLAY;
  return launchBrowser({ ...options, headless, inspectPort: INSPECT_PORT }).process;
}
