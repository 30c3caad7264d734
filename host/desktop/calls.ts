import type { IncomingMessage, ServerResponse } from 'node:http';
import { insertPictures } from '@contract/pictureNames';
import type { StoreWrite } from '@contract/storeFiles';
import { packInParts, UNKNOWN_PICTURE, unpack } from '@contract/wire';
import type { AppWindow } from './appWindow';
import { handlerOf } from './channels';
import { frameHandlers } from './frameChannels';

export const MAX_BODY_BYTES = 128 * 2 ** 20;

/** Serves a call from a window's page or its frame script. Nobody else's body is kept. */
export async function serveCall(
  request: IncomingMessage,
  response: ServerResponse,
  windows: Iterable<AppWindow>,
  channel: string,
): Promise<void> {
  const key = request.headers['x-qm-key'];
  const window = [...windows].find(({ pageKey, frameKey }) => key === pageKey || key === frameKey);
  const handler = window && (key === window.pageKey ? handlerOf(channel) : frameHandlers[channel]);
  if (!window || !handler) return void response.writeHead(403).end('Forbidden');

  const body = await readBody(request);
  if (!body) {
    const limit = `the request is larger than ${MAX_BODY_BYTES / 2 ** 20} MB`;
    return void response.writeHead(413).end(limit);
  }
  const payload = read(body, channel, window);
  if (payload === undefined) {
    return void response.writeHead(UNKNOWN_PICTURE).end('the host does not have the picture');
  }
  send(response, packInParts(await handler(payload as never, window)));
}

function send(response: ServerResponse, parts: Uint8Array[]): void {
  response.setHeader(
    'content-length',
    parts.reduce((sum, { length }) => sum + length, 0),
  );
  response.cork();
  for (const part of parts) response.write(part);
  response.uncork();
  response.end();
}

/** Undefined for a write that names a picture which the window has not sent. */
function read(body: Buffer, channel: string, { pictures }: AppWindow): unknown {
  const payload = unpack(body);
  if (channel !== 'store-write') return payload;
  return insertPictures(payload as StoreWrite, pictures) ?? undefined;
}

/** null when it is too large. */
async function readBody(request: IncomingMessage): Promise<Buffer | null> {
  if (Number(request.headers['content-length']) > MAX_BODY_BYTES) return null;
  const chunks: Buffer[] = [];
  let size = 0;
  // Read to its end all the same: a sender that is cut off never sees the refusal.
  for await (const chunk of request) {
    size += chunk.length;
    if (size <= MAX_BODY_BYTES) chunks.push(chunk);
  }
  return size <= MAX_BODY_BYTES ? Buffer.concat(chunks) : null;
}
