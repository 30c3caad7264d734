/** The search within a book. */

import { findScriptureRefs } from '../bible/references/findScriptureRefs';
import { findOldPrintRefs } from '../bible/references/oldPrints/findOldPrintRefs';
import type { Citation } from '../bible/references/scriptureRef';
import { createVerseExists } from '../bible/verseCounts';
import { mayCite, type Passage, passagesMeet, passagesOf, readPassages } from '../search/passages';
import { withLeftOutMarks } from '../search/typedPhrase';
import { escapeRegExp } from '../text/escapeRegExp';
import { markMatches } from '../text/htmlText';
import { inTextOrder, overlapsAny, type Span } from '../text/spans';

const HIT_STYLE = 'background-color:#fff3a0;color:inherit;padding:0 2px;border-radius:2px;';
const HIT_MARKS = {
  first: `<mark data-search-hit style="${HIT_STYLE}">`,
  next: `<mark data-search-hit="goes-on" style="${HIT_STYLE}">`,
};

/** What is typed one way and printed another. */
const PRINTED_FORMS: [typed: RegExp, pattern: string][] = [
  // A phrase typed in quotation marks may stand without them in the book.
  [/["“”„«»]/g, '["“”„«»]?'],
  [/ae|æ/gi, '(?:$&|ae|æ)'],
  [/oe|œ/gi, '(?:$&|oe|œ)'],
];

/** One group around the whole match. "Romans 8:28" also finds "Rom. 8:28" and "Rom 8 : 28". */
export function searchPattern(term: string, flags = 'gi'): RegExp {
  const literal = PRINTED_FORMS.reduce(
    (pattern, [typed, printed]) => pattern.replace(typed, printed),
    escapeRegExp(term),
  );
  return new RegExp(`(${referencePattern(term) ?? withLeftOutMarks(literal)})`, flags);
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

/**
 * Finds the places of a term in a text. Those of a reference are all that cite it: "Romans 8:28" is
 * also "Rom. viii. 26-30".
 */
export function createTermFinder(term: string): (text: string) => Span[] {
  const pattern = searchPattern(term);
  const findWords = (text: string) =>
    [...text.matchAll(pattern)]
      .map(({ index, 0: { length } }) => ({ index, length }))
      .filter(({ length }) => length > 0);
  const wanted = readPassages(term);
  if (!wanted) return findWords;

  return (text) => {
    const likely = wanted.filter((passage) => mayCite(text, passage));
    const cited = likely.length > 0 ? citationsOf(text, likely) : [];
    const words = findWords(text).filter((span) => !overlapsAny(span, cited));
    return inTextOrder([...cited, ...words]);
  };
}

const verseExists = createVerseExists(() => undefined);

function citationsOf(text: string, wanted: readonly Passage[]): Span[] {
  const isWanted = (ref: Citation) =>
    passagesOf(ref).some((cited) => wanted.some((it) => passagesMeet(it, cited)));
  const older = findOldPrintRefs(text, { verseExists }).filter(isWanted);
  const others = findScriptureRefs(text, { verseExists })
    .filter(isWanted)
    .filter((ref) => !overlapsAny(ref, older));
  return [...older, ...others].map(({ index, length }) => ({ index, length }));
}

export function markSearchHits(html: string, term?: string | null): string {
  const words = typeof term === 'string' && term.trim();
  if (!html || !words) return html;
  return markMatches(html, createTermFinder(words), HIT_MARKS, '</mark>');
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
