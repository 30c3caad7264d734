/*
 * Follows page storage left at old addresses from the ports found in database files, through the
 * choice of one run's items, to the files written into the profile. Each test has a temporary
 * profile of its own, and a stub takes the browser's place, so a port holds just what the test
 * passes in.
 */
import { existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { beforeEach, expect, onTestFinished, test } from 'vitest';
import { migrate } from './migrate';
import { type Items, oldOrigins, pickItems } from './oldOrigins';

const HOUR = 60 * 60_000;
const NOW = 1_700_000_000_000;
let profile = '';

beforeEach(() => {
  profile = mkdtempSync(join(tmpdir(), 'quillmeridian-old-'));
  onTestFinished(() => rmSync(profile, { recursive: true }));
});

function writeDatabase(files: Record<string, number[]>): void {
  const folder = join(profile, 'Local Storage', 'leveldb');
  mkdirSync(folder, { recursive: true });
  for (const [name, ports] of Object.entries(files)) {
    // The search wants a zero byte right after the port, and latin1 writes each character as one
    // byte.
    const keys = ports.map((port) => `\x01_http://127.0.0.1:${port}\0\x01key\x01value`);
    writeFileSync(join(folder, name), keys.join(''), 'latin1');
  }
}

const runAt = (at: number, items: Items) => ({ qm_crash_guard: JSON.stringify({ at }), ...items });
const readJson = (name: string) => JSON.parse(readFileSync(join(profile, name), 'utf8'));

/** Runs with these origins in place of the browser's; null stands for one that can't be read. */
async function migrateFrom(origins: Record<number, Items | null>): Promise<string[]> {
  const lines: string[] = [];
  await migrate(profile, (line) => lines.push(line), {
    withReader: (_, use) => use(async (port) => origins[port] ?? null),
  });
  return lines;
}

test('old addresses are found, the last written first', () => {
  // File 10 comes before 9 because names are sorted as numbers. The matches in 9.log are reversed
  // to 40001, 40002, 40001 and the repeat is dropped. LOG has no number, so 40009 is not found.
  writeDatabase({ '9.log': [40001, 40002, 40001], '000010.ldb': [40003], LOG: [40009] });
  expect(oldOrigins(join(profile, 'Local Storage'))).toEqual([40003, 40001, 40002]);
});

test('the last run is taken, with what only its other windows had', () => {
  const origins = [
    { port: 1, items: runAt(NOW - HOUR, { a: 'older', b: 'second window' }) },
    { port: 2, items: runAt(NOW, { a: 'newest' }) },
    { port: 3, items: runAt(NOW - 30 * HOUR, { c: 'deleted since' }) },
    { port: 4, items: { d: 'of unknown age' } },
  ];
  // Port 1 wrote an hour earlier, within the 12 hours allowed for one run, and adds the one key
  // that port 2 lacks, hence (+1). Port 3 is 30 hours older. Port 4 has no time and stands after
  // the chosen origin, so it is left out too.
  const from = 'http://127.0.0.1:2, http://127.0.0.1:1 (+1)';
  const items = runAt(NOW, { a: 'newest', b: 'second window' });
  expect(pickItems(origins)).toEqual({ items, from, at: NOW });
  // Without times both count as 0: the first in the list wins, and the one after it adds nothing.
  const ageless = [5, 6].map((port) => ({ port, items: { a: String(port), [port]: '' } }));
  expect(pickItems(ageless)?.items).toEqual({ a: '5', 5: '' });
});

test('what was kept waits for its owner, without his sign-in, and is looked for once', async () => {
  writeDatabase({ '1.log': [40001, 40002] });
  const session = JSON.stringify({ email: 'Paul@example.org', token: 'secret' });
  const lines = await migrateFrom({ 40001: { qm_notes: 'mine', qm_auth_session: session } });
  expect(readJson('qm-origin-migration.json')).toEqual({
    from: 'http://127.0.0.1:40001',
    at: 0,
    owner: 'paul@example.org',
    items: { qm_notes: 'mine' },
  });
  // 40002 stands later in the log, so it is tried first. The 2 keys include the session, which the
  // written items lack.
  const origins = [
    { port: 40002, keys: null, ms: expect.any(Number) },
    { port: 40001, keys: 2, ms: expect.any(Number) },
  ];
  expect(readJson('qm-origin-migrated')).toMatchObject({ origins, keys: 2 });
  expect(lines).toHaveLength(1);
  // The marker of the first run ends this one before it reads or logs.
  expect(await migrateFrom({ 40001: { a: 'b' } })).toEqual([]);
});

test('a profile without old addresses gets its marker and nothing else', async () => {
  await migrateFrom({});
  expect(readJson('qm-origin-migrated')).toMatchObject({ origins: [], picked: null, keys: 0 });
  expect(existsSync(join(profile, 'qm-origin-migration.json'))).toBe(false);
});
