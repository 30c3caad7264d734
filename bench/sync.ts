/*
 * Times a first sync of a large profile up from one workbench and down into another, as multiples
 * of a plain copy of the same files over loopback. Both syncs use one account on a test service,
 * so the upload must be finished before the download begins. firstSync prepares a window, holds
 * back the sync's code and then runs watchSync in the page. timeToCopy provides the yardstick.
 */
import { once } from 'node:events';
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { dirname, join } from 'node:path';
import { json } from 'node:stream/consumers';
import type { SyncResult } from '@contract/sync';
import { writeDurably } from '@host/durableFiles';
import { startTestService, type TestService } from '@services/account/testService';
import { holdRequests } from '../e2e/holdRequests';
import { COUNT, largeProfileFiles, type ProfileFile, writeFiles } from '../e2e/largeProfile';
import { notesFolderOf } from '../e2e/profile';
import { sessionFile, TEST_ACCOUNT } from '../e2e/signedIn';
import { type Figure, figure } from './figures';
import { machineIsQuiet, waitFor } from './waits';
import { evaluateUnwatched, inspect, newFolder, startWorkbench, stopAll } from './workbench';

const FILES_AT_ONCE = 64;
const SYNC_CODE = '*/syncTriggers-*.js';

/** A life's work goes up from one real window, and down into another. */
export async function benchSync(): Promise<Figure[]> {
  const service = await startTestService();
  const [desk, laptop, copy] = [newFolder(), newFolder(), newFolder()];
  const files = largeProfileFiles();
  writeFiles(desk, files);

  const up = await firstSync(desk, service);
  const down = await firstSync(laptop, service);
  // Only the paths are passed on. The texts are read from the desk's folder as part of the timed
  // copy.
  const copying = await timeToCopy(
    files.map(([path]) => path),
    desk,
    copy,
  );
  const arrived = readdirSync(notesFolderOf(laptop), { recursive: true }).filter((name) =>
    /\.md$/.test(`${name}`),
  );
  // A sync that stopped halfway would otherwise pass for a fast one.
  if (arrived.length !== COUNT) throw new Error(`only ${arrived.length} notes have arrived`);

  const unit = 'times copying the files over loopback';
  await service.stop();
  return [
    figure('first sync of 5,000 notes and 5,000 records, up', up.time / copying, unit, 4),
    figure('first sync of 5,000 notes and 5,000 records, down', down.time / copying, unit, 4),
    figure('longest block of the page in a first sync', Math.max(up.block, down.block), 'ms', 50),
  ];
}

/** The sync's code is held back until the workbench stands still and is watched. */
async function firstSync(profile: string, service: TestService) {
  mkdirSync(join(profile, 'qm-store'), { recursive: true });
  // The profile starts without a session. The real one is written through the running host further
  // down, and the reload lets the page start with it.
  writeFileSync(sessionFile(profile), 'null');
  startWorkbench(profile, { QM_ACCOUNT_SERVICE: service.address });
  const page = await inspect(profile);
  const session = { email: TEST_ACCOUNT, token: await service.signIn(TEST_ACCOUNT) };
  const changes = [{ file: 'qm_auth_session.json', text: JSON.stringify(session) }];
  await page.evaluate((changes) => quillmeridianHost?.invoke('store-write', { changes }), changes);
  // The hold has to be in place before the reload, or the page could fetch the code and start the
  // sync unwatched.
  const syncCode = await holdRequests(page, SYNC_CODE);
  await page.reload();
  // Goes on once at least one request for the code is being held.
  await waitFor(SYNC_CODE, () => syncCode.count);
  await machineIsQuiet();
  // Without a client, nothing holds back the sync's code any more.
  const { problems, ...figures } = await evaluateUnwatched<Watched>(
    page,
    profile,
    `(${watchSync})()`,
  );
  // A sync that reports problems gives no figures: the benchmark fails with their texts.
  if (problems) throw new Error(problems.join('; '));
  await stopAll();
  return figures;
}

interface Watched {
  time: number;
  block: number;
  problems?: string[];
}

/** A block shows as the gap between two ticks of a timer. */
function watchSync(): Promise<Watched> {
  // This function is sent as source text, so it can use only its own names and the page's globals.
  const startedAt = performance.now();
  let [tickedAt, block] = [startedAt, 0];
  const tick = () => {
    // Ticks at 1, 2 and 50 ms give a block of 48. The value includes the timer's own interval, so
    // it does not fall to zero even in an idle page.
    block = Math.max(block, performance.now() - tickedAt);
    tickedAt = performance.now();
  };
  setInterval(tick, 1);
  return new Promise((resolve) => {
    addEventListener('qm-sync-done', (event) => {
      // A last tick by hand counts a block that reaches up to the event, and sets tickedAt to the
      // moment the sync ended.
      tick();
      const { problems } = (event as CustomEvent<SyncResult>).detail;
      resolve({ time: tickedAt - startedAt, block, problems });
    });
  });
}

/** Read, sent in one request, and written as safely as the workbench writes. */
async function timeToCopy(paths: string[], from: string, to: string): Promise<number> {
  const server = createServer(async (request, response) => {
    const files = (await json(request)) as ProfileFile[];
    // The set makes a folder once, however many files go into it. All folders must exist before
    // the writes start.
    for (const folder of new Set(files.map(([path]) => dirname(join(to, path)))))
      mkdirSync(folder, { recursive: true });
    // splice takes files off the front until none are left: 130 files go in batches of 64, 64 and
    // 2. This limits how many are open at once.
    while (files.length > 0) {
      await Promise.all(
        files.splice(0, FILES_AT_ONCE).map(([path, text]) => writeDurably(join(to, path), text)),
      );
    }
    // The reply ends only after the last write, so the awaited fetch covers the writing too.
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
