import { existsSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { makeFolder } from './durableFiles';

test('a folder is made with its parents, by two calls at once too, or refused', async () => {
  const root = mkdtempSync(join(tmpdir(), 'quillmeridian-'));
  onTestFinished(() => rmSync(root, { recursive: true }));
  await Promise.all([makeFolder(join(root, 'a/b/c')), makeFolder(join(root, 'a/b/d'))]);
  expect(['a/b/c', 'a/b/d'].every((path) => existsSync(join(root, path)))).toBe(true);
  writeFileSync(join(root, 'file'), '');
  await expect(makeFolder(join(root, 'file'))).rejects.toThrow('EEXIST');
  await expect(makeFolder(join(root, 'file/below'))).rejects.toThrow();
});

test.runIf(existsSync('/proc/self'))('a folder that cannot be is refused in time', async () => {
  await expect(makeFolder('/proc/none/below')).rejects.toThrow('ENOENT');
});
