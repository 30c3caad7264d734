/** Whether words stand in a printed text as somebody quotes them. */
import { commonWordMask } from '@core/text/commonWords';
import { plainWords, wordsAndStops } from '@core/text/plainWords';
import { spelledAlike } from '../content/spelledAlike';

const OMISSION = /…|\.{3,}|\.(?:\s\.){2,}|\[[^\]]*\]/;
const NO = `(?:not|no|nor|neither|never|none|nothing|nobody|cannot|without)`;
/** A "not" that reaches up to what follows it: no stop and no "but" ends it. */
const REACHING_NO = new RegExp(`(?:^| )${NO} (?:(?!but )[^,])*$`);
/** "ye have not, because …" */
const CLOSING_NO = new RegExp(`^ ${NO} ,`);
const SAYS_NO = new RegExp(
  String.raw`\b(?:${NO}|rather than|instead of|far from|den(?:y|ies|ied)|reject\w*|against|unless|except)\b|n[’']t\b`,
  'i',
);
/** "He shall [not] die" */
const NO_ADDED = new RegExp(String.raw`\[[^\]]*\b${NO}\b[^\]]*\]`, 'i');
/** A "not" further off belongs to something else. */
const WORDS_BEFORE = 4;
/** "[F]or God so loved" */
const CAPITAL_ADDED = /\[(\p{L})\](?=\p{L})/gu;
/** Single words from here and there make any sentence. */
const FEWEST_IN_PART = 3;

/**
 * With words left out at "…", but never a "not" that they would then lack. `beside` is the sentence
 * that quotes them: it may have the "not" itself.
 */
export function isQuotedFrom(text: string, quoted: string, beside = ''): boolean {
  const parts = withoutOmissions(quoted).map((part) => spelledAlike(plainWords(part)).trim());
  const short = parts.filter((part) => part.split(' ').length < FEWEST_IN_PART);
  if (NO_ADDED.test(quoted) || (parts.length > 1 && short.length > 1)) return false;
  const words = parts.map((part) => part.replaceAll(' ', '(?: ,)* '));
  const pattern = new RegExp(
    `(?<=((?: \\S+){1,${WORDS_BEFORE}})) ${words.join('( (?:.*? )?)')}(?= (?!not ))`,
    'g',
  );
  const mayLackNo = SAYS_NO.test(beside);
  const isLost = (between: string) => REACHING_NO.test(between) || CLOSING_NO.test(between);
  return [...` ,${spelledAlike(wordsAndStops(text))}`.matchAll(pattern)].some(
    ([, before = '', ...omitted]) =>
      (mayLackNo || !REACHING_NO.test(`${before} `)) && !omitted.some(isLost),
  );
}

export function withoutOmissions(quoted: string): string[] {
  return quoted
    .replace(CAPITAL_ADDED, '$1')
    .split(OMISSION)
    .filter((part) => /[\p{L}\p{N}]/u.test(part));
}

/** Before the words of each verse, or of an item. */
export const VERSE_NUMBERS = /(?<![\p{L}\p{N}])[([]?[\d⁰¹²³⁴-⁹]{1,3}[)\].]?(?=\s*\p{L})/gu;

/** Fewer are a phrase that anybody may use. */
const FEWEST_REPEATED = 3;
/** So many are a quotation even in a long sentence. */
const MANY_REPEATED = 6;
const MOST_REPEATED = 0.7;
const LONGEST_HEADING = 5;
/** What a word of another's is worth against one of the text. */
const OWN_WORD = -1;
/** So few words of the answer's own, before or after those of a text, stand in place of the text's. */
const MOST_IN_PLACE = 2;
/** "Paul says that" */
const LEADS_UP = /(?:^| )(?:that|says?|said|saith|reads|writes|wrote)$/;

/** A text as `isMisquoted` reads it. */
export interface ReadText {
  text: string;
  words: string[];
  pairs: ReadonlySet<string>;
}

export function readText(text: string): ReadText {
  const words = wordsOf(text);
  return { text, words, pairs: new Set(pairsOf(words)) };
}

/** Whether words nearly repeat a text, but none of the texts has them so. */
export function isMisquoted(said: string, texts: readonly ReadText[]): boolean {
  const words = wordsOf(said);
  return texts.some((text) => {
    const part = repeatedPart(words, text.pairs);
    if (part.length === 0 || !isNearly(part, text.words)) return false;
    // "The armour of God" may leave out a word before it.
    const isHeading = part.length <= LONGEST_HEADING && part[0] === 'the';
    const repeated = part.slice(isHeading ? 1 : 0).join(' ');
    return !texts.some((it) => isQuotedFrom(it.text, repeated, said));
  });
}

/** Whether a stretch of a text has nearly all of the words in their order, or all of them in another. */
function isNearly(words: string[], text: string[]): boolean {
  return text.some((_, from) => {
    // One longer, for a word may have been left out.
    const stretch = text.slice(from, from + words.length + 1);
    const shared = words.filter((word) => stretch.includes(word)).length;
    if (shared === words.length) return true;
    const most = words.length * MOST_REPEATED;
    return shared > most && commonWordMask(words, stretch).filter(Boolean).length > most;
  });
}

/**
 * The part of the words that may be taken from a text. A word is, where it stands beside the same word
 * as there: whatever has changed, most of the others still do.
 */
function repeatedPart(words: string[], pairs: ReadonlySet<string>): string[] {
  const isOfText = words.map((word, i) =>
    [-2, -1, 1, 2].some((step) => {
      const other = words[i + step];
      return other && pairs.has(step < 0 ? `${other} ${word}` : `${word} ${other}`);
    }),
  );
  let best = { from: 0, to: 0, worth: 0 };
  let [from, worth] = [0, 0];
  for (const [i, isKnown] of isOfText.entries()) {
    if (worth < 0) [from, worth] = [i, 0];
    worth += isKnown ? 1 : OWN_WORD;
    if (worth > best.worth) best = { from, to: i + 1, worth };
  }
  const fewest = Math.min(MANY_REPEATED, words.length / 2);
  if (best.worth < Math.max(FEWEST_REPEATED, fewest)) return [];
  const isLedUp = LEADS_UP.test(words.slice(0, best.from).join(' '));
  const start = best.from <= MOST_IN_PLACE && !isLedUp ? 0 : best.from;
  const end = words.length - best.to <= MOST_IN_PLACE ? words.length : best.to;
  return words.slice(start, end);
}

const wordsOf = (text: string) =>
  spelledAlike(plainWords(text.replace(VERSE_NUMBERS, ' ')))
    .trim()
    .split(' ');
/** Of words beside each other, or with one between. */
const pairsOf = (words: string[]) =>
  words.flatMap((word, i) => words.slice(i + 1, i + 3).map((next) => `${word} ${next}`));
