import type { IncomingNote } from '@contract/account';
import {
  isFailure,
  type NoteEdited,
  type NoteFailure,
  type NoteMutation,
  type NoteRead,
} from '@contract/notes';
import { announceNoteChanges } from '../notes/noteChanges';
import { noteStorage } from '../notes/notesStore';
import { moveInto } from '../notes/trash';
import { saveConflictCopy } from './conflictCopy';
import { chooseAction, type NoteAction } from './noteActions';
import { equalsBase, setBase, toBase } from './noteBases';
import { fullPathOf, type NoteSyncState } from './noteSyncState';
import { checkMaySync } from './syncRequest';

/** What is to be done with one incoming note. A text is null where there is no such note. */
interface Plan {
  note: IncomingNote;
  theirs: string | null;
  mine: string | null;
  action: NoteAction;
}

export type ApplyResult = { note: IncomingNote } & ({ action: NoteAction } | NoteFailure);

const { root, trashFolder } = noteStorage;

/** Writes incoming notes to the disk, and makes each the base of its path. */
export async function applyNotes(
  run: AbortSignal,
  state: NoteSyncState,
  notes: IncomingNote[],
): Promise<ApplyResult[]> {
  // Deletions first: where letter case does not count, a renamed note takes its old file name.
  const deletions = notes.filter(({ op }) => op === 'del');
  const writes = notes.filter(({ op }) => op !== 'del');
  return [...(await apply(run, state, deletions)), ...(await apply(run, state, writes))];
}

async function apply(run: AbortSignal, state: NoteSyncState, notes: IncomingNote[]) {
  if (notes.length === 0) return [];
  const { bases } = state;
  const results: ApplyResult[] = [];
  const plans: Plan[] = [];
  const mutations: NoteMutation[] = [];

  const reads = await noteStorage.read(
    notes.map(({ path }) => fullPathOf(path)),
    root,
  );
  for (const [index, note] of notes.entries()) {
    const read = reads[index] as NoteRead;
    const theirs = note.op === 'del' ? null : (note.content ?? '');
    if (equalsBase(bases, note.path, theirs)) results.push({ note, action: 'keep' });
    else if (isFailure(read) && read.failure !== 'missing') results.push({ note, ...read });
    else {
      const mine = isFailure(read) ? null : read.text;
      const action = chooseAction({ mine, theirs, isEdited: !equalsBase(bases, note.path, mine) });
      plans.push({ note, theirs, mine, action });
    }
  }
  const withAction = (wanted: NoteAction) => plans.filter(({ action }) => action === wanted);

  function finish({ note, theirs, action }: Plan, outcome?: NoteEdited): void {
    if (outcome && isFailure(outcome)) results.push({ note, ...outcome });
    else {
      setBase(bases, note.path, toBase(theirs, outcome));
      results.push({ note, action });
    }
  }

  for (const plan of withAction('keep')) finish(plan);

  for (const plan of withAction('trash')) {
    checkMaySync(run);
    const failure = await moveToTrash(plan);
    finish(plan, failure);
    if (!failure) mutations.push(mutation('deleteToTrash', plan.note.path));
  }

  checkMaySync(run);
  const overwrites = withAction('overwrite');
  const outcomes = await noteStorage.edit(overwrites.map(toEdit), root);
  for (const [index, plan] of overwrites.entries()) {
    const outcome = outcomes[index] as NoteEdited;
    finish(plan, outcome);
    if (!isFailure(outcome)) mutations.push(mutation('writeNote', plan.note.path));
  }

  const copies: string[] = [];
  for (const plan of withAction('copy')) {
    checkMaySync(run);
    const copy = await saveConflictCopy(plan.note, plan.theirs ?? '');
    finish(plan, typeof copy === 'string' ? undefined : copy);
    if (typeof copy === 'string') copies.push(copy);
  }

  announceNoteChanges([...mutations, ...copies.map((path) => mutation('createNote', path))]);
  await state.queue(copies, 'put');
  return results;
}

/** The edit fails if the note has been saved since it was read. */
function toEdit({ note, theirs, mine }: Plan) {
  return { path: fullPathOf(note.path), text: theirs, expected: mine };
}

async function moveToTrash(plan: Plan): Promise<NoteFailure | undefined> {
  const { path, expected } = toEdit(plan);
  const [outcome] = trashFolder
    ? [await moveInto(noteStorage, path, { folder: trashFolder, mark: '-', expected })]
    : await noteStorage.edit([toEdit(plan)]);
  return typeof outcome === 'object' && isFailure(outcome) ? outcome : undefined;
}

function mutation(op: string, path: string): NoteMutation {
  return { op, path: fullPathOf(path), oldPath: null, deleted: op === 'deleteToTrash' };
}
