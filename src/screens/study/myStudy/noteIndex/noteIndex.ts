/*
 * Builds the entries of the note index, and works out from them the tag counts, the notes that
 * pass a filter and the item that a study sheet keeps. Short notes from three sources are reported
 * first; the note files are then read and sorted in among them. The generators yield after each
 * note, so that the sliced runner can pause between notes. Entries have one shape whatever their
 * source, so filtering and counting treat them alike.
 */
import type { NoteItem } from '@contract/studySheet';
import { oncePer } from '@core/oncePer';
import { createTextMatcher, type SearchedText, searchedText } from '@core/search/textMatcher';
import { markdownExcerpt } from '@core/text/markdownExcerpt';
import { loadLibraryCatalog } from '@/shared/library/catalog';
import { stripHtml } from '@/shared/search/tags/sources';
import { extractTags } from '@/shared/search/tags/tagIndex';
import { loadNoteTexts, type NoteWithText } from '@/store/notes/noteTexts';
import { clip } from '@/store/study/plainText';
import { timeOf } from '@/utils/dates';
import { failedTo, tryTo } from '@/utils/errorReports';
import { runGeneratorSliced, type Steps, yieldToEventLoop } from '@/utils/slices';
import { markdownToText } from '../everything/snippet';
import {
  debateNotes,
  marginNotes,
  noteFileTarget,
  paragraphNotes,
  readNotes,
  type SavedNote,
} from '../savedNotes';

/**
 * The order of the keys is also the order of the panel's filter chips. A new kind needs a prefix
 * in ID_PREFIXES as well.
 */
export const NOTE_INDEX_KINDS = {
  margin: { label: 'Margin', color: '#8a5a1a', background: '#fdf4e7' },
  library: { label: 'Library', color: '#2E7D32', background: '#eef7ef' },
  dialectical: { label: 'Debate', color: '#6a1b9a', background: '#f5edfa' },
  note: { label: 'Note', color: '#1a5a8a', background: '#eaf2f8' },
} as const;

export type NoteKind = keyof typeof NOTE_INDEX_KINDS;

export interface NoteIndexEntry extends SavedNote {
  kind: NoteKind;
  id: string;
  /** Without their "#". */
  tags: string[];
  /** The beginning of the text, as a list shows it. */
  line: string;
  /** What a search looks through. */
  searched: SearchedText;
}

interface NoteFilter {
  kinds: readonly NoteKind[];
  tag: string | null;
  search: string;
}

/**
 * Keys are unique only within one kind, so the prefix keeps ids apart across kinds: a margin note
 * with the key "x:1" becomes "m:x:1". Sheet items store this id as their source, so a changed
 * prefix would no longer match them.
 */
const ID_PREFIXES = { margin: 'm', library: 'l', dialectical: 'd', note: 'n' } as const;
const LINE_LENGTH = 150;
const LONGEST_SNAPSHOT = 20_000;

/** Reports the short notes first, and resolves with the note files among them. */
export async function buildNoteIndex(
  onPartial: (entries: NoteIndexEntry[]) => void,
): Promise<NoteIndexEntry[]> {
  // Must come before the short notes are read, because the paragraph notes take their book titles
  // from the catalogue.
  await loadLibraryCatalog();
  const short = await runGeneratorSliced(shortNotes());
  onPartial(newestFirst(short));
  const files = await loadNoteTexts({ pause: yieldToEventLoop }).catch(
    failedTo('read the notes', []),
  );
  // The short notes go in again, because this result replaces the partial one instead of adding to
  // it.
  return newestFirst([...short, ...(await runGeneratorSliced(noteFiles(files)))]);
}

function* shortNotes(): Steps<NoteIndexEntry[]> {
  const entries: NoteIndexEntry[] = [];
  const sources = { margin: marginNotes, library: paragraphNotes, dialectical: debateNotes };
  for (const [kind, read] of Object.entries(sources)) {
    // Each source is read in one go, and only the making of its entries is sliced. Reading them
    // singly also ties every note to its kind.
    for (const note of readNotes(read)) {
      entries.push(toEntry(kind as NoteKind, note));
      yield;
    }
  }
  return entries;
}

function* noteFiles(notes: NoteWithText[]): Steps<NoteIndexEntry[]> {
  const entries: NoteIndexEntry[] = [];
  for (const note of notes) {
    entries.push(fileEntry(note));
    yield;
  }
  return entries;
}

/** A note that has not changed is the same object, and is not looked through again. */
const fileEntry = oncePer((note: NoteWithText): NoteIndexEntry => {
  const { fullPath, title, name, modified, content } = note;
  // The stripped text serves the search and the sheet's snapshot. The line and the tags that
  // toEntry derives from it are replaced below by ones taken from the raw content.
  const entry = toEntry('note', {
    key: fullPath,
    where: title || name || fullPath,
    text: stripHtml(content),
    time: timeOf(modified),
    open: noteFileTarget(note),
  });
  // What stands at its top has tags, too.
  return { ...entry, line: clip(markdownToText(content), LINE_LENGTH), tags: tagsIn(content) };
});

/**
 * If the tags can't be read, the note stays in the index with none.
 */
const tagsIn = (text: string) =>
  (tryTo("read the note's tags", () => extractTags(text)) ?? []).map(({ tag }) => tag);

/**
 * The place is searched together with the text, so a note can also be found by the verse or book
 * it belongs to.
 */
function toEntry(kind: NoteKind, note: SavedNote): NoteIndexEntry {
  return {
    ...note,
    kind,
    id: `${ID_PREFIXES[kind]}:${note.key}`,
    line: clip(note.text, LINE_LENGTH),
    tags: tagsIn(note.text),
    searched: searchedText(`${note.text}\n${note.where}`),
  };
}

function newestFirst(entries: NoteIndexEntry[]): NoteIndexEntry[] {
  // Sorts a copy, as the caller still needs its own array. Notes without a known time have 0 and
  // come last.
  return entries.toSorted((a, b) => b.time - a.time);
}

/** The most used first. */
export function countTags(entries: readonly NoteIndexEntry[]): [tag: string, count: number][] {
  const counts = new Map<string, number>();
  for (const tag of entries.flatMap(({ tags }) => tags))
    counts.set(tag, (counts.get(tag) ?? 0) + 1);
  // Equal counts fall back to the alphabet: hope 2, faith 1 and grace 2 come out as grace, hope,
  // faith.
  return [...counts].sort(([a, m], [b, n]) => n - m || a.localeCompare(b));
}

export function filterNotes(
  entries: readonly NoteIndexEntry[],
  { kinds, tag, search }: NoteFilter,
): readonly NoteIndexEntry[] {
  // Made once for the whole list, not once per entry. An entry must pass all three tests, but any
  // one of the chosen kinds is enough.
  const isWanted = createTextMatcher(search);
  return entries.filter(
    (entry) =>
      (kinds.length === 0 || kinds.includes(entry.kind)) &&
      (tag === null || entry.tags.includes(tag)) &&
      isWanted(entry.searched),
  );
}

/**
 * The sheet gets a copy of the text as it is now, cut to LONGEST_SNAPSHOT characters, together
 * with the target that opens the note itself.
 */
export function toSheetItem({ kind, id, where, text, open }: NoteIndexEntry): NoteItem {
  return {
    kind: 'note',
    noteKind: kind,
    sourceId: id,
    title: where || 'Note',
    snapshot: markdownExcerpt(text).slice(0, LONGEST_SNAPSHOT),
    snapshotAt: new Date().toISOString(),
    nav: open,
  };
}
