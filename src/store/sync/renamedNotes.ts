/**
 * A note that one device has renamed and another has edited goes on as one, under its new name: what
 * was written under the old one follows, and meets the usual rules there. The account knows a renamed
 * note only as a deleted one and a new one.
 */
import type { IncomingNote } from '@contract/account';
import { isFailure } from '@contract/notes';
import { announceNoteChanges } from '../notes/noteChanges';
import { pendingNoteChanges } from '../notes/noteQueue';
import { noteStorage } from '../notes/notesStore';
import { linesOf } from '../textMerge';
import { type ApplyResult, applyNotes } from './applyNotes';
import { equalsBase, hashOf, type NoteBase, toBase } from './noteBases';
import { fullPathOf, type NoteSyncState, syncPathOf } from './noteSyncState';
import { checkMaySync } from './syncRequest';
import { readExactly } from './twins';

interface Text {
  path: string;
  text: string;
}

/** Renamed elsewhere, edited here: the file takes its new name before that arrives. */
export async function followRenames(
  run: AbortSignal,
  state: NoteSyncState,
  notes: IncomingNote[],
): Promise<void> {
  const { bases } = state;
  const isGone = ({ path, op }: IncomingNote) => op === 'del' && bases.has(path);
  const added = notes.flatMap((note): Text[] =>
    note.op === 'put' && !bases.has(note.path) ? [{ path: note.path, text: note.content }] : [],
  );
  if (added.length === 0) return;
  for (const { path, text } of await readAll(notes.filter(isGone))) {
    const base = bases.get(path);
    const renamed = base && !equalsBase(bases, path, text) && findRenamed(added, text, base);
    if (!renamed) continue;
    checkMaySync(run);
    const [from, to] = [fullPathOf(path), fullPathOf(renamed.path)];
    const edit = { path: from, text: null, moveTo: to, expected: text };
    const [moved] = await noteStorage.edit([edit]);
    if (!moved || isFailure(moved)) continue;
    added.splice(added.indexOf(renamed), 1);
    bases.set(renamed.path, [base[0]]);
    bases.delete(path);
    await state.queue([renamed.path], 'put');
    announceNoteChanges([{ op: 'renameNote', path: to, oldPath: from, deleted: false }]);
  }
}

/** Edited elsewhere, renamed here: the new text goes to the new name. */
export async function applyUnderNewNames(
  run: AbortSignal,
  state: NoteSyncState,
  notes: IncomingNote[],
): Promise<ApplyResult[]> {
  const { bases } = state;
  const queue = pendingNoteChanges().map(({ path, op }) => ({ path: syncPathOf(path), op }));
  const deleted = new Set(queue.filter(({ op }) => op === 'del').map(({ path }) => path));
  const edited = notes.filter(
    (note) =>
      note.op === 'put' && deleted.has(note.path) && !equalsBase(bases, note.path, note.content),
  );
  if (edited.length === 0) return [];
  const added = await readAll(queue.filter(({ path, op }) => op === 'put' && !bases.has(path)));
  const results: ApplyResult[] = [];
  for (const note of edited) {
    const base = bases.get(note.path);
    const text = note.op === 'put' ? note.content : '';
    const renamed = base && findRenamed(added, text, base);
    if (!renamed) continue;
    added.splice(added.indexOf(renamed), 1);
    bases.set(renamed.path, [base[0]]);
    results.push(...(await applyNotes(run, state, [{ ...note, path: renamed.path }])));
    // The account has yet to hear of the new name.
    bases.delete(renamed.path);
    bases.set(note.path, toBase(text) as NoteBase);
  }
  return results;
}

async function readAll(notes: { path: string }[]): Promise<Text[]> {
  const reads = await readExactly(notes.map(({ path }) => path));
  return reads.flatMap(({ read }, at) =>
    isFailure(read) ? [] : [{ path: notes[at]?.path ?? '', text: read.text }],
  );
}

/** The one that holds the text last synced, or else half of the lines of the edited one. */
function findRenamed(added: Text[], edited: string, [hash]: NoteBase): Text | undefined {
  return (
    added.find(({ text }) => hashOf(text) === hash) ??
    added.find(({ text }) => {
      const [shorter = [], longer = []] = [linesOf(text), linesOf(edited)].sort(
        (a, b) => a.length - b.length,
      );
      const shared = shorter.filter((line) => longer.includes(line));
      return shared.length > 0 && shared.length >= shorter.length / 2;
    })
  );
}
