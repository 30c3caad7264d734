/*
 * Keeps notes in an IndexedDB database and mirrors them in a map, from which reads, lists and
 * respellings are answered. Reads and edits wait for one shared load, and an edit changes the map
 * before the database. A failed read or edit comes back as a value in the place of its own entry,
 * not as a rejection.
 */
import type { NoteEdit, NoteEdited, NoteFailure, NoteStamp } from '@contract/notes';
import { respell } from '@core/text/letterCase';
import type { IDBPDatabase } from 'idb';
import { MOBILE_ROOT, type NoteFile, toNoteFile, toSyncPath } from './noteNames';
import type { NoteStorage } from './noteStorage';

export type NoteRecord = NoteFile & { content: string };
export type NotesDatabase = IDBPDatabase<{ notes: { key: string; value: NoteRecord } }>;

const MISSING: NoteFailure = { failure: 'missing', message: 'note not found' };
const CHANGED: NoteFailure = { failure: 'changed', message: 'the note was changed meanwhile' };

export async function openNotesDatabase(): Promise<NotesDatabase> {
  const { openDB } = await import('idb');
  return openDB('qm-notes', 1, {
    // The key comes from the record itself, so `put` is given none, while the map is keyed by the
    // path. Both must be the same string, or a note would change its key at the next load.
    upgrade: (database) => void database.createObjectStore('notes', { keyPath: 'fullPath' }),
  });
}

/** Outside the desktop host: the notes lie in the page's database, and all of them in memory. */
export function dbNoteStore(): NoteStorage {
  const notes = new Map<string, NoteRecord>();
  let opened: Promise<NotesDatabase> | undefined;
  let loaded: Promise<void> | undefined;

  function database(): Promise<NotesDatabase> {
    // The promise is kept, not the result, so calls that overlap share one connection.
    opened ??= openNotesDatabase();
    return opened;
  }

  function load(): Promise<void> {
    // Reads everything again at each call, and later steps wait for the newest load. The map is
    // emptied only once the records have arrived.
    loaded = database().then(async (opened) => {
      const records = await opened.getAll('notes');
      notes.clear();
      for (const record of records) notes.set(record.fullPath, record);
    });
    return loaded;
  }

  /** A note that is not loaded yet must not pass for one that is not there. */
  async function whenLoaded<Asked, Outcome>(
    asked: Asked[],
    step: (entry: Asked) => Outcome | Promise<Outcome>,
  ): Promise<(Outcome | NoteFailure)[]> {
    const fail = ({ message }: Error): NoteFailure => ({ failure: 'error', message });
    const ready = loaded ?? load();
    return Promise.all(asked.map((entry) => ready.then(() => step(entry)).catch(fail)));
  }

  async function edit({ path, text, moveTo, expected, modified }: NoteEdit): Promise<NoteEdited> {
    const old = notes.get(path);
    // A missing note counts as null and an empty one as '', so `expected: null` fails on an empty
    // note that exists. Nothing is awaited between this check and the change of the map, so no
    // other edit can slip in between.
    if (expected !== undefined && expected !== (old?.content ?? null)) return CHANGED;
    if (text !== null && (old || expected === null)) return put(path, text, modified);
    // Also reached by a text for an unknown path without `expected: null`: a plain write does not
    // create a note.
    if (!old) return MISSING;
    if (moveTo && notes.has(moveTo)) return { failure: 'taken', message: 'the name is taken' };
    notes.delete(path);
    // The new record is stored before the old one is deleted, so a failure in between leaves two
    // records in the database rather than none.
    if (moveTo) await put(moveTo, old.content);
    await (await database()).delete('notes', path);
    return stampOf(old);
  }

  async function put(path: string, content: string, modified = Date.now()): Promise<NoteStamp> {
    // The size counts UTF-16 units, not bytes: "é" as one character is 1.
    const stamp = { size: content.length, modified };
    const relativePath = toSyncPath(path, MOBILE_ROOT);
    const record = { ...toNoteFile(MOBILE_ROOT, { relativePath, ...stamp }), content };
    notes.set(path, record);
    await (await database()).put('notes', record);
    return stamp;
  }

  return {
    root: MOBILE_ROOT,
    trashFolder: null,
    load,
    async clear() {
      notes.clear();
      const clearing = database().then((opened) => opened.clear('notes'));
      return clearing.then(
        () => true,
        () => false,
      );
    },
    makeFolder: async () => true,
    async list() {
      await (loaded ?? load()).catch((error) => console.error('listNotes failed:', error));
      return [...notes.values()].map((note) => ({
        relativePath: note.relativePath,
        ...stampOf(note),
      }));
    },
    async respell(folder, paths) {
      // Ignored: the caller of `load` has met it.
      await (loaded ?? load()).catch(() => {});
      // With exactly one slash at the end, "a" does not match notes in "ab".
      const top = folder.replace(/\/?$/, '/');
      return respell(paths, (below) =>
        [...notes.keys()]
          .filter((path) => path.startsWith(top + below))
          .map((path) => path.slice(top.length + below.length).replace(/\/.*/s, '')),
      );
    },
    read: (paths) =>
      whenLoaded(paths, (path) => {
        const note = notes.get(path);
        return note ? { ...stampOf(note), text: note.content } : MISSING;
      }),
    edit: (edits) => whenLoaded(edits, edit),
  };
}

function stampOf({ size, modified }: NoteRecord): NoteStamp {
  return { size, modified: Date.parse(modified) };
}
