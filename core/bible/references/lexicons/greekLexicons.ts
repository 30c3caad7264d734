/*
 * Turns the verse citations of two Greek lexicons into references to the English Bible. Each
 * notation pairs a pattern with the table that names its books, and one shared routine scans the
 * text with it: a hit gets its book, is checked for places where the numbering differs, is
 * validated, and only then are the verses listed after it read. A hit in doubt yields no reference
 * but goes into the caller's `ambiguous` list, if one was passed.
 */
import { endOf, inTextOrder, type Span, spanOf } from '@core/text/spans';
import { findBook } from '../../books';
import { continuationRefs } from '../continuation';
import { anyOf, CHAPTER, candidateOf, LATIN_OR_GREEK_LETTER, scan, VERSES } from '../forms';
import { romanNumeralValue } from '../romanNumerals';
import type { FindOptions, ScriptureRef } from '../scriptureRef';
import { validateScriptureRef } from '../validate';
import {
  ABBOTT_SMITH,
  type Abbreviations,
  LSJ_NEW_TESTAMENT,
  LSJ_OLD_TESTAMENT,
  SEPTUAGINT_NUMBERED,
} from './abbreviations';

/** A reference that is not linked, because the English Bible may have another verse there. */
export interface AmbiguousSpan extends Span {
  raw: string;
  reason: string;
}

export interface LexiconFindOptions extends FindOptions {
  ambiguous?: AmbiguousSpan[];
}

export const SEPTUAGINT_NOTE = 'Septuagint numbering differs from the English Bible';

/** From these places to the end of the book. */
const DIFFERS_FROM = new Map([
  ['Exodus', { chapter: 35, verse: 0 }],
  ['Proverbs', { chapter: 24, verse: 0 }],
  ['Joel', { chapter: 2, verse: 28 }],
  ['Malachi', { chapter: 3, verse: 19 }],
]);

/**
 * A `from.verse` of 0 takes in the whole chapter, so Exodus 35:1 differs. Joel 2:27 does not,
 * while 2:28 and all of chapter 3 do. A book outside the map gives false.
 */
export function septuagintNumberingDiffers(book: string, chapter: number, verse: number): boolean {
  const from = DIFFERS_FROM.get(book);
  if (!from) return false;
  return chapter > from.chapter || (chapter === from.chapter && verse >= from.verse);
}

interface Notation {
  pattern: RegExp;
  abbreviations: Abbreviations;
  dotted: boolean;
}

/**
 * The abbreviations of distrusted books join the same pattern, so that they are matched and
 * reported instead of passed over.
 */
const keyOf = (...tables: Abbreviations[]) =>
  `(?<key>${anyOf(tables.flatMap((table) => [...table.keys()]))})`;
const OTHER_CHAPTER = String.raw`(?<otherChapter>\s?\(\d{1,3}\))?`;

/** "I Co 13:4". "Pr Ma" is the Prayer of Manasseh. */
const ABBOTT_SMITH_NOTATION: Notation = {
  pattern: new RegExp(
    String.raw`(?<!${LATIN_OR_GREEK_LETTER}|[\d_])(?!(?<=Pr\s)Ma)(?:(?<numeral>IV|I{1,3}) )?` +
      String.raw`${keyOf(ABBOTT_SMITH, SEPTUAGINT_NUMBERED)}\s+${CHAPTER}${OTHER_CHAPTER}:\s*${VERSES}(?![\d:])`,
    'g',
  ),
  abbreviations: ABBOTT_SMITH,
  dotted: false,
};

/** "2 Ep.Cor.5.17" */
const LSJ_NEW_NOTATION: Notation = {
  pattern: new RegExp(
    String.raw`(?<![\w.])(?:(?<number>[123])\s?)?` +
      String.raw`${keyOf(LSJ_NEW_TESTAMENT)}\.\s*${CHAPTER}\.${VERSES}(?!\.?\d)`,
    'g',
  ),
  abbreviations: LSJ_NEW_TESTAMENT,
  dotted: true,
};

/** "LXX 1 Ch.1.1" */
const LSJ_OLD_NOTATION: Notation = {
  pattern: new RegExp(
    String.raw`(?<![\w.])(?:LXX|Aq\.|Sm\.|Thd\.)\s+(?:(?<number>[1-4])\s)?` +
      String.raw`${keyOf(LSJ_OLD_TESTAMENT, SEPTUAGINT_NUMBERED)}\.\s*${CHAPTER}${OTHER_CHAPTER}\.${VERSES}(?!\.?\d)`,
    'g',
  ),
  abbreviations: LSJ_OLD_TESTAMENT,
  dotted: true,
};

export function findAbbottSmithRefs(text: string, options: LexiconFindOptions): ScriptureRef[] {
  return findInNotation(text, ABBOTT_SMITH_NOTATION, options);
}

export function findLsjRefs(text: string, options: LexiconFindOptions): ScriptureRef[] {
  const notations = [LSJ_NEW_NOTATION, LSJ_OLD_NOTATION];
  return inTextOrder(notations.flatMap((notation) => findInNotation(text, notation, options)));
}

function findInNotation(text: string, notation: Notation, options: LexiconFindOptions) {
  const { verseExists } = options;
  // Roman chapters are off, so "vii. 2" in a list is not read; `dotted` lets "2.4" after "Ge.1.1"
  // be chapter 2, verse 4.
  const listOptions = { verseExists, roman: false, dotted: notation.dotted };
  return scan(text, notation.pattern, (form) => {
    const book = bookOf(form, notation.abbreviations);
    const reason = doubtAbout(form, book);
    if (reason) options.ambiguous?.push({ ...spanOf(form), raw: form[0], reason });
    const ref = book && !reason ? validateScriptureRef(candidateOf(form, book), verseExists) : null;
    // A dropped form is skipped whole, and the verses listed after it are not read.
    if (!ref) return { refs: [], end: endOf(spanOf(form)) };
    const { refs, end } = continuationRefs(text, ref, listOptions);
    return { refs: [ref, ...refs], end };
  });
}

/**
 * "III Jo" is looked up as "3 John". As the number is part of the name sought, "Co" without one
 * and "I Mt" with one both find no book.
 */
function bookOf({ groups = {} }: RegExpExecArray, abbreviations: Abbreviations) {
  const { key = '', numeral } = groups;
  const number = numeral ? romanNumeralValue(numeral) : groups.number;
  // The gospel takes no number, and the epistles need one.
  if (key === (number ? 'Ev.Jo' : 'Ep.Jo')) return undefined;
  const name = abbreviations.get(key);
  return findBook(number ? `${number} ${name}` : name)?.name;
}

/**
 * The key is tested before the book, because distrusted abbreviations are not in the notation's
 * own table and have no book here. Null means no doubt, also for an unknown book, which is then
 * dropped without a report.
 */
function doubtAbout({ groups = {} }: RegExpExecArray, book: string | undefined): string | null {
  const { key = '', chapter, otherChapter, verse } = groups;
  const renumbered = SEPTUAGINT_NUMBERED.get(key);
  if (renumbered) return `${SEPTUAGINT_NOTE} (${renumbered})`;
  if (!book) return null;
  const differs = otherChapter || septuagintNumberingDiffers(book, Number(chapter), Number(verse));
  return differs ? SEPTUAGINT_NOTE : null;
}
