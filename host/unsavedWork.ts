import { join } from 'node:path';
import { rowOf } from '@contract/storedKeys';
import type { Desktop } from './desktop/desktop';
import type { Records } from './desktop/saveRequests';
import { guardUnsavedWork } from './desktop/unload';
import { makeFolder, writeDurably } from './durableFiles';
import { log } from './log';
import type { StoreFiles, Unsaved } from './storeFiles';

export const NOT_ON_DISK = 'Not everything is on disk';

const DRAFTS_KEY = 'qm_note_drafts';

const CAUSES: Record<string, string> = {
  ENOSPC: 'The disk is full.',
  EDQUOT: 'Your space on the disk is used up.',
  EROFS: 'The disk can only be read.',
  EACCES: 'The folder can’t be written to.',
  EPERM: 'The folder can’t be written to.',
};

/** Why, since when, what, and where there must be room. */
export function tellUnsaved({ error, since, records }: Unsaved, folder: string): string {
  const cause = CAUSES[error.code ?? ''] ?? `The disk refuses what is written (${error.message}).`;
  const time = since.toLocaleTimeString([], { hour: '2-digit', minute: '2-digit' });
  const labels = new Set(Object.keys(records).flatMap((key) => rowOf(key)?.label ?? []));
  const what = labels.size > 0 ? ` (${[...labels].join(', ')})` : '';
  return `${cause} What you have written since ${time}${what} could not be saved in ${folder}.`;
}

/**
 * What the disk refuses is in memory alone. The user is asked before it goes with the last window; an
 * end that asks nobody, as by a signal, leaves a copy in the first of the folders that takes one.
 */
export function keepUnsavedWork(
  store: StoreFiles,
  { windows }: Desktop,
  folders: { store: string; copies: string[] },
) {
  const ofPages: Records = {};
  let isLetGo = false;

  guardUnsavedWork(
    {
      async find() {
        isLetGo = false;
        const unsaved = (await store.settle()) ? null : store.unsaved();
        if (!unsaved) return null;
        const text = `${tellUnsaved(unsaved, folders.store)} If the program ends now, it is lost.

Make room there first, or save a copy on another disk: “Restore from a backup” on the Account screen brings it back.`;
        return { text, records: unsaved.records };
      },
      saveCopy: (path, records) => writeDurably(path, toBackup(records)),
      letGo() {
        isLetGo = true;
      },
    },
    windows,
  );

  return {
    add: (records: Records) => void Object.assign(ofPages, records),

    /** True when nothing was left to keep. */
    async keepAtEnd(): Promise<boolean> {
      const isOnDisk = await store.settle();
      const records = { ...ofPages, ...store.unsaved()?.records };
      if (isLetGo || Object.keys(records).length === 0) return isOnDisk;
      const name = `quillmeridian-unsaved-${new Date().toISOString().slice(0, 19).replace(/[T:]/g, '-')}.json`;
      for (const folder of folders.copies) {
        try {
          await makeFolder(folder);
          await writeDurably(join(folder, name), toBackup(records));
          report(`What could not be saved is in ${join(folder, name)}.`);
          return isOnDisk;
        } catch {
          // The next folder may lie on another disk.
        }
      }
      report('Your latest changes could not be saved, and no folder takes a copy of them.');
      return isOnDisk;
    },
  };
}

function report(line: string): void {
  console.error(line);
  log.error('[store]', line);
}

/**
 * As "Back up now" writes it. A backup brings no drafts of notes back, for these are in their files by
 * then; here they may be all there is, and come back as texts that were set aside.
 */
function toBackup({ [DRAFTS_KEY]: drafts, ...records }: Records): string {
  const kind = { version: 2, app: 'Quillmeridian', type: 'notes-export' };
  const notes = { exported: new Date().toISOString(), count: 0, notes: [] };
  if (drafts) records[`qm_set_aside:${DRAFTS_KEY}:${Date.now().toString(36)}-0`] = drafts;
  return JSON.stringify({ ...kind, ...notes, records }, null, 2);
}
