/*
 * Picks the selected hymns out of the printed book and writes them as records with themes, lyrics
 * and a mark for those that look incomplete or too long.
 */
import { HYMNAL_FILE, type Hymn } from '@contract/hymnal';
import { FILES } from '../library/gutenberg/files';
import type { StepContext } from '../step';
import { type PrintedHymn, readHymns } from './readHymns';
import { SELECTION } from './selection';
import { HYMN_BOOK, type hymnal } from './step';
import { themesOf } from './themes';

/** A longer text is more than one hymn. */
const MOST_LINES = 80;

export function build({ sources, output }: StepContext<typeof hymnal>): void {
  const file = FILES.find(({ number }) => number === HYMN_BOOK)?.path as string;
  const chosen = new Set(SELECTION);
  // Filtering keeps the order of the book, whatever the order of the selection. The records are
  // then numbered from 1 by position, so changing the selection shifts the numbers of later hymns.
  const hymns = readHymns(sources.hymnBook.bytes(file)).filter(({ number }) => chosen.has(number));
  output.json(HYMNAL_FILE, hymns.map(toRecord));
}

export function toRecord(hymn: PrintedHymn, index: number): Hymn {
  const { title, page, stanzas } = hymn;
  const lines = stanzas.flat();
  return {
    number: index + 1,
    title: title || null,
    page,
    themes: themesOf(hymn),
    needsReview: !title || !page || lines.length === 0 || lines.length > MOST_LINES,
    lyrics: stanzas.map((stanza) => stanza.join('\n')).join('\n\n') || null,
    firstLine: lines[0] ?? null,
  };
}
