/*
 * Runs three builds against a real temporary folder: one published, one broken off halfway, and
 * one published after it.
 */
import { spawnSync } from 'node:child_process';
import { mkdtempSync, readdirSync, readFileSync, renameSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { createOutput } from './output';

test('an interrupted build leaves the old content whole, and the next one clears up after it', () => {
  const parent = mkdtempSync(join(tmpdir(), 'quillmeridian-'));
  onTestFinished(() => rmSync(parent, { recursive: true }));
  const folder = join(parent, 'content');
  const read = (name: string) => JSON.parse(readFileSync(join(folder, 'data', name), 'utf8'));
  const build = (path: string, content: string) => {
    const output = createOutput(folder);
    output.write(path, content);
    return output;
  };
  build('/data/a.json', 'old').publish();

  build('/data/a.json', 'half');
  // spawnSync returns once the child has ended, so this is the pid of a process that no longer
  // runs.
  const ended = spawnSync(process.execPath, ['--version']).pid;
  // A work folder bears the pid of its build. Under this test's own pid, the half build would
  // still seem to be running.
  renameSync(`${folder}.work-${process.pid}`, `${folder}.work-${ended}`);
  expect(read('a.json')).toBe('old');

  build('/data/b.json', 'new').publish();
  expect(readdirSync(parent)).toEqual(['content']);
  expect(readdirSync(join(folder, 'data')).sort()).toEqual(['b.json', 'content-manifest.json']);
  // The manifest is not in its own list, because its text is made before its hash is noted.
  expect(Object.keys(read('content-manifest.json').hashes)).toEqual(['/data/b.json']);
});
