import { cutAtSpans, endOf, inTextOrder, overlapsAny, spanOf } from '@core/text/spans';
import { books } from '../../books';
import { type EnglishRef, hebrewToEnglishRef } from '../../versification';
import { NUMBERED_BOOK } from '../bookNames';
import { findScriptureRefs } from '../findScriptureRefs';
import { anyOf, CHAPTER, candidateOf, matchFrom, scan, VERSE, VERSES } from '../forms';
import type { Candidate, FindOptions, ScriptureRef } from '../scriptureRef';
import { validateScriptureRef } from '../validate';
import { HEBREW_LEXICON_ABBREVIATIONS } from './abbreviations';

const OLD_TESTAMENT = books.filter(({ testament }) => testament === 'OT').map(({ name }) => name);

const NAMED = new RegExp(
  String.raw`\b(?<key>${anyOf(OLD_TESTAMENT)})\s+${CHAPTER}:${VERSES}(?![\d:])`,
  'g',
);
const COMMA_VERSE = new RegExp(String.raw`\s*,\s*(?!${NUMBERED_BOOK}\b)${VERSE}(?![\d:])`, 'y');
const ABBREVIATED = new RegExp(
  String.raw`(?<![A-Za-z\d])(?<key>${anyOf(HEBREW_LEXICON_ABBREVIATIONS.keys())})\s${CHAPTER}:${VERSE}` +
    String.raw`(?:\s?[-–](?<rangeEnd>\d{1,3})(?!:))?(?!\d)`,
  'g',
);

const keyOf = ({ groups }: RegExpExecArray) => groups?.key?.replace(/\s/g, ' ') ?? '';

/** Full Old Testament names count in Hebrew numbering here; all else is read as in English. */
export function findUbsHebrewRefs(text: string, { verseExists }: FindOptions): ScriptureRef[] {
  const hebrew = scan(text, NAMED, (form) => readList(text, candidateOf(form, keyOf(form))));
  return inTextOrder([
    ...hebrew.flatMap((candidate) => validateScriptureRef(candidate, verseExists) ?? []),
    ...findScriptureRefs(text, { verseExists }).filter((ref) => !overlapsAny(ref, hebrew)),
  ]);
}

/** The English number of a further Hebrew verse, if it lies in the English chapter of the first. */
export function verseBeside(first: EnglishRef, hebrewVerse: number | string | null): number | null {
  if (!hebrewVerse) return null;
  const other = hebrewToEnglishRef(first.book, first.heb.chapter, hebrewVerse);
  return !other.title && other.chapter === first.chapter ? other.verse : null;
}

/** A reference and the verses listed after it, in English numbering. */
function readList(text: string, hebrew: Candidate): { refs: Candidate[]; end: number } {
  const head = inEnglish(hebrew);
  const place = hebrewToEnglishRef(hebrew.book, hebrew.chapter, hebrew.verse);
  const refs = [head];
  let end = endOf(hebrew);
  for (;;) {
    const comma = matchFrom(COMMA_VERSE, text, end);
    if (!comma) return { refs, end };
    const verse = comma.groups?.verse ?? '';
    // After a range, a comma verse would be read as the range's start.
    const beside = end === endOf(hebrew) && !head.rangeEnd && verseBeside(place, verse);
    end = endOf(spanOf(comma));
    if (beside) {
      head.commaVerse = String(beside);
      head.raw += comma[0];
      head.length = head.raw.length;
    } else {
      const span = { raw: verse, index: end - verse.length, length: verse.length };
      refs.push(inEnglish({ ...hebrew, ...span, verse, rangeEnd: null }));
    }
  }
}

function inEnglish(hebrew: Candidate): Candidate {
  const place = hebrewToEnglishRef(hebrew.book, hebrew.chapter, hebrew.verse);
  const last = Number(verseBeside(place, hebrew.rangeEnd));
  const rangeEnd = last > Number(place.verse) ? String(last) : null;
  return { ...hebrew, chapter: String(place.chapter), verse: String(place.verse), rangeEnd };
}

/** The references written like "Gn 1:1" or "ψ 23:1", with their numbers as they stand. */
export function findAbbreviatedRefs(text: string): Candidate[] {
  return [...text.matchAll(ABBREVIATED)].map((form) =>
    candidateOf(form, HEBREW_LEXICON_ABBREVIATIONS.get(keyOf(form)) ?? ''),
  );
}

/** An entry of the Hebrew lexicon, cut at its references. */
export function splitLexiconRefs(text: string): (string | { text: string; ref: string })[] {
  return cutAtSpans(text, findAbbreviatedRefs(text)).map((piece) =>
    typeof piece === 'string' ? piece : { text: piece.raw, ref: piece.raw },
  );
}
