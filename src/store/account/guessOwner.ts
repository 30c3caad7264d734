import { normalEmail } from '@contract/account';
import { plainName } from '@contract/storeFileNames';
import { isSyncedKey } from '@contract/syncedKeys';
import { kvStore } from '../kvStore';
import { notesStore } from '../notes/notesStore';

const KV_SEEDED = 'qm_kv_seeded:';
const NOTES_SEEDED = 'qm_notes_seeded:';

export const AMBIGUOUS = Symbol('several accounts');

/** Which accounts have been synced on this device. */
interface SeededMarkers {
  /** With the time of their first sync. */
  kv: { email: string; at: string }[];
  notes: string[];
  /** Markers that are files only: a file's name does not give the address back. */
  unnamed: number;
}

export async function hasVisibleData(): Promise<boolean> {
  const { keys, localKeys } = kvStore.listKeys();
  if (keys.some(isSyncedKey)) return true;
  if (localKeys.some((key) => isSyncedKey(key) && localStorage.getItem(key))) return true;
  const notes = await notesStore.listNotes(notesStore.getDefaultNotesFolder());
  return notes.length > 0 || (await notesStore.listTrash()).length > 0;
}

/** Whose data it is that names no owner: the account's that was synced here first, if any was. */
export function guessOwner(): string | typeof AMBIGUOUS | null {
  const { kv, notes, unnamed } = seededMarkers();
  const [first] = kv.sort((one, other) => one.at.localeCompare(other.at));
  if (first) return first.email;
  return notes.length > 1 || unnamed > 0 ? AMBIGUOUS : (notes[0] ?? null);
}

function seededMarkers(): SeededMarkers {
  const { keys, localKeys } = kvStore.listKeys();
  const named = (prefix: string) =>
    localKeys
      .filter((key) => key.startsWith(prefix))
      .map((key) => ({
        email: normalEmail(key.slice(prefix.length)),
        at: localStorage.getItem(key) ?? '',
      }));
  const [kv, notes] = [named(KV_SEEDED), named(NOTES_SEEDED)];
  const beginnings = [KV_SEEDED, NOTES_SEEDED].map(plainName);
  const markerFiles = keys.filter((key) =>
    beginnings.some((start) => plainName(key).startsWith(start)),
  );
  return {
    kv: kv.filter(({ at }) => at !== ''),
    notes: notes.filter(({ at }) => at === '1').map(({ email }) => email),
    unnamed: markerFiles.length - kv.length - notes.length,
  };
}
