import { isVowel, letterDistance, type Nearest, type Slips, weightOf } from './letterDistance';

/** A shorter word is only taken for one that differs as little as "Noa" from "Noah". */
const SHORTEST = 4;
const SMALL_SLIP = 0.5;
/** Between the lengths of a word and of what sounds like it. */
const LONGEST_GAP = 3;
/** Two letters that have changed places are the likeliest slip: "beleive". */
const SWAPPED = 0.5;
const OTHER_VOWEL = 0.5;
const OTHER_LETTER = 1;
/** A letter is left out more often than put in. */
const LEFT_OUT = { h: 0.2, vowel: 0.5, consonant: 0.7 };
const PUT_IN = { h: 0.3, vowel: 0.8, consonant: 1 };
/** The first letter is seldom wrong. */
const OTHER_START = 0.5;
/** Of words that sound alike, the one that is also written alike. */
const AS_WRITTEN = 0.3;

/**
 * The word of a text that a mistyped one most likely means: the nearest as it is written or as it
 * sounds, for people write what they hear. Of about equally near ones it is the most common. Null when
 * none is near.
 */
export function nearestWord(
  typed: string,
  words: Iterable<string>,
  countOf: (word: string) => number = () => 1,
): Nearest | null {
  const most = mostErrors(typed);
  const heard = soundOf(typed);
  let nearest: Nearest | null = null;
  for (const word of words) {
    if (Math.abs(word.length - typed.length) > LONGEST_GAP) continue;
    const sound = soundOf(word);
    if (LEFT_OUT.consonant * otherConsonants(heard, sound) > most) continue;
    const alike = letterDistance(heard.letters, sound.letters, TYPING, most);
    if (alike > most && word[0] !== typed[0]) continue;
    const written = letterDistance(typed, word, TYPING, alike > most ? most : Infinity);
    const errors = Math.min(written, alike + AS_WRITTEN * written);
    if (errors > most) continue;
    const cost = errors - weightOf(countOf(word));
    if (cost < (nearest?.cost ?? Infinity)) nearest = { word, errors, cost };
  }
  return nearest;
}

function mostErrors({ length }: string): number {
  if (length < SHORTEST) return SMALL_SLIP;
  if (length < 8) return 1.35;
  return length < 11 ? 2.3 : 3.3;
}

interface Sound {
  letters: string;
  /** A bit for each consonant that it has. */
  consonants: number;
}

const SOUNDS: [letters: RegExp, sound: string][] = [
  [/[äæöœ]|[ao]e/g, 'e'],
  [/oa/g, 'o'],
  [/ey$/g, 'i'],
  [/ph/g, 'f'],
  [/gh(?=t|$)/g, ''],
  [/th|dt/g, 't'],
  [/sch|sh|tz|ts/g, 's'],
  [/ch|ck|kh|qu?|c(?![eiy])/g, 'k'],
  [/[cz]/g, 's'],
  [/x/g, 'ks'],
  [/w/g, 'v'],
  [/[jy]/g, 'i'],
  [/(?<=.)h(?![aeiou])|(?<=[^aeiou])h/g, ''],
  [/(.)\1+/g, '$1'],
];

/** A search goes through the same words each time. */
const sounds = new Map<string, Sound>();

function soundOf(word: string): Sound {
  const known = sounds.get(word);
  if (known) return known;
  const letters = SOUNDS.reduce((text, [written, sound]) => text.replace(written, sound), word);
  let consonants = 0;
  for (const letter of letters.replace(/[aeiouh]/g, '')) consonants |= 1 << letter.charCodeAt(0);
  const sound = { letters, consonants };
  sounds.set(word, sound);
  return sound;
}

/** How many consonants one of the two has and the other has not. */
function otherConsonants(a: Sound, b: Sound): number {
  return Math.max(countBits(a.consonants & ~b.consonants), countBits(b.consonants & ~a.consonants));
}

function countBits(bits: number): number {
  let count = 0;
  for (let rest = bits; rest !== 0; rest &= rest - 1) count += 1;
  return count;
}

function costOf(letter: string, costs: typeof PUT_IN): number {
  if (letter === 'h') return costs.h;
  return isVowel(letter) ? costs.vowel : costs.consonant;
}

const TYPING: Slips = {
  putIn: (letter) => costOf(letter, PUT_IN),
  leftOut: (letter) => costOf(letter, LEFT_OUT),
  changed: (typed, meant) => (isVowel(typed) && isVowel(meant) ? OTHER_VOWEL : OTHER_LETTER),
  swapped: SWAPPED,
  otherStart: OTHER_START,
};
