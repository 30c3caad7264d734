import { LAST_VERSE } from '../../search/passages';
import { endOf, spanOf } from '../../text/spans';
import { isFullBookName } from './bookNames';
import {
  CHAPTER,
  candidateOf,
  ENDS_AS_VERSE,
  LATIN_OR_GREEK_LETTER,
  matchFrom,
  ROMAN_CHAPTER,
  VERSES,
} from './forms';
import {
  type Candidate,
  type FindOptions,
  formatScriptureRef,
  type ScriptureRef,
} from './scriptureRef';
import { validateScriptureRef } from './validate';

interface ContinuationOptions extends FindOptions {
  /** Whether "vii. 2" goes on with the list. */
  roman?: boolean;
  /** Whether "5.3" goes on with the list. */
  dotted?: boolean;
}

const LONGEST_LIST = 60;

const sticky = (source: string) => new RegExp(source, 'y');

/** In "*Romans 8:28*" and "**Romans 8:28**" the asterisks set the reference in italics or bold. */
const ASTERISK = String.raw`(?<!\*[^*\n]*)\*(?!\*)`;
const SUFFIX = sticky(
  String.raw`(?:[ab](?!${LATIN_OR_GREEK_LETTER})|${ASTERISK})?(?:\s*(?<following>ff?|sqq?)(?![a-z])\.?)?`,
);
const NOTES = String.raw`(?:\s*\[[^[\]\r\n]{1,40}\])*`;
const SEPARATOR = sticky(
  String.raw`${NOTES}(?:\s*(?<mark>[,;])(?!\s+and\b)\s*(?<cf>cf\.\s*)?|[,;]?\s+(?:and|cf\.)\s+)`,
);

/** "Acts 9, 22 and 26", but not "Mt 6,24" */
const NEXT_CHAPTERS = sticky(
  String.raw`,(?<space>\s*)(?<next>\d+)(?:(?:,|,?\s+and|\s*&)\s+(?<third>\d+))?(?![\d:])`,
);

const VERSE_WORD_FORM = sticky(String.raw`(?:vers?|vss?|vv|verses?)\.?\s+${VERSES}(?![\d:])`);
/** "Heb. 3:1; v. 6". After "Heb. iii. 1" it is the fifth chapter. */
const VERSE_SIGN_FORM = sticky(String.raw`v\.\s*${VERSES}(?![\d:])`);
const COLON_FORM = sticky(String.raw`${CHAPTER}:\s*${VERSES}(?![\d:])`);
const ROMAN_FORM = sticky(String.raw`${ROMAN_CHAPTER}\.\s*${VERSES}(?!\d)`);
const DOTTED_FORM = sticky(String.raw`${CHAPTER}\.${VERSES}(?!\.?\d)`);
const BARE_FORM = sticky(VERSES + ENDS_AS_VERSE);

/**
 * The references that go on from `first` without naming the book again, and where they end.
 * The span of `first` grows by the suffix that follows it.
 */
export function continuationRefs(
  text: string,
  first: ScriptureRef,
  options: ContinuationOptions,
): { refs: ScriptureRef[]; end: number } {
  const refs: ScriptureRef[] = [];
  // "Ex. 25-27; 30-31" goes on with chapters, as "Ps 23; 24, 25" does, but "Gen 1, 3" with a verse.
  let listsChapters =
    !first.verse &&
    (/^\d+$/.test(first.laterEnd ?? '') || isFollowedByChapters(text, first, options));
  const isArabic = /\d:/.test(first.raw);
  let last = absorbSuffix(text, first, options);
  while (refs.length < LONGEST_LIST) {
    const lastChapter = listsChapters ? Number(last.chapter) : undefined;
    const form = nextForm(text, endOf(last), { ...options, isArabic }, lastChapter);
    if (!form) break;
    // After "36-viii. 4", "10" is in chapter 8.
    const chapter = last.laterEnd?.replace(/:.*/, '') ?? last.chapter;
    const candidate = candidateOf(form, first.book, chapter);
    const isBare = !form.groups?.chapter && /^\d/.test(form[0]);
    const isBehindSemicolon = text.slice(endOf(last), form.index).includes(';');
    // "Luke 10:30–37, 2 volunteers"
    if (isBare && !isBehindSemicolon && last.verse && isCited(candidate, last)) break;
    const isLater = Number(candidate.verse) > Number(last.chapter);
    const mayBeChapter = isBare && (!last.verse || (isBehindSemicolon && isLater));
    listsChapters ||=
      isBehindSemicolon && (!last.verse || options.listsChapters || isCited(candidate, last));
    const readings = mayBeChapter ? [candidate, asChapters(candidate)] : [candidate];
    if (listsChapters) readings.reverse();
    const [ref] = readings
      .flatMap((it) => validateScriptureRef(it, options.verseExists) ?? [])
      // Leviticus has no thirtieth chapter: "Lev 4:1-35; 24-30" goes on with verses.
      .sort((a, b) => Number(lacksItsEnd(a)) - Number(lacksItsEnd(b)));
    if (!ref) {
      options.rejected?.push(spanOf(form));
      break;
    }
    last = absorbSuffix(text, ref, options);
    refs.push(last);
    listsChapters = !last.verse;
  }
  return { refs, end: endOf(last) };
}

/** A range of chapters whose last one does not exist. */
function lacksItsEnd({ raw, verse, laterEnd }: ScriptureRef): boolean {
  return !verse && !laterEnd && /\d[-–]\d/.test(raw);
}

/** As verse 13 is in "2 Chronicles 11:13-17; 13", which goes on with a chapter. */
function isCited({ verse }: Candidate, last: ScriptureRef): boolean {
  return Number(verse) <= Number(last.rangeEnd ?? last.commaVerse ?? last.verse);
}

/** Old books have "Rom. 3, 23 and 24" for verses, but shorten the name then. */
function isFollowedByChapters(text: string, ref: ScriptureRef, options: FindOptions): boolean {
  const { space, next, third } = matchFrom(NEXT_CHAPTERS, text, endOf(ref))?.groups ?? {};
  const [one, two, three] = [ref.chapter, next, third].map(Number);
  if (!one || !two || one >= two) return false;
  if (!three) return !!space && !!options.listsChapters;
  const isNamedInFull = isFullBookName(ref.raw.replace(/\s*\d+$/, ''));
  return (two === one + 1 && three === two + 1) || (!!space && isNamedInFull && two < three);
}

function asChapters({ verse, rangeEnd, ...place }: Candidate): Candidate {
  return {
    ...place,
    chapter: verse ?? '',
    verse: null,
    rangeEnd: null,
    laterEnd: rangeEnd ?? place.laterEnd,
  };
}

/** "Prov 31:10ff" goes on to the end of the chapter, "Eph 2:8f" to the next verse. */
function absorbSuffix(text: string, ref: ScriptureRef, { verseExists }: FindOptions): ScriptureRef {
  const suffix = matchFrom(SUFFIX, text, endOf(ref));
  ref.length += suffix?.[0].length ?? 0;
  const following = suffix?.groups?.following;
  const { book, chapter, verse, commaVerse, rangeEnd, laterEnd } = ref;
  if (!following || !verse || rangeEnd || laterEnd) return ref;
  let end = Number(commaVerse ?? verse);
  const last = /^(?:f|sq)$/.test(following) ? end + 1 : LAST_VERSE;
  while (end < last && verseExists(book, chapter, end + 1)) end += 1;
  ref.rangeEnd = String(end);
  ref.formatted = formatScriptureRef(ref);
  return ref;
}

function nextForm(
  text: string,
  at: number,
  { roman = true, dotted, isArabic }: ContinuationOptions & { isArabic: boolean },
  lastChapter?: number,
) {
  const separator = matchFrom(SEPARATOR, text, at);
  if (!separator) return null;
  const { mark, cf } = separator.groups ?? {};
  const read = (form: RegExp) => matchFrom(form, text, at + separator[0].length);
  if (!mark) {
    const bare = read(BARE_FORM);
    const isLater = lastChapter && Number(bare?.groups?.verse) > lastChapter;
    return read(VERSE_WORD_FORM) ?? read(COLON_FORM) ?? (isLater ? bare : null);
  }
  return (
    read(VERSE_WORD_FORM) ??
    (isArabic ? read(VERSE_SIGN_FORM) : null) ??
    read(COLON_FORM) ??
    (roman ? read(ROMAN_FORM) : null) ??
    (dotted ? read(DOTTED_FORM) : null) ??
    (cf ? null : read(BARE_FORM))
  );
}
