import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { pack } from '@contract/wire';
import type { AppWindow } from './appWindow';
import { APP_HOSTNAME } from './browser';
import { replyTo } from './pipeCalls';
import { acceptWebSocket } from './webSocket';

/** Takes the calls of a window's page that are many or must keep their order. */
export function serveSocket(
  request: IncomingMessage,
  socket: Duplex,
  windows: Iterable<AppWindow>,
): void {
  const { host, 'sec-websocket-protocol': key } = request.headers;
  const window = [...windows].find(({ pageKey }) => key === pageKey);
  if (!window || host !== APP_HOSTNAME) return void socket.end('HTTP/1.1 403 Forbidden\r\n\r\n');
  const send = acceptWebSocket(request, socket, async (text) => {
    const { result, ...reply } = await replyTo(text, window);
    send(Buffer.from(`${JSON.stringify(reply)}\n`), pack(result));
  });
}
