import { editDistance } from '../text/fuzzy/fuzzyRanker';

const SHORTEST = 4;
/** Between the lengths of a word and of what sounds like it. */
const LONGEST_GAP = 3;
/** Two letters that have changed places are the likeliest slip: "beleive". */
const SWAPPED = 0.5;
/** People write what they hear: "Nebucadnezer", "Zakeus". */
const SOUNDS_ALIKE = 0.5;
/** Of words that sound alike, the one that is also written alike. */
const AS_WRITTEN = 0.2;
/** The first letter is seldom wrong. */
const OTHER_START = 0.6;

/**
 * The word of a text that a mistyped one most likely means: of those that differ by a letter or two,
 * the nearest, and of equally near ones the most common. Null when none is near.
 */
export function nearestWord(
  typed: string,
  words: Iterable<string>,
  countOf: (word: string) => number = () => 1,
): string | null {
  if (typed.length < SHORTEST) return null;
  const most = mostErrors(typed);
  const sound = soundOf(typed);
  let nearest: string | null = null;
  let least = most + 0.01;
  for (const word of words) {
    if (Math.abs(word.length - typed.length) > LONGEST_GAP) continue;
    const errors = errorsIn(typed, sound, word, most);
    if (errors > most) continue;
    const cost = errors - Math.log10(countOf(word) + 1) / 10;
    if (cost >= least) continue;
    least = cost;
    nearest = word;
  }
  return nearest;
}

function mostErrors({ length }: string): number {
  if (length < 8) return 1;
  return length < 11 ? 2 : 3;
}

function errorsIn(typed: string, sound: string, word: string, most: number): number {
  const start = typed[0] === word[0] ? 0 : OTHER_START;
  if (isSwapped(typed, word)) return SWAPPED + start;
  const written = editDistance(typed, word, most) + start;
  const heard = editDistance(sound, soundOf(word), 1);
  return heard > 1
    ? written
    : Math.min(written, heard + SOUNDS_ALIKE + start + written * AS_WRITTEN);
}

function isSwapped(typed: string, word: string): boolean {
  if (typed === word || typed.length !== word.length) return false;
  let at = 0;
  while (at < typed.length && typed[at] === word[at]) at += 1;
  return (
    typed[at] === word[at + 1] &&
    typed[at + 1] === word[at] &&
    typed.slice(at + 2) === word.slice(at + 2)
  );
}

const SOUNDS: [letters: RegExp, sound: string][] = [
  [/ph/g, 'f'],
  [/gh(?=t|$)/g, ''],
  [/ch|ck|qu?|c(?![eiy])/g, 'k'],
  [/c|z/g, 's'],
  [/[aeiouy]+/g, 'e'],
  [/(.)\1+/g, '$1'],
  [/(?<=[^e])h/g, ''],
  [/e$/, ''],
];

/** All vowels are one, for they are what people mishear. */
function soundOf(word: string): string {
  return SOUNDS.reduce((text, [letters, sound]) => text.replace(letters, sound), word);
}
