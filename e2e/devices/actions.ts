/*
 * Gathers what a test can ask of a device's page into one object, whose keys are the action names
 * that commands carry. Some entries pass straight to the stores and the open editors, others
 * combine several store calls or read and change the shared `faults`. A paused sync spans several
 * actions: one starts the run and leaves it in `held`, further actions can work while it stands
 * still, and `finishSync` lets it go on and hands over its result.
 */
import type { SyncResult } from '@contract/sync';
import { isSyncedKey } from '@contract/syncedKeys';
import { reconcileAccountData } from '@/store/account/accountData';
import { readSession, saveSession } from '@/store/account/session';
import { kvStore } from '@/store/kvStore';
import * as marginNotes from '@/store/notes/marginNotes';
import { pendingCount, pendingNoteChanges } from '@/store/notes/noteQueue';
import { notesStore } from '@/store/notes/notesStore';
import { listSetAside } from '@/store/sync/bringBack';
import { runSync } from '@/store/sync/runSync';
import { createSyncedCollection } from '@/store/syncedCollection';
import { editorActions } from './editors';
import { faults } from './faults';
import { kindActions } from './kinds';

const records = createSyncedCollection<{ id: string; text: string; updatedAt: string }>(
  'qm_web_bookmarks:',
);

/**
 * The latest paused run. It stays here after it has ended, so a repeated `finishSync` gives the
 * same result; before any such run there is nothing to release and the answer is undefined.
 */
let held: { run: Promise<SyncResult>; release(): void } | undefined;

function storedTexts(wanted: (key: string) => boolean): Record<string, string | null> {
  const keys = kvStore.listKeys().keys.filter(wanted);
  return Object.fromEntries(keys.map((key) => [key, kvStore.getItem(key)]));
}

/** Resolves when the run has reached its pause, or has ended before it. */
function startPausedSync(when: Partial<typeof faults>): Promise<void> {
  return new Promise((resolve) => {
    // Replaced at once, since a promise's executor runs synchronously; `held` below therefore gets
    // the real resolver.
    let release = () => {};
    const released = new Promise<void>((resolve) => {
      release = resolve;
    });
    // Clears both triggers, so the rest of the run goes through without stopping again. It may be
    // called twice, at the pause and at the end, and the second `resolve` then does nothing.
    const reached = () => {
      Object.assign(faults, { pausesBeforePush: false, pointsToPause: 0 });
      resolve();
    };
    const pause = () => {
      reached();
      return released;
    };
    // The plan must be in place before `runSync` is called, or its first calls would go by
    // uncounted.
    Object.assign(faults, when, { pause });
    // `finally` passes the run's result through, and frees a caller whose pause was never reached.
    held = { run: runSync('manual').finally(reached), release };
  });
}

/** What a test can have a device's page do. */
export const actions = {
  ...notesStore,
  ...marginNotes,
  ...kindActions,
  ...editorActions,
  setItems: kvStore.setItems,
  putRecords: records.putMany,
  removeRecord: records.remove,
  listRecords: records.list,
  pendingNoteChanges,
  readSession,
  waiting: () => pendingCount() + kvStore.pendingSyncKeys().length,
  syncedKeys: () => storedTexts(isSyncedKey),
  /** As the Sync panel shows it. */
  listSetAside,
  setAside: () => Object.values(storedTexts((key) => key.startsWith('qm_set_aside'))),
  // Empties the array in place, so the next call gives only the pushes made since this one.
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
    // The text just read goes along as `expected`, so the write names the state it builds on.
    const note = await notesStore.openNote(path);
    return (
      note.ok && (await notesStore.writeNote(path, note.text + words, { expected: note.text })).ok
    );
  },

  sync: () => runSync('manual'),
  /** Starts a run, and answers when it has pulled and is about to push. */
  syncUntilPush: () => startPausedSync({ pausesBeforePush: true }),
  // Each host call made through `invoke`, and each request, counts one point before and one after.
  // With calls that don't overlap, 1 stops before the first, 2 after it and 3 before the second.
  syncUntil: (point: number) => startPausedSync({ pointsToPause: point }),
  async finishSync() {
    held?.release();
    return held?.run;
  },
};

export type Actions = typeof actions;
