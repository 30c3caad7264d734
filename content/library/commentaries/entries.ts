/** The commentaries that come as JSON: a plain text for each verse or passage. */
import { type BookInfo, findBook } from '@core/bible/books';
import type { Folder } from '../../step';
import type { Block, Run } from '../book';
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
}

/** In place of what John Reynolds wrote, it has a summary in the English of our day. */
const SUMMARY = 'data/commentaries/matthew-henry/3-john.json';

export function readChapters(
  source: Folder,
  name: string,
  { blocksOf, refile = (entry) => entry }: Reading,
) {
  const entries = source
    .list()
    .filter((path) => path.startsWith(`data/commentaries/${name}/`) && path !== SUMMARY)
    .flatMap((path): SourceEntry[] => JSON.parse(source.text(path)).data)
    .map((entry) => refile(readEntry(entry)))
    .sort((a, b) => a.book.id - b.book.id || a.chapter - b.chapter || a.first - b.first);

  const chapters: Chapter[] = [];
  for (const entry of withoutRepeated(entries)) {
    const [{ book, chapter: number }, last] = [entry, chapters.at(-1)];
    if (last?.book === book && last.number === number) last.blocks.push(...blocksOf(entry));
    else chapters.push({ book, number, blocks: blocksOf(entry) });
  }
  return chapters;
}

/**
 * The source has some notes once more under each verse that follows, even in the next chapter, and
 * a chapter of Titus begins with the introduction of the one before.
 */
function withoutRepeated(entries: Entry[]): Entry[] {
  const notes: Entry[] = [];
  let introduction = '';
  for (const entry of entries) {
    const note = notes.at(-1);
    if (note?.text === entry.text) {
      if (note.chapter === entry.chapter) note.last = entry.last;
      continue;
    }
    const [opening = '', ...rest] = entry.text.split('\n\n');
    const isRepeated = entry.first === 1 && opening === introduction && rest.length > 0;
    notes.push(isRepeated ? { ...entry, text: rest.join('\n\n') } : entry);
    if (entry.first === 1) introduction = opening;
  }
  return notes;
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
  [/(?<=[A-Z][a-z]{2})_(?=\d)/g, ' '],
  [/(?<=[\s,])_(?=[A-Z\d])/g, ''],
  [/\(compare(?=the)/g, '(compare '],
  [/(?<=[a-z]{3}),(?=[a-z]{3})/g, ', '],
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

const SHORTEST_QUOTATION = 6;
/** The words of the verse with which a note begins, up to its dash. */
const LEAD = /^(?![IVX\d]+\. )[^—]{1,160}?(?=--| - )/;

/** As words only, each between blanks, by which a quotation is found in its verse. */
export function wordsOf(text: string): string {
  return ` ${text
    .toLowerCase()
    .match(/[a-z]+/g)
    ?.join(' ')} `;
}

/**
 * The source counts an entry up to the next one. It treats the verses of which it quotes something,
 * or its whole passage when it quotes nothing.
 */
export function upToLastQuoted(entry: Entry, textOf: (verse: number) => string): Entry {
  const { first, last, text } = entry;
  const quoted = linesOf(text)
    .flatMap((line) => LEAD.exec(line)?.[0].split(/ ?\. \. \. ?|, &c/) ?? [])
    .map(wordsOf)
    .filter((words) => words.length > SHORTEST_QUOTATION);
  if (last === first || quoted.length === 0) return entry;
  const verses = Array.from({ length: last - first + 1 }, (_, step) => first + step);
  const reached = verses.findLast((verse) => {
    const words = wordsOf(textOf(verse));
    return quoted.some((phrase) => words.includes(phrase));
  });
  return { ...entry, last: reached ?? first };
}

const TELLING_WORDS = 5;

/** Whether a comment has some words on end that stand in the verse and not in the one before. */
export function quotesVerse(comment: string, verse: string, before: string): boolean {
  const words = wordsOf(verse).trim().split(' ');
  const [text, known] = [wordsOf(comment), wordsOf(before)];
  return words.slice(TELLING_WORDS - 1).some((_, at) => {
    const phrase = ` ${words.slice(at, at + TELLING_WORDS).join(' ')} `;
    return text.includes(phrase) && !known.includes(phrase);
  });
}

function noteRuns(line: string): Run[] {
  const lead = LEAD.exec(line)?.[0] ?? '';
  const rest = line.slice(lead.length).replace(/--| - /g, '—');
  return lead ? [{ text: lead, em: true }, { text: rest }] : [{ text: rest }];
}

export function noteParagraph(line: string): Block {
  return { type: 'p', text: noteRuns(line) };
}

function linesOf(text: string): string[] {
  const lines = text.split('\n').map((line) => line.trim());
  // "Next: …" led to another page of the electronic edition.
  return lines
    .filter((line) => line && !line.startsWith('Next: '))
    .map((line) => line.replace(/ -$/, '').replace(/^- /, '—'));
}

/** Some notes begin with the verse's own place, in a code, before the verse that they cite. */
const OWN_PLACE = /^[a-z]{3}\d? \d+:\d+(?=[A-Z])/;
const HEADING = /^[^a-z]{12,}\(/;

/** What follows a line in its paragraph: the next line of a poem, or the rest of a sentence. */
function gapBetween(line: string, next: string): '\n' | ' ' | undefined {
  const hasLead = LEAD.test(next);
  const isOpen = /[\p{Ll},]$/u.test(line);
  const isPoem = /[\p{Ll},;]$/u.test(line) && Math.max(line.length, next.length) < 60;
  if (HEADING.test(line)) return undefined;
  if (isPoem && !hasLead && /^["(]?\p{Lu}/u.test(next)) return '\n';
  return (isOpen && (hasLead || /^\p{Ll}/u.test(next))) || (!hasLead && /^[\p{Ll}.]/u.test(next))
    ? ' '
    : undefined;
}

export function jamiesonBlocks(entry: Entry): Block[] {
  const lines = linesOf(entry.text).map((line) => line.replace(OWN_PLACE, ''));
  const paragraphs: Run[][] = [];
  for (const [at, line] of lines.entries()) {
    const gap = at > 0 && gapBetween(lines[at - 1] as string, line);
    const runs = noteRuns(line);
    if (gap) paragraphs.at(-1)?.push({ text: gap }, ...runs);
    else paragraphs.push(runs);
  }
  return [headingOf(entry), ...paragraphs.map((text): Block => ({ type: 'p', text }))];
}

/** A range here only reaches to the next verse that has a note. */
export function clarkeBlocks(entry: Entry): Block[] {
  // "(note)" was a link of the electronic edition, which also left a blank after references.
  const text = entry.text.replace(/ \(note\)|(?<=\d) (?=[:;,.])/g, '');
  return [headingOf({ ...entry, last: entry.first }), ...linesOf(text).map(noteParagraph)];
}

export function henryBlocks(entry: Entry): Block[] {
  const paragraph = (line: string): Block => ({ type: 'p', text: line.replace(/--| - /g, '—') });
  return [headingOf(entry), ...linesOf(entry.text).map(paragraph)];
}
