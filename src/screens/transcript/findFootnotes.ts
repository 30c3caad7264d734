import { ENDS_SENTENCE } from './speakers';

const FOOTNOTE = /^(?:\[(\d+)\]|(\d+)\.?)[^\S\n]+(\S.*)$/;
const MARKERS = /\[(\d+)\]/g;
const HEADING = /^\W*(?:foot)?notes\W*$/i;
/** In a text whose lines were broken by hand, none is longer. */
const LONGEST_BROKEN_LINE = 100;

/**
 * The footnotes of a transcript, by number, and its lines without them. "[1] In 1843." is one where an
 * earlier line calls it. "1. In 1843." may also be a point of a speech: only at the end it is one.
 */
export function findFootnotes(
  all: readonly string[],
  beginsSpeech: (line: string) => boolean,
): { lines: string[]; footnotes: Record<string, string> } {
  const areBroken = all.every(({ length }) => length <= LONGEST_BROKEN_LINE) && all.includes('');
  const last = all.findLastIndex((line) => line.trim() && !FOOTNOTE.test(line));
  const hasNotesAtEnd = HEADING.test(all[last] ?? '') || !all[last + 1]?.trim();
  const called = new Set<string>();
  const footnotes: Record<string, string> = {};
  const lines: string[] = [];
  let open: string | undefined;
  for (const [at, line] of all.entries()) {
    const [, bracketed, bare, note = ''] = FOOTNOTE.exec(line) ?? [];
    const number = bracketed ?? bare;
    if (number) footnotes[number] = note.trim();
    const isApart = !!open || ENDS_SENTENCE.test(all[at - 1] ?? '');
    if (number && called.has(number) && isApart && (bracketed || (hasNotesAtEnd && at > last))) {
      open = number;
      continue;
    }
    if (open && areBroken && line.trim() && !beginsSpeech(line)) {
      footnotes[open] += ` ${line.trim()}`;
      continue;
    }
    open = undefined;
    if (HEADING.test(line)) continue;
    for (const [, marker = ''] of line.matchAll(MARKERS)) called.add(marker);
    lines.push(line);
  }
  return { lines, footnotes };
}
