/** How much of quoted words a text has that is worded otherwise. */
import { wordFamily } from '@core/search/wordFamily';
import { FUZZY_STOP_WORDS } from '@core/text/fuzzy/tokens';
import { plainWords } from '@core/text/plainWords';
import { splitSentences } from '@core/text/sentences';
import { LRUCache } from 'lru-cache';
import { isTornFromNot } from './cutOff';
import { ADDRESS, piecesOf } from './printedWords';

/** The same verses are laid beside one sentence after the other. */
const plain = new LRUCache<string, string>({ max: 20_000, memoMethod: plainWords });
const plainOf = (text: string) => plain.memo(text);
const families = new LRUCache<string, string>({ max: 50_000, memoMethod: wordFamily });
const familyOf = (word: string) => families.memo(word);

/** Of a quotation's words a text like it has so many: a verse that is named, or any sentence. */
const [OF_VERSE, OF_SENTENCE] = [0.6, 0.7];
/** And so many of those that aren't little words */
const OF_FAMILIES = 0.8;
/** Of many words that follow one another less is enough. */
const [MANY, OF_MANY] = [10, 0.6];
/** So much longer the text may be there. */
const LONGER = 1.5;
/** Fewer words in common are met by chance. */
const [FEWEST_OF_VERSE, FEWEST_OF_SENTENCE, FEWEST_TELLING] = [2, 3, 2];

/** So many first words alike, or one less of a short sentence, two of them no little ones: somebody has made up the rest. */
const [OF_BEGINNING, FEWEST_OF_BEGINNING, OF_SHORT] = [6, 2, 7];

/** The sentence or two of a text that somebody may have meant to quote: most of its words, in their order, or its start. */
export function sentenceLike(text: string, quoted: string): string {
  const sentences = splitSentences(text);
  const own = plainOf(quoted).trim().split(' ');
  const start = own.slice(0, own.length > OF_SHORT ? OF_BEGINNING : OF_BEGINNING - 1).join(' ');
  const isTelling = tellingOf(start).length >= FEWEST_OF_BEGINNING;
  const pairs = sentences.slice(1).map((it, at) => `${sentences[at]} ${it}`);
  const isLike = (it: string) => {
    const shared = sharedInOrder(it, quoted);
    const isMostSo = shared >= MANY && shared >= own.length * OF_MANY;
    return (
      isMostSo ||
      (sharedFamilies(it, quoted) >= FEWEST_OF_SENTENCE &&
        sharedTelling(it, quoted) >= FEWEST_TELLING &&
        likeness(it, quoted) >= OF_FAMILIES &&
        isWordedAlike(it, quoted))
    );
  };
  const beginsAlike = (it: string) => isTelling && plainOf(it).includes(` ${start} `);
  return [...sentences, ...pairs].find(isLike) ?? sentences.find(beginsAlike) ?? '';
}

export const hasSentenceLike = (text: string, quoted: string): boolean =>
  piecesOf(quoted).length === 1 && sentenceLike(text, quoted) !== '';

/** Whether so large a part of the quoted words stands in few more words of a text. */
function isWordedAlike(text: string, quoted: string): boolean {
  const [own, words] = [quoted, text].map((it) => plainOf(it).trim().split(' ').map(familyOf));
  if (!own || !words) return false;
  const reach = Math.ceil(own.length * LONGER);
  return words.some(
    (word, at) =>
      own.includes(word) && inOrder(own, words.slice(at, at + reach)) >= own.length * OF_SENTENCE,
  );
}

/** How many of the quoted words a text has in their order, little ones too */
export const sharedInOrder = (text: string, quoted: string): number =>
  inOrder(plainOf(quoted).trim().split(' '), plainOf(text).trim().split(' '));

/** How much of the quoted words a text has in their order, where some words weigh more than others */
export function weightInOrder(
  text: string,
  quoted: string,
  weigh: (word: string) => number,
): number {
  const own = plainOf(quoted).trim().split(' ');
  const weights = new Map(own.map((it) => [familyOf(it), weigh(it)]));
  const weightOf = (family: string) => weights.get(family) ?? 0;
  const families = own.map(familyOf);
  const words = plainOf(text).trim().split(' ').map(familyOf);
  const whole = families.reduce((sum, it) => sum + weightOf(it), 0);
  return inOrder(families, words, weightOf) / whole;
}

/** How much of the quoted words stands near one another in a text: a word that tells something counts twice. */
export function likenessNear(text: string, quoted: string): number {
  const [own, words] = [quoted, text].map((it) => plainOf(it).trim().split(' ').map(familyOf));
  if (!own || !words) return 0;
  const telling = new Set(tellingOf(quoted));
  const reach = Math.ceil(own.length * LONGER);
  const shares = words.map((word, at) => {
    const there = own.includes(word) ? words.slice(at, at + reach) : [];
    return inOrder(own, there) + [...telling].filter((it) => there.includes(it)).length;
  });
  return Math.max(...shares) / (own.length + telling.size);
}

/** How many words two texts have in common, in one order. */
function inOrder(
  one: readonly string[],
  other: readonly string[],
  weigh = (_: string) => 1,
): number {
  let counts = [0, ...other.map(() => 0)];
  for (const word of one) {
    const row = [0];
    const weight = weigh(word);
    for (const [at, it] of other.entries())
      row.push(
        it === word ? (counts[at] ?? 0) + weight : Math.max(counts[at + 1] ?? 0, row[at] ?? 0),
      );
    counts = row;
  }
  return counts.at(-1) ?? 0;
}

/** One word in so many may be changed, added or left out, unless they are fewer than that. */
const [WORDS_PER_SLIP, FEWEST_WITH_SLIP, FEWEST_LACKING_ONE] = [5, 7, 5];
const NOT = / (?:not|never)(?= )/g;

/** "Mine unbelief" and "my unbelief" are one. */
const withoutOldForms = (plain: string) => plain.replace(/ (m|th)ine(?= )/g, ' $1y');

/** Whether a text has the words but for a slip or two, or in another order: nobody retells it so. */
export function isNearly(text: string, quoted: string): boolean {
  const [own = [], words = []] = [quoted, text].map((it) =>
    withoutOldForms(plainOf(it)).trim().split(' ').map(familyOf),
  );
  const slips = own.length < FEWEST_WITH_SLIP ? 0 : Math.floor(own.length / WORDS_PER_SLIP);
  if (own.filter((it) => !words.includes(it)).length > slips) return false;
  if (slips > 0 && isReordered(own, words)) return true;
  return words.some((_, at) =>
    [0, slips, -slips].some((more) => {
      const there = words.slice(at, at + own.length + more);
      return Math.max(own.length, there.length) - inOrder(own, there) <= slips;
    }),
  );
}

/** Whether a text has all of a few words but one, in their order: "I know that my redeemer sleepeth" */
export function lacksOne(text: string, quoted: string): boolean {
  const [own = [], words = []] = [quoted, text].map((it) =>
    plainOf(it).trim().split(' ').map(familyOf),
  );
  return (
    own.length >= FEWEST_LACKING_ONE &&
    words.some((_, at) => inOrder(own, words.slice(at, at + own.length)) === own.length - 1)
  );
}

/** Whether a text has the same words on end in any order */
function isReordered(own: readonly string[], words: readonly string[]): boolean {
  const sorted = own.toSorted().join(' ');
  return words.some(
    (_, at) =>
      words
        .slice(at, at + own.length)
        .sort()
        .join(' ') === sorted,
  );
}

/** "A time to die, and a time to be born" */
export const isInOtherOrder = (text: string, quoted: string): boolean =>
  isReordered(plainOf(quoted).trim().split(' '), plainOf(text).trim().split(' '));

/** "He hath filled the rich …; and the hungry he hath sent empty away": the same words, but for a few in one another's place */
export function isExchanged(text: string, quoted: string): boolean {
  const [own = [], words = []] = [quoted, text].map((it) => plainOf(it).trim().split(' '));
  const sorted = own.toSorted().join(' ');
  return words.some((_, at) => {
    const there = words.slice(at, at + own.length);
    const moved = there.filter((word, i) => word !== own[i]).length;
    return 0 < moved && moved < own.length / 2 && there.toSorted().join(' ') === sorted;
  });
}

/** "I am of Christ", for "I am of Paul; … and I of Christ" */
export function isShortened(text: string, quoted: string): boolean {
  const [own = [], words = []] = [quoted, text].map((it) => plainOf(it).trim().split(' '));
  return inOrder(own, words) === own.length;
}

const notsIn = (words: readonly string[]) => words.flatMap((it, at) => (it === 'not' ? at : []));
const withoutNots = (words: readonly string[]) => words.filter((it) => it !== 'not').join(' ');

/** "Is this not the carpenter’s son?" and "Is not this": so far a "not" may move and say the same. */
const FAR = 2;
function hasNotBeside(plainText: string, plainQuoted: string): boolean {
  const own = plainQuoted.trim().split(' ');
  const words = plainText.trim().split(' ');
  return words.some((_, at) => {
    const there = words.slice(at, at + own.length);
    const nots = notsIn(there);
    const areNear = notsIn(own).every((it, i) => Math.abs(it - (nots[i] ?? Infinity)) <= FAR);
    return areNear && withoutNots(there) === withoutNots(own);
  });
}

/** Whether a text has the words but for a "not", though others may be changed, too. */
export function isTurned(text: string, quoted: string): boolean {
  const [own = '', words = ''] = [quoted, text].map((it) =>
    plainOf(it.replace(/n[’']t\b/g, ' not')).replace(/ never(?= )/g, ' not'),
  );
  if (hasNotBeside(words, own)) return isTornFromNot(text, quoted);
  if (words.replace(NOT, '').includes(own.replace(NOT, ''))) return !words.includes(own);
  return (
    isNearly(text, quoted) &&
    !hasOtherHalf(text, quoted) &&
    // "Then will I do the part of a kinsman": so he says.
    !isReordered(own.trim().split(' '), words.trim().split(' ')) &&
    (lacksNot(own, words) || lacksNot(words, own))
  );
}

const DENIES = /^(?:cannot|neither|never|no|none|nor|not|nothing|nowise|without)$/;
const IS_OBJECT = /^(?:for|her|him|in|it|me|of|thee|them|to|us|you)$/;
const QUANTITY = /^(?:an?|all|any|every|few|many|no|only|some)$/;
/** Each word that a text denies, "fear" of "fear not", or has a number of: "a god", "all men" */
function limitsOf(words: readonly string[]): string[] {
  const denied: boolean[] = [];
  return words.map((word, at) => {
    // "It does not envy or boast"
    const isJoined = /^n?or$/.test(words[at - 1] ?? '') && denied[at - 2];
    // "His own received him not"
    const end = at + (IS_OBJECT.test(words[at + 1] ?? '') ? 2 : 1);
    denied[at] = isJoined || [at - 2, at - 1, end].some((it) => DENIES.test(words[it] ?? ''));
    const number = QUANTITY.exec(words[at - 1] ?? '')?.[0].replace('an', 'a') ?? '';
    const limit = denied[at] ? 'not' : number;
    return limit && !FUZZY_STOP_WORDS.has(word) ? `${limit} ${familyOf(word)}` : '';
  });
}

/** Whether what the quoted words deny, and how many they speak of, stands so in one of the texts that have most of them */
export function limitsAlike(texts: readonly string[], quoted: string): boolean {
  const own = plainOf(quoted).trim().split(' ');
  const families = own.map(familyOf);
  const reach = Math.ceil(own.length * LONGER);
  const there = texts.flatMap((text) => {
    const words = plainOf(text).trim().split(' ');
    const limits = limitsOf(words);
    const all = words.map(familyOf);
    return all.flatMap((word, at) => {
      if (!families.includes(word)) return [];
      const near = all.slice(at, at + reach);
      const length = near.findLastIndex((it) => families.includes(it)) + 1;
      const shared = inOrder(families, near.slice(0, length));
      return { shared, words: near.slice(0, length), limits: limits.slice(at, at + length) };
    });
  });
  const most = Math.max(...there.map(({ shared }) => shared));
  const ownLimits = limitsOf(own);
  const count = (all: readonly string[], it: string) => all.filter((each) => each === it).length;
  // "Judge, that ye be not judged" denies one of them, and the verse both.
  const hasEach = (limits: readonly string[], words: readonly string[], all: readonly string[]) =>
    limits.every((it) => {
      const word = it.replace(/^\S+ /, '');
      const isAsOften = count(words, word) === count(families, word);
      return (
        !it ||
        !words.includes(word) ||
        (isAsOften ? count(all, it) === count(limits, it) : all.includes(it))
      );
    });
  return there.some(
    ({ shared, words, limits }) =>
      shared === most && hasEach(ownLimits, words, limits) && hasEach(limits, families, ownLimits),
  );
}

/** "Not the spirit of fear; but of power": who speaks of the power denies nothing. */
const BUT = /\bnot\b([^.!?]*?)[,;:] but\b([^.!?:]*)/gi;
const hasOtherHalf = (text: string, quoted: string): boolean =>
  [...text.matchAll(BUT)].some(
    ([, denied = '', said = '']) => lacksWordsOf(quoted, denied) && !lacksWordsOf(quoted, said),
  );

/** "Canst tell whence", for "canst not tell whence"; but "do not be conformed to" has its "not" elsewhere. */
const lacksNot = (words: string, other: string): boolean =>
  [...other.matchAll(/(?= (\S+) (\S+) (?:not|never) (\S+) (\S+) )/g)].some(
    ([, first, before, after, last]) =>
      [`${before} ${after} ${last}`, `${first} ${before} ${after}`].some(
        // "And will save them by the LORD, and will not save them by bow"
        (run) =>
          affirms(words, run) &&
          !affirms(other, run) &&
          !words.includes(` ${before} not ${after} `),
      ),
  );
const affirms = (words: string, run: string) =>
  words.includes(` ${run} `) &&
  !new RegExp(
    ` (?:not|never|no|nor|neither)(?: \\S+){0,4} ${run} | ${run}(?: \\S+){0,3} not? `,
  ).test(words);

/** So many words on end are no retelling. */
const OF_RUN = 3;
export function sharesRun(text: string, quoted: string): boolean {
  const printed = plainOf(text);
  const words = plainOf(quoted).trim().split(' ');
  return words.some(
    (_, at) =>
      at + OF_RUN <= words.length &&
      printed.includes(` ${words.slice(at, at + OF_RUN).join(' ')} `),
  );
}

export const isLikeVerse = (verse: string, quoted: string): boolean =>
  sharedFamilies(verse, quoted) >= FEWEST_OF_VERSE && likeness(verse, quoted) >= OF_VERSE;

const likeness = (text: string, quoted: string): number =>
  sharedFamilies(text, quoted) / new Set(familiesOf(quoted)).size;

export function sharedFamilies(text: string, other: string): number {
  const words = new Set(familiesOf(other));
  return new Set(familiesOf(text).filter((it) => words.has(it))).size;
}

const EVERYDAY = new Set(
  'am come did do get give go have here i know let me one say see'.split(' '),
);
export const tellingOf = (text: string): string[] =>
  familiesOf(text).filter((it) => !EVERYDAY.has(it));
/** How many words a text has that not everybody says every day */
export const countTelling = (text: string): number => tellingOf(text).length;
/** How many of these another text has, too */
export function sharedTelling(text: string, other: string): number {
  const words = new Set(familiesOf(other));
  return new Set(tellingOf(text).filter((it) => words.has(it))).size;
}

/** Whether quoted words have one that a text hasn't, and that isn't little */
export function hasOtherWord(text: string, quoted: string): boolean {
  const words = new Set(familiesOf(text));
  return tellingOf(quoted).some((it) => !words.has(it));
}

const OF_PERSONS =
  / (?:me|mine|myself|us|ours|ourselves|th(?:ou|ee|y|ine)|thyself|ye|yours|yourself|yourselves|himself|hers|herself|theirs|themselves|art|wast|wert|has|hast|hath|dost|doth|does|shalt|wilt)(?= )/g;
/** "Have mercy upon us, O God" */
const CALLED = /\bO (?:\p{Ll}+ )?\p{Lu}\p{L}+/gu;
/** What "Father, Thou art our shepherd" has in common with "The LORD is my shepherd" */
export const withoutPersons = (quoted: string): string =>
  plainOf(quoted.replace(ADDRESS, '').replace(CALLED, '')).replace(OF_PERSONS, '');

/** Whether a text lacks any of the words, in each of their forms. “Into” has only little ones. */
export function lacksWordsOf(text: string, quoted: string): boolean {
  const families = new Set(familiesOf(quoted));
  return families.size > 0
    ? sharedFamilies(text, quoted) < families.size
    : !plainOf(text).includes(plainOf(quoted));
}

const familiesOf = (text: string) =>
  plainOf(text)
    .trim()
    .split(' ')
    .filter((word) => !FUZZY_STOP_WORDS.has(word))
    .map(familyOf);
