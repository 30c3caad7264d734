/**
 * Which note, or marks, of an answer speak of words that are taken out of it. A note follows what it speaks of: a
 * quotation, a reference, or else the sentence before it.
 */
import { BY_MODEL, isPrintBelow } from '@contract/assistantService';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { namesPrint } from '@core/citations/namesPrint';
import { sentenceStarts } from '@core/text/sentences';
import { endOf, type Span, spanOf } from '@core/text/spans';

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
/** The marks of a quotation */
const CLOSING_OF: Record<string, string> = { '“': '”', '‘': '’' };

/** What belongs before and behind the words of a text from one place to another, if it doesn't stand among them. */
export function besideWords(text: string, start: number, end: number): [string, string] {
  const words = text.slice(start, end);
  const from = start + words.length - words.trimStart().length;
  // A triple click goes on to the start of the next block.
  const to = start + words.replace(/[\s|‹]+$/, '').length;
  const begun = quotationAround(text, from);
  const skips = begun && HAS_WORDS.test(text.slice(begun.open, from));
  const before = begun ? begun.place + text.charAt(begun.open) + (skips ? '… ' : '') : '';
  return [before, behindWords(text, from, to)];
}

function behindWords(text: string, from: number, to: number): string {
  const cut = quotationAround(text, to);
  const goesOn = cut && HAS_WORDS.test(text.slice(to, cut.close));
  const end = cut ? (goesOn ? ' …' : '') + CLOSING_OF[text.charAt(cut.open)] : '';
  if (printAt(text, to)) return end;
  const note = noteFrom(text, to);
  const start = note ? startOfNoted(text.slice(0, note.index)) : to;
  if (note && HAS_WORDS.test(text.slice(Math.max(start, from), to))) return `${end} ${note[0]}`;
  const taken = text.slice(from, to);
  const isWhole = /[.!?]["”’)]*\s*$/.test(taken);
  const [, marks = ''] = (isWhole ? MARKS_BESIDE : MARKS_OF_SENTENCE).exec(text.slice(to)) ?? [];
  const print = SAYS_SOMETHING.test(taken) ? printBelow(text, from, to) : '';
  return (marks && ` ${marks.replace(/[^\d[\]]/g, '')}`) + print;
}

const noteFrom = (text: string, at: number) =>
  [...text.matchAll(NOTE)].find((it) => endOf(spanOf(it)) > at);

interface Quotation {
  open: number;
  close: number;
  /** Stands before that of a printed text on a line of its own. */
  place: string;
}

/** The quotation that is under way at a place: one that has a note, or the print below a paragraph. */
function quotationAround(text: string, at: number): Quotation | undefined {
  const print = printAt(text, at);
  const before = text.slice(0, print ? endOf(print) - 1 : noteFrom(text, at)?.index);
  const open = print ? text.indexOf('“', print.index) : startOfNoted(before);
  const close = before.search(CLOSED);
  if (!CLOSING_OF[text.charAt(open)] || at <= open || at > close) return undefined;
  return { open, close, place: print ? text.slice(print.index + 1, open) : '' };
}

/** The line at a place, if it is a print. */
function printAt(text: string, at: number): Span | undefined {
  const index = text.lastIndexOf('\n', at - 1) + 1;
  const [line = ''] = text.slice(index).split('\n', 1);
  return isPrintBelow(line) ? { index, length: line.trimEnd().length } : undefined;
}

/** A few words claim nothing. */
const SAYS_SOMETHING = /(?:\p{L}+\P{L}+){3}\p{L}/u;
/** What is in print, on a line of its own or with its place behind it */
const PRINTED = /^[^“”\n]*: “[^“”]*”$|“[^“”]*”|‹[^‹›]*›/gm;

/** All that an answer says was written by a language model, but for what it quotes from print. */
export function withWriter(text: string): string {
  const isOwn = SAYS_SOMETHING.test(text.replace(PRINTED, ''));
  return isOwn && !text.includes(BY_MODEL) ? `${text}\n\n${BY_MODEL}` : text;
}

/** How the first cell of a row begins, and each other one */
export const [ROW, CELL] = ['\n||', '\n|'];
const CELLS_BELOW = /^.*(?:\n\|.*)*/;
const CELLS_ABOVE = /(?:\n\|.*)*$/;
const isInCell = (text: string, at: number) =>
  text.startsWith('|', text.lastIndexOf('\n', at - 1) + 1);

/** The verses that words are about: they alone may show what was changed. */
function printBelow(text: string, from: number, to: number): string {
  const isInTable = isInCell(text, to);
  const [rest = ''] = (isInTable ? CELLS_BELOW : /^.*/).exec(text.slice(to)) ?? [];
  const [, ...lines] = text.slice(to + rest.length).split('\n');
  const end = lines.findIndex((line) => line.trim() !== '' && !isPrintBelow(line));
  const printed = lines.slice(0, end < 0 ? lines.length : end).filter(isPrintBelow);
  const prints = printed.map((line) => line.trim().slice(1, -1));
  return (isInTable ? prints.filter(belongsToRows) : prints).map((it) => `\n${it}`).join('');

  /** Below a table stand those of all its rows. */
  function belongsToRows(print: string): boolean {
    const start = isInCell(text, from) ? text.lastIndexOf(ROW, from) : from;
    const [last = ''] = rest.split(ROW, 1);
    const [above = ''] = CELLS_ABOVE.exec(text.slice(0, start)) ?? [];
    const others = above + rest.slice(last.length);
    return !namesPrint(others, print) || namesPrint(text.slice(start, to) + last, print);
  }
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
