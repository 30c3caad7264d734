/*
 * Compares the start of the workbench, with a new and with a large profile, to that of a browser
 * showing a nearly empty page from a local server. benchStart takes turns between the three, and
 * measureStart splits a start at the moment the browser began. Medians over the rounds become sums
 * and ratios.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { launchBrowser } from '@host/desktop/browser';
import { type Figure, figure, median } from './figures';
import { largeProfile } from './largeProfile';
import {
  browserStartedAt,
  inspect,
  newFolder,
  startWorkbench,
  stopAll,
  track,
  watchedBrowser,
} from './workbench';

const ROUNDS = 7;

interface Start {
  /** Milliseconds that the set-up and the host took before the browser was started. */
  beforeBrowser: number;
  /** Milliseconds from then on. */
  milliseconds: number;
  /**
   * Bytes of script heap in use, read after a forced garbage collection.
   */
  heap: number;
}

/** The workbench's first screen, against an empty window of the same browser. */
export async function benchStart(): Promise<Figure[]> {
  const server = createServer((_, response) => {
    response.setHeader('content-type', 'text/html');
    // The paragraph gives the page something to paint. With no contentful paint, largestPaint
    // would never resolve.
    response.end('<!doctype html><title>Quillmeridian</title><p>Empty</p>');
  }).listen(0, '127.0.0.1');
  // Port 0 lets the system choose, so the port is known only once the server listens.
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;

  const workbench: Start[] = [];
  const empty: Start[] = [];
  const large: Start[] = [];
  const [workbenchProfile, emptyProfile, largeFolder] = [
    newFolder(),
    newFolder(),
    await largeProfile(),
  ];
  // The bound is inclusive: eight rounds are run and seven are kept. Taking turns spreads a slow
  // spell of the machine over all three.
  for (let round = 0; round <= ROUNDS; round += 1) {
    workbench.push(await measureStart(workbenchProfile, startWorkbench));
    large.push(await measureStart(largeFolder, startWorkbench));
    empty.push(await measureStart(emptyProfile, (profile) => startEmpty(profile, port)));
  }
  server.close();

  // The first round fills the browser's caches.
  const usual = (starts: Start[], of: keyof Start) =>
    median(starts.slice(1).map((start) => start[of]));
  // A ratio of medians, not a median of ratios: 600 ms against 200 ms gives 3.
  const ratio = (of: keyof Start) => usual(workbench, of) / usual(empty, of);
  const toFirstScreen = (starts: Start[]) =>
    usual(starts, 'beforeBrowser') + usual(starts, 'milliseconds');
  return [
    figure('from the start to the first screen', toFirstScreen(workbench), 'ms', 1000),
    figure('the same with the large profile', toFirstScreen(large), 'ms', 1200),
    figure('start to browser', usual(workbench, 'beforeBrowser'), 'ms'),
    figure('browser to first screen', ratio('milliseconds'), 'times an empty window'),
    figure('memory after start', ratio('heap'), 'times an empty page'),
    figure(
      'browser to first screen, with the large profile',
      usual(large, 'milliseconds') / usual(empty, 'milliseconds'),
      'times an empty window',
    ),
  ];
}

async function measureStart(profile: string, start: (profile: string) => void): Promise<Start> {
  // Wall-clock time, because it is compared with times from other processes. Their
  // performance.now() values count from different origins.
  const startedAt = Date.now();
  start(profile);
  const page = await inspect(profile);
  const shownAt = await page.evaluate(largestPaint);
  const session = await page.context().newCDPSession(page);
  // Without this, the heap would also hold garbage, in an amount that depends on when the last
  // collection ran.
  await session.send('HeapProfiler.collectGarbage');
  const { usedSize } = await session.send('Runtime.getHeapUsage');
  // Ends this start before the next one is timed, so that no two browsers compete.
  await stopAll();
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
    // Buffered entries include paints from before the observer existed. The last of the first
    // batch is the largest so far, and later batches change nothing, as a promise resolves once.
    // Adding timeOrigin turns its time into wall-clock time.
    new PerformanceObserver((list) => {
      const paint = list.getEntries().at(-1);
      resolve(performance.timeOrigin + (paint?.startTime ?? Number.NaN));
    }).observe({ type: 'largest-contentful-paint', buffered: true });
  });
}

function startEmpty(profile: string, port: number): void {
  const folder = join(profile, 'browser');
  const options = { program: watchedBrowser(profile), folder, port, width: 1400, height: 900 };
  // With no DISPLAY set, the empty browser runs without a window.
  const headless = !process.env.DISPLAY;
  track(launchBrowser({ ...options, headless }).process);
}
