import type { BacklinkEntry, BibleBacklinkIndex } from '@contract/notes';
import { runGeneratorSync, type Steps } from '@/utils/slices';
import { noteTitleFromPath } from '../notes/noteNames';
import { readWikiLinks } from './noteLinks';
import type { NoteRef } from './noteRefs';

export type Backlink = Pick<BacklinkEntry, 'notePath' | 'noteTitle'>;

type IndexedNote = { fullPath: string; title?: string };
type TextOf = (fullPath: string) => string;

/** The last verse of a citation that goes on in the next chapter. */
export const END_OF_CHAPTER = 999;
// A slip of the finger must not fill the index.
const MOST_CHAPTERS = 200;
const LAST_VERSE = 200;

/** Adds one note a step to a new index, or to the given one. */
export function* bibleBacklinksBuilder(
  notes: readonly IndexedNote[],
  textOf: TextOf,
  index: BibleBacklinkIndex = {},
): Steps<BibleBacklinkIndex> {
  for (const { fullPath, title } of notes) {
    const note = { noteTitle: title || noteTitleFromPath(fullPath), notePath: fullPath };
    const refs = readWikiLinks(textOf(fullPath)).flatMap((it) => ('refs' in it ? it.refs : []));
    for (const { key, ...verses } of refs.flatMap(chapterByChapter)) {
      index[key] ??= [];
      index[key].push({ ...verses, ...note });
    }
    yield;
  }
  return index;
}

export function buildBibleBacklinks(notes: readonly IndexedNote[], textOf: TextOf) {
  return runGeneratorSync(bibleBacklinksBuilder(notes, textOf));
}

function chapterByChapter({ book, chapter, verse, endChapter = chapter, endVerse }: NoteRef) {
  if (endChapter <= chapter) {
    const verseEnd = verse && endVerse && endVerse > verse ? endVerse : null;
    return [{ key: `${book} ${chapter}`, verse, verseEnd }];
  }
  return Array.from({ length: Math.min(endChapter - chapter + 1, MOST_CHAPTERS) }, (_, step) => {
    const key = `${book} ${chapter + step}`;
    if (verse === null) return { key, verse, verseEnd: null };
    const verseEnd = (chapter + step === endChapter && endVerse) || END_OF_CHAPTER;
    return { key, verse: step === 0 ? verse : 1, verseEnd };
  });
}

/** A new index, with new lists, of the notes that are kept. */
export function onlyNotes(index: BibleBacklinkIndex, isKept: (notePath: string) => boolean) {
  const kept: BibleBacklinkIndex = {};
  for (const [key, all] of Object.entries(index)) {
    const entries = all.filter(({ notePath }) => isKept(notePath));
    if (entries.length > 0) kept[key] = entries;
  }
  return kept;
}

/** The notes that cite the chapter as a whole. */
export function chapterBacklinks(
  index: BibleBacklinkIndex,
  book: string,
  chapter: number | string,
): Backlink[] {
  return notesOf(index[`${book} ${chapter}`]?.filter(({ verse }) => verse === null) ?? []);
}

/** By verse of the chapter, the notes that cite it. */
export function verseBacklinks(
  index: BibleBacklinkIndex,
  book: string,
  chapter: number | string,
): Record<number, Backlink[]> {
  const citing = new Map<number, BacklinkEntry[]>();
  for (const entry of index[`${book} ${chapter}`] ?? []) {
    if (entry.verse === null) continue;
    const last = Math.min(entry.verseEnd ?? entry.verse, LAST_VERSE);
    for (let verse = entry.verse; verse <= last; verse += 1) {
      if (!citing.has(verse)) citing.set(verse, []);
      citing.get(verse)?.push(entry);
    }
  }
  return Object.fromEntries([...citing].map(([verse, entries]) => [verse, notesOf(entries)]));
}

function notesOf(entries: BacklinkEntry[]): Backlink[] {
  const titles = new Map(entries.map(({ notePath, noteTitle }) => [notePath, noteTitle]));
  return [...titles]
    .map(([notePath, noteTitle]) => ({ notePath, noteTitle }))
    .sort((a, b) => a.noteTitle.localeCompare(b.noteTitle));
}
