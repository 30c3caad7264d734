import { once } from 'node:events';
import { statSync } from 'node:fs';
import { createServer } from 'node:http';
import { request } from 'node:https';
import type { AddressInfo } from 'node:net';
import { pipeline } from 'node:stream';

/** Whether `NODE_EXTRA_CA_CERTS` names authorities, which Node.js trusts and the browser may not know. */
export function needsForwarding(
  service: string,
  { NODE_EXTRA_CA_CERTS: file }: Record<string, string | undefined>,
): boolean {
  if (!file || !service.startsWith('https:')) return false;
  return Boolean(statSync(file, { throwIfNoEntry: false })?.size);
}

/** Gives an address on this machine, at which pages reach an https service through Node.js. */
export async function forwardTo(service: string, pageOrigin: string): Promise<string> {
  const server = createServer((asked, reply) => {
    const { host: _, ...headers } = asked.headers;
    if (headers.origin && headers.origin !== pageOrigin) {
      reply.writeHead(403).end();
      return;
    }
    const { method, url } = asked;
    const forwarded = request(`${service}${url}`, { method, headers }, (received) => {
      reply.writeHead(received.statusCode ?? 502, received.headers);
      pipeline(received, reply, () => {});
    });
    // Ignored: the broken connection tells the page that the service can't be reached.
    forwarded.on('error', () => reply.destroy());
    reply.on('close', () => forwarded.destroy());
    asked.pipe(forwarded);
  });
  await once(server.listen(0, '127.0.0.1'), 'listening');
  return `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
}
