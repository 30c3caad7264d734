import { randomBytes } from 'node:crypto';

/** Gives the key that protects sign-ins on this machine; rejects where no key store can be reached. */
export type DeviceKey = () => Promise<Buffer>;

export const keyFromSystemStore: DeviceKey = async () => {
  const { AsyncEntry } = await import('@napi-rs/keyring');
  // The other store of Linux, the kernel's, forgets everything when the machine restarts.
  const options = { linux: { store: 'secret-service' as const } };
  const entry = new AsyncEntry('Quillmeridian', 'sign-in key', options);
  const kept = await entry.getPassword();
  if (kept) return Buffer.from(kept, 'hex');
  const key = randomBytes(32);
  await entry.setPassword(key.toString('hex'));
  return key;
};
