import { once } from 'node:events';
import type { Application } from './application';
import { expect, test } from './fixture';
import { injectStore } from './pageStore';
import { textsAtStart } from './textsAtStart';

const rounds = Number(process.env.QM_KILL_ROUNDS ?? 4);
const ROUND_LIMIT_MS = 60_000;

test(
  'a record written just before the browser or the host is killed is there at the next start',
  async ({ launch }) => {
    const app = await launch();
    for (let round = 1; round <= rounds; round += 1) {
      await injectStore(app.page);
      await app.page.evaluate(writeRecords, round);
      await kill(app, round % 2 === 0 ? 'host' : 'browser');
      await app.start();
      await expectRecordsOf(round, app);
    }
  },
  (rounds + 1) * ROUND_LIMIT_MS,
);

test('a browser that is slow to end after its host was killed does not spoil the next start', async ({
  launch,
}) => {
  const app = await launch();
  const { host, browserId } = app;
  process.kill(browserId, 'SIGSTOP');
  host.kill('SIGKILL');
  await once(host, 'exit');
  // The delay is the fault itself: a shorter or a longer one must pass as well.
  setTimeout(() => process.kill(browserId, 'SIGCONT'), 1000);
  await app.start();
});

/** Leaves a small record on disk and a large one on its way there. */
function writeRecords(round: number): void {
  pageStore.setJSON('qm_written', round);
  const text = JSON.stringify(Array(200_000).fill(round));
  const changes = [{ file: 'qm_under_way.json', text }];
  quillmeridianHost?.invoke('store-write', { changes }).catch(() => {});
}

async function expectRecordsOf(round: number, { page }: Application): Promise<void> {
  // As the host read them from disk: the page's own storage may not stand in for a lost file.
  const texts = await textsAtStart(page);
  const [small = '0', large = '[0]'] = [texts['qm_written.json'], texts['qm_under_way.json']];
  expect(JSON.parse(small)).toBe(round);
  expect(new Set(JSON.parse(large)).size).toBe(1);
}

/** The other one goes away by itself. */
async function kill({ host, browser, browserId }: Application, which: 'host' | 'browser') {
  const disconnected = new Promise((resolve) => browser.once('disconnected', resolve));
  const ended = Promise.all([once(host, 'exit'), disconnected]);
  process.kill(which === 'host' ? (host.pid as number) : browserId, 'SIGKILL');
  await ended;
}
