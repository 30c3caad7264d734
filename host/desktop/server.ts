import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { APP_HOST } from './browser';
import { type FileAnswer, serveFile } from './staticFiles';

export interface ServerOptions {
  /** The first page waits until its window knows the bridge. */
  firstWindow: Promise<void>;
  pageFolder: string;
  contentFolder: string;
  /** While the page is being developed, its own server's port. */
  devPort?: string;
  /** Answers a call of a page, or gives null to a caller without a key for the channel. */
  answerCall: (key: string, channel: string, body: Buffer) => Promise<Uint8Array> | null;
}

const PAGE_POLICY = [
  "default-src 'self'",
  "script-src 'self'",
  "style-src 'self' 'unsafe-inline'",
  "img-src 'self' https: data: blob:",
  "media-src 'self' https: data: blob:",
  "font-src 'self' data:",
  "connect-src 'self' https: http://127.0.0.1:* http://localhost:*",
  "worker-src 'self' blob:",
  "object-src 'none'",
  "base-uri 'none'",
  "form-action 'none'",
  "frame-ancestors 'none'",
].join('; ');

/** Serves the page and its content to this machine, and the host's channels to app pages alone. */
export async function startServer(options: ServerOptions): Promise<number> {
  const server = createServer((request, response) => {
    answer(options, request, response).catch((error: Error) => {
      response.writeHead(500).end(error.message);
    });
  });
  // A page keeps its connection as long as it lives: a call never waits for a new one.
  server.keepAliveTimeout = 0;
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));
  return (server.address() as AddressInfo).port;
}

async function answer(
  options: ServerOptions,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<void> {
  if (request.headers.host !== APP_HOST) {
    response.writeHead(404).end('Not found');
    return;
  }
  const path = (request.url ?? '/').split('?', 1)[0] ?? '/';
  if (path.startsWith('/host/')) {
    const body = await readBody(request);
    const key = String(request.headers['x-qm-key'] ?? '');
    const answered = options.answerCall(key, path.slice('/host/'.length), body);
    if (answered) response.end(await answered);
    else response.writeHead(403).end('Forbidden');
    return;
  }
  await options.firstWindow;
  if (path.startsWith('/content/')) {
    const file = await serveFile(options.contentFolder, path.slice('/content'.length));
    response.writeHead(file.status, fileHeaders(path, file)).end(file.body);
  } else if (options.devPort) {
    await forward(options.devPort, request, response);
  } else {
    const file = await serveFile(options.pageFolder, path);
    const policy = file.type === 'text/html' ? { 'content-security-policy': PAGE_POLICY } : {};
    response.writeHead(file.status, { ...fileHeaders(path, file), ...policy }).end(file.body);
  }
}

async function forward(
  port: string,
  { url, headers }: IncomingMessage,
  response: ServerResponse,
): Promise<void> {
  const accept = headers.accept ?? '*/*';
  const answer = await fetch(`http://localhost:${port}${url}`, { headers: { accept } });
  response.writeHead(answer.status, { 'content-type': answer.headers.get('content-type') ?? '' });
  response.end(Buffer.from(await answer.arrayBuffer()));
}

function fileHeaders(path: string, { type }: FileAnswer): Record<string, string> {
  return {
    ...(type ? { 'content-type': type } : {}),
    // The names under /assets/ change with their content.
    'cache-control': path.startsWith('/assets/') ? 'max-age=31536000, immutable' : 'no-store',
  };
}

async function readBody(request: IncomingMessage): Promise<Buffer> {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk);
  return Buffer.concat(chunks);
}
