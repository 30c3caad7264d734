import { mkdtempSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { checkDatabase } from './backups';
import { databaseIn, openDatabase, setAsideIfDamaged } from './database';
import { keepReserve } from './diskReserve';

const disk = vi.hoisted(() => ({ free: 0 }));
vi.mock(import('node:fs'), async (original) => ({
  ...(await original()),
  statfsSync: (() => ({ bavail: disk.free, bsize: 1 })) as never,
}));

test.each([
  ['opened', openDatabase],
  ['looked through at a start', (folder: string) => checkDatabase(folder, join(folder, 'copies'))],
  ['looked through by a workbench', setAsideIfDamaged],
])('a full disk has room again before its database is %s', (_, look) => {
  const folder = mkdtempSync(join(tmpdir(), 'quillmeridian-service-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const sizeWith = (free: number) => {
    disk.free = free;
    keepReserve(folder);
    return statSync(join(folder, 'disk-reserve')).size;
  };
  expect(sizeWith(100_000_000)).toBe(8_000_000);
  disk.free = 0;
  writeFileSync(databaseIn(folder), 'no database');
  try {
    look(folder);
  } catch {
    // Ignored: what matters is what came before.
  }
  expect(sizeWith(250_000)).toBe(7_750_000);
  expect(sizeWith(100_000_000)).toBe(8_000_000);
});
