import type { SyncResult } from '@contract/sync';
import { isSyncedKey } from '@contract/syncedKeys';
import { reconcileAccountData } from '@/store/account/accountData';
import { readSession, saveSession } from '@/store/account/session';
import { keyFromFileName } from '@/store/keyNames';
import { kvStore } from '@/store/kvStore';
import * as marginNotes from '@/store/notes/marginNotes';
import { pendingCount, pendingNoteChanges } from '@/store/notes/noteQueue';
import { notesStore } from '@/store/notes/notesStore';
import { runSync } from '@/store/sync/runSync';
import { createSyncedCollection } from '@/store/syncedCollection';
import { faults } from './faults';

const records = createSyncedCollection<{ id: string; text: string; updatedAt: string }>({
  prefix: 'qm_web_bookmarks:',
  indexKey: 'qm_web_bookmarks_ids',
  localIdsKey: 'qm_webviewer_bookmark_local_ids',
  event: 'qm-web-bookmarks-changed',
});
records.installSync();

let held: { run: Promise<SyncResult>; release(): void } | undefined;

function storedTexts(wanted: (key: string) => boolean): Record<string, string | null> {
  const keys = kvStore.listKeys().files.map(keyFromFileName).filter(wanted);
  return Object.fromEntries(keys.map((key) => [key, kvStore.getItem(key)]));
}

/** What a test can have a device's page do. */
export const actions = {
  ...notesStore,
  ...marginNotes,
  setItems: kvStore.setItems,
  putRecords: records.putMany,
  removeRecord: records.remove,
  listRecords: records.list,
  pendingNoteChanges,
  readSession,
  waiting: () => pendingCount() + kvStore.pendingSyncKeys().length,
  syncedKeys: () => storedTexts(isSyncedKey),
  setAside: () => Object.values(storedTexts((key) => key.startsWith('qm_set_aside'))),
  takePushed: () => faults.pushed.splice(0),
  planFaults: (plan: Partial<typeof faults>) => void Object.assign(faults, plan),

  async signIn(email: string, token: string, device: string) {
    await saveSession({ email, token, last_checked: new Date().toISOString() });
    await reconcileAccountData(email);
    await notesStore.ensureFolderExists(notesStore.getDefaultNotesFolder());
    kvStore.setItem('qm_device_name', device);
  },

  /** As an editor does it; tells whether the words were saved. */
  async append(path: string, words: string) {
    const note = await notesStore.openNote(path);
    return (
      note.ok && (await notesStore.writeNote(path, note.text + words, { expected: note.text })).ok
    );
  },

  sync: () => runSync('manual'),
  /** Starts a run, and answers when it has pulled and is about to push. */
  syncUntilPush: () =>
    new Promise<void>((reached) => {
      let release = () => {};
      const released = new Promise<void>((resolve) => {
        release = resolve;
      });
      faults.beforePush = () => {
        reached();
        return released;
      };
      held = { run: runSync('manual').finally(reached), release };
    }),
  async finishSync() {
    held?.release();
    return held?.run;
  },
};

export type Actions = typeof actions;
