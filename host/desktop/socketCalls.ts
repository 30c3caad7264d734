import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { pack } from '@contract/wire';
import type { AppWindow } from './appWindow';
import { APP_HOSTNAME } from './browser';
import { replyTo } from './pipeCalls';

/** Takes the calls of a window's page that are many or must keep their order. */
export async function serveSocket(
  request: IncomingMessage,
  connection: Duplex,
  head: Buffer,
  windows: Iterable<AppWindow>,
): Promise<void> {
  const { host, 'sec-websocket-protocol': key } = request.headers;
  const window = [...windows].find(({ pageKey }) => key === pageKey);
  if (!window || host !== APP_HOSTNAME)
    return void connection.end('HTTP/1.1 403 Forbidden\r\n\r\n');
  const { WebSocketServer } = await import('ws');
  new WebSocketServer({ noServer: true }).handleUpgrade(request, connection, head, (socket) => {
    socket.on('message', async (text) => {
      const { result, ...reply } = await replyTo(String(text), window);
      // In two parts: a picture is not copied to stand behind its head.
      socket.send(Buffer.from(`${JSON.stringify(reply)}\n`), { fin: false });
      socket.send(pack(result), { fin: true });
    });
    socket.on('error', () => socket.terminate());
  });
}
