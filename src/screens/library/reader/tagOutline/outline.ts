/** Tagged passages as an outline of sentences with numbered sources. */
import { oneLine } from '@core/text/oneLine';
import { citedWriter } from '@/shared/library/citations/citedWriter';
import { libraryTags } from '@/shared/library/libraryTags';
import { notesFolderPath, notesStore } from '@/store/notes/notesStore';
import type { OutlineRow } from './outlineRows';

export const OUTLINE_BULLETS = ['•', '◦', '▪', '‣'];

type Source = Pick<OutlineRow, 'author' | 'year' | 'bookId' | 'sectionIdx' | 'paraIdx'> & {
  book: string;
};

export interface OutlineItem {
  key: string;
  text: string;
  level: number;
  source: Source;
}

/**
 * But not in "Charles II. in this interval dying". Behind a closing mark, too: what is only quoted must not share a
 * line with its author's next words.
 */
const SENTENCE_END = /(?<=[.?!]) (?![\p{Ll}\d])|(?<=[.?!][”’")\]]+) (?=["“‘([]*\p{Lu})/u;
/** Also in an initial: “J. R. Macduff” is one name. */
const ENDS_IN_ABBREVIATION = /\b(?:(?:[1-3] ?)?[A-Z][a-z]{1,4}|(?!I\b)[A-Z]|cf|vol|pp?|ch|no)\.$/;
const ENDS_IN_NUMBER = /(?:^|[\s(])\d{1,3}[.;,]?$/;
const LEADING_MARKS = /^[\s*†‡§¶|(){}[\]]*/;
const REFERENCES = /^(?:\d{0,3}\s*[A-Za-z]{1,5}[-.]?\s*(?:[ivxlcIVXLC]+|\d)[:.,;\s\d-]*)+$/;

const lettersIn = (text: string) => text.replace(/[^A-Za-z]/g, '').length;

export function splitOutlineSentences(text: string): string[] {
  const sentences: string[] = [];
  let pending = '';
  for (const piece of oneLine(text).split(SENTENCE_END)) {
    pending = `${pending} ${piece}`.trim();
    if (ENDS_IN_ABBREVIATION.test(pending) || lettersIn(pending) < 12) continue;
    if (ENDS_IN_NUMBER.test(pending) && sentences.length > 0) appendToLast(sentences, pending);
    else sentences.push(pending);
    pending = '';
  }
  if (pending) sentences.push(pending);

  // A reference belongs to the sentence before it, or else to the one after it.
  const [first = '', second = '', ...others] = sentences;
  const whole = second && isOnlyReference(first) ? [`${first} ${second}`, ...others] : sentences;
  const kept: string[] = [];
  for (const sentence of whole) {
    if (kept.length > 0 && isOnlyReference(sentence)) appendToLast(kept, sentence);
    else kept.push(sentence);
  }
  return kept;
}

function isOnlyReference(text: string): boolean {
  return lettersIn(text) < 24 && REFERENCES.test(text.replace(LEADING_MARKS, ''));
}

function appendToLast(sentences: string[], text: string): void {
  sentences.push(`${sentences.pop()} ${text}`);
}

/** What a passage only quotes names nobody once it stands by itself. */
export function outlineItems(rows: OutlineRow[]): OutlineItem[] {
  return rows.flatMap((row) => {
    const { bookTitle: book, year, bookId, sectionIdx, paraIdx } = row;
    const passage = oneLine(row.quote || row.snippet || '');
    let index = 0;
    return splitOutlineSentences(passage).map((text, i) => {
      const words = { text: passage, index, length: text.length, author: row.authorName };
      index += text.length + 1;
      const author = citedWriter([words]) ?? '';
      const source = { author, book, year, bookId, sectionIdx, paraIdx };
      return { key: `${row.id}:${i}`, text, level: 0, source };
    });
  });
}

/** An item goes at most one level deeper than the item above it. */
export function shiftLevel(items: OutlineItem[], index: number, by: 1 | -1): OutlineItem[] {
  const deepest = Math.min(OUTLINE_BULLETS.length - 1, (items[index - 1]?.level ?? -1) + 1);
  const shifted = (level: number) =>
    by > 0 ? Math.min(level + 1, deepest) : Math.max(level - 1, 0);
  return items.map((item, i) => (i === index ? { ...item, level: shifted(item.level) } : item));
}

/** The sources in the order in which they are first used. */
export function numberSources(items: OutlineItem[]) {
  const keyOf = ({ bookId, sectionIdx, paraIdx, author }: Source) =>
    `${bookId} ${sectionIdx} ${paraIdx} ${author}`;
  const byKey = new Map(items.map(({ source }) => [keyOf(source), source]));
  const keys = [...byKey.keys()];
  return {
    sources: [...byKey.values()].map(({ author, book, year }, i) => ({
      number: i + 1,
      label: [author, book, year && `(${year})`].filter(Boolean).join(', '),
    })),
    numberOf: ({ source }: OutlineItem) => keys.indexOf(keyOf(source)) + 1,
  };
}

export function outlineMarkdown(items: OutlineItem[]): string {
  const { sources, numberOf } = numberSources(items);
  const lines = items.map(
    (item) => `${'  '.repeat(item.level)}- ${item.text} [^${numberOf(item)}]`,
  );
  const notes = sources.map(({ number, label }) => `[^${number}]: ${label}`);
  return `${[...lines, ...(notes.length > 0 ? ['', ...notes] : [])].join('\n')}\n`;
}

/** Gives what to tell the user. */
export async function sendOutlineToNotes(tag: string, items: OutlineItem[]): Promise<string> {
  const title = `#${libraryTags.cleanTag(tag || 'outline')}`;
  const text = `# ${title}\n\n${outlineMarkdown(items)}\n`;
  try {
    await notesStore.ensureFolderExists(notesFolderPath());
    const created = await notesStore.createNote(notesFolderPath(), title, '', text);
    return created.ok
      ? `Saved to Notes as "${created.note.title || title}"`
      : `Could not create the note: ${created.error}`;
  } catch (error) {
    return `Could not save: ${error instanceof Error ? error.message : error}`;
  }
}
