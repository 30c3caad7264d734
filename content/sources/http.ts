import { setTimeout as sleep } from 'node:timers/promises';

const PROBE_TIMEOUT_MS = 5000;
const SILENCE_TIMEOUT_MS = 60_000;
const ATTEMPTS = 3;
const BUSY_WAIT_MS = 2000;

type Receive = (body: AsyncIterable<Uint8Array>) => Promise<void>;

/** Streams an address into `receive`, which is called again when the connection breaks. */
export type HttpGet = (address: string, receive: Receive) => Promise<void>;

/** The server will not give it. */
class RefusedError extends Error {}
/** It may give it later: 429 says that it was asked too often. */
class BusyError extends Error {}

/**
 * Each server is probed once, and again after a broken download; one that does not answer is not
 * waited for again. A mirror has https://example.org/a/b as <mirror>/example.org/a/b.
 */
export function createHttpGet(mirror?: string): HttpGet {
  const probes = new Map<string, Promise<boolean>>();
  const viaMirror = (address: string) =>
    mirror ? `${mirror.replace(/\/$/, '')}/${address.replace(/^https?:\/\//, '')}` : address;

  return async (address, receive) => {
    const { origin, hostname } = new URL(address);
    for (let attempt = 1; ; attempt += 1) {
      const probe = probes.get(origin) ?? isReachable(viaMirror(`${origin}/`));
      probes.set(origin, probe);
      if (!(await probe)) throw new Error(`${hostname} cannot be reached`);
      try {
        return await get(viaMirror(address), receive);
      } catch (error) {
        if (error instanceof RefusedError || attempt === ATTEMPTS) {
          throw new Error(`${address}: ${(error as Error).message}`);
        }
        if (error instanceof BusyError) await sleep(BUSY_WAIT_MS * attempt);
        if (probes.get(origin) === probe) probes.delete(origin);
      }
    }
  };
}

function isReachable(address: string): Promise<boolean> {
  const signal = AbortSignal.timeout(PROBE_TIMEOUT_MS);
  return fetch(address, { method: 'HEAD', redirect: 'manual', signal }).then(
    () => true,
    () => false,
  );
}

/** A download may take any time, as long as it does not fall silent. */
async function get(address: string, receive: Receive): Promise<void> {
  const request = new AbortController();
  const timeout = setTimeout(() => request.abort(), SILENCE_TIMEOUT_MS);
  try {
    const { ok, status, body } = await fetch(address, { signal: request.signal });
    const isBusy = status === 429 || status >= 500;
    if (!ok || !body) throw new (isBusy ? BusyError : RefusedError)(`the server answers ${status}`);
    await receive(refreshing(timeout, body));
  } finally {
    clearTimeout(timeout);
    request.abort();
  }
}

async function* refreshing(timeout: NodeJS.Timeout, body: AsyncIterable<Uint8Array>) {
  for await (const chunk of body) {
    timeout.refresh();
    yield chunk;
  }
}
