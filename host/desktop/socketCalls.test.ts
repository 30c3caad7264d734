import { once } from 'node:events';
import { createServer, type IncomingMessage, request } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Duplex } from 'node:stream';
import { afterAll, expect, test } from 'vitest';
import type { AppWindow } from './appWindow';
import { APP_HOSTNAME } from './browser';
import { handle } from './channels';
import { serveSocket } from './socketCalls';

const server = createServer();
const windows = [{ pageKey: 'page-key' } as AppWindow];
server.on('upgrade', (call, socket) => serveSocket(call, socket, windows));
server.listen(0, '127.0.0.1');
await once(server, 'listening');
afterAll(() => void server.close());

handle('viewer-snapshot', async ({ url }) => ({ image: url, meta: null }));

function connect(key: string) {
  const headers = {
    host: APP_HOSTNAME,
    connection: 'Upgrade',
    upgrade: 'websocket',
    'sec-websocket-key': 'dGhlIHNhbXBsZSBub25jZQ==',
    'sec-websocket-protocol': key,
  };
  const { port } = server.address() as AddressInfo;
  return request({ host: '127.0.0.1', port, headers }).end();
}

/** As a browser sends it: masked, with the size in 7, 16 or 64 bits. */
function frame(text: string, { type = 1, isLast = true } = {}): Buffer {
  const payload = Buffer.from(text);
  const mask = Buffer.from([1, 2, 3, 4]);
  const size = Buffer.alloc(payload.length < 126 ? 1 : payload.length < 65_536 ? 3 : 9);
  size.writeUIntBE(payload.length, Math.max(0, size.length - 6), Math.min(size.length, 6));
  size[0] = 0x80 | (size.length === 1 ? payload.length : size.length === 3 ? 126 : 127);
  const masked = payload.map((byte, i) => byte ^ (mask[i % 4] ?? 0));
  return Buffer.concat([Buffer.from([(isLast ? 0x80 : 0) | type]), size, mask, masked]);
}

async function replyOf(socket: Duplex, length: number): Promise<string> {
  let received = Buffer.alloc(0);
  while (received.length < length)
    received = Buffer.concat([received, (await once(socket, 'data'))[0]]);
  return received.toString('latin1');
}

test.each([10, 1000, 100_000])('a call with %i letters gets its reply', async (length) => {
  const [response, socket]: [IncomingMessage, Duplex] = (await once(
    connect('page-key'),
    'upgrade',
  )) as never;
  expect(response.headers['sec-websocket-accept']).toBe('s3pPLMBiTxaQ9kYGzzhZRbK+xOo=');
  const url = 'a'.repeat(length);
  const call = JSON.stringify({ id: 7, channel: 'viewer-snapshot', payload: { url } });

  const whole = frame(call);
  socket.write(whole.subarray(0, 3));
  setImmediate(() => socket.write(whole.subarray(3)));
  const expected = `{"id":7}\n{"image":"${url}","meta":null}`;
  expect(await replyOf(socket, expected.length)).toContain(expected);

  socket.write(frame(call.slice(0, 20), { isLast: false }));
  socket.write(frame(call.slice(20), { type: 0 }));
  expect(await replyOf(socket, expected.length)).toContain(expected);
  socket.destroy();
});

test('a page without the key gets no socket', async () => {
  const [response] = (await once(connect('a-guess'), 'response')) as [IncomingMessage];
  expect(response.statusCode).toBe(403);
});
