import { once } from 'node:events';
import { createServer, type IncomingMessage } from 'node:http';
import type { AddressInfo } from 'node:net';
import { text } from 'node:stream/consumers';

export interface FakeModelServer {
  address: string;
  /** The pieces of the next answers. After a null the server says nothing more, and keeps the line open. */
  answer: (string | null)[];
  /** In place of an answer. */
  failWith?: number;
  /** Ends the answer in the middle. */
  breaksOff?: boolean;
  requests: { path: string; key?: string; body: string }[];
  stop(): Promise<void>;
}

/** Speaks the protocols of the local model server and of chat completions, for tests. */
export async function startFakeModelServer(): Promise<FakeModelServer> {
  const server = createServer(async (request, response) => {
    if (request.url === '/api/tags') {
      return response.end(JSON.stringify({ models: [{ name: 'qwen2.5:7b' }] }));
    }
    fake.requests.push(await readRequest(request));
    if (fake.failWith) return response.writeHead(fake.failWith).end('the secret reason');
    const isLocal = request.url === '/api/chat';
    for (const piece of fake.answer) {
      if (piece === null) return;
      response.write(isLocal ? localLine(piece) : chatLine(piece));
      await new Promise((resolve) => setTimeout(resolve, 2));
    }
    if (fake.breaksOff) return response.end();
    response.end(isLocal ? '{"message":{"content":""},"done":true}\n' : 'data: [DONE]\n\n');
  });
  await once(server.listen(0, '127.0.0.1'), 'listening');
  const fake: FakeModelServer = {
    address: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    answer: [],
    requests: [],
    async stop() {
      server.close().closeAllConnections();
      await once(server, 'close');
    },
  };
  return fake;
}

async function readRequest(request: IncomingMessage) {
  const { url: path = '', headers } = request;
  return { path, key: headers.authorization, body: await text(request) };
}

const localLine = (content: string) => `${JSON.stringify({ message: { content }, done: false })}\n`;
const chatLine = (content: string) =>
  `data: ${JSON.stringify({ choices: [{ delta: { content } }] })}\n\n`;
