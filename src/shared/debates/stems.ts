/** The words of the debates, without their endings and in one spelling. */
import { todaysWord } from '@core/search/oldWordFamily';
import { SAME_SPELLINGS } from '@core/search/sameWords';
import { withLeftOutMarks } from '@core/search/typedPhrase';
import { sameSpelling } from '@core/search/wordFamily';
import { escapeRegExp } from '@core/text/escapeRegExp';

const SUFFIXES: [suffix: string, by: string][] = [
  ['ments', ''],
  ['ment', ''],
  ['ness', ''],
  ['ings', ''],
  ['ing', ''],
  ['ies', 'y'],
  ['ied', 'y'],
  ['edly', ''],
  ['ed', ''],
  ['es', ''],
  ['ly', ''],
  ['s', ''],
];

export function stemDebateWord(word: string): string {
  let stem = word.toLowerCase().replace(/[^a-z]/g, '');
  if (stem.length <= 3) return stem;
  const suffix = SUFFIXES.find(
    ([ending, by]) => stem.endsWith(ending) && stem.length - ending.length + by.length >= 4,
  );
  if (suffix) stem = stem.slice(0, -suffix[0].length) + suffix[1];
  if (stem.length > 4 && /([^aeiou])\1$/.test(stem)) stem = stem.slice(0, -1);
  if (stem.length > 4 && stem.endsWith('e')) stem = stem.slice(0, -1);
  return stem;
}

/** By the stem of each old spelling. */
const STEMS_TODAY = new Map(
  [...SAME_SPELLINGS].map(([word, today]) => [foldedStem(word), foldedStem(sameSpelling(today))]),
);
/** Long debates have the same words again and again. */
const matchingStems = new Map<string, string>();

/** The same for "heaven" and "heauen", "household" and "houshold". */
export function matchingStem(word: string): string {
  const known = matchingStems.get(word);
  if (known !== undefined) return known;
  const stem = foldedStem(sameSpelling(todaysWord(word.toLowerCase())));
  const today = STEMS_TODAY.get(stem) ?? stem;
  matchingStems.set(word, today);
  return today;
}

function foldedStem(word: string): string {
  return stemDebateWord(word).replaceAll('v', 'u').replace(/[jy]/g, 'i');
}

/**
 * A pattern for every word that has the stem, and few others: a long debate is not read word by word.
 * A stem is the beginning of its words but for its last letter; a short word is its own stem, though
 * old prints may end it as "sinne".
 */
export function stemPattern(stem: string): string {
  const old = [...STEMS_TODAY].filter(([word, today]) => today === stem && word !== stem);
  const patterns = [stem, ...old.map(([word]) => word)].map((each) =>
    each.length > 3
      ? `${otherwiseSpelt(each.replace(/er$|.$/, ''))}[a-z]*`
      : `${each}${each.slice(-1)}?e?(?![a-z])`,
  );
  return `(?:${patterns.map(inOldLettersToo).join('|')})`;
}

/** A stem has one spelling for "fellow" and "felow", "favor" and "favour", "grant" and "graunt". */
function otherwiseSpelt(beginning: string): string {
  return beginning
    .replaceAll('l', 'll?')
    .replaceAll('or', 'ou?r')
    .replaceAll('iz', 'i[sz]')
    .replaceAll('an', 'au?n')
    .replaceAll('e', 'a?e');
}

/** A pattern that also finds its words as the oldest debates print them: "heauen", "Iohn". */
function inOldLettersToo(pattern: string): string {
  return pattern.replace(/[uv]/g, '[uv]').replace(/[ijy]/g, '[ijy]');
}

/** The words are taken as they stand without them, too. */
const QUOTATION_MARKS = /["“”„«»]/g;

export const wordsLike = (pattern: string) => new RegExp(`(?<![a-z])(?:${pattern})`, 'gi');

/**
 * Finds what was typed in a text in small letters, however a debate prints it: "free will" in
 * "free-will", "justification" in "iustification" and "household" in "houshold".
 */
export function printedPhrase(typed: string): RegExp {
  const words = typed
    .toLowerCase()
    .replace(QUOTATION_MARKS, '')
    .replace(/(?<=\p{L})-(?=\p{L})/gu, ' ');
  const pattern = withLeftOutMarks(escapeRegExp(words)).replace(/[a-z]{4,}/g, inOldSpellingsToo);
  return new RegExp(inOldLettersToo(pattern));
}

/** "Believed" is also "beleeved". */
function inOldSpellingsToo(word: string): string {
  const others = [...SAME_SPELLINGS].flatMap(([old, today]) => {
    const start = today.replace(/e$/, '');
    if (old === today || !word.startsWith(start)) return [];
    return word === today ? [old] : [old.replace(/e$/, '') + word.slice(start.length)];
  });
  return others.length > 0 ? `(?:${[word, ...others].join('|')})` : word;
}
