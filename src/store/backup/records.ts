/** Brings the records of a backup, or of an export, into the store. The file may hold anything. */
import { emit } from '@contract/events';
import { type KeyWith, rowOf } from '@contract/storedKeys';
import { isSyncedKey } from '@contract/syncedKeys';
import { isPlainObject } from '@core/isPlainObject';
import { parseJSON } from '@/utils/parseJSON';
import { sanitizeDocumentHtml, sanitizeRichText } from '@/utils/sanitizeHtml';
import { isAbsent, isInMyStudy, joinedEntries, SERMON_KEY } from '../conflicts';
import type { Entry } from '../createKvStore';
import { canonicalKey } from '../keyNames';
import { kvStore } from '../kvStore';
import { wordsOf } from '../lostWords';
import { PARAGRAPH_NOTES_KEY } from '../notes/paragraphNotes';
import { type StoredValue, storedValue } from '../storedValue';
import { readVersions, VERSIONS_PREFIX } from '../study/earlierVersions';
import { findDamaged } from '../sync/recovery';
import { deviceTitle } from '../sync/syncMarkers';
import { soundText } from '../syncRules';
import { commonPast } from './commonPast';

/** How many records came in, by what the user calls them. */
export type Counts = Record<string, number>;

type Item = [key: string, text: string];

/** What only the sync needs. Which pictures other devices have says nothing in another account. */
export const OF_SYNC = /^qm_(sync_base:|kv_|notes_|study_pictures)/;

/** Open editors have saved them before the backup was made, and their paths say nothing elsewhere. */
const DRAFTS_KEY = 'qm_note_drafts';

/**
 * Adds what is missing, also what was deleted here, and takes the newer version of what both have. The
 * synced keys are queued for the account.
 */
export async function addRecords(items: [key: string, text: unknown][]): Promise<Counts> {
  const sound = await takeSound(items.filter(isWork));
  let changes: Change[] = [];
  await kvStore.updateItemsLater(() => {
    changes = sound.flatMap(([key, text]) => changesFor(key, text));
    return changes.flatMap(({ key, text }) => wholeEntries(key, text));
  });
  // Who keeps lists of records looks for new ones when the sync has brought some.
  if (changes.length > 0) emit('qm-kv-pulled', { keys: changes.map(({ key }) => key) });

  const counts: Counts = {};
  for (const { key, count } of changes) {
    const { label } = rowOf(key) ?? {};
    if (label) counts[label] = (counts[label] ?? 0) + count;
  }
  return counts;
}

/** How a device looks, and what its sync knows, is nobody's work. */
function isWork(item: [key: string, text: unknown]): item is Item {
  const [key, text] = item;
  const { follows, label } = rowOf(key) ?? {};
  const isLocalWork = follows === 'owner' && label !== undefined && key !== DRAFTS_KEY;
  const isOwn = isSyncedKey(key) ? key === canonicalKey(key) : isLocalWork;
  return isOwn && !OF_SYNC.test(key) && typeof text === 'string';
}

/** Without damaged records, and with the HTML of the others made safe. */
async function takeSound(items: Item[]): Promise<Item[]> {
  const damaged = new Set(await findDamaged(items, ([key, value]) => ({ key, value })));
  return items.flatMap((item): Item[] => {
    const [key, text] = item;
    const sound = damaged.has(item) ? soundText(key, text) : text;
    return sound === null ? [] : [[key, withSafeHtml(key, sound)]];
  });
}

function withSafeHtml(key: string, text: string): string {
  if (!text.includes('<')) return text;
  let isChanged = false;
  const clean = (name: string, value: unknown) => {
    if (typeof value !== 'string') return value;
    let safe = value;
    if (name === 'html') safe = sanitizeDocumentHtml(value);
    if (name === 'text' && key === PARAGRAPH_NOTES_KEY) safe = sanitizeRichText(value);
    isChanged ||= safe !== value;
    return safe;
  };
  try {
    const value = JSON.parse(text, clean);
    return isChanged ? JSON.stringify(value) : text;
  } catch {
    // Ignored: some records are plain text.
    return text;
  }
}

/** A map that grows is one text in a backup, as it was in those of earlier versions. */
export function wholeText(key: string): string | null {
  const map = growingMap(key)?.get();
  return map ? JSON.stringify(map) : kvStore.getItem(key);
}

function wholeEntries(key: string, text: string | null): Entry[] {
  const map = growingMap(key);
  return map && text !== null ? map.entriesFor(() => JSON.parse(text)) : [[key, text]];
}

function growingMap(key: string): StoredValue<object | null> | undefined {
  return rowOf(key)?.grows && storedValue(key as KeyWith<object>, { fallback: null });
}

interface Change {
  key: string;
  text: string | null;
  count: number;
}

/** What is written to have all words of the backup and of this device, the newer version in its place. */
function changesFor(key: string, theirs: string): Change[] {
  const mine = wholeText(key);
  if (mine === theirs || isAbsent(theirs)) return [];
  const isBlankSermon = key === SERMON_KEY && wordsOf(mine ?? '').length === 0;
  if (mine === null || isAbsent(mine) || isBlankSermon)
    return [{ key, text: theirs, count: countRecords(key, theirs) }];
  // It came back before the sermon in progress.
  if (key === SERMON_KEY && isInMyStudy(theirs)) return [];
  const likelyBase = JSON.stringify(commonPast(parseJSON(mine), parseJSON(theirs)));
  const from = { mine: deviceTitle(), theirs: 'a backup' };
  return joinedEntries(key, { mine, theirs, base: null, likelyBase }, from)
    .filter(([written, text]) => text !== wholeText(written))
    .map(([written, text]) => {
      const known = written === key ? countRecords(key, mine) : 0;
      const added = countRecords(written, text ?? '') - known;
      return { key: written, text, count: Math.max(1, added) };
    });
}

/** A record has an id, or words of its own; all else is made of records. */
function countRecords(key: string, text: string): number {
  const count = (value: unknown): number => {
    if (Array.isArray(value)) return value.reduce((sum, it) => sum + (count(it) || 1), 0);
    if (!isPlainObject(value)) return 0;
    const isRecord = 'id' in value || Object.values(value).some((it) => typeof it === 'string');
    return isRecord ? 1 : Object.values(value).reduce((sum: number, it) => sum + count(it), 0);
  };
  const value = parseJSON(text);
  if (value === undefined) return 1;
  if (key.startsWith(VERSIONS_PREFIX)) return readVersions(text).length;
  // The map that it stands beside holds what it is based on.
  if (rowOf(key)?.entryOf && isPlainObject(value)) return count(value.now) - count(value.base);
  return count(value);
}
