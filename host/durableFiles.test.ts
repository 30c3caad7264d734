/*
 * Runs the durable file functions on real temporary folders and checks what is left on disk after
 * a success and after a refusal. Each test that makes a folder registers its removal first, so a
 * failed expectation leaves nothing behind. The tests that need `/proc/self` or `/dev/full` run
 * only where those exist.
 */
import {
  existsSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { makeFolder, writeDurably, writePart } from './durableFiles';

test('a folder is made with its parents, by two calls at once too, or refused', async () => {
  const root = mkdtempSync(join(tmpdir(), 'quillmeridian-'));
  onTestFinished(() => rmSync(root, { recursive: true }));
  await Promise.all([makeFolder(join(root, 'a/b/c')), makeFolder(join(root, 'a/b/d'))]);
  expect(['a/b/c', 'a/b/d'].every((path) => existsSync(join(root, path)))).toBe(true);
  writeFileSync(join(root, 'file'), '');
  // `mkdir` gives EEXIST for a plain file too; `makeFolder` passes over that error only when a
  // folder stands there.
  await expect(makeFolder(join(root, 'file'))).rejects.toThrow('EEXIST');
  await expect(makeFolder(join(root, 'file/below'))).rejects.toThrow();
});

test('a file in parts takes its name with the last one', async () => {
  const root = mkdtempSync(join(tmpdir(), 'quillmeridian-'));
  onTestFinished(() => rmSync(root, { recursive: true }));
  const path = join(root, 'backup.json');
  writeFileSync(path, 'the earlier one');
  // These four bytes go to `backup.json.part`, so the next part starts at 4 and the earlier file
  // stays readable until the rename.
  await writePart(path, Buffer.from('new '), { from: 0, isLast: false });
  expect(readFileSync(path, 'utf8')).toBe('the earlier one');
  await writePart(path, Buffer.from('one'), { from: 4, isLast: true });
  expect([readFileSync(path, 'utf8'), readdirSync(root)]).toEqual(['new one', ['backup.json']]);
});

test.runIf(existsSync('/proc/self'))('a folder that cannot be is refused in time', async () => {
  await expect(makeFolder('/proc/none/below')).rejects.toThrow('ENOENT');
});

test.runIf(existsSync('/dev/full'))('a full disk keeps no half of a file', async () => {
  const root = mkdtempSync(join(tmpdir(), 'quillmeridian-'));
  onTestFinished(() => rmSync(root, { recursive: true }));
  // Opening either temporary name follows the link to a device that refuses every write with
  // ENOSPC.
  for (const end of ['tmp', 'part']) symlinkSync('/dev/full', join(root, `backup.json.${end}`));
  const path = join(root, 'backup.json');
  const bytes = Buffer.from('words');
  await expect(writeDurably(path, bytes)).rejects.toThrow('ENOSPC');
  await expect(writePart(path, bytes, { from: 0, isLast: false })).rejects.toThrow('ENOSPC');
  // Removing a link leaves the device alone, and `backup.json` never came to be because the rename
  // was not reached.
  expect(readdirSync(root)).toEqual([]);
});
