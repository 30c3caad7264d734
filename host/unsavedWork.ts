import { readdir, rename } from 'node:fs/promises';
import { join } from 'node:path';
import { rowOf } from '@contract/storedKeys';
import { diskFault } from '@core/diskFaults';
import type { AppWindow } from './desktop/appWindow';
import type { Desktop } from './desktop/desktop';
import { showMessage } from './desktop/dialogs';
import type { Records } from './desktop/saveRequests';
import { guardUnsavedWork } from './desktop/unload';
import { makeFolder, writeDurably } from './durableFiles';
import { log } from './log';
import type { StoreFiles, Unsaved } from './storeFiles';

export const NOT_ON_DISK = 'Not everything is on disk';

const DRAFTS_KEY = 'qm_note_drafts';

/** How the names of copies begin before the user has been told of them, and from then on. */
const [UNTOLD, TOLD] = ['quillmeridian-not-saved-', 'quillmeridian-unsaved-'];

/** Why, since when, what, and where there must be room. */
export function tellUnsaved({ error, since, records }: Unsaved, folder: string): string {
  const cause = diskFault(error) ?? `the disk refuses what is written (${error.message})`;
  const time = since.toLocaleTimeString([], { hour: '2-digit', minute: '2-digit' });
  const labels = new Set(Object.keys(records).flatMap((key) => rowOf(key)?.label ?? []));
  const what = labels.size > 0 ? ` (${[...labels].join(', ')})` : '';
  return `${cause[0]?.toUpperCase()}${cause.slice(1)}. What you have written since ${time}${what} could not be saved in ${folder}.`;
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
    /** Tells once of each copy that an earlier end has left. */
    async tellOfCopies(window: AppWindow): Promise<void> {
      const paths = (await Promise.all(folders.copies.map(takeCopies))).flat();
      if (paths.length === 0) return;
      const text = `The program had to end while the disk refused your work. What was not saved is in ${paths.join(' and ')}. “Restore from a backup” on the Account screen brings it back.`;
      await showMessage(window, {
        title: 'A copy of unsaved work',
        text,
        buttons: ['OK'],
        afterTyping: true,
      });
    },

    add: (records: Records) => void Object.assign(ofPages, records),

    /** True when nothing was left to keep. */
    async keepAtEnd(): Promise<boolean> {
      const isOnDisk = await store.settle();
      const records = { ...ofPages, ...store.unsaved()?.records };
      if (isLetGo || Object.keys(records).length === 0) return isOnDisk;
      const time = new Date().toISOString().slice(0, 19).replace(/[T:]/g, '-');
      for (const folder of folders.copies) {
        try {
          await makeFolder(folder);
          const path = join(folder, `${UNTOLD}${time}.json`);
          await writeDurably(path, toBackup(records), 0o600);
          report(`What could not be saved is in ${path}.`);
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

/** Gives the copies in the folder that the user has not been told of, by their new names. */
async function takeCopies(folder: string): Promise<string[]> {
  const names = await readdir(folder).catch(() => []);
  const paths: string[] = [];
  for (const name of names.filter((name) => name.startsWith(UNTOLD) && name.endsWith('.json'))) {
    const path = join(folder, name.replace(UNTOLD, TOLD));
    const isRenamed = rename(join(folder, name), path).then(
      () => true,
      () => false,
    );
    if (await isRenamed) paths.push(path);
  }
  return paths;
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
