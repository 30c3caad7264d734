/*
 * Turns the entries of the Scofield module into sections in which the notes on a verse share one
 * heading. Entries are split into single notes, copies are dropped, and the rest are moved to the
 * verses whose words they explain, then sorted and grouped by verse. Copies must go before the
 * move, since they are told by where they stood in the source.
 */
import type { BookInfo } from '@core/bible/books';
import type { VerseCounts } from '@core/bible/text';
import { groupBy } from '@core/groupBy';
import type { Folder } from '../../step';
import { type Block, runsOf, type Section } from '../book';
import { sectionsOf, verseHeading } from './comments';
import { wordsOf } from './entries';
import { chaptersOf, type ModuleEntry, readModule, textOf } from './moduleEntries';

/**
 * May be asked for a place that doesn't exist: a note at 1:1 that doesn't match there or in
 * chapter 2 is tried in chapter 0.
 */
type VersesOf = (place: { book: BookInfo; chapter: number; first: number; last: number }) => string;

export function scofieldSections(
  module: Folder,
  counts: VerseCounts,
  { versesOf }: { versesOf: VersesOf },
): Section[] {
  function explainsVerse({ book, blocks }: ModuleEntry, chapter: number, verse: number): boolean {
    const lead = leadOf(blocks[0]);
    const words = wordsOf(versesOf({ book, chapter, first: verse, last: verse }));
    return lead !== undefined && words.includes(wordsOf(lead));
  }
  function atItsVerse(note: ModuleEntry): ModuleEntry {
    if (note.verse === 0) return note;
    const places = STRAYED.map(([chapters, verses]) => ({
      chapter: note.chapter + chapters,
      verse: note.verse + verses,
    }));
    // The first match wins, so a note that fits its own verse stays. One at 3:5 is tried at 3:5,
    // 4:5, 2:5, 5:5, 1:5, 3:6 and 3:4. Without a match, spreading undefined changes nothing and it
    // keeps its place.
    return { ...note, ...places.find(({ chapter, verse }) => explainsVerse(note, chapter, verse)) };
  }

  /** The first verse of a chapter may have the last notes of the chapter before, too. */
  function isRepeated(note: ModuleEntry, before: ModuleEntry[] = []): boolean {
    const { book, chapter, verse } = note;
    const same = before.find((other) => wordsIn(other) === wordsIn(note));
    // A copy from another book always goes; one from the same book stays if its lead is in this
    // verse.
    return verse === 1 && !!same && !(same.book === book && explainsVerse(note, chapter, verse));
  }

  const entries = readModule(module, counts).map(notesOf);
  const notes = entries
    .flatMap((own, at) => own.filter((note) => !isRepeated(note, entries[at - 1])))
    .map(atItsVerse)
    .sort((a, b) => a.book.id - b.book.id || a.chapter - b.chapter || a.verse - b.verse);
  const verses = groupBy(notes, ({ book, chapter, verse }) => `${book.id} ${chapter}:${verse}`);
  const chapters = chaptersOf([...verses.values()].flatMap(joinNotes), (entry) => {
    const { book, chapter, verse, blocks } = entry;
    return verse === 0 ? blocks : [verseHeading(book, chapter, verse), ...joinCatchwords(blocks)];
  });
  return sectionsOf(chapters);
}

/**
 * How many chapters and verses away a note may belong, the likeliest first: the source has some under
 * the same number in another chapter.
 */
const STRAYED = [
  [0, 0],
  [1, 0],
  [-1, 0],
  [2, 0],
  [-2, 0],
  [0, 1],
  [0, -1],
] as const;

/** Each with its catchword. The book's introduction shares the entry of its first verse. */
function notesOf(entry: ModuleEntry): ModuleEntry[] {
  const notes: ModuleEntry[] = [];
  for (const block of entry.blocks) {
    const last = notes.at(-1);
    if (textOf(block).startsWith('Read first chapter of')) continue;
    // Within an introduction, only a paragraph that is wholly a catchword starts a new note, since
    // its ordinary paragraphs may also open with emphasis.
    const isStart = isCatchword(block) || (last?.verse !== 0 && leadOf(block) !== undefined);
    if (last && !isStart) last.blocks.push(block);
    else notes.push({ ...entry, verse: block.type === 'h2' ? 0 : entry.verse, blocks: [block] });
  }
  return notes;
}

function joinNotes(notes: ModuleEntry[]): ModuleEntry[] {
  const blocks = notes.flatMap((note) => note.blocks);
  // An empty group gives an empty list, with no need to test for a first note.
  return notes.slice(0, 1).map((first) => ({ ...first, blocks }));
}

function wordsIn({ blocks }: ModuleEntry): string {
  return wordsOf(blocks.map(textOf).join(' '));
}

/** The words that a note explains. */
function leadOf(block: Block | undefined): string | undefined {
  const [first] = block?.type === 'p' ? runsOf(block.text) : [];
  return first?.em && /[a-z]/i.test(first.text) && !/^\(?See /.test(first.text)
    ? first.text
    : undefined;
}

function isCatchword(block: Block): boolean {
  return (
    block.type === 'p' &&
    runsOf(block.text).every(({ em }) => em) &&
    !textOf(block).includes('See on ')
  );
}

function joinCatchwords(blocks: Block[]): Block[] {
  const joined: Block[] = [];
  for (const block of blocks) {
    const last = joined.at(-1);
    // The dash has no emphasis, so the joined paragraph is no longer a catchword, and a third
    // paragraph stays separate.
    if (block.type === 'p' && last?.type === 'p' && isCatchword(last))
      last.text = [...runsOf(last.text), { text: '—' }, ...runsOf(block.text)];
    else joined.push(block);
  }
  return joined;
}
