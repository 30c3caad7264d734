/**
 * Which note, or marks, of an answer speak of words that are taken out of it. A note follows what it speaks of: a
 * quotation, a reference, or else the sentence before it.
 */
import { isPrintBelow } from '@contract/assistantService';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { sentenceStarts } from '@core/text/sentences';
import { endOf, spanOf } from '@core/text/spans';

/** But not the print that stands on a line of its own. */
const NOTE = /(?<=\S[^\S\n]*)‹[^‹›]*›/g;
/** What may stand between a quotation and its note */
const CLOSED = /[”’][\s.,;:!?*_)]*$/;
const OPENING = /“|(?<!\p{L})‘/gu;
/** But not "don’t" */
const CLOSING = /”|’(?!\p{L})/gu;
const HAS_WORDS = /[\p{L}\p{N}]/u;
const MARKS = String.raw`((?:\[\d+\][^\p{L}\p{N}[]*)+)`;
const MARKS_OF_SENTENCE = new RegExp(String.raw`^[^.!?[\n]*${MARKS}`, 'u');
const MARKS_BESIDE = new RegExp(String.raw`^[^\p{L}\p{N}[\n]*${MARKS}`, 'u');

/** That which has a note need not exist. */
const ANY_VERSE = { verseExists: () => true };
const END_OF: Record<string, string> = { '“': ' …”', '‘': ' …’' };

/** What belongs behind the words of a text from one place to another, if it doesn't stand among them. */
export function noteOfWords(text: string, from: number, to: number): string {
  const note = [...text.matchAll(NOTE)].find((it) => endOf(spanOf(it)) > to);
  if (note) {
    const start = startOfNoted(text.slice(0, note.index));
    const isCut = start >= from && /[”’]/.test(text.slice(to, note.index));
    const end = (isCut && END_OF[text.charAt(start)]) || '';
    if (HAS_WORDS.test(text.slice(Math.max(start, from), to))) return `${end} ${note[0]}`;
  }
  const taken = text.slice(from, to);
  const isWhole = /[.!?]["”’)]*\s*$/.test(taken);
  const [, marks = ''] = (isWhole ? MARKS_BESIDE : MARKS_OF_SENTENCE).exec(text.slice(to)) ?? [];
  const print = SAYS_SOMETHING.test(taken) ? printBelow(text.slice(to)) : '';
  return (marks && ` ${marks.replace(/[^\d[\]]/g, '')}`) + print;
}

/** A few words claim nothing. */
const SAYS_SOMETHING = /(?:\p{L}+\P{L}+){3}\p{L}/u;

/** Whether a text says more than what it quotes from print */
export const hasOwnWords = (text: string): boolean =>
  SAYS_SOMETHING.test(text.replace(/“[^“”]*”|‹[^‹›]*›/g, ''));

/** The verse that a line is about: it alone may show what was changed. */
function printBelow(rest: string): string {
  const [, ...lines] = rest.split('\n');
  const end = lines.findIndex((line) => line.trim() !== '' && !isPrintBelow(line));
  const printed = lines.slice(0, end < 0 ? lines.length : end).filter(isPrintBelow);
  return printed.map((line) => `\n${line.trim().slice(1, -1)}`).join('');
}

/** Where that begins of which a note speaks that follows on the text. */
function startOfNoted(before: string): number {
  const text = before.trimEnd();
  const since = text.lastIndexOf('›') + 1;
  const own = text.slice(since);
  const line = own.lastIndexOf('\n') + 1;
  if (CLOSED.test(own)) return since + (startOfQuotation(own) ?? line);
  const reference = findScriptureRefs(own, ANY_VERSE).find((it) => endOf(it) === own.length);
  const sentence = line + (sentenceStarts(own.slice(line)).at(-2) ?? 0);
  return since + (reference?.index ?? sentence);
}

/** Of the last one, which may have others within: where as many are open as closed, or else the nearest. */
function startOfQuotation(text: string): number | undefined {
  const openings = [...text.matchAll(OPENING)].map(({ index }) => index).toReversed();
  const closings = [...text.matchAll(CLOSING)].map(({ index }) => index);
  return (
    openings.find((start, at) => closings.filter((end) => end > start).length === at + 1) ??
    openings[0]
  );
}
