import { createCipheriv, createDecipheriv, randomBytes } from 'node:crypto';
import { readFile, rm } from 'node:fs/promises';
import { oneAtATime } from '@core/oneAtATime';
import { writeDurably } from '../durableFiles';
import { log } from '../log';
import type { DeviceKey } from './keyStore';

const CIPHER = 'aes-256-gcm';
const OWNER_ONLY = 0o600;

interface Sealed {
  iv: string;
  data: string;
  tag: string;
}

interface TokenFile {
  /** null forgets the token. */
  keep(token: string | null): Promise<void>;
  /** null when there is none, or while the key store is locked. */
  read(): Promise<string | null>;
}

/** The sign-in's token in a file that only the user can read, encrypted where a key can be had. */
export function openTokenFile(path: string, deviceKey?: DeviceKey): TokenFile {
  let known: string | null = null;
  const enqueue = oneAtATime();
  const findKey = async () => deviceKey?.().catch(() => undefined);

  async function keep(token: string | null): Promise<void> {
    known = token;
    if (token === null) return rm(path, { force: true });
    const key = await findKey();
    await writeDurably(path, JSON.stringify(key ? seal(token, key) : token), OWNER_ONLY);
  }

  async function load(): Promise<string | null> {
    const stored: string | Sealed = JSON.parse(await readFile(path, 'utf8'));
    if (typeof stored === 'string') return stored;
    const key = await findKey();
    return key ? unseal(stored, key) : null;
  }

  return {
    keep: (token) => enqueue(() => keep(token)),
    read: () =>
      enqueue(async () => {
        known ??= await load().catch((error: NodeJS.ErrnoException) => {
          if (error.code !== 'ENOENT') log.warn('[account] the sign-in cannot be read', error.code);
          return null;
        });
        return known;
      }),
  };
}

function seal(token: string, key: Buffer): Sealed {
  const iv = randomBytes(12);
  const cipher = createCipheriv(CIPHER, key, iv);
  const data = cipher.update(token, 'utf8', 'hex') + cipher.final('hex');
  return { iv: iv.toString('hex'), data, tag: cipher.getAuthTag().toString('hex') };
}

function unseal({ iv, data, tag }: Sealed, key: Buffer): string {
  const decipher = createDecipheriv(CIPHER, key, Buffer.from(iv, 'hex'));
  decipher.setAuthTag(Buffer.from(tag, 'hex'));
  return decipher.update(data, 'hex', 'utf8') + decipher.final('utf8');
}
