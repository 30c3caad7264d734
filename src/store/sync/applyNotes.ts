/*
 * Brings notes from the account to the disk and records each text that was dealt with as the base
 * of its path. Notes that already equal their base are set apart; the others are read from disk,
 * given an action by comparing disk, account and base, and carried out action by action. Deletions
 * run through this whole path before writes. The bases in the shared state change only for notes
 * that did not fail, and notes whose names were refused go round again under shortened names.
 */
import type { IncomingNote } from '@contract/account';
import { isFailure, type NoteEdit, type NoteEdited, type NoteFailure } from '@contract/notes';
import { readTime } from '@core/readTime';
import { announceNoteChanges } from '../notes/noteChanges';
import { pendingNoteChanges } from '../notes/noteQueue';
import { noteStorage } from '../notes/notesStore';
import { moveToTrash } from '../notes/trash';
import { conflictPath, saveCopy } from './conflictCopy';
import { shortenNames } from './localNames';
import { chooseAction, type NoteAction } from './noteActions';
import { equalsBase, setBase, toBase } from './noteBases';
import { fullPathOf, type NoteSyncState } from './noteSyncState';
import { actionDespiteLinks } from './renamedLinks';
import { checkMaySync } from './syncRequest';
import { type ExactRead, readExactly, renameEmptyTwinFolders } from './twins';

/** What is to be done with one incoming note. */
interface Plan extends ExactRead {
  note: IncomingNote;
  action: NoteAction;
}

/** The stamp of the file where it now holds the account's text; nothing where it does not. */
type Outcome = NoteEdited | undefined;

/** Carries out all plans of one action, and gives an outcome for each. */
type CarryOut = (plans: Plan[], state: NoteSyncState, run: AbortSignal) => Promise<Outcome[]>;

/**
 * Failures are returned, not thrown, so one note that fails does not hold up the others; the
 * presence of "failure" tells the two forms apart.
 */
export type ApplyResult = { note: IncomingNote } & ({ action: NoteAction } | NoteFailure);

const { root, trashFolder } = noteStorage;

/**
 * The order of the keys is the order in which applyOnce carries the actions out. Overwrites go to
 * the storage as one batch; trash, copy and rename take one note at a time.
 */
const ACTIONS: Record<NoteAction, CarryOut> = {
  keep: async (plans) => plans.map(keep),
  trash: oneByOne(trash),
  overwrite,
  copy: oneByOne(copy),
  rename: oneByOne(rename),
};

/** Brings incoming notes to the disk, and makes each the base of its path. */
export async function applyNotes(
  run: AbortSignal,
  state: NoteSyncState,
  notes: IncomingNote[],
): Promise<ApplyResult[]> {
  // A deletion has null as its text, so it too is compared with the base.
  const isNews = (note: IncomingNote) => !equalsBase(state.bases, note.path, textOf(note));
  const news = new Set(notes.filter(isNews));
  const known = notes.filter((note) => !news.has(note));
  const deletions = [...news].filter(({ op }) => op === 'del');
  const writes = [...news].filter(({ op }) => op !== 'del');

  // Deletions first: they free the names of notes and folders that were renamed in letter case only.
  const deleted = await apply(run, state, deletions);
  if (writes.length > 0) await renameEmptyTwinFolders(writes.map(({ path }) => path));
  const written = await apply(run, state, writes);
  // Known notes count as kept without a look at the disk. The results are grouped, not in the
  // order of the incoming notes.
  return [...known.map((note) => ({ note, action: 'keep' as const })), ...deleted, ...written];
}

/** A note whose name the disk refuses gets a shorter one here. */
async function apply(
  run: AbortSignal,
  state: NoteSyncState,
  notes: IncomingNote[],
): Promise<ApplyResult[]> {
  if (notes.length === 0) return [];
  const results = await applyOnce(run, state, notes);
  const refused = results.filter((it) => 'failure' in it && it.failure === 'name');
  if (refused.length === 0) return results;
  const isShortened = await shortenNames(
    run,
    refused.map(({ note }) => note.path),
  );
  // The flags match the refused notes by position. Only notes whose names were shortened are tried
  // again; when none was, the next call gets an empty list and the recursion ends, and the
  // refusals stay in the results.
  const again = new Set(refused.filter((_, index) => isShortened[index]));
  const others = results.filter((result) => !again.has(result));
  return [
    ...others,
    ...(await apply(
      run,
      state,
      [...again].map(({ note }) => note),
    )),
  ];
}

async function applyOnce(run: AbortSignal, state: NoteSyncState, notes: IncomingNote[]) {
  const results: ApplyResult[] = [];
  const plans: Plan[] = [];
  const reads = await readExactly(notes.map(({ path }) => path));
  for (const [index, note] of notes.entries()) {
    const { read, twin } = reads[index] as ExactRead;
    // A missing file is an ordinary case that still needs a plan, with null as this device's text.
    // With any other failure the disk's text is unknown, so the note is reported and its base left
    // alone.
    if (isFailure(read) && read.failure !== 'missing') results.push({ note, ...read });
    else plans.push(await makePlan(state, note, { read, twin }));
  }

  for (const [action, carryOut] of Object.entries(ACTIONS)) {
    const due = plans.filter((plan) => plan.action === action);
    if (due.length === 0) continue;
    checkMaySync(run);
    const outcomes = await carryOut(due, state, run);
    for (const [index, { note, action }] of due.entries()) {
      // Outcomes are matched to plans by position, so each action must give one per plan, in
      // order. An undefined outcome counts as success.
      const outcome = outcomes[index];
      if (outcome && isFailure(outcome)) results.push({ note, ...outcome });
      else {
        // The base is the account's text even where the file holds something else, as after a
        // copy; this device's text then still differs from it and counts as edited. Without an
        // outcome there is no file stamp to go with it.
        setBase(state.bases, note.path, toBase(textOf(note), outcome));
        results.push({ note, action });
      }
    }
  }
  return results;
}

async function makePlan(state: NoteSyncState, note: IncomingNote, found: ExactRead): Promise<Plan> {
  const { bases } = state;
  const [mine, theirs] = [myText(found), textOf(note)];
  const action = chooseAction({
    mine,
    theirs,
    isEdited: !equalsBase(bases, note.path, mine),
    hasBase: bases.has(note.path),
    hasTwin: found.twin !== undefined,
  });
  // Only when both sides have text can changed links explain the difference, so only then may the
  // copy give way to another action.
  const isConflict = action === 'copy' && mine !== null && theirs !== null;
  if (!isConflict) return { ...found, note, action };
  return { ...found, note, action: await actionDespiteLinks(state, note.path, mine, theirs) };
}

/**
 * The file's stamp is passed on only when its text is the account's; otherwise the note is still
 * kept, but its base gets no stamp.
 */
function keep({ note, read }: Plan): Outcome {
  return !isFailure(read) && read.text === textOf(note) ? read : undefined;
}

async function trash(plan: Plan): Promise<Outcome> {
  const { path, expected } = toEdit(plan);
  // Without a trash folder the note goes through a plain edit, where a deletion has null as its
  // text. Both ways pass on the text that was read as the expected one.
  const [outcome] = trashFolder
    ? [await moveToTrash(noteStorage, path, { folder: root, trash: trashFolder, expected })]
    : await noteStorage.edit([toEdit(plan)]);
  if (typeof outcome === 'object' && isFailure(outcome)) return outcome;
  announce('deleteToTrash', [path]);
}

async function overwrite(plans: Plan[], state: NoteSyncState): Promise<Outcome[]> {
  const edits = plans.map(toEdit);
  // A deletion that is still queued was not meant for the note that now takes the name.
  const paths = new Set(edits.map(({ path }) => path));
  await state.dequeue(
    pendingNoteChanges().filter(({ op, path }) => op === 'del' && paths.has(path)),
  );
  const outcomes = await noteStorage.edit(edits, root);
  // Failed edits are not announced, but they stay in the outcomes so that positions still match
  // the plans.
  const written = edits.filter((_, index) => !isFailure(outcomes[index] as NoteEdited));
  announce(
    'writeNote',
    written.map(({ path }) => path),
  );
  return outcomes;
}

/**
 * The account's text goes into a second file, and the note on this device is not touched.
 */
function copy({ note }: Plan, state: NoteSyncState): Promise<Outcome> {
  return saveAs(conflictPath(note), note, state);
}

/** Where only a folder is spelled otherwise, the note keeps its title. */
async function rename({ note, twin = '' }: Plan, state: NoteSyncState): Promise<Outcome> {
  const [there] = await noteStorage.read([fullPathOf(twin)], root);
  const isFree = there && isFailure(there) && there.failure === 'missing';
  const failure = await saveAs(isFree ? twin : conflictPath(note), note, state);
  // Queued only once the text is saved under its new name; the other way round, a failed save
  // could leave the account without the note.
  if (!failure) await state.queue([note.path], 'del');
  return failure;
}

async function saveAs(wanted: string, note: IncomingNote, state: NoteSyncState): Promise<Outcome> {
  // The path that comes back is the one announced and queued, not the wanted one. Anything but a
  // string is a failure and ends here, before the new file is queued to go up.
  const path = await saveCopy(wanted, textOf(note) ?? '');
  if (typeof path !== 'string') return path;
  announce('createNote', [fullPathOf(path)]);
  await state.queue([path], 'put');
}

/** The edit fails if the note has been saved since it was read. */
function toEdit(plan: Plan): NoteEdit {
  const { note } = plan;
  return {
    path: fullPathOf(note.path),
    text: textOf(note),
    expected: myText(plan),
    modified: note.op === 'put' ? readTime(note.modified) : undefined,
  };
}

/**
 * Asks before every step whether the run may go on, since each step waits for the disk.
 */
function oneByOne(step: (plan: Plan, state: NoteSyncState) => Promise<Outcome>): CarryOut {
  return async (plans, state, run) => {
    const outcomes: Outcome[] = [];
    for (const plan of plans) {
      checkMaySync(run);
      outcomes.push(await step(plan, state));
    }
    return outcomes;
  };
}

function announce(op: string, paths: string[]): void {
  const deleted = op === 'deleteToTrash';
  announceNoteChanges(paths.map((path) => ({ op, path, oldPath: null, deleted })));
}

/**
 * Null stands for a deletion alone: a note that comes without content is an empty note, "".
 */
function textOf(note: IncomingNote): string | null {
  return note.op === 'del' ? null : (note.content ?? '');
}

/**
 * Any failed read gives null, but applyOnce lets only "missing" through to a plan, so there null
 * means that no file exists.
 */
function myText({ read }: ExactRead): string | null {
  return isFailure(read) ? null : read.text;
}
