import { createHash } from 'node:crypto';
import { realpathSync, rmSync } from 'node:fs';
import { connect, createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

/**
 * Claims a profile folder for this process. False when another process has it; that one is told,
 * so that it can bring its window forward.
 */
export async function claimProfile(folder: string, onSecond: () => void): Promise<boolean> {
  const address = socketAddress(folder);
  if (await listenAt(address, onSecond)) return true;
  if (await probe(address)) return false;
  // Nobody responded: the socket was left behind by a process that was killed.
  rmSync(address, { force: true });
  return listenAt(address, onSecond);
}

/** Claims nothing. True when a process has the folder, and has been told of this one. */
export function notifyProfileOwner(folder: string): Promise<boolean> {
  return probe(socketAddress(folder));
}

/** Where the system can, a name that vanishes with its process. */
function socketAddress(folder: string): string {
  const name = `quillmeridian-${createHash('sha256').update(realpathSync(folder)).digest('hex').slice(0, 32)}`;
  if (process.platform === 'linux') return `\0${name}`;
  if (process.platform === 'win32') return `\\\\.\\pipe\\${name}`;
  return join(tmpdir(), `${name}.sock`);
}

function listenAt(address: string, onSecond: () => void): Promise<boolean> {
  return new Promise((resolve) => {
    const server = createServer((caller) => {
      caller.end();
      onSecond();
    });
    server.once('error', () => resolve(false));
    server.listen(address, () => resolve(true));
    server.unref();
  });
}

function probe(address: string): Promise<boolean> {
  return new Promise((resolve) => {
    const caller = connect(address);
    caller.once('connect', () => resolve(true));
    caller.once('error', () => resolve(false));
    caller.resume();
  });
}
