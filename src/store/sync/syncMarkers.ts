import { randomLetters } from '@/utils/ids';
import { signedInEmail } from '../account/session';
import { KV_IN_FLIGHT_KEY } from '../damage';
import { kvStore } from '../kvStore';

const DEVICE_NAME_KEY = 'qm_device_name';

/** Markers stay on the device when its data changes account, so each names its own. */
function ofAccount(key: string): string {
  const email = signedInEmail();
  return email ? `${key}:${email}` : key;
}

function read(key: string): string | null {
  return kvStore.getItem(ofAccount(key));
}

function write(key: string, text: string): Promise<void> {
  const ownKey = ofAccount(key);
  return kvStore.updateInBackground(() => [[ownKey, text]]);
}

export type SyncKind = 'notes' | 'kv';

const MARKERS = {
  notes: { cursor: 'qm_notes_sync_cursor', inFlight: 'qm_notes_in_flight' },
  kv: { cursor: 'qm_kv_sync_cursor', inFlight: KV_IN_FLIGHT_KEY },
};

/** Where the exchange keeps how far it has pulled, how far it has seen, and the push under way. */
export function markerKeys(kind: SyncKind) {
  const { cursor, inFlight } = MARKERS[kind];
  return { cursor: ofAccount(cursor), head: ofAccount(`${cursor}_head`), inFlight };
}

/** A cursor is null before the first sync, and an empty one pulls everything again. */
export const getNotesCursor = () => read('qm_notes_sync_cursor');
export const setNotesCursor = (cursor: string) => write('qm_notes_sync_cursor', cursor);
export const notesSeeded = () => read('qm_notes_seeded') === '1';
export const markNotesSeeded = () => write('qm_notes_seeded', '1');

export const getKvCursor = () => read('qm_kv_sync_cursor');
export const kvSeeded = () => read('qm_kv_seeded') !== null;
export const markKvSeeded = () => write('qm_kv_seeded', new Date().toISOString());

/** Chromium has a plain "Windows" beside the "Win32" of old, and people read it in names of notes. */
const { userAgentData } = navigator as Navigator & { userAgentData?: { platform: string } };

/** Undefined before the first sync: until then all there is was written here. */
export function knownDeviceName(): string | undefined {
  return kvStore.getItem(DEVICE_NAME_KEY) || undefined;
}

export function deviceName(): string {
  const stored = knownDeviceName();
  if (stored) return stored;
  const platform = userAgentData?.platform || navigator.platform || 'device';
  const name = `${platform}-${randomLetters(4)}`;
  kvStore.setItem(DEVICE_NAME_KEY, name);
  return name;
}

const PLATFORMS = { linux: 'a Linux computer', mac: 'a Mac', win: 'a Windows computer' };

/** For the titles of copies. The name that a device gives itself says nothing to a person. */
export function deviceTitle(): string {
  const name = deviceName();
  const [, platform] = /^(linux|mac|win).*-[0-9a-z]{4}$/.exec(name.toLowerCase()) ?? [];
  return platform ? PLATFORMS[platform as keyof typeof PLATFORMS] : name;
}
