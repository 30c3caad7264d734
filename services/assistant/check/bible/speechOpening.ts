/** To whom somebody speaks, the verse that is quoted may not tell: "And to the angel of the church in Philadelphia write". */
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { plainWords } from '@core/text/plainWords';
import type { Bible } from '../../../content/followBible';
import { isNamed, type Name } from '../reading/names';
import type { Place } from './verseLookUp';

/** But not "Verily I say unto you" */
const OPENS = /\bwrite;|(?<!\bI )\b(?:said|saith|say|spake|answered)\b[^:;.?]*\b(?:unto|to)\b/;
const LONGEST_WAY_BACK = 12;

/** The verse where a speech opens, if the answer names somebody beside its words whom their verse doesn't. */
export function openingOf(bible: Bible, note: string, names: readonly Name[]): Place[] {
  const [place] = findScriptureRefs(note, bible);
  if (!place?.verse || place.rangeEnd) return [];
  const { book, chapter } = place;
  const read = (verse: number) => bible.readVerse(book, Number(chapter), verse);
  const quoted = `${note} ${read(Number(place.verse))}`;
  const isElse = (name = '') =>
    bible.booksWith(name, 'KJV').length > 0 && !isNamed(plainWords(name).trim(), quoted);
  if (OPENS.test(quoted) || !names.some((it) => isElse(it.at(-1)))) return [];
  for (let verse = Number(place.verse) - 1, steps = 0; verse > 0; verse -= 1, steps += 1) {
    if (steps > LONGEST_WAY_BACK) return [];
    if (OPENS.test(read(verse))) return [{ book, chapter, verse: `${verse}` }];
  }
  return [];
}
