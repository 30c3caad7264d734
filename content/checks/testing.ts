/*
 * Helpers for tests that need real files or downloads: temporary folders, archives made from them,
 * and a local server that plays the public hosts. What they open is cleaned up through
 * onTestFinished, so temporaryFolder and startMirror must be called while a test is running.
 */
import { once } from 'node:events';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { createServer, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { buffer } from 'node:stream/consumers';
import { zipSync } from 'fflate';
import { create } from 'tar';
import { onTestFinished } from 'vitest';
import { listFiles } from '../runner/files';

export const CREDIT = { name: 'A Work', what: '', by: '', licence: '', url: '' };

export function temporaryFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), 'quillmeridian-'));
  onTestFinished(() => rmSync(folder, { recursive: true, force: true, maxRetries: 5 }));
  return folder;
}

export function packFolder(folder: string, prefix?: string): Promise<Buffer> {
  // Without a file name, create returns a stream, which is gathered here into one buffer. Paths
  // are taken relative to the folder, so its own location stays out of the archive.
  return buffer(create({ cwd: folder, gzip: true, prefix }, listFiles(folder)));
}

export function zipFolder(folder: string): Uint8Array {
  const files = listFiles(folder).map((path) => [path, readFileSync(join(folder, path))]);
  return zipSync(Object.fromEntries(files));
}

export type Served = Record<string, Uint8Array | string | ((response: ServerResponse) => void)>;

/** Stands in for the public addresses, which are the keys of `served`. */
export async function startMirror(served: Served) {
  const requests: string[] = [];
  const server = createServer(({ url }, response) => {
    // The request path carries the public host as its first segment, and its leading slash
    // completes the two that follow "https:".
    const address = `https:/${url}`;
    const answer = served[address];
    // Noted before the answer is given, so a test also sees requests for addresses that are not
    // served.
    requests.push(address);
    if (typeof answer === 'function') answer(response);
    else response.writeHead(answer ? 200 : 404).end(answer);
  });
  // Port 0 lets the system pick a free one, which is known only after the server listens.
  await once(server.listen(0, '127.0.0.1'), 'listening');
  // Connections kept alive would otherwise hold the server open after close().
  onTestFinished(() => server.close().closeAllConnections());
  return { mirror: `http://127.0.0.1:${(server.address() as AddressInfo).port}`, requests };
}
