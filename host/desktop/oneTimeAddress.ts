import { randomBytes } from 'node:crypto';
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

const HEADERS = {
  'content-type': 'text/html; charset=utf-8',
  'cache-control': 'no-store',
  // Its scripts may draw and print, but it has no origin, no storage and no windows.
  'content-security-policy': 'sandbox allow-scripts allow-modals',
};

/**
 * Gives a document an address that works once, for as long as it is in use. A data address would
 * do without a server, but the browser refuses one above some 2 MB.
 */
export async function atOneTimeAddress<T>(
  html: string,
  use: (address: string) => Promise<T>,
): Promise<T> {
  const path = `/${randomBytes(32).toString('hex')}`;
  let isSpent = false;
  const server = createServer(({ url }, response) => {
    if (isSpent || url !== path) return void response.writeHead(404).end('Not found');
    isSpent = true;
    response.writeHead(200, HEADERS).end(html);
  }).listen(0, '127.0.0.1');
  await once(server, 'listening');
  try {
    return await use(`http://127.0.0.1:${(server.address() as AddressInfo).port}${path}`);
  } finally {
    server.close();
    server.closeAllConnections();
  }
}
