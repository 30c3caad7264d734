/** Reads the written answer of the search service: its citations, its marks and its references. */
import { books } from '@core/bible/books';
import type { ContextPassage, LibraryPassage } from '@/shared/search/backend/results';

export interface AnswerFootnote {
  author: string;
  title: string;
  year: string;
  page: string;
}

export type AnswerSegment =
  { kind: 'text' | 'reference'; text: string } | { kind: 'badge'; text: string; number: number };

const BOOK_ABBREVIATIONS =
  'gen ex lev num deut josh judg ps prov eccl isa jer lam ezek dan matt mk lk jn rom 1_cor 2_cor gal ' +
  'eph phil col 1_thess 2_thess 1_tim 2_tim heb jas 1_pet 2_pet rev';

const FULL_NAMES = [...books.map(({ name }) => name), 'Psalm'];

const ANSWER_BOOK_NAMES = new Set([
  ...FULL_NAMES.map((name) => name.toLowerCase()),
  ...BOOK_ABBREVIATIONS.split(' ').map((name) => name.replace('_', ' ')),
]);

const FAILURE_LENGTH = 200;
const FAILURE_WORDS = /synthesis|providers? failed|please try again|unavailable|error/i;

/** [1], [Source 1] or [Author, Title, 1850] */
const ANY_CITATION = /\[(?:Source )?\d+\]|\[[^[\],]+(?:,[^[\],]+){2,}\]/;

/** Whether the answer only says that there is none. One with a citation is an answer, however short. */
export function isFailureAnswer(answer: string | null | undefined): boolean {
  const text = answer?.trim() ?? '';
  return text.length < FAILURE_LENGTH && FAILURE_WORDS.test(text) && !ANY_CITATION.test(text);
}

/** Puts a number in place of each citation in brackets, such as "[Author, Title, 1850, 12]". */
export function extractFootnotes(answer: string | null | undefined) {
  const footnotes: AnswerFootnote[] = [];
  const keys: string[] = [];
  const processedText = answer?.replace(/\[([^[\],]+(?:,[^[\],]+){2,})\]/g, (citation, parts) => {
    // "[1, 2, 3]" is a list of marks, and "[Pause, look up, and smile]" no citation.
    if (/^[\d,\s]+$/.test(parts) || !HAS_PLACE.test(parts)) return citation;
    const footnote = readCitation(parts);
    const key = [footnote.author, footnote.title, footnote.year].join('|');
    if (!keys.includes(key)) {
      keys.push(key);
      footnotes.push(footnote);
    }
    return ` [${keys.indexOf(key) + 1}]`;
  });
  return { processedText: processedText ?? answer, footnotes };
}

/** A name, a title, and its year or its page, or that nobody knows them */
const HAS_PLACE =
  /^\W*(?:\p{Lu}|unknown)[^,]*,\W*(?:\p{Lu}|\d)[^,]*,\s*(?:pp?\. ?)?(?:["']?\d+|unknown|n\/a|none|(?:page\s*)?not specified)/u;

const NO_VALUE = /^(?:unknown|n\/a|none|(?:page\s*)?not\s*specified)$/i;

function readCitation(citation: string): AnswerFootnote {
  const parts = citation.split(',').map((part) => {
    const value = part.trim().replace(/^["']{1,2}|["']{1,2}$/g, '');
    return NO_VALUE.test(value) ? '' : value;
  });
  const [author = '', title = '', third = '', page = ''] = parts;
  if (parts.length > 3) return { author, title, year: third, page };
  const isYear = /^\d{3,4}$/.test(third);
  return { author, title, year: isYear ? third : '', page: isYear ? '' : third };
}

const LONG_NAMES = FULL_NAMES.filter((name) => name.split(' ').length > 2).join('|');
const REPEATABLE = String.raw`(?:${LONG_NAMES}|(?:\d ?)?[a-z]+(?: [a-z]+)?)\s+\d+:\d+(?:[:-]\d+)?`;

const REPEATED: [RegExp, string][] = [
  [new RegExp(String.raw`(${REPEATABLE})\s*\[\1\]`, 'gi'), '$1'],
  [new RegExp(String.raw`\(\s*(${REPEATABLE})\s*\[\1\]\s*\)`, 'gi'), '($1)'],
  [new RegExp(String.raw`(${REPEATABLE})\s*\(\1\)`, 'gi'), '$1'],
];

/** A full name comes first: of "Song of Solomon", the general form would only take the end. */
const SEGMENT = new RegExp(
  [
    String.raw`\[(?:Source )?(?<badge>\d+)\]`,
    String.raw`(?<reference>(?:${FULL_NAMES.join('|')}) \d+:\d+(?:-\d+)?|\d? ?[A-Z][a-z]+(?: [A-Z][a-z]+)? \d+:\d+(?:-\d+)?)`,
  ].join('|'),
  'g',
);

export function answerSegments(text: string | null | undefined): AnswerSegment[] {
  const once = REPEATED.reduce((rest, [pattern, by]) => rest.replace(pattern, by), text ?? '');
  const segments: AnswerSegment[] = [];
  let end = 0;
  for (const { 0: whole, index, groups } of once.matchAll(SEGMENT)) {
    if (index > end) segments.push({ kind: 'text', text: once.slice(end, index) });
    const { badge } = groups ?? {};
    if (badge) segments.push({ kind: 'badge', text: whole, number: Number(badge) });
    else segments.push({ kind: 'reference', text: whole });
    end = index + whole.length;
  }
  if (end < once.length) segments.push({ kind: 'text', text: once.slice(end) });
  return segments;
}

/** The reference without a word that only stood before it, and without the end of its range. */
export function matchBookReference(reference: string): string | null {
  const [, name = '', chapter, verse] =
    /^(.+?)\s+(\d+):(\d+)(?:-\d+)?$/.exec(reference.trim()) ?? [];
  const words = name.split(' ');
  for (let i = 0; i < words.length; i += 1) {
    const book = words.slice(i).join(' ');
    if (ANSWER_BOOK_NAMES.has(book.toLowerCase())) return `${book} ${chapter}:${verse}`;
  }
  return null;
}

export function findPassageForSource(
  { source, passage }: ContextPassage,
  passages: readonly LibraryPassage[],
): LibraryPassage | undefined {
  const start = passage?.slice(0, 80);
  const withText = passages.find((it) => start && it.passage?.slice(0, 80) === start);
  // Two sources may come from one book.
  return withText ?? passages.find(({ title }) => title && source?.includes(title));
}

/** What an answer cites of its sources; without an answer they are the result themselves. */
export function citedSources<S extends ContextPassage>(
  answer: string | null,
  sources: readonly S[],
): S[] {
  if (!answer) return [...sources];
  const marks = answerSegments(answer).map((it) => (it.kind === 'badge' ? it.number : 0));
  const named = extractFootnotes(answer).footnotes.map((it) => findSourceForFootnote(it, sources));
  return sources.filter((source) => marks.includes(source.index) || named.includes(source));
}

export function findSourceForFootnote(
  { title }: AnswerFootnote,
  sources: readonly ContextPassage[],
): ContextPassage | undefined {
  const start = title.slice(0, 20).toLowerCase();
  return start ? sources.find(({ source }) => source?.toLowerCase().includes(start)) : undefined;
}
