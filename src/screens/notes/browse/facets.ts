/*
 * Sorts notes into facets and filters them by the keys chosen there. buildFacets maps each key to
 * a set of note paths, matchingNotes tests a note's path against those sets, and toggleKey makes
 * the next selection. The functions keep no state and leave their arguments unchanged.
 */
import type { BibleBacklinkIndex } from '@contract/notes';
import type { NoteFile } from '@/store/notes/noteNames';
import { NOTE_BOOK_NAMES } from '@/store/noteText/noteBookNames';

export const FACET_NAMES = ['books', 'topics', 'folders'] as const;
export type FacetName = (typeof FACET_NAMES)[number];

/** The paths of the notes under each key, the keys in the order of their chips. */
export type Facet = Map<string, Set<string>>;
export type Facets = Record<FacetName, Facet>;
export type Selection = Record<FacetName, readonly string[]>;
export type TagsIndex = ReadonlyMap<string, Iterable<string>>;

export const NO_SELECTION: Selection = { books: [], topics: [], folders: [] };

export function buildFacets(
  files: readonly NoteFile[],
  backlinksIndex: BibleBacklinkIndex,
  tagsIndex: TagsIndex,
): Facets {
  const books: Facet = new Map();
  for (const [key, entries] of Object.entries(backlinksIndex)) {
    // Takes the number off the end alone: "1 Samuel 3" becomes "1 Samuel", with its leading 1
    // kept.
    const book = key.replace(/\s+\d+$/, '');
    // The sets drop duplicates, so a note that links to chapters 3 and 5 of a book counts once.
    for (const { notePath } of entries) if (notePath) add(books, book, notePath);
  }
  const folders: Facet = new Map();
  for (const { folder, fullPath } of files) add(folders, folder || '(root)', fullPath);
  const topics = [...tagsIndex].map(([tag, paths]) => [tag, new Set(paths)] as const);

  return {
    books: new Map([...books].sort(([a], [b]) => rank(a) - rank(b) || a.localeCompare(b))),
    topics: new Map(topics.sort(([, a], [, b]) => b.size - a.size)),
    folders: new Map([...folders].sort(([a], [b]) => a.localeCompare(b))),
  };
}

/** A note needs any one of a facet's chosen keys, in every facet that has a choice. Newest first. */
export function matchingNotes(files: readonly NoteFile[], facets: Facets, selection: Selection) {
  // The lookup may find nothing when a chosen key is gone from rebuilt facets; that key then
  // matches no note.
  const passes = (path: string, name: FacetName) =>
    selection[name].length === 0 || selection[name].some((key) => facets[name].get(key)?.has(path));
  // filter returns a new array, so sorting it leaves the caller's list in its order. With times 1
  // and 2 the comparison gives 1, which puts the newer note first.
  return files
    .filter(({ fullPath }) => FACET_NAMES.every((name) => passes(fullPath, name)))
    .sort((a, b) => Number(a.modified < b.modified) - Number(a.modified > b.modified));
}

export function toggleKey(selection: Selection, name: FacetName, key: string): Selection {
  const keys = selection[name];
  return {
    ...selection,
    [name]: keys.includes(key) ? keys.filter((it) => it !== key) : [...keys, key],
  };
}

function add(facet: Facet, key: string, path: string): void {
  facet.set(key, (facet.get(key) ?? new Set<string>()).add(path));
}

/**
 * A name missing from the list ranks after all known books, and such names are then ordered
 * alphabetically.
 */
function rank(book: string): number {
  const at = NOTE_BOOK_NAMES.indexOf(book);
  return at < 0 ? NOTE_BOOK_NAMES.length : at;
}
