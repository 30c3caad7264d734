import { isUtf8 } from 'node:buffer';
import { createHash } from 'node:crypto';
import { statSync } from 'node:fs';
import { cp, lstat, open, readdir, readFile, rm, stat, utimes } from 'node:fs/promises';
import { basename, dirname, join, resolve } from 'node:path';
import { setImmediate as nextTurn } from 'node:timers/promises';
import { isPictureName } from '@contract/notePictures';
import {
  isNoteName,
  type ListedNote,
  type NoteEdit,
  type NoteEdited,
  type NoteFailure,
  type NoteRead,
  type NoteStamp,
} from '@contract/notes';
import { diskFault } from '@core/diskFaults';
import { oneAtATime } from '@core/oneAtATime';
import { decodeAnyText } from '@core/text/decodeText';
import { isPortableName } from '@core/text/fileName';
import { isDamagedText } from '@core/text/isDamagedText';
import { foldName, respell } from '@core/text/letterCase';
import { guarded } from './account/writeGuard';
import { handle, on } from './desktop/channels';
import type { Desktop } from './desktop/desktop';
import { flushFolder, makeFolder, moveFile, writeTemporary } from './durableFiles';
import { type CheckPath, followLinks, isInside } from './fileAccess';

const FILES_AT_ONCE = 32;
const LONGEST_BLOCK_MS = 5;

/** Lists, reads and edits notes for the pages, many in one call. */
export function serveNotes(
  checked: CheckPath,
  desktop: Pick<Desktop, 'send'>,
  toSystemTrash?: (path: string) => Promise<void>,
): void {
  /** Edits follow each other, so that none slips between another's look at a note and its write. */
  const enqueue = oneAtATime();

  /** Does the step for each entry at its real path; what goes wrong fails that entry alone. */
  async function forEach<Entry extends { path: string }, Outcome>(
    entries: Entry[],
    within: string | undefined,
    step: (entry: Entry) => Promise<Outcome>,
  ): Promise<(Outcome | NoteFailure)[]> {
    const root = within && (await checked(within, 'parent'));
    const attempt = async (entry: Entry) => {
      if (process.platform === 'win32' && !isWindowsPath(entry.path)) throw refusedName();
      if (root && !isInside(await followLinks(resolve(entry.path)), root)) {
        return fail('outside', 'outside the notes folder');
      }
      return step({ ...entry, path: await checked(entry.path) });
    };
    const outcomes: (Outcome | NoteFailure)[] = [];
    for (let from = 0; from < entries.length; from += FILES_AT_ONCE) {
      const group = entries.slice(from, from + FILES_AT_ONCE);
      outcomes.push(...(await Promise.all(group.map((entry) => attempt(entry).catch(toFailure)))));
    }
    return outcomes;
  }

  /** The name stays as it was given: following links would give it the letter case of its twin. */
  async function checkedTarget(path: string): Promise<string> {
    await checked(path);
    return join(await checked(dirname(path), 'parent'), basename(path));
  }

  async function editAll(edits: NoteEdit[], within?: string): Promise<NoteEdited[]> {
    const folders = new Set<string>();
    const paths = new Set<string>();
    const outcomes = await forEach(edits, within, async (edit) => {
      // Where letter case does not count, two names may be one file.
      const name = foldName(edit.path);
      if (paths.has(name)) return undefined;
      paths.add(name);
      if (within && edit.text !== null) await makeFolder(dirname(edit.path));
      const moveTo = edit.moveTo && (await checkedTarget(edit.moveTo));
      const outcome = await editNote({ ...edit, moveTo });
      if ('size' in outcome) folders.add(dirname(edit.path)).add(dirname(moveTo ?? edit.path));
      return outcome;
    });
    await Promise.all([...folders].map(flushFolder));
    const deferred = edits.filter((_, index) => !outcomes[index]);
    const later = deferred.length > 0 ? await editAll(deferred, within) : [];
    return outcomes.map((outcome) => outcome ?? (later.shift() as NoteEdited));
  }

  // A listing made during a rename could lack the note under both of its names.
  handle('notes-list', ({ folder, pictures }) => {
    const isWanted = pictures ? isPictureName : isNoteName;
    return enqueue(async () => listFiles(await checked(folder, 'parent'), isWanted));
  });
  handle('notes-respell', ({ folder, paths }) =>
    respell(paths, (below) =>
      checked(join(folder, below), 'parent')
        .then((path) => readdir(path))
        .catch(() => []),
    ),
  );
  handle('notes-read', ({ paths, within }) =>
    forEach(
      paths.map((path) => ({ path })),
      within,
      ({ path }) => readNote(path),
    ),
  );
  handle('notes-edit', ({ edits, within }, from) =>
    guarded(from, () => enqueue(() => editAll(edits, within))),
  );
  handle('notes-trash', async ({ path }, from) => {
    if (!toSystemTrash) return false;
    if (!(await stat(await checked(path))).isFile()) throw new Error(`not a note: ${path}`);
    await guarded(from, () => enqueue(async () => toSystemTrash(await checked(path))));
    return true;
  });
  on('notes-mutated', (mutations, from) => desktop.send('notes-mutated', mutations, from));
}

/**
 * Links are not followed; what cannot be read is passed over. The sync lists all notes every two
 * minutes. So their stamps are read here: to hand thousands of files to Node's threads costs four
 * times as much.
 */
async function listFiles(
  folder: string,
  isWanted: (name: string) => boolean,
  prefix = '',
): Promise<ListedNote[]> {
  const entries = await readdir(folder, { withFileTypes: true }).catch(() => []);
  const shown = entries.filter(({ name }) => !name.startsWith('.'));
  const listed: ListedNote[] = [];
  let resumedAt = performance.now();
  for (const { name } of shown.filter((entry) => entry.isFile() && isWanted(entry.name))) {
    const stamp = stampNow(join(folder, name));
    if (stamp) listed.push({ relativePath: prefix + name, ...stamp });
    // On a slow disk the windows' calls come in between.
    if (performance.now() - resumedAt < LONGEST_BLOCK_MS) continue;
    await nextTurn();
    resumedAt = performance.now();
  }
  for (const { name } of shown.filter((entry) => entry.isDirectory())) {
    listed.push(...(await listFiles(join(folder, name), isWanted, `${prefix}${name}/`)));
  }
  return listed;
}

function stampNow(path: string): NoteStamp | undefined {
  try {
    return stampOf(statSync(path));
  } catch {
    // Ignored: it was removed since its folder was read, or may not be read.
    return undefined;
  }
}

async function readNote(path: string): Promise<NoteRead> {
  const file = await open(path);
  try {
    // The stamp is taken first: a change in between then shows at the next look.
    return { ...stampOf(await file.stat()), text: decodeAnyText(await file.readFile()) };
  } finally {
    await file.close();
  }
}

async function editNote({ path, text, moveTo, expected, modified }: NoteEdit): Promise<NoteEdited> {
  const old = expected !== undefined || text !== null ? await bytesAt(path) : null;
  if (expected !== undefined && !holdsText(old, expected)) {
    return fail('changed', 'the note was changed meanwhile');
  }
  if (text !== null) {
    if (old && (!isUtf8(old) || isDamagedText(old.toString()))) {
      if (holdsText(old, text)) return stampOf(await stat(path));
      await backUp(path, old);
    }
    return writeNote(path, text, modified);
  }
  const stamp = stampOf(await stat(path));
  if (!moveTo) await rm(path);
  else if (await isTaken(moveTo, path)) return fail('taken', 'the name is taken');
  else await moveNote(path, moveTo);
  return stamp;
}

/** Null when there is no such file. One that cannot be read is never written over. */
async function bytesAt(path: string): Promise<Buffer | null> {
  return readFile(path).catch((error) => {
    if (toFailure(error).failure === 'missing') return null;
    throw error;
  });
}

function holdsText(bytes: Buffer | null, text: string | null): boolean {
  if (bytes === null || text === null) return bytes === text;
  try {
    return decodeAnyText(bytes) === text;
  } catch {
    return false;
  }
}

/** The encoding was a guess, or the text damaged, so the bytes stay beside the note, as "Grace.md.bak". */
async function backUp(path: string, bytes: Buffer): Promise<void> {
  for (let number = 1; ; number += 1) {
    const copy = number === 1 ? `${path}.bak` : `${path}.${number}.bak`;
    const found = await bytesAt(copy);
    if (found && !found.equals(bytes)) continue;
    await writeNote(copy, bytes);
    return flushFolder(dirname(copy));
  }
}

/** Where letter case does not count, a note is found under its own new name. */
async function isTaken(target: string, source: string): Promise<boolean> {
  if (!(await lstat(target).catch(() => null))) return false;
  if (foldName(target) !== foldName(source)) return true;
  return (await readdir(dirname(target))).includes(basename(target));
}

/** The temporary file is hidden, and its name is short however long the note's is. */
async function writeNote(
  path: string,
  content: string | Buffer,
  modified?: number,
): Promise<NoteStamp> {
  const hidden = join(dirname(path), `.${createHash('sha1').update(path).digest('hex')}`);
  try {
    await writeTemporary(hidden, content);
    if (modified) {
      // Ignored: a disk that refuses the date still has the note.
      await utimes(`${hidden}.tmp`, new Date(), new Date(modified)).catch(() => {});
    }
    const stamp = stampOf(await stat(`${hidden}.tmp`));
    await moveFile(`${hidden}.tmp`, path);
    return stamp;
  } catch (error) {
    await rm(`${hidden}.tmp`, { force: true });
    throw error;
  }
}

async function moveNote(from: string, to: string): Promise<void> {
  await makeFolder(dirname(to));
  await moveFile(from, to).catch(async (error: NodeJS.ErrnoException) => {
    // A folder the user chose may lie on another disk than the trash.
    if (error.code !== 'EXDEV') throw error;
    await cp(from, to, { preserveTimestamps: true });
    await rm(from);
  });
}

function stampOf({ size, mtimeMs }: { size: number; mtimeMs: number }): NoteStamp {
  return { size, modified: mtimeMs };
}

/** A colon would hide the note in another file, and other names end in errors that say nothing. */
export function isWindowsPath(path: string): boolean {
  const parts = path.replace(/^[a-z]:/i, '').split(/[/\\]/);
  return parts.every(isPortableName);
}

function refusedName(): NodeJS.ErrnoException {
  return Object.assign(new Error('this disk takes no such name'), { code: 'ENAMETOOLONG' });
}

export function toFailure(error: NodeJS.ErrnoException): NoteFailure {
  const { code = '', message, syscall, path = '' } = error;
  if (['ENOENT', 'ENOTDIR'].includes(code)) return fail('missing', message);
  // A file may also stand where the note's folder would have to be.
  if (['ENAMETOOLONG', 'EINVAL', 'EEXIST'].includes(code))
    return fail('name', refusedName().message);
  // Notes are written under another name, so only a read opens one.
  const isRead = syscall === 'open' && !path.endsWith('.tmp');
  return fail('error', (!isRead && diskFault(error)) || message);
}

function fail(failure: NoteFailure['failure'], message: string): NoteFailure {
  return { failure, message };
}
