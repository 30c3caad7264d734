import { endOf, spanOf } from '../../text/spans';
import {
  CHAPTER,
  candidateOf,
  ENDS_AS_VERSE,
  LATIN_OR_GREEK_LETTER,
  matchFrom,
  ROMAN_CHAPTER,
  VERSES,
} from './forms';
import type { Candidate, FindOptions, ScriptureRef } from './scriptureRef';
import { validateScriptureRef } from './validate';

export interface ContinuationOptions extends FindOptions {
  /** Whether "vii. 2" goes on with the list. */
  roman?: boolean;
  /** Whether "5.3" goes on with the list. */
  dotted?: boolean;
}

const LONGEST_LIST = 60;

const sticky = (source: string) => new RegExp(source, 'y');

const SUFFIX = sticky(String.raw`(?:[ab](?!${LATIN_OR_GREEK_LETTER})|\*)?(?:\s*(?:ff?|sqq?)\.)?`);
const NOTES = String.raw`(?:\s*\[[^[\]\r\n]{1,40}\])*`;
const SEPARATOR = sticky(
  String.raw`${NOTES}(?:\s*(?<mark>[,;])\s*(?<cf>cf\.\s*)?|\s+(?:and|cf\.)\s+)`,
);

const VERSE_WORD_FORM = sticky(String.raw`(?:vers?|vss?|vv|verses?)\.?\s+${VERSES}(?![\d:])`);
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
  // "Ex. 25-27; 30-31" goes on with chapters.
  const listsChapters = !first.verse && /^\d+$/.test(first.laterEnd ?? '');
  let last = absorbSuffix(text, first);
  while (refs.length < LONGEST_LIST) {
    const form = nextForm(text, endOf(last), options);
    if (!form) break;
    // After "36-viii. 4", "10" is in chapter 8.
    const chapter = last.laterEnd?.replace(/:.*/, '') ?? last.chapter;
    const candidate = candidateOf(form, first.book, chapter);
    const isChapter = listsChapters && !last.verse && !form.groups?.chapter && !form.groups?.roman;
    const ref = validateScriptureRef(
      isChapter ? asChapters(candidate) : candidate,
      options.verseExists,
    );
    if (!ref) {
      options.rejected?.push(spanOf(form));
      break;
    }
    last = absorbSuffix(text, ref);
    refs.push(last);
  }
  return { refs, end: endOf(last) };
}

function asChapters({ verse, rangeEnd, ...place }: Candidate): Candidate {
  return { ...place, chapter: verse ?? '', verse: null, rangeEnd: null, laterEnd: rangeEnd };
}

function absorbSuffix(text: string, ref: ScriptureRef): ScriptureRef {
  ref.length += matchFrom(SUFFIX, text, endOf(ref))?.[0].length ?? 0;
  return ref;
}

function nextForm(text: string, at: number, { roman = true, dotted }: ContinuationOptions) {
  const separator = matchFrom(SEPARATOR, text, at);
  if (!separator) return null;
  const { mark, cf } = separator.groups ?? {};
  const read = (form: RegExp) => matchFrom(form, text, at + separator[0].length);
  if (!mark) return read(VERSE_WORD_FORM);
  return (
    read(VERSE_WORD_FORM) ??
    read(COLON_FORM) ??
    (roman ? read(ROMAN_FORM) : null) ??
    (dotted ? read(DOTTED_FORM) : null) ??
    (cf ? null : read(BARE_FORM))
  );
}
