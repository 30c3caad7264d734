/** Whether words stand in a printed text as somebody quotes them. */
import { wordFamily } from '@core/search/wordFamily';
import { commonWordMask } from '@core/text/commonWords';
import { FUZZY_STOP_WORDS } from '@core/text/fuzzy/tokens';
import { plainWords, wordsAndStops } from '@core/text/plainWords';
import { spelledAlike } from '../content/spelledAlike';

const OMISSION = /…|\.{3,}|\.(?:\s\.){2,}|\[[^\]]*\]/;
const NO = `(?:not|no|nor|neither|never|none|nothing|nobody|cannot|without)`;
/** A "not" that reaches up to what follows it: no stop and no "but" ends it. */
const REACHING_NO = new RegExp(`(?:^| )${NO} (?:(?!but )[^,])*$`);
/** "ye have not, because …" */
const CLOSING_NO = new RegExp(`^ ${NO} ,`);
/** Or "don’t", without its apostrophe. */
const IS_NO = new RegExp(
  `^(?:${NO}|(?:do|does|did|is|are|was|ca|wo|would|should|could|have|has)nt)$`,
);
/** "Paul says that"; any other beginning may turn the sense by itself. */
const LEADS_UP = /\b(?:that|says?|said|saith|reads)$/;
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
    `(?<=((?: \\S+){1,${WORDS_BEFORE}})) ${words.join('( (?:.*? )?)')}(?= )`,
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

/** Fewer words may be alike by chance. */
const FEWEST_ALIKE = 5;
const MOST_CHANGED = 0.2;

/** Whether a clause has the words of a text but for one in five: "God so loved the church". */
export function isMisquoted(clause: string, texts: readonly string[]): boolean {
  const printed = texts.map((text) => wordsOf(text).map(wordFamily));
  const known = new Set(printed.flat());
  const isKnown = (word: string) => known.has(wordFamily(word));
  const words = wordsOf(clause);
  // What leads up to the quotation is the clause's own.
  const quoted = words.slice(words.findIndex(isKnown));
  if (words.length < FEWEST_ALIKE) return isOneWordOff(words, texts);
  if (quoted.length < FEWEST_ALIKE) return false;
  if (quoted.every((word) => isKnown(word) || isLittle(word))) return false;
  // A summary has them in other forms: "Peter commands repentance and baptism".
  const forms = new Set(texts.flatMap(wordsOf));
  if (quoted.filter((word) => forms.has(word)).length <= quoted.length / 2) return false;
  const changed = printed.map((text) => countChanged(quoted.map(wordFamily), text));
  return Math.min(...changed) <= quoted.length * MOST_CHANGED;
}

/** "Thou shalt commit adultery": words of a text, but with a "not" less or more. */
export function isTurned(quotation: string, texts: readonly string[]): boolean {
  const printed = texts.map((text) => withOneNo(wordsAndStops(text)));
  const clause = withOneNo(plainWords(quotation));
  return clause.some((_, from) => {
    const quoted = clause.slice(from);
    const lead = clause.slice(0, from).join(' ');
    const isLead = from === 0 || (LEADS_UP.test(lead) && !SAYS_NO.test(lead));
    if (!isLead || quoted.length < (from === 0 ? FEWEST_IN_PART : FEWEST_ALIKE)) return false;
    const alike = printed.flatMap((text) => findAlike(quoted, text));
    const fewest = Math.min(...alike.map(({ changed }) => changed));
    const nearest = alike.filter(({ changed }) => changed === fewest);
    // In other words, the same may need a "not" that the text lacks.
    const isOther = (addedNo: number) => addedNo < 0 || (addedNo > 0 && fewest === 0);
    return nearest.length > 0 && nearest.every(({ addedNo }) => isOther(addedNo));
  });
}

/** Versions differ in how they say it: "none can", "nobody can". */
const withOneNo = (words: string) =>
  spelledAlike(words)
    .trim()
    .split(' ')
    .map((word) => (IS_NO.test(word) ? 'not' : word));

/** The stretches of a text that the words repeat, with how many "not" they have more than it. */
function findAlike(words: string[], text: string[]): { changed: number; addedNo: number }[] {
  return text.flatMap((word, at) => {
    if (word !== words[0]) return [];
    const stretch = text.slice(at, at + words.length + FEWEST_ALIKE);
    // Nearly all stretches of a chapter are ruled out so, and fast.
    const missing = words.filter((it) => it !== 'not' && !stretch.includes(it));
    if (missing.length > words.length * MOST_CHANGED) return [];
    const isInText = commonWordMask(words, stretch);
    const others = words.filter((_, i) => !isInText[i]);
    const added = others.filter((it) => it === 'not').length;
    const changed = others.length - added;
    if (changed > words.length * MOST_CHANGED) return [];
    const isKept = commonWordMask(stretch, words);
    const leftOut = stretch.map((it, i) => (isKept[i] ? '|' : it)).join(' ');
    const before = text.slice(Math.max(0, at - WORDS_BEFORE), at).join(' ');
    const gaps = `${before} ${leftOut}`.split('|');
    const after = gaps.pop() ?? '';
    // "Not to be ministered unto, but to minister" may be left out up to its "but".
    const lost = gaps.filter(
      (gap, i) =>
        (REACHING_NO.test(gap) || CLOSING_NO.test(gap)) &&
        !gaps.slice(i).some((later) => later.includes(' but ')),
    ).length;
    return [{ changed, addedNo: added - lost - (CLOSING_NO.test(after) ? 1 : 0) }];
  });
}

/** "God is wrath" */
function isOneWordOff(words: string[], texts: readonly string[]): boolean {
  const isTold = (word = '') => !isLittle(word);
  const printed = texts.map(wordsOf);
  const isLong = words.length >= FEWEST_IN_PART && words.filter(isTold).length > 1;
  if (!isLong && !printed.some((text) => text.length === words.length)) return false;
  // Another first word may belong to what leads up to the quotation.
  const stretches = printed.flatMap((text) =>
    text.flatMap((first, at) =>
      first === words[0]
        ? [words.flatMap((word, i) => (word === text[at + i] ? [] : [[word, text[at + i]]]))]
        : [],
    ),
  );
  return (
    stretches.every((changed) => changed.length > 0) &&
    stretches.some((changed) => changed.length === 1 && changed[0]?.every(isTold))
  );
}

/** Without it, or with another, a text still says the same. */
const isLittle = (word: string) =>
  FUZZY_STOP_WORDS.has(word) &&
  !/^(?:no|not|only|own|all|some|every|none|more|most|few|many|never|always)$/.test(word);

const wordsOf = (text: string) => plainWords(text).trim().split(' ');

/** How many have no place in the stretch of the text that is most like them. */
function countChanged(words: string[], text: string[]): number {
  const changed = text.flatMap((word, at) => {
    if (word !== words[0]) return [];
    const stretch = text.slice(at, at + words.length + FEWEST_ALIKE);
    return commonWordMask(words, stretch).filter((isCommon) => !isCommon).length;
  });
  return Math.min(...changed, words.length);
}
