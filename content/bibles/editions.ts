import type { ChapterData, HeadingData, VerseData } from '@core/bible/text';
import type { VerseRef } from '../formats/bible';
import { enclosing, type Run, readRuns } from '../formats/osis';

/** A verse of a remote version, with the section headings that stand before and after it. */
export interface EditionVerse {
  text: string;
  before?: string[];
  after?: string[];
  /** The source has it in its neighbour, without a number. */
  unnumbered?: boolean;
}

/** A verse that the edition omits is left out. */
export function editionChapter(all: EditionVerse[]): ChapterData {
  const verses = all.flatMap(({ text, unnumbered }, index): VerseData[] =>
    text ? [{ num: index + 1, text, ...(unnumbered && { unnumbered }) }] : [],
  );
  const headings = all.flatMap(({ before = [], after = [] }, index): HeadingData[] => [
    ...before.map((text) => ({ before: index + 1, text })),
    ...after.map((text) => ({ before: index + 2, text })),
  ]);
  return headings.length > 0 ? { verses, headings } : { verses };
}

export function plainVerse(line: string): EditionVerse {
  return { text: tidy(line) };
}

/** The sentences before a psalm: to whom, by whom, of what kind and on which occasion. */
const PSALM_TITLE =
  /^(?:(?:--)?(?:To the Overseer|By |An? (?:Psalm|Song|Prayer|Instruction|Secret|Testimony)|Praise by|`)[^.:?]*[.:?]'? )+/i;

/** The source writes quotation marks as ` and ', which readers would take for the ASV's marks. */
export function youngVerse(line: string, { book, verse }: VerseRef): EditionVerse {
  const opensPsalm = book.name === 'Psalms' && verse === 1;
  const text = (
    opensPsalm ? line.replace(PSALM_TITLE, (title) => `[${title.replace(/^--| $/g, '')}] `) : line
  )
    .replace(/<FI>(\s*)(.*?)(\s*)(?:<Fi>|$)/g, '$1{$2}$3')
    .replace(/<\w+>/g, ' ')
    .replaceAll('`', '‘')
    .replaceAll("'", '’')
    .replaceAll('--', '—');
  return plainVerse(text);
}

/** The source marks supplied words, and the end of each paragraph. */
export function livingOraclesVerse(line: string): EditionVerse {
  const text = line
    .replace(/<FI>(\s*)(.*?)<Fi>(?: (?=\.))?/g, '$1<i>$2</i>')
    .replaceAll('<CM>', '')
    .replace(/ ?-- ?/g, '—');
  return plainVerse(text);
}

export function osisVerse(osis: string): EditionVerse {
  // After the end of the last chapter stands a glossary.
  const [verse = ''] = osis.split(/<chapter [^>]*eID/, 1);
  const [, opening = '', rest = ''] = /^((?:<title>.*?<\/title>)*)(.*)/s.exec(verse) ?? [];
  const text = markUp(readRuns(rest).filter((run) => !enclosing(run, 'title')));
  return { text, before: headingsIn(opening), after: headingsIn(rest) };
}

function headingsIn(osis: string): string[] {
  return (osis.match(/<title>.*?<\/title>/g) ?? []).map((title) => markUp(readRuns(title)));
}

function markUp(runs: Run[]): string {
  const marked = runs.map((run) =>
    enclosing(run, 'transChange') ? `<i>${run.text}</i>` : run.text,
  );
  return tidy(marked.join('').replaceAll('―', '—'));
}

function tidy(text: string): string {
  return text
    .replace(/\s+/g, ' ')
    .replace(/ (?=[.,;:!?)])|(?<=[(‘“]) /g, '')
    .replace(/\.(?=[,:])|(?<=[,;]),/g, '')
    .replace(/(?<=[a-z][,;])(?=[a-z])/g, ' ')
    .trim();
}
