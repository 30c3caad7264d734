/** How the Search screen shows a passage of a book, and leads to it. */
import type { NavDataOf } from '@contract/navigation';
import { irregularForms } from '@core/search/sameWords';
import { isTermStopWord } from '@core/search/termStem';
import { escapeRegExp } from '@core/text/escapeRegExp';
import { oneLine } from '@core/text/oneLine';
import { plainWords } from '@core/text/plainWords';
import type { TextPiece } from '@/kit/MarkedPieces';
import type { ContextPassage, LibraryPassage } from '@/shared/search/backend/results';
import { ignoreErrors } from '@/utils/ignoreErrors';

const EXCERPT_LENGTH = 280;
const LONGEST_PHRASE = 12;
const SHORTEST_FORM = 4;
/** How far an end of an excerpt moves so as not to cut a word. */
const CUT_ROOM = 30;

/** A passage is hardly found by these, unless there is nothing else to find it by. */
const EXCERPT_STOP_WORDS = new Set(
  (
    'the a an and or but of in on at to for with by from as is are was were be been have has had ' +
    'this that these those it its i you he she we they his her their our my your him them us said ' +
    'says so if not no will would can could should may might than then'
  ).split(' '),
);

/** Left by the scanners of old books. */
const SCAN_TRACES = [
  /!\[img-\d+\.[a-z]+\]\([^)]+\)/gi,
  /(?:About Google Book Search|Google['’]?s mission is to organize|Usage guidelines)[^.]*\./gi,
  /ARCHIV F[ÖO]R BARN.*/gi,
];

export function cleanPassageText(text: string | null | undefined): string {
  const untagged = (text ?? '').replace(/<[^>]+>/g, ' ');
  return oneLine(SCAN_TRACES.reduce((rest, trace) => rest.replace(trace, ''), untagged));
}

/** The part of a text in which most of the terms stand together. */
export function passageExcerpt(
  passage: string | null | undefined,
  terms: readonly string[],
  length = EXCERPT_LENGTH,
): string {
  const text = cleanPassageText(passage);
  if (terms.length === 0 || text.length <= length) return text;

  const lower = text.toLowerCase();
  const wanted = terms.map((term) => term.toLowerCase()).filter((term) => term.length >= 2);
  const telling = wanted.filter((term) => !EXCERPT_STOP_WORDS.has(term.trim()));
  const middle = middleOf(telling, lower, length) ?? middleOf(wanted, lower, length);
  if (middle === undefined) return `${text.slice(0, length)} …`;

  let start = Math.max(0, middle - Math.floor(length / 2));
  let end = Math.min(text.length, start + length);
  if (end === text.length) start = Math.max(0, end - length);
  if (start > 0) {
    const blank = text.indexOf(' ', start);
    if (blank >= 0 && blank < start + CUT_ROOM) start = blank + 1;
  }
  if (end < text.length) {
    const blank = text.lastIndexOf(' ', end);
    if (blank > end - CUT_ROOM) end = blank;
  }
  return `${start > 0 ? '… ' : ''}${text.slice(start, end)}${end < text.length ? ' …' : ''}`;
}

/** Of the first stretch of that length which has most of the terms. */
function middleOf(terms: string[], text: string, length: number): number | undefined {
  const places = [...new Set(terms)]
    .flatMap((term) => [...text.matchAll(new RegExp(escapeRegExp(term), 'g'))])
    .map(({ index, 0: term }) => ({ index, term }))
    .sort((a, b) => a.index - b.index);
  let best = { terms: 0, middle: 0 };
  for (const [at, { index }] of places.entries()) {
    const near = places.slice(at).filter((place) => place.index < index + length - CUT_ROOM);
    const count = new Set(near.map(({ term }) => term)).size;
    const last = near.at(-1)?.index ?? index;
    if (count > best.terms) best = { terms: count, middle: Math.floor((index + last) / 2) };
  }
  return places.length > 0 ? best.middle : undefined;
}

/** The words of a question that are worth marking in a passage: "is" would be marked in "baptism". */
export function searchedWords(question: string): string[] {
  const words = question
    .toLowerCase()
    .split(/\s+/)
    .map((word) => word.replace(/^[^\p{L}\p{N}]+|[^\p{L}\p{N}]+$/gu, ''))
    .filter((word) => word.length >= 2);
  const telling = words.filter((word) => !EXCERPT_STOP_WORDS.has(word) && !isTermStopWord(word));
  return telling.length > 0 ? telling : words;
}

/**
 * What to mark in a passage: the longest part of the question that stands there as it was typed, or
 * else its words.
 */
export function foundTerms(passage: string, question: string): readonly string[] {
  const words = searchedWords(question);
  const typed = question.match(/[\p{L}\p{N}'’]+/gu) ?? [];
  const text = oneLine(passage).toLowerCase();
  for (let length = Math.min(typed.length, LONGEST_PHRASE); length > 1; length -= 1)
    for (let at = 0; at + length <= typed.length; at += 1) {
      const phrase = typed
        .slice(at, at + length)
        .join(' ')
        .toLowerCase();
      const telling = words.filter((word) => phrase.includes(word)).length;
      const plain = phrase.replace(/['’]s$/, '');
      if (telling > 1 && text.includes(plain)) return [plain];
    }
  // "Jesus wept" for "weep"; a shorter form would be marked within other words.
  const forms = words
    .flatMap(irregularForms)
    .filter((form) => form.length >= SHORTEST_FORM && plainWords(text).includes(` ${form} `));
  return [...words, ...forms];
}

export function highlightTerms(text: string, terms: readonly string[]): TextPiece[] {
  const wanted = terms.filter(Boolean).map(escapeRegExp);
  if (wanted.length === 0) return [{ text, isMarked: false }];
  // The browser refuses the pattern of a question that is as long as a book.
  // Ignored: the browser refuses the pattern of a question that is as long as a book.
  const pieces = ignoreErrors(() => text.split(new RegExp(`(${wanted.join('|')})`, 'gi')));
  return (pieces ?? [text])
    .map((piece, i) => ({ text: piece, isMarked: i % 2 === 1 }))
    .filter((piece) => piece.text);
}

/** What the Commentary Reader is sent to open the passage. */
export function sourceNavData(passage: LibraryPassage): NavDataOf<'TEXT_VIEWER'> {
  const { bookId, title, source, author, category, jsonPath, pdfUrl } = passage;
  const { passage: text, chapter, page, chunkId, matchedTerms } = passage;
  return {
    activeDoc: {
      id: bookId ?? undefined,
      title: title || source,
      author,
      category: category ?? undefined,
      jsonPath: jsonPath ?? undefined,
      pdfUrl: pdfUrl ?? undefined,
    },
    scrollTarget: {
      text,
      chapter: chapter ?? undefined,
      page: page ?? undefined,
      chunkId: chunkId ?? undefined,
      matchedTerms,
    },
  };
}

export function sourceLabel({ source = '' }: ContextPassage, passage?: LibraryPassage): string {
  const isUnknown = /^\s*Unknown(?:\s*-\s*Unknown)?\s*$/i.test(source);
  const label = (isUnknown ? '' : source)
    .replace(/\bUnknown\b,?\s*/gi, '')
    .replace(/,\s+,/g, ',')
    .replace(/^[-,\s]+|[-,\s]+$/g, '');
  if (label) return label;
  const { title, author } = passage ?? {};
  if (!title) return 'Untitled source';
  return author && !/unknown/i.test(author) ? `${author} — ${title}` : title;
}
