import { createHash } from 'node:crypto';
import { realpathSync, rmSync } from 'node:fs';
import { connect, createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

const SOCKET_FILE = '.sock';
/** What a process says to another one: it goes on, or is ending, and the other then waits until it is gone. */
const [GOES_ON, ENDING] = ['goes on', 'ending'];

/**
 * Claims a profile folder for this process. False when another process has it; that one is told, so
 * that it can bring its window forward, and gives false when it is ending and has none to show.
 */
export async function claimProfile(folder: string, onSecond: () => boolean): Promise<boolean> {
  const address = socketAddress(folder);
  if (await listenAt(address, onSecond)) return true;
  if (await probe(address)) return false;
  // Nobody responds any more, and a process that was killed has left its file behind.
  if (address.endsWith(SOCKET_FILE)) rmSync(address, { force: true });
  return listenAt(address, onSecond);
}

/** Claims nothing. True when a process has the folder, and has been told of this one. */
export function notifyProfileOwner(folder: string): Promise<boolean> {
  return probe(socketAddress(folder));
}

/** Where the system can, a name that vanishes with its process. */
export function socketAddress(folder: string): string {
  const name = `quillmeridian-${createHash('sha256').update(realpathSync(folder)).digest('hex').slice(0, 32)}`;
  if (process.platform === 'linux') return `\0${name}`;
  if (process.platform === 'win32') return `\\\\.\\pipe\\${name}`;
  return join(tmpdir(), name + SOCKET_FILE);
}

function listenAt(address: string, onSecond: () => boolean): Promise<boolean> {
  return new Promise((resolve) => {
    const server = createServer((caller) => {
      // The caller may go first.
      caller.on('error', () => {});
      if (onSecond()) caller.end(GOES_ON);
      else caller.write(ENDING);
    });
    server.once('error', () => resolve(false));
    server.listen(address, () => resolve(true));
    server.unref();
  });
}

/**
 * Whether a process that goes on listens there; waits for the end of one that is ending. One that ended before it
 * could say so is asked again, and is gone then.
 */
function probe(address: string, isAgain = false): Promise<boolean> {
  return new Promise((resolve) => {
    const caller = connect(address);
    let answer = '';
    caller.on('data', (text) => {
      answer += text;
    });
    caller.once('end', () => resolve(answer || isAgain ? answer !== ENDING : probe(address, true)));
    caller.once('error', () => resolve(false));
  });
}
