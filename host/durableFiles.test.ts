import { existsSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { makeFolder, writePart } from './durableFiles';

test('a folder is made with its parents, by two calls at once too, or refused', async () => {
  const root = mkdtempSync(join(tmpdir(), 'quillmeridian-'));
  onTestFinished(() => rmSync(root, { recursive: true }));
  await Promise.all([makeFolder(join(root, 'a/b/c')), makeFolder(join(root, 'a/b/d'))]);
  expect(['a/b/c', 'a/b/d'].every((path) => existsSync(join(root, path)))).toBe(true);
  writeFileSync(join(root, 'file'), '');
  await expect(makeFolder(join(root, 'file'))).rejects.toThrow('EEXIST');
  await expect(makeFolder(join(root, 'file/below'))).rejects.toThrow();
});

test('a file in parts takes its name with the last one', async () => {
  const root = mkdtempSync(join(tmpdir(), 'quillmeridian-'));
  onTestFinished(() => rmSync(root, { recursive: true }));
  const path = join(root, 'backup.json');
  writeFileSync(path, 'the earlier one');
  await writePart(path, Buffer.from('new '), { from: 0, isLast: false });
  expect(readFileSync(path, 'utf8')).toBe('the earlier one');
  await writePart(path, Buffer.from('one'), { from: 4, isLast: true });
  expect([readFileSync(path, 'utf8'), readdirSync(root)]).toEqual(['new one', ['backup.json']]);
});

test.runIf(existsSync('/proc/self'))('a folder that cannot be is refused in time', async () => {
  await expect(makeFolder('/proc/none/below')).rejects.toThrow('ENOENT');
});
