/** Which note a link means, in our own notes and in those that other programs have written. */
import { addToGroup } from '@core/groupBy';
import { sanitizeNoteTitle } from '../notes/noteNames';
import { findNoteAliases } from './noteLinks';

interface LinkedNote {
  title: string;
  /** Below the notes folder, its parts joined by "/". */
  folder?: string;
  /** Once it has been read. */
  content?: string;
}

/** A link names a note when their titles have one key. A file name holds no ":" and no "?". */
export function noteTitleKey(title: string): string {
  return (sanitizeNoteTitle(title) || title).toLowerCase();
}

/**
 * All that "Grace#Outline|see there" may name, the whole text first: a title can hold a "#". In a
 * table the "|" has a backslash.
 */
function namesIn(link: string): string[] {
  const unlabelled = link.replace(/\s*\\?\|.*/s, '');
  const beforeHeading = [...unlabelled.matchAll(/\s*#/g)].map((it) =>
    unlabelled.slice(0, it.index),
  );
  return [link, unlabelled, ...beforeHeading.reverse()];
}

/** The title of the note that a link without one makes; empty for a heading of the note itself. */
export function titleInLink(link: string): string {
  return namesIn(link).at(-1) ?? '';
}

/** "Law" in "Grace#Outline#Law|see there", which leads to the note, or to a heading of its own. */
export function headingInLink(link: string, note?: LinkedNote | null): string {
  const name = (note && findLinkedNote([note], link)?.name) ?? titleInLink(link);
  const [, heading = ''] = /.*#(.*)/s.exec(link.slice(name.length).replace(/\\?\|.*/s, '')) ?? [];
  return heading.trim();
}

/** The keys of all titles that the link may name, in whichever list. */
export function keysInLink(link: string): string[] {
  return namesIn(link).flatMap((name) => {
    const path = name.replace(/\.md$/i, '');
    return [name, path, path.slice(path.lastIndexOf('/') + 1)].map(noteTitleKey);
  });
}

/** The note's title and the other names that its text gives it. */
export function keysOfNote({ title, content = '' }: LinkedNote): string[] {
  return [title, ...findNoteAliases(content)].map(noteTitleKey);
}

/** What follows the "|", or all that was typed. */
export function labelOfLink(link: string): string {
  return link.slice(link.indexOf('|') + 1).trim() || link;
}

const indexes = new WeakMap<object, Map<string, LinkedNote[]>>();

/** By its other names only where no note has them as its title. */
function notesByTitle<Note extends LinkedNote>(notes: readonly Note[]): Map<string, Note[]> {
  let index = indexes.get(notes);
  if (!index) {
    index = new Map();
    for (const note of notes) {
      const key = noteTitleKey(note.title);
      addToGroup(index, key, note);
    }
    for (const note of notes)
      for (const key of keysOfNote(note)) if (!index.has(key)) index.set(key, [note]);
    indexes.set(notes, index);
  }
  return index as Map<string, Note[]>;
}

/**
 * The note, and the part of the link that names it. `from` is the folder of the note with the link. The
 * list must not be changed in place.
 */
export function findLinkedNote<Note extends LinkedNote>(
  notes: readonly Note[],
  link: string,
  from?: string,
): { note: Note; name: string } | null {
  const index = notesByTitle(notes);
  for (const name of namesIn(link)) {
    const path = name.replace(/\.md$/i, '');
    const note =
      findByPath(index, path) ??
      closest(index.get(noteTitleKey(name)), from) ??
      closest(index.get(noteTitleKey(path)), from);
    if (note) return { note, name };
  }
  return null;
}

export function findNoteByTitle<Note extends LinkedNote>(
  notes: readonly Note[],
  link: string,
  from?: string,
): Note | null {
  return findLinkedNote(notes, link, from)?.note ?? null;
}

/** Each folder may have its "Outline": a link means the one beside it, or else the next one above. */
function closest<Note extends LinkedNote>(alike: Note[] = [], from?: string): Note | undefined {
  if (from === undefined || alike.length < 2) return alike[0];
  const depthOf = ({ folder = '' }: Note) => folder.length;
  const above = alike.filter(({ folder }) => !folder || `${from}/`.startsWith(`${folder}/`));
  return above.sort((one, other) => depthOf(other) - depthOf(one))[0] ?? alike[0];
}

/**
 * "Romans/Outline" also finds a note whose folders were brought in below another one. A "/" at the
 * start tells the address of a file, and that still finds a note which lies elsewhere now.
 */
function findByPath<Note extends LinkedNote>(index: Map<string, Note[]>, path: string) {
  const slash = path.lastIndexOf('/');
  if (slash < 0) return undefined;
  const alike = index.get(noteTitleKey(path.slice(slash + 1))) ?? [];
  const isAddress = path.startsWith('/');
  const wanted = `/${path.slice(isAddress ? 1 : 0, Math.max(slash, 1))}`.toLowerCase();
  const folderOf = ({ folder = '' }: LinkedNote) => `/${folder}`.toLowerCase();
  return (
    alike.find((note) => folderOf(note) === wanted) ??
    alike.find((note) => folderOf(note).endsWith(wanted)) ??
    (isAddress ? alike[0] : undefined)
  );
}
