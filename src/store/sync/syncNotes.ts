import type { IncomingNote, OutgoingNote } from '../../../contract/account';
import { isFailure, type NoteRead } from '../../../contract/notes';
import type { NotesSynced } from '../../../contract/sync';
import { kvStore } from '../kvStore';
import { isSyncPath, toSyncPath } from '../notes/noteNames';
import { type NoteChange, pendingNoteChanges } from '../notes/noteQueue';
import { noteStorage } from '../notes/notesStore';
import { applyNotes } from './applyNotes';
import { batches, isTooLarge, slices } from './batches';
import { outcome, pullPages, pullThenPush, pushBatch, type Shelf } from './exchange';
import {
  type Agreed,
  agreedOn,
  changeQueue,
  enter,
  findChangedNotes,
  hasLedger,
  isAgreed,
  queuedPaths,
  queueNotes,
  readLedger,
  saveLedger,
} from './noteLedger';
import { getNotesCursor, markNotesSeeded, notesSeeded, setNotesCursor } from './syncMarkers';
import { checkMaySync, save, syncRequest } from './syncRequest';

/** The pulled notes that could not be written yet, whole: the cursor has passed them. */
const RETRY_KEY = 'qm_notes_retry';
const BATCH_NOTES = 500;
const PROBLEMS_SHOWN = 3;

/** A queued change, and what the account holds once it has taken it. */
interface Sent {
  change: NoteChange;
  agreed?: Agreed;
}

/** Without a note to send where the account holds the same already. */
type Outgoing = Sent & { note?: OutgoingNote };

/** Exchanges the notes of the default folder with the account. */
export async function syncNotes(run: AbortSignal): Promise<NotesSynced> {
  const { root } = noteStorage;
  const ledger = readLedger();
  const retry = new Map(
    kvStore.getJSON<IncomingNote[]>(RETRY_KEY, []).map((note) => [note.path, note]),
  );
  const [notPulled, notPushed] = [new Map<string, string>(), new Map<string, string>()];
  const counts = { applied: 0, conflicts: 0 };
  let pushed = 0;

  const shelf: Shelf<Sent> = {
    getCursor: () => (hasLedger() ? getNotesCursor() : null),
    setCursor: setNotesCursor,
    inFlightKey: 'qm_notes_in_flight',
    async seed() {
      ledger.clear();
      await setNotesCursor('');
      await saveLedger(run, ledger);
      await queueChangedNotes();
    },
    async settle(sent) {
      for (const { change, agreed } of sent) enter(ledger, toSyncPath(change.path, root), agreed);
      await saveLedger(run, ledger);
      // A note that was changed again meanwhile has a later time, and stays.
      const times = new Map(sent.map(({ change }) => [change.path, change.at]));
      await changeQueue(run, (queue) => queue.filter(({ path, at }) => times.get(path) !== at));
    },
  };

  async function queueChangedNotes(): Promise<void> {
    const { changed, gone, isFolderEmpty } = await findChangedNotes(ledger);
    await queueNotes(run, changed, 'put');
    if (!isFolderEmpty) return queueNotes(run, gone, 'del');
    // A folder that was moved away or lost is no wish to delete every note everywhere.
    const queued = queuedPaths();
    const lost = gone.filter((path) => !queued.has(path));
    if (lost.length === 0) return;
    await setNotesCursor('');
    for (const path of lost) ledger.delete(path);
    await saveLedger(run, ledger);
  }

  async function pullNotes(): Promise<void> {
    checkMaySync(run);
    if (shelf.getCursor() !== null) await queueChangedNotes();
    await pullPages(
      run,
      shelf,
      (ask) => syncRequest(run, 'GET /notes/pull', ask),
      ({ notes }) => take(notes),
    );
    await take([...retry.values()]);
  }

  async function take(notes: IncomingNote[]): Promise<void> {
    if (notes.length === 0) return;
    for (const { path } of notes.filter(({ path }) => path && !isSyncPath(path))) {
      notPulled.set(path, 'was skipped: it is no note inside the notes folder');
    }
    for (const slice of slices(notes.filter(({ path }) => path && isSyncPath(path)))) {
      for (const [note, fate] of await applyNotes(run, ledger, slice)) {
        retry.delete(note.path);
        notPulled.delete(note.path);
        if (fate === 'applied') counts.applied += 1;
        else if (fate === 'conflict') counts.conflicts += 1;
        else if (fate === 'nothing') continue;
        else if (fate.failure === 'outside')
          notPulled.set(note.path, 'was skipped: it is no note inside the notes folder');
        else {
          retry.set(note.path, note);
          notPulled.set(note.path, `could not be written yet (${fate.message})`);
        }
      }
    }
    await saveLedger(run, ledger);
    await save(run, () => [
      [RETRY_KEY, retry.size > 0 ? JSON.stringify([...retry.values()]) : null],
    ]);
  }

  async function pushNotes(): Promise<void> {
    const lengthOf = ({ note }: Outgoing) => (note?.op === 'put' ? note.content.length : 0);
    notPushed.clear();
    for await (const batch of batches(readQueued(), BATCH_NOTES, lengthOf)) {
      const notes = batch.flatMap(({ note }) => note ?? []);
      const sent = batch.map(({ change, agreed }) => ({ change, agreed }));
      if (notes.length === 0) await shelf.settle(sent);
      else
        await pushBatch(run, shelf, sent, (push) =>
          syncRequest(run, 'POST /notes/push', { ...push, notes }),
        );
      pushed += notes.length;
    }
    checkMaySync(run);
    if (!notesSeeded()) await markNotesSeeded();
  }

  /** What is sent is what the disk holds now, whatever the queue calls the change. */
  async function* readQueued(): AsyncGenerator<Outgoing> {
    // A note whose pull is outstanding waits: its push would write over words nobody here has seen.
    const due = pendingNoteChanges().filter(({ path }) => !retry.has(toSyncPath(path, root)));
    for (const slice of slices(due)) {
      const reads = await noteStorage.read(
        slice.map(({ path }) => path),
        root,
      );
      const outgoing = slice.map((change, place) => toOutgoing(change, reads[place] as NoteRead));
      yield* (await Promise.all(outgoing)).filter((entry) => entry !== undefined);
    }
  }

  /** Nothing for a change that stays queued. */
  async function toOutgoing(change: NoteChange, read: NoteRead): Promise<Outgoing | undefined> {
    const path = toSyncPath(change.path, root);
    if (!isSyncPath(path) || (isFailure(read) && read.failure === 'outside')) return { change };
    if (isFailure(read) && read.failure === 'missing') {
      return ledger.has(path) ? { change, note: { path, op: 'del' } } : { change };
    }
    if (isFailure(read) || read.text === '') {
      console.warn('[sync] SKIPPED (unreadable or empty):', path);
      if (isFailure(read)) notPushed.set(path, `could not be read (${read.message})`);
      return undefined;
    }
    if (isTooLarge(read.text)) return void notPushed.set(path, 'is too large');
    const agreed = await agreedOn(read.text, read);
    if (isAgreed(ledger, path, agreed)) return { change, agreed };
    return { change, agreed, note: { path, op: 'put', content: read.text } };
  }

  const failed = await pullThenPush(pullNotes, pushNotes);
  return {
    push: { ...outcome(failed.push ?? describe(notPushed)), pushed },
    pull: { ...outcome(failed.pull ?? describe(notPulled)), ...counts },
  };
}

function describe(problems: Map<string, string>): string {
  const shown = [...problems].slice(0, PROBLEMS_SHOWN).map(([path, what]) => `"${path}" ${what}`);
  const more = problems.size - shown.length;
  return [...shown, ...(more > 0 ? [`and ${more} more`] : [])].join(', ');
}
