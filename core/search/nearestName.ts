import type { BibleName } from '@contract/searchIndexes';
import { foldForSearch } from '../text/foldForSearch';
import { isVowel, letterDistance, type Nearest, type Slips, weightOf } from './letterDistance';

/** How languages write one sound of a name, in the order in which they are read. */
const SOUNDS: [letters: RegExp, sound: string][] = [
  [/[æœ]/g, 'e'],
  // Italian: Giona is Jonah.
  [/gi(?=[aou])/g, 'i'],
  [/a[ei](?=[ou]s$)/g, 'e'],
  [/ou/g, 'u'],
  [/ph/g, 'f'],
  [/th|dt/g, 't'],
  [/gu(?=[ei])/g, 'g'],
  [/t?sch|sh|t[sz]|[ßz]|c(?=[eiy])/g, 's'],
  [/ch|ck|kh|kw|qu?|c/g, 'k'],
  [/x/g, 'cks'],
  [/w/g, 'v'],
  [/[jy]/g, 'i'],
  [/[^a-z]/g, ''],
  [/(.)\1+/g, '$1'],
  // Spanish says Esteban for Stephen.
  [/^es(?=[^aeiou])/, 's'],
  [/m$/, 'n'],
];

/** A name by its sound: Jesaja is "iesaia", and Zefanja and Tsefania are "sefania". */
export const soundOfName = (name: string): string =>
  SOUNDS.reduce(
    (text, [letters, sound]) => text.replace(letters, sound),
    foldForSearch(name.replace(/ão?/g, 'an')),
  );

/** Where one language has one of them, another may have the other. */
const KINDRED = ['bvfpu', 'kgh', 'ks', 'td', 'mn', 'ihg', 'iu'];

function added(letter: string, isLast: boolean): number {
  if (letter === 'h') return 0.1;
  if (isVowel(letter)) return isLast ? 0.15 : letter === 'i' ? 0.2 : 0.3;
  return isLast && 'sn'.includes(letter) ? 0.2 : 0.8;
}

const OTHER_LANGUAGE: Slips = {
  putIn: added,
  leftOut: added,
  changed(typed, meant) {
    if (isVowel(typed) && isVowel(meant)) return 0.25;
    return KINDRED.some((letters) => letters.includes(typed) && letters.includes(meant)) ? 0.4 : 1;
  },
  swapped: 1,
  otherStart: 0.1,
};

export const distanceOfSounds = (heard: string, sound: string, most?: number) =>
  letterDistance(heard, sound, OTHER_LANGUAGE, most);

/** How much more its frequency speaks for a name than for another word. */
const FAME = 2;
/** Names that occur more often than this are all well known. */
const WELL_KNOWN = 100;
/** What costs more, such as "Jessica", is no name of the Bible. */
const MOST_COST = 0.7;
/** "Iaac" is Isaac, though it sounds more like Giah. */
const ONE_SLIP = 0.1;
/** So many errors a letter at the most: "gun" is not Guni. */
const MOST = 0.15;
/** Makes the errors comparable with those of `nearestWord`, where a wrong letter costs more. */
const AS_SLIP = 2;
/** Decides between names that sound alike: the one that English also writes alike. */
const AS_IN_ENGLISH = 0.25;

/**
 * The name of the Bible that sounds like what was typed, in whatever language that is: "Wasti" is
 * Vashti, and "Isai" Jesse. Of those that sound alike, the best known is meant.
 */
export function nearestName(
  typed: string,
  names: readonly BibleName[],
  isKnown: (name: string) => boolean,
): Nearest | null {
  const written = foldForSearch(typed);
  const heard = soundOfName(typed);
  const most = MOST * (heard.length - 1);
  let nearest: (Nearest & { rank: number }) | null = null;
  for (const [word, count, ...sounds] of names) {
    const fame = FAME * weightOf(Math.min(count, WELL_KNOWN));
    // With more errors it would cost more than the nearest so far.
    const fewer = Math.min(most, (Math.min(MOST_COST, nearest?.rank ?? Infinity) + fame) / AS_SLIP);
    const errors = Math.min(
      isOneSlip(written, word) ? ONE_SLIP : Infinity,
      ...sounds.map((sound) => distanceOfSounds(heard, sound, fewer)),
    );
    if (errors > fewer) continue;
    const cost = AS_SLIP * errors - fame;
    const rank = cost + AS_IN_ENGLISH * distanceOfSounds(written, word);
    if (rank < (nearest?.rank ?? Infinity) && isKnown(word)) nearest = { word, cost, errors, rank };
  }
  // Italian: Gezabele is Jezebel.
  const italian = /^ge/i.test(typed) && `J${typed.slice(1)}`;
  return nearest ?? (italian ? nearestName(italian, names, isKnown) : null);
}

/** One letter left out, put in or changed, or two that have changed places. */
function isOneSlip(typed: string, word: string): boolean {
  let start = 0;
  while (start < typed.length && typed[start] === word[start]) start += 1;
  if (start === 0) return false;
  const [typedRest, rest] = [typed.slice(start), word.slice(start)];
  return (
    typedRest.slice(1) === rest ||
    typedRest === rest.slice(1) ||
    typedRest.slice(1) === rest.slice(1) ||
    (typedRest.slice(2) === rest.slice(2) && typedRest[0] === rest[1] && typedRest[1] === rest[0])
  );
}
