/**
 * A backup holds all that the user has made, also what a merge has set aside. It is an export of the
 * notes with every record of the account, by key.
 */
import { isAccountDataKey } from '@contract/accountData';
import { rowOf } from '@contract/storedKeys';
import { groupBy } from '@core/groupBy';
import { isPlainObject } from '@core/isPlainObject';
import { ownValue } from '@core/ownValue';
import { tryTo } from '@/utils/errorReports';
import { SERMON_KEY } from '../conflicts';
import { inkDrawnBy, settleInk } from '../ink';
import { kvStore } from '../kvStore';
import { addPicture, readShownPictures } from '../notes/notePictures';
import { exportAllNotes } from '../notes/notesExport';
import { isNotesFolderSynced, noteStorage, notesFolderPath } from '../notes/notesStore';
import { saveAll } from '../saveAll';
import { batches } from '../sync/batches';
import { type JsonMember, readJsonFile, writeJsonFile } from './jsonFile';
import { addNotes, restoredNotesFolder } from './notes';
import { addRecords, type Counts, OF_SYNC, wholeText } from './records';
import { addScan, readScans } from './scans';

/** So much is brought in at once, before the page may draw again. */
const BATCH_ENTRIES = 100;
const BATCH_CHARACTERS = 1_000_000;

/** Where an export without `records` has them. */
const EXPORTED_KEYS: Record<string, string> = {
  marginNotes: 'qm_margin_notes',
  libraryNotes: 'qm_library_notes',
  highlights: 'qm_highlights',
};

export async function makeBackup(onUnreadable: (title: string) => void): Promise<Blob> {
  await saveAll();
  await settleInk();
  // The default folder may hold notes from before the user chose another.
  const folders = isNotesFolderSynced()
    ? [noteStorage.root]
    : [notesFolderPath(), noteStorage.root];
  const notes = await exportAllNotes(onUnreadable, folders);
  const pictures: Record<string, string> = {};
  for (const folder of folders)
    Object.assign(pictures, await readShownPictures(notes.notes, folder));
  const keys = kvStore.keys().filter((key) => isAccountDataKey(key) && !OF_SYNC.test(key));
  const names = new Set(keys.map((key) => rowOf(key)?.entryOf ?? key));
  const records = Object.fromEntries([...names].sort().map((key) => [key, wholeText(key)]));
  return writeJsonFile({
    ...notes,
    pictures,
    records,
    scans: await readScans(),
  });
}

export interface Restored {
  /** What was added, by what the user calls it. */
  counts: Counts;
  /** The titles of the notes that could not be written. */
  failedNotes: string[];
  /** The file ended too early, or went on as something else. */
  isDamaged: boolean;
}

/**
 * Adds what is missing here, and changes nothing that is newer: a second time it finds nothing to do.
 * Null for a file that is neither a backup nor an export.
 */
export async function restoreBackup(
  file: Blob,
  onProgress: (part: number) => void,
): Promise<Restored | null> {
  const restored: Restored = { counts: {}, failedNotes: [], isDamaged: false };
  const pictureNumbers = new Map<string, number>();
  /** They wait for their pictures, which may get other names here. */
  const notes: unknown[] = [];
  const records: StoredRecord[] = [];
  /** They wait for all others: the sermon in progress may stand among the documents too. */
  const lastRecords: StoredRecord[] = [];
  const exported: JsonMember[] = [];
  let isOurs = false;

  function count(added: Counts): void {
    for (const [what, number] of Object.entries(added))
      restored.counts[what] = (restored.counts[what] ?? 0) + number;
  }

  async function addWaiting(): Promise<void> {
    for await (const batch of batches(notes.splice(0), BATCH_ENTRIES, lengthOf)) {
      const added = await addNotes(batch, pictureNumbers);
      restored.failedNotes.push(...added.failed);
      count({ notes: added.count });
    }
    count(await addRecords(records.splice(0)));
  }

  async function take(member: JsonMember): Promise<void> {
    const { field, key = '', value } = member;
    if (field === 'notes') notes.push(value);
    else if (field === 'pictures') {
      const isNew = await addPicture(key, value, pictureNumbers, restoredNotesFolder());
      count({ pictures: Number(isNew) });
    } else if (field === 'scans') count({ 'scanned notes': Number(await addScan(key, value)) });
    else if (ownValue(EXPORTED_KEYS, field)) exported.push(member);
    else if (key === 'qm_recent_ink') lastRecords.push(['qm_bible_ink', inkOf(value)]);
    else if (key === SERMON_KEY) lastRecords.push([key, value]);
    else if (field === 'records') records.push([key, value]);
    if (isBatch(records)) await addWaiting();
  }

  try {
    for await (const member of readJsonFile(file, onProgress)) {
      isOurs ||= member.field === 'app' && member.value === 'Quillmeridian';
      if (isOurs) await take(member);
    }
  } catch (error) {
    if (!(error instanceof SyntaxError)) throw error;
    restored.isDamaged = true;
  }
  if (!isOurs) return null;
  await addWaiting();
  records.push(...lastRecords, ...recordsOf(exported));
  await addWaiting();
  return restored;
}

type StoredRecord = [key: string, text: unknown];

function isBatch(records: StoredRecord[]): boolean {
  const characters = records.reduce((sum, [, text]) => sum + lengthOf(text), 0);
  return records.length >= BATCH_ENTRIES || characters > BATCH_CHARACTERS;
}

/** An export has its records entry by entry. */
function recordsOf(exported: JsonMember[]): StoredRecord[] {
  return [...groupBy(exported, ({ field }) => field)].map(([field, members]) => {
    const entries = members.map(({ key, value }) => [key, value]);
    return [EXPORTED_KEYS[field] ?? '', JSON.stringify(Object.fromEntries(entries))];
  });
}

function lengthOf(entry: unknown): number {
  const text = isPlainObject(entry) ? entry.content : entry;
  return typeof text === 'string' ? text.length : 0;
}

/** The strokes of the last moments before an older backup, as ink like any other. */
function inkOf(text: unknown): string | undefined {
  return tryTo('read the ink of the backup', () =>
    JSON.stringify(inkDrawnBy(JSON.parse(String(text)))),
  );
}
