/*
 * Times the tracing of words in a page that nobody is attached to, and fetches the figures
 * afterwards. The page gets its script and a delayed start, the connection is closed, and after a
 * fixed wait a new one asks until the figures are there.
 */
import { setTimeout as sleep } from 'node:timers/promises';
import { type Figure, figure, median } from './figures';
import { waitFor } from './waits';
import { inspect, loadScript, newFolder, openWorkbench } from './workbench';

const RUN_MS = 20_000;

interface Measured {
  first: number;
  toChart: number[];
  toCard: number;
  longest: number;
}

/** Tracing words through the library. */
export async function benchThreads(): Promise<Figure[]> {
  const profile = newFolder();
  const attached = await openWorkbench(profile);
  await loadScript(attached, 'threadsInPage');
  // Gives back only a timer's id, so the call returns at once, and the second's delay leaves time
  // to disconnect.
  await attached.evaluate('setTimeout(() => threadsInPage.measure(), 1000)');
  // The browser decodes each file once more for whoever is attached, which blocks the page.
  await attached.context().browser()?.close();
  await sleep(RUN_MS);

  const page = await inspect(profile);
  const { first, toChart, toCard, longest } = await waitFor('the figures', () =>
    page.evaluate<Measured | undefined>('threadsInPage.measured()'),
  );
  console.log(`the first word: ${first.toFixed(0)} ms`);
  return [
    figure('a word traced to its chart', median(toChart), 'ms'),
    figure('two words together, to the first card', toCard, 'ms'),
    figure('longest block until all their books are read', longest, 'ms'),
  ];
}
