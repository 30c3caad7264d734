/** What the notes link to. A note is scanned once: as long as it is unchanged, it is one object. */
import type { NoteWithText } from '@/store/notes/noteTexts';
import {
  findNoteByTitle,
  keysInLink,
  keysOfNote,
  noteTitleKey,
  titleInLink,
} from '@/store/noteText/findNote';
import {
  findFileLinks,
  findNoteTags,
  type NoteLink,
  readWikiLinks,
} from '@/store/noteText/noteLinks';
import type { Steps } from '@/utils/slices';

interface Scan {
  links: NoteLink[];
  tags: string[];
  /** The keys of the titles that it may link to. */
  titles: Set<string>;
}

export interface Mention {
  source: NoteWithText;
  /** From 1. */
  line: number;
  context: string;
}

const scans = new WeakMap<NoteWithText, Scan>();

export function scanOf(note: NoteWithText): Scan {
  let scan = scans.get(note);
  if (!scan) {
    const { content, folder } = note;
    const links = [...readWikiLinks(content), ...findFileLinks(content, folder)];
    const tags = findNoteTags(content).map(({ tag }) => tag);
    const titles = links.flatMap((link) => (link.kind === 'note' ? keysInLink(link.title) : []));
    scan = { links, tags, titles: new Set(titles) };
    scans.set(note, scan);
  }
  return scan;
}

export function* scanNotes(notes: readonly NoteWithText[]): Steps<void> {
  for (const note of notes) {
    scanOf(note);
    yield;
  }
}

/** The paths under each tag, the most used tag first. */
export function noteTagSets(notes: readonly NoteWithText[]): Map<string, Set<string>> {
  const sets = new Map<string, Set<string>>();
  for (const note of notes) {
    for (const tag of scanOf(note).tags)
      sets.set(tag, (sets.get(tag) ?? new Set<string>()).add(note.fullPath));
  }
  return new Map(
    [...sets].sort(([a, some], [b, others]) => others.size - some.size || a.localeCompare(b)),
  );
}

/** One for each line that links to the title. */
export function mentionsOf(title: string, notes: readonly NoteWithText[]): Mention[] {
  const key = noteTitleKey(title);
  const keyOf = (link: string) =>
    noteTitleKey(findNoteByTitle(notes, link)?.title ?? titleInLink(link));
  const named = notes.filter((note) => noteTitleKey(note.title) === key);
  const names = [key, ...named.flatMap(keysOfNote)];
  const mayLink = notes.filter((note) => names.some((name) => scanOf(note).titles.has(name)));
  return mayLink.flatMap((source) => {
    const lines = scanOf(source)
      .links.filter((link) => link.kind === 'note' && keyOf(link.title) === key)
      .map(({ index }) => lineAt(source.content, index));
    const distinct = new Map(lines.map(({ line, text }) => [line, text]));
    const inOrder = [...distinct].sort(([a], [b]) => a - b);
    return inOrder.map(([line, context]) => ({ source, line, context }));
  });
}

/** The line that holds the offset, trimmed, and its number from 1. */
export function lineAt(content: string, offset: number): { line: number; text: string } {
  const before = content.slice(0, offset).split('\n');
  const end = content.indexOf('\n', offset);
  return {
    line: before.length,
    text: (before.at(-1) + content.slice(offset, end < 0 ? undefined : end)).trim(),
  };
}
