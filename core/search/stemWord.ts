/**
 * Cuts an English word down to the part that its forms share: "loved" and "loving" to "love". Data
 * files are keyed by these stems, so the rules must stay as they are.
 */
export function stemWord(word: string): string {
  if (!word || word.length < 3) return word;
  const steps = [withoutPlural, withoutPast, withFinalI, withShortSuffix, withoutSuffix, withoutE];
  const stem = steps.reduce((text, step) => step(text), word.toLowerCase());
  return stem.endsWith('ll') && measure(stem) > 1 ? stem.slice(0, -1) : stem;
}

type Replacement = [suffix: string, by: string];

const DOUBLE_SUFFIXES: Replacement[] = [
  ['ational', 'ate'],
  ['tional', 'tion'],
  ['enci', 'ence'],
  ['anci', 'ance'],
  ['izer', 'ize'],
  ['abli', 'able'],
  ['alli', 'al'],
  ['entli', 'ent'],
  ['eli', 'e'],
  ['ousli', 'ous'],
  ['ization', 'ize'],
  ['ation', 'ate'],
  ['ator', 'ate'],
  ['alism', 'al'],
  ['iveness', 'ive'],
  ['fulness', 'ful'],
  ['ousness', 'ous'],
  ['aliti', 'al'],
  ['iviti', 'ive'],
  ['biliti', 'ble'],
];
const SINGLE_SUFFIXES: Replacement[] = [
  ['icate', 'ic'],
  ['ative', ''],
  ['alize', 'al'],
  ['iciti', 'ic'],
  ['ical', 'ic'],
  ['ful', ''],
  ['ness', ''],
];
const LAST_SUFFIXES =
  'al ance ence er ic able ible ant ement ment ent ou ism ate iti ous ive ize'.split(' ');

function withoutPlural(word: string): string {
  if (word.endsWith('sses') || word.endsWith('ies')) return word.slice(0, -2);
  return word.endsWith('s') && !word.endsWith('ss') ? word.slice(0, -1) : word;
}

function withoutPast(word: string): string {
  if (word.endsWith('eed')) return measure(word.slice(0, -3)) > 0 ? word.slice(0, -1) : word;
  const stem = word.replace(/(ed|ing)$/, '');
  if (stem === word || !hasVowel(stem)) return word;
  if (/(at|bl|iz)$/.test(stem)) return `${stem}e`;
  if (/([^aeiou])\1$/.test(stem) && !/(ll|ss|zz)$/.test(stem)) return stem.slice(0, -1);
  return measure(stem) === 1 && endsShort(stem) ? `${stem}e` : stem;
}

function withFinalI(word: string): string {
  const rest = word.slice(0, -1);
  return word.endsWith('y') && hasVowel(rest) ? `${rest}i` : word;
}

function withShortSuffix(word: string): string {
  return replaceFirst(replaceFirst(word, DOUBLE_SUFFIXES), SINGLE_SUFFIXES);
}

/** The first suffix that fits and leaves enough of a word. */
function replaceFirst(word: string, pairs: Replacement[]): string {
  for (const [suffix, by] of pairs) {
    const rest = word.endsWith(suffix) && word.slice(0, -suffix.length);
    if (rest && measure(rest) > 0) return rest + by;
  }
  return word;
}

function withoutSuffix(word: string): string {
  const suffix = LAST_SUFFIXES.find(
    (each) => word.endsWith(each) && measure(word.slice(0, -each.length)) > 1,
  );
  return suffix ? word.slice(0, -suffix.length) : word;
}

function withoutE(word: string): string {
  if (!word.endsWith('e')) return word;
  const rest = word.slice(0, -1);
  const syllables = measure(rest);
  return syllables > 1 || (syllables === 1 && !endsShort(rest)) ? rest : word;
}

/** How often a vowel is followed by a consonant: roughly, the syllables. */
function measure(text: string): number {
  let count = 0;
  for (let at = 1; at < text.length; at++)
    if (!isVowelAt(text, at) && /[aeiouy]/.test(text.charAt(at - 1))) count += 1;
  return count;
}

/** A "y" is a vowel after a consonant. */
function isVowelAt(text: string, at: number): boolean {
  const letter = text.charAt(at);
  if (letter === 'y') return at > 0 && !/[aeiou]/.test(text.charAt(at - 1));
  return /[aeiou]/.test(letter);
}

const hasVowel = (text: string) => /[aeiouy]/.test(text);

/** A consonant, a vowel and a consonant, as in "hop". */
function endsShort(text: string): boolean {
  const last = text.length - 1;
  if (last < 2 || /[wxy]$/.test(text)) return false;
  return !isVowelAt(text, last - 2) && isVowelAt(text, last - 1) && !isVowelAt(text, last);
}
