import { verify } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { isSafeAddress } from '@contract/serviceAddress';

/** What an installed program knows of the releases; `npm run package` writes it into the package. */
export interface UpdateSettings {
  /** The web folder of the feed and its packages, with a slash at its end. */
  feed: string;
  /** The publisher's Ed25519 key. */
  publicKey: string;
  /** Where people find the program when it does not start any more. */
  downloadPage: string;
}

/** The newest package on the feed. */
export interface Release {
  version: string;
  file: string;
  size: number;
  sha256: string;
}

/** The feed is missing, or there is no network: nothing that the user should be told of. */
export class OutOfReach extends Error {}

const SETTINGS_FILE = 'updates.json';
const FEED_TIMEOUT_MS = 30_000;
const versionOrder = new Intl.Collator('en', { numeric: true });

/** False for a development build. */
export function isInstalled(program: string): boolean {
  return existsSync(join(program, SETTINGS_FILE));
}

export function readUpdateSettings(program: string): UpdateSettings {
  return JSON.parse(readFileSync(join(program, SETTINGS_FILE), 'utf8'));
}

export async function readFeed({ feed, publicKey }: UpdateSettings): Promise<Release> {
  const address = new URL(`${process.platform}-${process.arch}.json`, feed);
  const response = await request(address, { signal: AbortSignal.timeout(FEED_TIMEOUT_MS) });
  const { release, signature } = (await response.json().catch(() => null)) ?? {};
  // The login page of a guest network answers for every address.
  if (typeof release !== 'string' || typeof signature !== 'string') {
    throw new OutOfReach(
      `${address.host} gives no list of updates. Does this network want you to sign in first?`,
    );
  }
  if (!verify(null, Buffer.from(release), publicKey, Buffer.from(signature, 'base64'))) {
    throw new Error('The update is not signed by the publisher of this program.');
  }
  return JSON.parse(release);
}

export function isNewer(version: string, current: string): boolean {
  return versionOrder.compare(version, current) > 0;
}

/** Takes nothing over an open connection, except from this machine. */
export async function request(address: URL, init?: RequestInit): Promise<Response> {
  if (!isSafeAddress(address.href)) {
    throw new Error(`Updates come over https only, not from ${address}`);
  }
  const response = await fetch(address, init).catch((error: Error) => {
    const { code, message } = (error.cause ?? error) as NodeJS.ErrnoException;
    throw new OutOfReach(`${address.host} can't be reached (${code ?? message})`);
  });
  if (!isSafeAddress(response.url)) throw new OutOfReach(`${address} leads to ${response.url}`);
  if (!response.ok)
    throw new OutOfReach(
      `${address.host} does not give out the updates now (error ${response.status})`,
    );
  return response;
}
