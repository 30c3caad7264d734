import { plainName, RECORD_PREFIXES } from '@contract/storeFileNames';

/**
 * Older queues and accounts hold record keys in the form of their file names, without the ":". Each
 * prefix of record keys stands here with the keys that only look like such names.
 */
const prefixes = new Map(
  Object.entries(RECORD_PREFIXES).map(([prefix, keptKeys]) => [prefix, new Set(keptKeys)]),
);

export function registerKeyPrefix(prefix: string, keptKeys: string[]): void {
  if (prefix === plainName(prefix)) return;
  prefixes.set(prefix, new Set([...(prefixes.get(prefix) ?? []), ...keptKeys]));
}

export function canonicalKey(name: string): string {
  if (name !== plainName(name)) return name;
  for (const [prefix, keptKeys] of prefixes) {
    const isRecord = name.length > prefix.length && name.startsWith(plainName(prefix));
    if (isRecord && !keptKeys.has(name)) return prefix + name.slice(prefix.length);
  }
  return name;
}
