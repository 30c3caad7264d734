import { NOBODY, needsOwner, OWNER_KEY, type Owner } from '@contract/accountData';
import type { HostBridge } from '@contract/channels';
import { forgetUnsaved } from '../mirror';

/**
 * The host moves files, but cannot reach the page's own storage, which mirrors them. So that storage
 * names its owner, and the first page to find another name there brings it into step.
 */
export async function alignMirror(host: HostBridge, mirror: Storage, owner: Owner): Promise<void> {
  if (owner === null || mirror.getItem(OWNER_KEY) === owner) return;
  // After a hand-over all windows load at once.
  await navigator.locks.request(OWNER_KEY, async () => {
    const former = mirror.getItem(OWNER_KEY);
    if (former === owner) return;
    if (former) await stashAccount(host, mirror, former);
    mirror.setItem(OWNER_KEY, owner);
    if (owner !== NOBODY) await restoreAccount(host, mirror, owner).catch(warn);
  });
}

async function stashAccount(host: HostBridge, mirror: Storage, email: string): Promise<void> {
  // No hand-over begins before everything is on disk.
  forgetUnsaved(mirror);
  // With the sync's markers, whose names carry the account's address.
  const keys = Object.keys(mirror).filter(needsOwner);
  const values = Object.fromEntries(keys.map((key) => [key, mirror.getItem(key) ?? '']));
  await host.invoke('account-local-keep', { email, values }).catch(warn);
  for (const key of keys) mirror.removeItem(key);
}

async function restoreAccount(host: HostBridge, mirror: Storage, email: string): Promise<void> {
  const values = await host.invoke('account-local-take', { email, keysInUse: Object.keys(mirror) });
  for (const [key, text] of Object.entries(values)) mirror.setItem(key, text);
}

function warn(error: Error): void {
  console.warn("[account] could not move the page's own storage", error.message);
}
