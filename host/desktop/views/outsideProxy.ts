import { lookup } from 'node:dns/promises';
import { once } from 'node:events';
import {
  createServer,
  request as forward,
  type IncomingMessage,
  type ServerResponse,
} from 'node:http';
import { type AddressInfo, BlockList, connect, isIP, type Socket } from 'node:net';
import { networkInterfaces } from 'node:os';
import { findProxy, type SystemProxy } from './systemProxy';

/** Host names that stand for ports of this machine, when the application is tested. */
export type TestSites = Record<string, number>;

interface OutsideProxy {
  port: number;
  /** Why the address's host could not be reached the last time; empty when that is not known. */
  failureOf(url: string): string;
}

interface Destination {
  host: string;
  port: number;
  /** The system's proxy, where the way to the host leads through one. */
  proxy?: SystemProxy;
}

const REASONS: Record<string, string> = {
  ENOTFOUND: 'The site could not be found.',
  EAI_AGAIN: 'The site could not be found. Is this computer online?',
  ECONNREFUSED: 'The site refused the connection.',
  ETIMEDOUT: 'The site did not respond.',
  ENETUNREACH: 'This computer is offline.',
};

const LOOPBACK = new BlockList();
LOOPBACK.addSubnet('0.0.0.0', 8);
LOOPBACK.addSubnet('127.0.0.0', 8);
LOOPBACK.addAddress('::', 'ipv6');
LOOPBACK.addAddress('::1', 'ipv6');

/**
 * The only way from outside pages to the network. It looks up every name itself and connects to the
 * address that it has checked, so no name, redirect or socket leads to this machine's own ports.
 * Where the system has a proxy, that one connects, once the name has been checked.
 */
export async function startOutsideProxy(testSites: TestSites = {}): Promise<OutsideProxy> {
  const failures = new Map<string, string>();
  const server = createServer((request, response) => {
    const { url = '' } = request;
    const fail = (error: NodeJS.ErrnoException) => {
      failures.set(hostnameOf(url), error.code ?? '');
      // Without any reply the browser shows that the page has failed.
      response.destroy();
    };
    forwardRequest(request, response, testSites, fail).catch(fail);
  });
  server.on('connect', (request: IncomingMessage, client: Socket, head: Buffer) => {
    const fail = (error: NodeJS.ErrnoException) => {
      failures.set(hostnameOf(`https://${request.url}`), error.code ?? '');
      client.destroy();
    };
    client.on('error', () => {});
    openTunnel(request, client, head, testSites, fail).catch(fail);
  });
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));
  server.unref();
  return {
    port: (server.address() as AddressInfo).port,
    failureOf: (url) => REASONS[failures.get(hostnameOf(url)) ?? ''] ?? '',
  };
}

async function openTunnel(
  { url = '' }: IncomingMessage,
  client: Socket,
  head: Buffer,
  testSites: TestSites,
  fail: (error: Error) => void,
): Promise<void> {
  const { hostname, port } = new URL(`http://${url}`);
  const server = await connectTo(
    await findDestination('https', hostname, Number(port || 80), testSites),
  );
  server.on('error', fail);
  if (client.destroyed) server.destroy();
  client.once('close', () => server.destroy());
  client.write('HTTP/1.1 200 Connection established\r\n\r\n');
  if (head.length > 0) server.write(head);
  server.pipe(client).pipe(server);
}

async function connectTo({ host, port, proxy }: Destination): Promise<Socket> {
  if (!proxy) {
    const server = connect({ host, port });
    await once(server, 'connect');
    return server;
  }
  const path = `${host}:${port}`;
  const request = forward({ ...proxy, method: 'CONNECT', path, agent: false });
  const [{ statusCode }, server, first] = await once(request.end(), 'connect');
  if (statusCode === 200) {
    server.unshift(first);
    return server;
  }
  server.destroy();
  throw new Error(`the proxy refuses ${path} (${statusCode})`);
}

async function forwardRequest(
  request: IncomingMessage,
  response: ServerResponse,
  testSites: TestSites,
  fail: (error: Error) => void,
): Promise<void> {
  const { protocol, href, hostname, port, pathname, search } = new URL(request.url ?? '');
  if (protocol !== 'http:') throw new Error(`no way to ${protocol}`);
  const { proxy, ...server } = await findDestination(
    'http',
    hostname,
    Number(port || 80),
    testSites,
  );
  const { 'proxy-connection': _, ...headers } = request.headers;
  const { method } = request;
  const outgoing = proxy
    ? forward({ ...proxy, method, path: href, headers: { ...headers, ...proxy.headers } })
    : forward({ ...server, method, path: pathname + search, headers });
  outgoing.on('response', (incoming) => {
    response.writeHead(incoming.statusCode ?? 502, incoming.statusMessage, incoming.rawHeaders);
    incoming.pipe(response);
    incoming.on('error', () => response.destroy());
  });
  outgoing.on('error', fail);
  response.once('close', () => outgoing.destroy());
  request.pipe(outgoing);
}

/** Fails for what lies on this machine. */
async function findDestination(
  protocol: 'http' | 'https',
  hostname: string,
  port: number,
  testSites: TestSites,
): Promise<Destination> {
  const name = hostname.replace(/^\[|\]$/g, '').toLowerCase();
  const testPort = Object.hasOwn(testSites, name) && testSites[name];
  if (testPort) return { host: '127.0.0.1', port: testPort };
  const proxy = await findProxy(protocol, name);
  const addresses = await lookup(name, { all: true }).catch((error) => {
    // Behind a proxy, outside names are often known to the proxy alone.
    if (proxy && !/(^|\.)localhost\.?$/.test(name)) return null;
    throw error;
  });
  const outside = addresses?.find(({ address }) => !isThisMachine(address));
  if (addresses && !outside) throw new Error(`${name} is this machine`);
  return proxy || !outside ? { host: hostname, port, proxy } : { host: outside.address, port };
}

export function isThisMachine(address: string): boolean {
  const family = isIP(address) === 6 ? 'ipv6' : 'ipv4';
  if (LOOPBACK.check(address, family)) return true;
  const own = new BlockList();
  for (const { address: ownAddress, family } of Object.values(networkInterfaces()).flatMap(
    (it) => it ?? [],
  )) {
    own.addAddress(ownAddress, family === 'IPv6' ? 'ipv6' : 'ipv4');
  }
  return own.check(address, family);
}

function hostnameOf(url: string): string {
  return URL.canParse(url) ? new URL(url).hostname : '';
}
