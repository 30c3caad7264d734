import { once } from 'node:events';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { open, rename } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { figure, median } from './figures';
import { inspect, startWorkbench } from './workbench';

const WRITES = 300;

/** The real store in the real window, against what it stands on. */
export async function benchStore(): Promise<void> {
  const folder = mkdtempSync(join(tmpdir(), 'quillmeridian-bench-'));
  const workbench = startWorkbench(folder);
  const page = await inspect(folder);
  await page.evaluate(readFileSync(new URL('./storeInPage.js', import.meta.url), 'utf8'));

  const reads = (await page.evaluate('storeInPage.readsAgainstMap()')) as number;
  const writes = (await page.evaluate(`storeInPage.timesToWrite(${WRITES})`)) as number[];
  const plain = await plainWrites(folder);
  figure('getItem', reads, 4, 'times a Map look-up');
  // On a fast disk most of it is the way to the host and back, some 2 to 3 ms.
  figure('setItem', median(writes) / median(plain), 8, 'times a write, flush and rename');

  workbench.kill();
  await once(workbench, 'exit');
  rmSync(folder, { recursive: true, force: true });
}

async function plainWrites(folder: string): Promise<number[]> {
  const times: number[] = [];
  for (let write = 0; write < WRITES; write += 1) {
    const startedAt = performance.now();
    const path = join(folder, 'plain.json');
    const file = await open(`${path}.tmp`, 'w');
    await file.writeFile(`{"write":${write}}`);
    await file.sync();
    await file.close();
    await rename(`${path}.tmp`, path);
    times.push(performance.now() - startedAt);
  }
  return times;
}
