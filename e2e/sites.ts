import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Environment } from './application';

type Respond = (request: IncomingMessage, response: ServerResponse) => void;

/** The pages of each site, by its host name and their paths: HTML, or what responds. */
type Sites = Record<string, Record<string, string | Respond>>;

interface RunningSites {
  /** With it the Web Viewer finds the sites; nothing else on this machine is open to it. */
  environment: Environment;
  /** What was asked for, as "host/path". */
  requests: string[];
  port: number;
}

/** Outside sites for the Web Viewer, served on this machine until the tests of the file end. */
export async function startSites(sites: Sites): Promise<RunningSites> {
  const requests: string[] = [];
  const server = createServer((request, response) => {
    const { host = '' } = request.headers;
    const path = request.url ?? '/';
    requests.push(host + path);
    const page = sites[host]?.[path.split('?', 1)[0] ?? ''];
    if (typeof page === 'function') return page(request, response);
    response.writeHead(page === undefined ? 404 : 200, { 'content-type': 'text/html' });
    response.end(page ?? 'Not found');
  });
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));
  server.unref();
  const { port } = server.address() as AddressInfo;
  const names = Object.keys(sites).map((host) => `${host}=${port}`);
  return { environment: { QM_TEST_SITES: names.join() }, requests, port };
}
