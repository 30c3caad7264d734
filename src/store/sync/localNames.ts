/**
 * Notes whose names this disk refuses: here they lie under shorter ones, of which the account and its
 * other devices know nothing. The sync turns one into the other wherever it meets the disk.
 */
import { ownValue } from '@core/ownValue';
import { shorterPaths } from '../notes/noteNames';
import { storedValue } from '../storedValue';
import { save } from './syncRequest';

/** By the path at the account. */
const localNames = storedValue('qm_notes_local_names', { fallback: {} });

let reversed: { from: object; byLocal: Map<string, string> } | undefined;

export function toLocalPath(accountPath: string): string {
  return ownValue(localNames.get(), accountPath) ?? accountPath;
}

export function toAccountPath(localPath: string): string {
  const names = localNames.get();
  if (reversed?.from !== names) {
    const pairs = Object.entries(names).map(([path, local]) => [local, path] as const);
    reversed = { from: names, byLocal: new Map(pairs) };
  }
  return reversed.byLocal.get(localPath) ?? localPath;
}

/** Gives each note its next shorter name; false for those that have had them all. */
export async function shortenNames(run: AbortSignal, paths: string[]): Promise<boolean[]> {
  const shorter = paths.map((path) => {
    const names = shorterPaths(path);
    return names[names.indexOf(toLocalPath(path)) + 1];
  });
  const added = paths.flatMap((path, at) => (shorter[at] ? [[path, shorter[at]]] : []));
  await save(run, () => [
    [localNames.key, JSON.stringify({ ...localNames.get(), ...Object.fromEntries(added) })],
  ]);
  return shorter.map(Boolean);
}
