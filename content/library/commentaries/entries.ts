/** The commentaries that come as JSON: a plain text for each verse or passage. */
import { type BookInfo, findBook } from '@core/bible/books';
import type { Folder } from '../../step';
import type { Block } from '../book';
import { expandShortForms } from '../shortForms';
import { type Chapter, verseHeading } from './comments';

export interface Entry {
  book: BookInfo;
  chapter: number;
  first: number;
  last: number;
  text: string;
}

interface SourceEntry {
  book_osis: string;
  chapter: number;
  verse_range: string;
  commentary_text: string;
}

/** What sets one commentary apart. */
export interface Reading {
  blocksOf(entry: Entry): Block[];
  refile?(entry: Entry): Entry;
  chaptersPerSection?: number;
}

export function readChapters(
  source: Folder,
  name: string,
  { blocksOf, refile = (entry) => entry }: Reading,
) {
  const entries = source
    .list()
    .filter((path) => path.startsWith(`data/commentaries/${name}/`))
    .flatMap((path): SourceEntry[] => JSON.parse(source.text(path)).data)
    .map((entry) => refile(readEntry(entry)))
    .sort((a, b) => a.book.id - b.book.id || a.chapter - b.chapter || a.first - b.first);

  const chapters: Chapter[] = [];
  for (const entry of entries) {
    const [{ book, chapter: number }, last] = [entry, chapters.at(-1)];
    if (last?.book === book && last.number === number) last.blocks.push(...blocksOf(entry));
    else chapters.push({ book, number, blocks: blocksOf(entry) });
  }
  return chapters;
}

/** What went through a wrong encoding on its way here. */
const LOST_SIGNS: [RegExp, string][] = [
  [/Ã?&brvbr;?/g, 'æ'],
  [/Ã†/g, 'Æ'],
  [/Â£/g, '£'],
  [/Å“(?=[A-Z])/g, 'Œ'],
  [/Å“/g, 'œ'],
  [/(?<=Kuin)\uFFFD/g, 'ö'],
  [/(?<=\d)\uFFFD/g, '°'],
  [/\uFFFD(?=\d)/g, '£'],
  [/\uFFFD/g, ''],
];

function readEntry({ book_osis, chapter, verse_range, commentary_text }: SourceEntry): Entry {
  const book = findBook(book_osis);
  if (!book) throw new Error(`${book_osis} is no book of the Bible`);
  const [first = 1, last = first] = verse_range.split('-').map(Number);
  const text = LOST_SIGNS.reduce(
    (mended, [lost, sign]) => mended.replace(lost, sign),
    commentary_text,
  );
  return { book, chapter, first, last, text: expandShortForms(text) };
}

export function headingOf({ book, chapter, first, last }: Entry): Block {
  return verseHeading(book, chapter, first, last);
}

/** The words of the verse with which a note begins, up to its dash. */
const LEAD = /^(?![IVX\d]+\. )[^—]{1,160}?(?=--| - )/;

export function noteParagraph(line: string): Block {
  const lead = LEAD.exec(line)?.[0] ?? '';
  const rest = line.slice(lead.length).replace(/--| - /g, '—');
  return { type: 'p', text: lead ? [{ text: lead, em: true }, { text: rest }] : rest };
}

function linesOf(text: string): string[] {
  const lines = text.split('\n').map((line) => line.trim());
  // "Next: …" led to another page of the electronic edition.
  return lines.filter((line) => line && !line.startsWith('Next: '));
}

export function jamiesonBlocks(entry: Entry): Block[] {
  return [headingOf(entry), ...linesOf(entry.text).map(noteParagraph)];
}

/** A range here only reaches to the next verse that has a note. */
export function clarkeBlocks(entry: Entry): Block[] {
  // "(note)" was a link of the electronic edition, which also left a blank after references.
  const text = entry.text.replace(/ \(note\)|(?<=\d) (?=[:;,.])/g, '');
  return jamiesonBlocks({ ...entry, text, last: entry.first });
}

export function henryBlocks(entry: Entry): Block[] {
  const paragraph = (line: string): Block => ({ type: 'p', text: line.replace(/--| - /g, '—') });
  return [headingOf(entry), ...linesOf(entry.text).map(paragraph)];
}
