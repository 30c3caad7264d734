import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { AppWindow } from './appWindow';
import { APP_HOSTNAME } from './browser';
import { serveCall } from './calls';
import { serveSocket } from './socketCalls';

interface ServerOptions {
  /** The first page waits until its window knows the bridge. */
  firstWindow: Promise<void>;
  pageFolder: string;
  contentFolder: string;
  /** While the page is being developed, its own server's port. */
  devPort?: string;
  /** The open windows: only their keys open the channels. */
  windows: Iterable<AppWindow>;
}

/** Serves the page and its content to this machine, and the host's channels to app pages alone. */
export async function startServer(options: ServerOptions): Promise<number> {
  const server = createServer((request, response) => {
    route(options, request, response).catch((error: Error) => {
      if (response.headersSent) response.destroy();
      else response.writeHead(500).end(error.message);
    });
  });
  server.on('upgrade', (...upgrade) => serveSocket(...upgrade, options.windows));
  // A page keeps its connection as long as it lives: a call never waits for a new one.
  server.keepAliveTimeout = 0;
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));
  // Loads while the browser starts, and so delays neither it nor the first page.
  void import('./staticFiles');
  return (server.address() as AddressInfo).port;
}

async function route(
  options: ServerOptions,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<void> {
  if (request.headers.host !== APP_HOSTNAME) return void response.writeHead(404).end('Not found');
  const path = (request.url ?? '/').split('?', 1)[0] ?? '/';
  if (path.startsWith('/host/')) {
    return serveCall(request, response, options.windows, path.slice('/host/'.length));
  }
  await options.firstWindow;
  const { serveFile } = await import('./staticFiles');
  if (path.startsWith('/content/')) {
    return serveFile(request, response, options.contentFolder, path.slice('/content'.length));
  }
  if (options.devPort) return forward(options.devPort, request, response);
  return serveFile(request, response, options.pageFolder, path === '/' ? '/index.html' : path);
}

async function forward(
  port: string,
  { url, headers }: IncomingMessage,
  response: ServerResponse,
): Promise<void> {
  const accept = headers.accept ?? '*/*';
  const reply = await fetch(`http://localhost:${port}${url}`, { headers: { accept } });
  response.writeHead(reply.status, { 'content-type': reply.headers.get('content-type') ?? '' });
  response.end(Buffer.from(await reply.arrayBuffer()));
}
