/** The search within a book. */

import { books } from '../bible/books';
import { toRomanNumeral } from '../bible/references/romanNumerals';
import { escapeRegExp } from '../text/escapeRegExp';
import { mapHtmlText, wrapMatches } from '../text/htmlText';

const HIT_MARK =
  '<mark data-search-hit style="background-color:#fff3a0;color:inherit;padding:0 2px;border-radius:2px;">';

/** What is typed one way and printed another. */
const PRINTED_FORMS: [typed: RegExp, pattern: string][] = [
  [/['‘’]/g, "['‘’]"],
  [/["“”]/g, '["“”]'],
  [/ae|æ/gi, '(?:$&|ae|æ)'],
  [/oe|œ/gi, '(?:$&|oe|œ)'],
  [/ +/g, '\\s+'],
];

/** One group around the whole match. "Romans 8:28" also finds "Rom. 8:28" and "Rom 8 : 28". */
export function searchPattern(term: string, flags = 'gi'): RegExp {
  const literal = PRINTED_FORMS.reduce(
    (pattern, [typed, printed]) => pattern.replace(typed, printed),
    escapeRegExp(term),
  );
  return new RegExp(`(${referencePattern(term) ?? literal})`, flags);
}

function referencePattern(term: string): string | null {
  const [, number, book, chapter, verse] =
    /^\s*([1-3]\s*)?([a-z][a-z.]*)\s*(\d+)\s*:\s*(\d+)/i.exec(term) ?? [];
  if (!book) return null;
  const name = book.replaceAll('.', '');
  const ending = name.length > 3 ? `(?:${name.slice(3)})?` : '[a-z]*';
  const start = number ? '[1-3]\\s*' : '';
  return String.raw`${start}${name.slice(0, 3)}${ending}\.?\s*${chapter}\s*:\s*${verse}\b`;
}

export function markSearchHits(html: string, term?: string | null): string {
  const words = typeof term === 'string' && term.trim();
  if (!html || !words) return html;
  const pattern = searchPattern(words, 'gi');
  return mapHtmlText(html, (text) => wrapMatches(text, pattern, HIT_MARK, '</mark>'));
}

/** The whole term, or else its first three words, two, or one. */
export function markSearchHitsLoose(html: string, term?: string | null): string {
  const words = typeof term === 'string' ? term.trim().split(/\s+/) : [];
  for (const count of [words.length, ...[3, 2, 1].filter((fewer) => fewer < words.length)]) {
    const marked = markSearchHits(html, words.slice(0, count).join(' '));
    if (marked !== html) return marked;
  }
  return html;
}

/** Where old books print something else than the standard identifier. */
const PRINTED_NAMES: Record<string, string> = {
  Exod: 'Ex',
  Kgs: 'Kings',
  Chr: 'Chron',
  Phlm: 'Philem',
  Jas: 'James',
};

/** By the book's name in lower case; without a full stop. */
export const BOOK_ABBREVIATIONS: ReadonlyMap<string, string> = new Map([
  ['psalm', 'Ps'],
  ...books.map(({ name, abbrev }): [string, string] => [
    name.toLowerCase(),
    abbrev.replace(/\D+/, (word, at) => (at > 0 ? ' ' : '') + (PRINTED_NAMES[word] ?? word)),
  ]),
]);

/** The ways in which an old book may print "Romans 8:28". */
export function referenceVariants(reference?: string | null): string[] {
  const [, name, chapter, verse] =
    /^\s*((?:[1-3]\s+)?[a-z][a-z ]*?)\s+(\d{1,3})\s*:\s*(\d{1,3})\s*$/i.exec(reference ?? '') ?? [];
  if (!name) return [];
  const short = BOOK_ABBREVIATIONS.get(name.toLowerCase());
  const roman = toRomanNumeral(Number(chapter)).toLowerCase();
  const inRoman = (book: string, marks: string[]) =>
    roman ? marks.map((mark) => `${book} ${roman}${mark} ${verse}`) : [];
  const abbreviated = [
    `${short}. ${chapter}:${verse}`,
    `${short} ${chapter}:${verse}`,
    ...inRoman(`${short}.`, ['.', ':', ',']),
  ];
  return [...(short ? abbreviated : []), ...inRoman(name, ['.', ':'])];
}
