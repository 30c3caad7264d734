/*
 * Runs serveSocket on a real HTTP server at a free local port and calls it with a WebSocket
 * client, against one window and one registered channel.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, expect, test } from 'vitest';
import { WebSocket } from 'ws';
import type { AppWindow } from './appWindow';
import { APP_HOSTNAME } from './browser';
import { handle } from './channels';
import { serveSocket } from './socketCalls';

const server = createServer();
const windows = [{ pageKey: 'page-key' } as AppWindow];
server.on('upgrade', (...upgrade) => serveSocket(...upgrade, windows));
server.listen(0, '127.0.0.1');
await once(server, 'listening');
afterAll(() => void server.close());

handle('viewer-snapshot', async ({ url }) => ({ image: 'a picture', meta: { url } }));

/**
 * The key travels as the subprotocol, where serveSocket looks for it. The host header is set by
 * hand, since the address dialled is not the name it is compared with.
 */
function connect(key: string, host = APP_HOSTNAME): WebSocket {
  const { port } = server.address() as AddressInfo;
  return new WebSocket(`ws://127.0.0.1:${port}/host`, key, { headers: { host } });
}

test('a page gets the reply to its call as bytes', async () => {
  const socket = connect('page-key');
  await once(socket, 'open');
  socket.send(JSON.stringify({ id: 7, channel: 'viewer-snapshot', payload: { url: 'a page' } }));
  // Head and result leave as two fragments of one message, so one event brings both.
  const [reply, isBinary] = await once(socket, 'message');
  expect([String(reply), isBinary]).toEqual([
    '{"id":7}\n{"image":"a picture","meta":{"url":"a page"}}',
    true,
  ]);
  socket.terminate();
});

// Each row has either the key or the host right, so each check must refuse by itself.
test.each([
  ['a page without the key', 'a-guess', APP_HOSTNAME],
  ['a page of another site', 'page-key', 'other.test'],
])('%s gets no socket', async (_, key, host) => {
  const [error] = await once(connect(key, host), 'error');
  expect(error.message).toContain('403');
});
