/*
 * Tests the passing on of model requests against a real HTTP server on the local machine. The
 * server echoes method, address, content type and body, so the replies show what was sent.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { text } from 'node:stream/consumers';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { askModelServer } from './modelServer';

/** Says what it was asked, and never answers in a chat. */
const server = createServer(async (request, response) => {
  const body = await text(request);
  // Returning without ending the response leaves the client waiting, which the timeout test needs.
  if (request.url === '/api/chat') return;
  response.writeHead(request.url === '/api/generate' ? 404 : 200);
  response.end([request.method, request.url, request.headers['content-type'], body].join(' '));
});
let address = '';

beforeAll(async () => {
  // Port 0 lets the system choose a free port, which is read back once the server listens.
  server.listen(0, '127.0.0.1');
  await once(server, 'listening');
  address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
});
afterAll(() => {
  // `close` alone would wait for connections that are still open.
  server.closeAllConnections();
  server.close();
});

test('a request is passed on with its body, and its reply with its status', async () => {
  expect(await askModelServer(address, { path: '/api/embeddings', body: '{}' })).toEqual({
    status: 200,
    text: 'POST /api/embeddings application/json {}',
  });
  expect((await askModelServer(address, { path: '/api/tags' })).text).toMatch(/^GET/);
  // An empty body still makes a POST, and the 404 comes back as a status, not as an error.
  expect((await askModelServer(address, { path: '/api/generate', body: '' })).status).toBe(404);
});

test('a server that keeps silent is given up, and no other path is asked for', async () => {
  const chat = { path: '/api/chat', body: '{}', timeout: 50 } as const;
  await expect(askModelServer(address, chat)).rejects.toThrow(/timeout/);
  // The cast gets past the type, so that the check at run time is what refuses the path.
  const other = { path: '/api/delete' } as never;
  await expect(askModelServer(address, other)).rejects.toThrow("not a model's path");
});
