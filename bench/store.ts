/*
 * Sets the store's speed in the page against the least it could cost. Reads are compared with a
 * Map inside the page, and writes with an empty host call plus the plain file write that
 * plainWrites times in this process.
 */
import { open, rename } from 'node:fs/promises';
import { join } from 'node:path';
import { type Figure, figure, median } from './figures';
import { largeProfile } from './largeProfile';
import { loadScript, newFolder, openWorkbench } from './workbench';

const WRITES = 300;

/** The real store in the real window, against what it stands on. */
export async function benchStore(): Promise<Figure[]> {
  const page = await openWorkbench(await largeProfile());
  await loadScript(page, 'storeInPage');

  const reads = await page.evaluate<number>('storeInPage.readsAgainstMap()');
  const writes = await page.evaluate<number[]>(`storeInPage.timesToWrite(${WRITES})`);
  const calls = await page.evaluate<number[]>(`storeInPage.timesToCall(${WRITES})`);
  // With 0.1 ms for a call and 2 ms for a plain write, a setItem of 4.2 ms counts as 2 times.
  const least = median(calls) + median(await plainWrites(newFolder()));
  return [
    figure('getItem', reads, 'times a Map look-up'),
    figure('setItem', median(writes) / least, 'times an empty call plus a write, flush and rename'),
  ];
}

async function plainWrites(folder: string): Promise<number[]> {
  const times: number[] = [];
  for (let write = 0; write < WRITES; write += 1) {
    const startedAt = performance.now();
    const path = join(folder, 'plain.json');
    const file = await open(`${path}.tmp`, 'w');
    await file.writeFile(`{"write":${write}}`);
    // The flush comes before the rename, so that the final name does not point to contents still
    // unwritten after a crash.
    await file.sync();
    await file.close();
    await rename(`${path}.tmp`, path);
    times.push(performance.now() - startedAt);
  }
  return times;
}
