/*
 * Finds the notes that link a passage, through an index whose keys are a book and a chapter, such
 * as "John 3". `readLinkedWriting` builds such an index together with the place where each entry
 * opens; `notesOnVerse` and `notesOnBook` pick entries out of one and add the chapter, which
 * `linkedPassage` needs to word the passage.
 */
import type { ScreenTarget } from '@contract/navigation';
import type { BacklinkEntry, BibleBacklinkIndex } from '@contract/notes';
import { refLabel } from '@/scripture/verseRef';
import { SOURCE_NAMES, sourceDocuments } from '@/shared/search/tags/sources';
import { buildBibleBacklinks, END_OF_CHAPTER } from '@/store/noteText/backlinkIndex';
import type { Verse } from './verseTab';

export interface LinkedNote extends BacklinkEntry {
  chapter: number;
}

interface LinkedWriting {
  index: BibleBacklinkIndex;
  /** By the `notePath` in the index. */
  targets: Map<string, ScreenTarget>;
}

/** What links a passage outside the notes folder: notes in the margin and in books, and My Study. */
export async function readLinkedWriting(): Promise<LinkedWriting> {
  const all = await sourceDocuments({ notes: false });
  // A text without "[[" holds no link, so it is dropped before the index is built.
  const linking = all.filter(({ text }) => text.includes('[['));
  const texts = new Map(linking.map(({ id, text }) => [id, text]));
  const notes = linking.map(({ id, ref, source }) => {
    return { fullPath: id, title: `${ref} · ${SOURCE_NAMES[source]}` };
  });
  return {
    index: buildBibleBacklinks(notes, (id) => texts.get(id) ?? ''),
    targets: new Map(linking.map(({ id, nav }) => [id, nav])),
  };
}

/** Each note once. One about the whole chapter is not one about the verse. */
export function notesOnVerse(
  index: BibleBacklinkIndex,
  { book, chapter, verse }: Verse,
): LinkedNote[] {
  const notes = new Map<string, LinkedNote>();
  for (const entry of index[`${book} ${chapter}`] ?? []) {
    const { verse: first, verseEnd, notePath } = entry;
    // Without an end an entry covers its first verse alone. 16 to 18 holds 17, but not 19.
    const isCited = first !== null && first <= verse && verse <= (verseEnd ?? first);
    if (isCited && !notes.has(notePath)) notes.set(notePath, { ...entry, chapter });
  }
  return [...notes.values()];
}

/** One for each note and passage, in the order of the book. */
export function notesOnBook(index: BibleBacklinkIndex, book: string): LinkedNote[] {
  const notes = new Map<string, LinkedNote>();
  for (const [key, entries] of Object.entries(index)) {
    // The last number is the chapter and all before it the name: "1 John 3" gives "1 John" and
    // "3", so it is passed over for "John". A key of another form gives no name and is passed over
    // too.
    const [, name, chapter] = /^(.+) (\d+)$/.exec(key) ?? [];
    if (name !== book) continue;
    for (const entry of entries) {
      // The end is not part of the identity. A note that links both 16-18 and 16 is listed once,
      // with the end of whichever entry came first.
      const identity = `${chapter}:${entry.verse} ${entry.notePath}`;
      if (!notes.has(identity)) notes.set(identity, { ...entry, chapter: Number(chapter) });
    }
  }
  // A note on the whole chapter counts as verse 0, and so stands before those on its verses.
  return [...notes.values()].sort(
    (a, b) => a.chapter - b.chapter || (a.verse ?? 0) - (b.verse ?? 0),
  );
}

export function linkedPassage(book: string, { chapter, verse, verseEnd }: LinkedNote): string {
  const place = refLabel({ book, chapter, verse });
  if (!verse || !verseEnd || verseEnd === verse) return place;
  return verseEnd === END_OF_CHAPTER
    ? `${place} to the end of the chapter`
    : `${place}-${verseEnd}`;
}
