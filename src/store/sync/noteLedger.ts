import type { NoteStamp } from '../../../contract/notes';
import { kvStore } from '../kvStore';
import { fromSyncPath, isSyncPath, toSyncPath } from '../notes/noteNames';
import { NOTE_QUEUE_KEY, type NoteChange, pendingNoteChanges } from '../notes/noteQueue';
import { noteStorage } from '../notes/notesStore';
import { save } from './syncRequest';

const LEDGER_KEY = 'qm_notes_ledger';

/** The account's text of a note, and the stamp that the file had when it held the same. */
export type Agreed = [hash: string, size?: number, modified?: number];

/** What the account is known to hold, by sync path. Only the sync reads and writes it. */
export type Ledger = Map<string, Agreed>;

export function hasLedger(): boolean {
  return kvStore.getItem(LEDGER_KEY) !== null;
}

export function readLedger(): Ledger {
  return new Map(kvStore.getJSON<[string, Agreed][]>(LEDGER_KEY, []));
}

export function saveLedger(run: AbortSignal, ledger: Ledger): Promise<void> {
  return save(run, () => [[LEDGER_KEY, JSON.stringify([...ledger])]]);
}

/** Nothing for a note that is not there. */
export async function agreedOn(
  text: string | null,
  stamp?: NoteStamp,
): Promise<Agreed | undefined> {
  if (text === null) return undefined;
  const digest = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(text));
  const hash = btoa(String.fromCharCode(...new Uint8Array(digest, 0, 12)));
  return stamp ? [hash, stamp.size, stamp.modified] : [hash];
}

export function isAgreed(ledger: Ledger, path: string, version: Agreed | undefined): boolean {
  return ledger.get(path)?.[0] === version?.[0];
}

export function enter(ledger: Ledger, path: string, agreed: Agreed | undefined): void {
  if (agreed) ledger.set(path, agreed);
  else ledger.delete(path);
}

/**
 * The notes that differ from the ledger by their stamps: changed by another program, or just before
 * a crash. No note is read for this.
 */
export async function findChangedNotes(ledger: Ledger) {
  const listed = await noteStorage.list(noteStorage.root);
  const changed = listed.filter(({ relativePath, size, modified }) => {
    const [, agreedSize, agreedTime] = ledger.get(relativePath) ?? [];
    return size !== agreedSize || modified !== agreedTime;
  });
  const present = new Set(listed.map(({ relativePath }) => relativePath));
  return {
    changed: changed.map(({ relativePath }) => relativePath).filter(isSyncPath),
    gone: [...ledger.keys()].filter((path) => !present.has(path)),
    isFolderEmpty: listed.length === 0,
  };
}

export function queuedPaths(): Set<string> {
  return new Set(pendingNoteChanges().map(({ path }) => toSyncPath(path, noteStorage.root)));
}

/** Queues, by their sync paths, those of the notes that are not queued yet. */
export async function queueNotes(run: AbortSignal, paths: string[], op: NoteChange['op']) {
  if (paths.length === 0) return;
  await changeQueue(run, (queue) => {
    const queued = new Set(queue.map(({ path }) => path));
    const fresh = paths
      .map((path) => fromSyncPath(path, noteStorage.root))
      .filter((path) => !queued.has(path));
    return [...queue, ...fresh.map((path) => ({ path, op, at: Date.now() }))];
  });
}

export function changeQueue(run: AbortSignal, change: (queue: NoteChange[]) => NoteChange[]) {
  return save(run, () => [[NOTE_QUEUE_KEY, JSON.stringify(change(pendingNoteChanges()))]]);
}
