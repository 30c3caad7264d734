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
/** What was typed is English more often than the spelling of another language. */
const OTHER_LANGUAGE = 0.2;
/** Decides between words that are about equally near; no common word outweighs a nearer one. */
const TEN_TIMES_AS_MANY = 0.15;

/**
 * The word of a text that a mistyped one most likely means: the nearest as it is written or as it
 * sounds, for people write what they hear, and other languages spell the same names in other letters.
 * Of about equally near ones it is the most common. Null when none is near.
 */
export function nearestWord(
  typed: string,
  words: Iterable<string>,
  countOf: (word: string) => number = () => 1,
): string | null {
  const most = mostErrors(typed);
  const forms = [...new Set([typed, inEnglish(typed)])].map((form) => ({
    form,
    heard: soundOf(form),
    ofReading: form === typed ? 0 : OTHER_LANGUAGE,
  }));
  let nearest: string | null = null;
  let least = Infinity;
  for (const word of words) {
    if (Math.abs(word.length - typed.length) > LONGEST_GAP) continue;
    const sound = soundOf(word);
    let errors = Infinity;
    for (const { form, heard, ofReading } of forms) {
      if (LEFT_OUT.consonant * otherConsonants(heard, sound) > most) continue;
      const alike = distance(heard.letters, sound.letters);
      if (alike > most) continue;
      const written = distance(form, word);
      errors = Math.min(errors, ofReading + Math.min(written, alike + AS_WRITTEN * written));
    }
    if (errors > most) continue;
    const cost = errors - TEN_TIMES_AS_MANY * Math.log10(countOf(word) + 1);
    if (cost >= least) continue;
    least = cost;
    nearest = word;
  }
  return nearest;
}

/** How other languages write the names of the Bible, and how English does. */
const ENGLISH_LETTERS: [foreign: RegExp, english: string][] = [
  [/sch/g, 'sh'],
  [/(?<!s)ch(?!r)/g, 'h'],
  [/v/g, 'b'],
  [/w/g, 'v'],
  [/^y|y(?=[aeou])/g, 'j'],
  [/t[sz]/g, 'z'],
  [/f/g, 'ph'],
  [/^es(?=[bcdfgklmnpqt])/g, 's'],
  [/(?<=..)os?$/g, 'us'],
];

/** Hebrew "Yoav" as "joab", German "Lewi" as "levi", Spanish "Festo" as "phestus", which sounds like Festus. */
function inEnglish(word: string): string {
  return ENGLISH_LETTERS.reduce((text, [foreign, english]) => text.replace(foreign, english), word);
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

const isVowel = (letter: string) => 'aeiou'.includes(letter);

function costOf(letter: string, costs: typeof PUT_IN): number {
  if (letter === 'h') return costs.h;
  return isVowel(letter) ? costs.vowel : costs.consonant;
}

/** What the slips cost that lead from a word to what was typed. */
function distance(typed: string, word: string): number {
  let before: number[] = [];
  let last = [typed[0] === word[0] ? 0 : OTHER_START];
  for (const letter of word) last.push((last.at(-1) ?? 0) + costOf(letter, LEFT_OUT));
  for (let i = 0; i < typed.length; i++) {
    const letter = typed.charAt(i);
    const putIn = costOf(letter, PUT_IN);
    const row = [(last[0] ?? 0) + putIn];
    for (let j = 0; j < word.length; j++) {
      const meant = word.charAt(j);
      const isSwapped = i > 0 && letter === word[j - 1] && typed[i - 1] === meant;
      row.push(
        Math.min(
          (last[j] ?? 0) + costOfChange(letter, meant),
          (last[j + 1] ?? 0) + putIn,
          (row[j] ?? 0) + costOf(meant, LEFT_OUT),
          isSwapped ? (before[j - 1] ?? 0) + SWAPPED : Infinity,
        ),
      );
    }
    [before, last] = [last, row];
  }
  return last[word.length] ?? 0;
}

function costOfChange(letter: string, meant: string): number {
  if (letter === meant) return 0;
  return isVowel(letter) && isVowel(meant) ? OTHER_VOWEL : OTHER_LETTER;
}
