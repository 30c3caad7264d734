import { once } from 'node:events';
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { json } from 'node:stream/consumers';
import { fileNameForKey } from '@contract/storeFileNames';
import type { SyncResult } from '@contract/sync';
import { writeDurably } from '@host/durableFiles';
import { startTestService, type TestService } from '@services/account/testService';
import type { Route } from 'playwright-core';
import { sessionFile, TEST_ACCOUNT } from '../e2e/signedIn';
import { figure } from './figures';
import { inspect, startWorkbench } from './workbench';

const COUNT = 5000;
const NOTES = join('Documents', 'Quillmeridian', 'Notes');
const FILES_AT_ONCE = 64;
/** For the rest of the start to end. */
const SETTLING_MS = 4000;
const SYNC_CODE = '**/syncTriggers-*.js';

type File = [path: string, text: string];

/** A life's work goes up from one real window, and down into another. */
export async function benchSync(): Promise<void> {
  const service = await startTestService();
  const folder = mkdtempSync(join(tmpdir(), 'quillmeridian-bench-'));
  const [desk, laptop, copy] = [join(folder, 'desk'), join(folder, 'laptop'), join(folder, 'copy')];
  const files = lifeWork();
  for (const [path, text] of files) {
    mkdirSync(dirname(join(desk, path)), { recursive: true });
    writeFileSync(join(desk, path), text);
  }

  const up = await firstSync(desk, service);
  const down = await firstSync(laptop, service);
  const copying = await timeToCopy(
    files.map(([path]) => path),
    desk,
    copy,
  );
  const arrived = readdirSync(join(laptop, NOTES), { recursive: true }).filter((name) =>
    /\.md$/.test(`${name}`),
  );
  if (arrived.length !== COUNT) throw new Error(`only ${arrived.length} notes have arrived`);

  const unit = 'times copying the files over loopback';
  figure('first sync of 5,000 notes and 5,000 records, up', up.time / copying, 4, unit);
  figure('first sync of 5,000 notes and 5,000 records, down', down.time / copying, 4, unit);
  figure('longest block of the page in a first sync', Math.max(up.block, down.block), 50, 'ms');

  await service.stop();
  rmSync(folder, { recursive: true, force: true });
}

function lifeWork(): File[] {
  const numbers = Array.from({ length: COUNT }, (_, n) => n);
  const words = (n: number, lines: number) =>
    `Thought ${n}, for the second Sunday of the month.\n`.repeat(lines);
  const note = (n: number): File => [
    join(NOTES, `${1975 + (n % 50)}`, `Sermon ${n}.md`),
    `[[John ${1 + (n % 21)}:3]]\n${words(n, 40)}`,
  ];
  const stored = (key: string, value: unknown): File => [
    join('qm-store', fileNameForKey(key)),
    JSON.stringify(value),
  ];
  const records = numbers.map((n) => ({
    id: `item_${n}`,
    category: 'notes',
    title: `Item ${n}`,
    body: words(n, 10),
  }));
  return [
    ...numbers.map(note),
    ...records.map((record) => stored(`quillmeridian_my_study:${record.id}`, record)),
    stored(
      'quillmeridian_my_study_ids',
      records.map(({ id }) => id),
    ),
  ];
}

/** The sync's code is held back until the workbench stands still and is watched. */
async function firstSync(profile: string, service: TestService) {
  mkdirSync(join(profile, 'qm-store'), { recursive: true });
  writeFileSync(sessionFile(profile), 'null');
  const workbench = startWorkbench(profile, { QM_ACCOUNT_SERVICE: service.address });
  const page = await inspect(profile);
  const session = { email: TEST_ACCOUNT, token: await service.signIn(TEST_ACCOUNT) };
  const changes = [{ file: 'qm_auth_session.json', text: JSON.stringify(session) }];
  await page.evaluate((changes) => quillmeridianHost?.invoke('store-write', { changes }), changes);
  const asked = new Promise<Route>((resolve) => page.route(SYNC_CODE, resolve));
  await page.reload();
  const route = await asked;
  await page.waitForTimeout(SETTLING_MS);
  const watching = page.evaluate(watchSync);
  await route.continue();
  await page.unroute(SYNC_CODE);
  const { result, ...figures } = await watching;
  if (!result.ok) throw new Error(result.problems?.join('; '));
  workbench.kill();
  await once(workbench, 'exit');
  return figures;
}

/** A block shows as the gap between two ticks of a timer. */
function watchSync(): Promise<{ result: SyncResult; time: number; block: number }> {
  const startedAt = performance.now();
  let [tickedAt, block] = [startedAt, 0];
  const tick = () => {
    block = Math.max(block, performance.now() - tickedAt);
    tickedAt = performance.now();
  };
  setInterval(tick, 1);
  return new Promise((resolve) => {
    addEventListener('qm-sync-done', (event) => {
      tick();
      resolve({ result: (event as CustomEvent).detail, time: tickedAt - startedAt, block });
    });
  });
}

/** Read, sent in one request, and written as safely as the workbench writes. */
async function timeToCopy(paths: string[], from: string, to: string): Promise<number> {
  const server = createServer(async (request, response) => {
    const files = (await json(request)) as File[];
    for (const folder of new Set(files.map(([path]) => dirname(join(to, path)))))
      mkdirSync(folder, { recursive: true });
    while (files.length > 0) {
      await Promise.all(
        files.splice(0, FILES_AT_ONCE).map(([path, text]) => writeDurably(join(to, path), text)),
      );
    }
    response.end();
  });
  await once(server.listen(0, '127.0.0.1'), 'listening');
  const startedAt = performance.now();
  const body = JSON.stringify(paths.map((path) => [path, readFileSync(join(from, path), 'utf8')]));
  await fetch(`http://127.0.0.1:${(server.address() as AddressInfo).port}`, {
    method: 'POST',
    body,
  });
  server.close();
  return performance.now() - startedAt;
}
