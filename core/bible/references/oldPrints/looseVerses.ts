/**
 * After a reference, "vers. 40" and "compared with the 40" are in the same chapter, and
 * "chap. 4. verse 13" in the same book.
 */
import { endOf, overlapsAny, spanOf } from '../../../text/spans';
import { scan } from '../forms';
import type { FindOptions, ScriptureRef } from '../scriptureRef';
import { DIGITS, ENDS, readPassages, VERSE_WORD } from './readPassages';

const LOOSE_VERSE = new RegExp(
  String.raw`\b(?:[Cc]hap(?:ter)?\b[.:]?\s*(?<chapter>${DIGITS})[.,:]\s*${VERSE_WORD}?|[Vv]er(?:s(?:es?)?)?\b\.?\s*|(?<=compared with the ))(?<verse>${DIGITS})${ENDS}`,
  'g',
);
/** Further on, "vers. 40" may be in another chapter. */
const NEAR = 300;
/** "2. King. •0." is another chapter, though nobody can read which. */
const UNREAD_CHAPTER = /[A-Z][a-z]+\.? \d*•/;

export function findLooseVerses(
  text: string,
  refs: ScriptureRef[],
  options: FindOptions,
): ScriptureRef[] {
  let last: ScriptureRef | undefined;
  return scan(text, LOOSE_VERSE, (match) => {
    const span = spanOf(match);
    const end = endOf(span);
    const named = refs.findLast((ref) => endOf(ref) <= span.index);
    const before = named && last && last.index > named.index ? last : named;
    const isNear = before && span.index - endOf(before) < NEAR;
    if (!isNear || overlapsAny(span, refs)) return { refs: [], end };
    if (UNREAD_CHAPTER.test(text.slice(endOf(before), span.index))) return { refs: [], end };

    const verse = Number(match.groups?.verse);
    const chapter = Number(match.groups?.chapter ?? before.chapter);
    if (!options.verseExists(before.book, chapter, verse)) return { refs: [], end };
    const passage = { start: span.index, end, chapter, verse, last: verse };
    const found = readPassages(text, before.book, passage, options);
    last = found.at(-1);
    return { refs: found, end: Math.max(end, ...found.map(endOf)) };
  });
}
