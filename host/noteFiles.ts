import { createHash } from 'node:crypto';
import { cp, lstat, open, readdir, rename, rm, stat } from 'node:fs/promises';
import { dirname, join, resolve, sep } from 'node:path';
import {
  isNoteName,
  type ListedNote,
  type NoteEdit,
  type NoteEdited,
  type NoteFailure,
  type NoteRead,
  type NoteStamp,
} from '@contract/notes';
import { oneAtATime } from '@core/oneAtATime';
import { guarded } from './account/writeGuard';
import { handle, on } from './desktop/channels';
import type { Desktop } from './desktop/desktop';
import { flushFolder, makeFolder, writeTemporary } from './durableFiles';
import { type CheckPath, followLinks } from './fileAccess';

const FILES_AT_ONCE = 32;

/** Lists, reads and edits notes for the pages, many in one call. */
export function serveNotes(
  checked: CheckPath,
  desktop: Pick<Desktop, 'send'>,
  toSystemTrash?: (path: string) => Promise<void>,
): void {
  /** Edits follow each other, so that none slips between another's look at a note and its write. */
  const inTurn = oneAtATime();

  /** Does the step for each entry at its real path; what goes wrong fails that entry alone. */
  async function forEach<Entry extends { path: string }, Outcome>(
    entries: Entry[],
    within: string | undefined,
    step: (entry: Entry) => Promise<Outcome>,
  ): Promise<(Outcome | NoteFailure)[]> {
    const root = within && (await checked(within));
    const attempt = async (entry: Entry) => {
      const path = await (root ? followLinks(resolve(entry.path)) : checked(entry.path));
      if (root && !path.startsWith(root + sep)) return fail('outside', 'outside the notes folder');
      return step({ ...entry, path });
    };
    const outcomes: (Outcome | NoteFailure)[] = [];
    for (let from = 0; from < entries.length; from += FILES_AT_ONCE) {
      const group = entries.slice(from, from + FILES_AT_ONCE);
      outcomes.push(...(await Promise.all(group.map((entry) => attempt(entry).catch(toFailure)))));
    }
    return outcomes;
  }

  async function editAll(edits: NoteEdit[], within?: string): Promise<NoteEdited[]> {
    const folders = new Set<string>();
    const paths = new Set<string>();
    const outcomes = await forEach(edits, within, async (edit) => {
      // Where letter case does not count, two names may be one file.
      const name = edit.path.normalize().toLowerCase();
      if (paths.has(name)) return undefined;
      paths.add(name);
      if (within && edit.text !== null) await makeFolder(dirname(edit.path));
      const moveTo = edit.moveTo && (await checked(edit.moveTo));
      const outcome = await editNote({ ...edit, moveTo });
      if ('size' in outcome) folders.add(dirname(edit.path)).add(dirname(moveTo ?? edit.path));
      return outcome;
    });
    await Promise.all([...folders].map(flushFolder));
    const putOff = edits.filter((_, place) => !outcomes[place]);
    const later = putOff.length > 0 ? await editAll(putOff, within) : [];
    return outcomes.map((outcome) => outcome ?? (later.shift() as NoteEdited));
  }

  handle('notes-list', async ({ folder }) => listNotes(await checked(folder), ''));
  handle('notes-read', ({ paths, within }) =>
    forEach(
      paths.map((path) => ({ path })),
      within,
      ({ path }) => readNote(path),
    ),
  );
  handle('notes-edit', ({ edits, within }, from) =>
    guarded(from, () => inTurn(() => editAll(edits, within))),
  );
  handle('notes-trash', async ({ path }, from) => {
    if (!toSystemTrash) return false;
    await guarded(from, () => inTurn(async () => toSystemTrash(await checked(path))));
    return true;
  });
  on('notes-mutated', (mutations, from) => desktop.send('notes-mutated', mutations, from));
}

/** Links are not followed; what cannot be read is passed over. */
async function listNotes(folder: string, prefix: string): Promise<ListedNote[]> {
  const entries = await readdir(folder, { withFileTypes: true }).catch(() => []);
  const found = entries.map(async (entry) => {
    const [path, relativePath] = [join(folder, entry.name), prefix + entry.name];
    if (entry.name.startsWith('.')) return [];
    if (entry.isDirectory()) return listNotes(path, `${relativePath}/`);
    if (!entry.isFile() || !isNoteName(entry.name)) return [];
    return stat(path).then(
      (details) => [{ relativePath, ...stampOf(details) }],
      () => [],
    );
  });
  return (await Promise.all(found)).flat();
}

async function readNote(path: string): Promise<NoteRead> {
  const file = await open(path);
  try {
    // The stamp is taken first: a change in between then shows at the next look.
    return { ...stampOf(await file.stat()), text: await file.readFile('utf8') };
  } finally {
    await file.close();
  }
}

async function editNote({ path, text, moveTo, expected }: NoteEdit): Promise<NoteEdited> {
  if (expected !== undefined && expected !== (await textAt(path))) {
    return fail('changed', 'the note was changed meanwhile');
  }
  if (text !== null) return writeNote(path, text);
  const stamp = stampOf(await stat(path));
  if (!moveTo) await rm(path);
  else if (await lstat(moveTo).catch(() => null)) return fail('taken', 'the name is taken');
  else await moveNote(path, moveTo);
  return stamp;
}

async function textAt(path: string): Promise<string | null> {
  const read = await readNote(path).catch(toFailure);
  if ('text' in read) return read.text;
  if (read.failure === 'missing') return null;
  throw new Error(read.message);
}

/** The temporary file is hidden, and its name is short however long the note's is. */
async function writeNote(path: string, text: string): Promise<NoteStamp> {
  const hidden = join(dirname(path), `.${createHash('sha1').update(path).digest('hex')}`);
  try {
    await writeTemporary(hidden, text);
    const stamp = stampOf(await stat(`${hidden}.tmp`));
    await rename(`${hidden}.tmp`, path);
    return stamp;
  } catch (error) {
    await rm(`${hidden}.tmp`, { force: true });
    throw error;
  }
}

async function moveNote(from: string, to: string): Promise<void> {
  await makeFolder(dirname(to));
  await rename(from, to).catch(async (error: NodeJS.ErrnoException) => {
    // A folder the user chose may lie on another disk than the trash.
    if (error.code !== 'EXDEV') throw error;
    await cp(from, to, { preserveTimestamps: true });
    await rm(from);
  });
}

function stampOf({ size, mtimeMs }: { size: number; mtimeMs: number }): NoteStamp {
  return { size, modified: mtimeMs };
}

function toFailure({ code, message }: NodeJS.ErrnoException): NoteFailure {
  return fail(code === 'ENOENT' || code === 'ENOTDIR' ? 'missing' : 'error', message);
}

function fail(failure: NoteFailure['failure'], message: string): NoteFailure {
  return { failure, message };
}
