/**
 * An installed program lies in `versions/<version>`, beside a launcher that starts the version named
 * in `current`. A new version is on trial until it has drawn its first page: `previous` names the
 * one before it. If it ends sooner, the launcher goes back to that one, and names the new one in
 * `failed`.
 */
import { execFile } from 'node:child_process';
import { existsSync, readFileSync, statSync } from 'node:fs';
import { mkdtemp, readdir, rename, rm, rmdir, stat } from 'node:fs/promises';
import { join, sep } from 'node:path';
import { promisify } from 'node:util';
import { on } from '../desktop/channels';
import { writeDurably } from '../durableFiles';

const run = promisify(execFile);

const HOUR_MS = 3_600_000;
const JUST_NOW_MS = 2 * 60_000;
const LONGEST_START_MS = 3 * 60_000;

export function homeOf(program: string): string {
  return join(program, '..', '..');
}

/** The version that the next start runs. */
export function installedVersion(home: string): string {
  return read(home, 'current');
}

/** The last one that did not start here. */
export function failedVersion(home: string): string {
  return read(home, 'failed');
}

/** Empty unless this start takes its place. */
export function versionThatJustFailed(home: string): string {
  const failed = failedVersion(home);
  const isNew = failed && Date.now() - statSync(join(home, 'failed')).mtimeMs < JUST_NOW_MS;
  return isNew ? failed : '';
}

/** False where the program belongs to another user, who sees to its updates. */
export async function isWritable(home: string): Promise<boolean> {
  try {
    await rmdir(await mkdtemp(join(home, 'versions', '.write-test-')));
    return true;
  } catch {
    return false;
  }
}

/** `version` lies there whole, and is what the next start runs. */
export async function switchTo(version: string, home: string, running: string): Promise<void> {
  // One that is on trial itself has proved nothing yet, and nobody goes back to it.
  if (!read(home, 'previous')) await writeDurably(join(home, 'previous'), `${running}\n`);
  await rm(join(home, 'failed'), { force: true });
  await writeDurably(join(home, 'current'), `${version}\n`);
}

/** Resolves with the first page. A new version that ends without one, or shows none, has failed. */
export function firstPage(home: string, version: string): Promise<void> {
  const drawn = new Promise<void>((resolve) => on('page-drawn', () => resolve()));
  if (!read(home, 'previous') || installedVersion(home) !== version) return drawn;
  process.exitCode = 1;
  const timer = setTimeout(() => process.exit(), LONGEST_START_MS);
  return drawn.then(() => {
    clearTimeout(timer);
    process.exitCode = 0;
  });
}

/** The running version has proved itself: there is no going back behind it. */
export async function removeOldVersions(home: string, running: string): Promise<void> {
  const current = installedVersion(home);
  if (running === current) await rm(join(home, 'previous'), { force: true });
  const kept = [running, current, read(home, 'previous')];
  const folder = join(home, 'versions');
  const old = (await readdir(folder)).filter((name) => !kept.includes(name));
  const commands = old.length > 0 ? await runningCommands() : '';
  for (const path of old.map((name) => join(folder, name))) {
    // Other users of this installation may be running it, or be unpacking it right now.
    const isInUse =
      commands.includes(path + sep) || Date.now() - (await stat(path)).ctimeMs < HOUR_MS;
    if (!isInUse) await removeVersion(path);
  }
}

async function runningCommands(): Promise<string> {
  if (process.platform === 'win32') return '';
  return (await run('ps', ['-A', '-o', 'args='], { maxBuffer: 100_000_000 })).stdout;
}

async function removeVersion(path: string): Promise<void> {
  const doomed = path.endsWith('.old') ? path : `${path}.old`;
  // Windows renames no folder from which a program runs.
  if (doomed !== path) await rename(path, doomed);
  await rm(doomed, { recursive: true, force: true, maxRetries: 3 });
}

function read(home: string, name: string): string {
  const file = join(home, name);
  return existsSync(file) ? readFileSync(file, 'utf8').trim() : '';
}
