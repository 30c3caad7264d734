/** Whether words stand in a printed text as somebody quotes them. */
import { commonWordMask } from '@core/text/commonWords';
import { FUZZY_STOP_WORDS } from '@core/text/fuzzy/tokens';
import { plainWords, wordsAndStops } from '@core/text/plainWords';
import { spelledAlike } from '../content/spelledAlike';

const OMISSION = /…|\.{3,}|\.(?:\s\.){2,}|\[[^\]]*\]/;
const NO = `(?:not|no|nor|neither|never|none|nothing|nobody|cannot|without)`;
/** A "not" that reaches up to what follows it: no stop and no "but" ends it. */
const REACHING_NO = new RegExp(`(?:^| )${NO} (?:(?!but )[^,])*$`);
/** "Money is the root": not where the text has "the love of money is". */
const HAS_SUBJECT = /^(?:(?!that|which|who)\S+ ){1,3}(?:is|are|was|were|shall|will|hath|has|had) /;
/** "ye have not, because …" */
const CLOSING_NO = new RegExp(`^ ${NO} ,`);
const SAYS_NO = new RegExp(
  String.raw`\b(?:${NO}|rather than|instead of|far from|den(?:y|ies|ied)|reject\w*|against|unless|except)\b|n[’']t\b`,
  'i',
);
const ADDED = /\[([^\]]*\p{L}[^\]]*)\]/u;
/** "God [is] love" */
const JOINS = /^ (?:(?:and|that|then|is|are|was|were|am|be|the|an?|of|to|in|for|it) )+$/;
/** "He [Abraham] staggered", "[Abraham] staggered". An "and" goes on with whoever came before. */
const PRONOUN =
  '(?:he|him|his|she|her|its?|they|them|their|i|me|my|we|us|our|you|your|ye|thou|thee|thy|this|that|these|those|who|whom|which|whose|same|and)';
/** "He shall [not] die" */
const NARROWS = new RegExp(
  String.raw`\b(?:${NO}|except|almost|hardly|only|all|every|some|many|most|few|soon)\b`,
  'i',
);
/** A "not" further off belongs to something else. */
const WORDS_BEFORE = 4;
/** "[F]or God so loved" */
const CAPITAL_ADDED = /\[(\p{L})\](?=\p{L})/gu;
/** Single words from here and there make any sentence. */
const FEWEST_IN_PART = 2;

/**
 * With words left out at "…", but never a "not" that they would then lack. `beside` is the sentence
 * that quotes them: it may have the "not" itself.
 */
export function isQuotedFrom(text: string, quoted: string, beside = ''): boolean {
  const parts = withoutOmissions(quoted).map((part) => spelledAlike(plainWords(part)).trim());
  const short = parts.filter((part) => part.split(' ').length < FEWEST_IN_PART);
  if ((parts.length > 1 && short.length > 1) || !mayAdd(text, quoted)) return false;
  const words = parts.map((part) => part.replaceAll(' ', '(?: ,)* '));
  const pattern = new RegExp(
    `(?<=((?: \\S+){1,${WORDS_BEFORE}})) ${words.join('( (?:.*? )?)')}(?= (?!not ))`,
    'g',
  );
  const mayLackNo = SAYS_NO.test(beside);
  const [first = ''] = parts;
  const isCutOff =
    HAS_SUBJECT.test(first) && !plainWords(beside).includes(` of ${first.split(' ')[0]} `);
  const isLost = (between: string) => REACHING_NO.test(between) || CLOSING_NO.test(between);
  return [...` ,${spelledAlike(wordsAndStops(text))}`.matchAll(pattern)].some(
    ([, before = '', ...omitted]) =>
      (mayLackNo || !REACHING_NO.test(`${before} `)) &&
      !(isCutOff && before.endsWith(' of')) &&
      !omitted.some(isLost),
  );
}

/** Whether all that is added in brackets joins words, explains a pronoun or stands for one. */
function mayAdd(text: string, quoted: string): boolean {
  return quoted
    .replace(CAPITAL_ADDED, '$1')
    .split(ADDED)
    .every((added, i, pieces) => {
      if (i % 2 === 0 || JOINS.test(plainWords(added))) return true;
      const last = plainWords(pieces[i - 1] ?? '').match(/(?:\S+ )?\S+(?= $)/)?.[0] ?? '';
      const next = plainWords(pieces[i + 1] ?? '').match(/\S+(?: \S+)?/)?.[0] ?? '';
      const explained = `(?:${PRONOUN}|${plainWords(added).trim()})`;
      const place = next ? ` ${explained} ${next} ` : ` ${last} ${explained} `;
      const isExplained =
        new RegExp(`(?:^| )${PRONOUN}$`).test(last) || new RegExp(place).test(plainWords(text));
      return isExplained && !NARROWS.test(added);
    });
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
const MOST_REPEATED = 0.72;
const ALL_REPEATED = 0.9;
const LONGEST_HEADING = 5;
/** What a word of another's is worth against one of the text. */
const OWN_WORD = -1;
/** So few words of the answer's own, before or after those of a text, stand in place of the text's. */
const MOST_IN_PLACE = 3;
/** "Paul says that" */
const LEADS_UP = new Set('that to say says said saith reads writes wrote'.split(' '));

/** A text as `isMisquoted` reads it. */
export interface ReadText {
  text: string;
  words: string[];
  pairs: ReadonlySet<string>;
}

export function readText(text: string): ReadText {
  const words = wordsOf(text).map(sameArticle);
  return { text, words, pairs: new Set(pairsOf(words)) };
}

/** Whether words nearly repeat a text, but none of the texts has them so. */
export function isMisquoted(said: string, texts: readonly ReadText[]): boolean {
  const words = wordsOf(said);
  const clause = words.slice(words.findLastIndex((word) => LEADS_UP.has(word)) + 1);
  return texts.some((text) => {
    const parts = repeatedParts(words, text.pairs).filter((part) => isNearly(part, text.words));
    if (isOneChanged(clause, text)) parts.push(clause);
    return parts.some((part) => {
      // "The armour of God" may leave out a word before it.
      const isHeading = part.length <= LONGEST_HEADING && part[0] === 'the';
      const repeated = part.slice(isHeading ? 1 : 0).join(' ');
      // "Nicodemus came to Jesus" may name whom the text calls "he".
      const named = `[${part[0]}] ${part.slice(1).join(' ')}`;
      return !texts.some(({ text }) =>
        [repeated, named].some((words) => isQuotedFrom(text, words, said)),
      );
    });
  });
}

/** Whether a short clause is the text's but for a word: "God is wrath". */
function isOneChanged(clause: string[], { text, words: ofText }: ReadText): boolean {
  const count = clause.filter((word) => sameArticle(word) !== 'the').length;
  if (count < FEWEST_REPEATED || clause.length > LONGEST_HEADING) return false;
  if (clause.length > FEWEST_REPEATED && isNearly(clause, ofText)) return true;
  const printed = ` ,${spelledAlike(wordsAndStops(text))}, `;
  return clause.some((_, at) => {
    const others = clause.filter((word, i) => i !== at && !FUZZY_STOP_WORDS.has(word));
    const isEnd = at === clause.length - 1;
    const isLink = at === 1 && clause.length === FEWEST_REPEATED;
    const words = clause.map((word, i) => (i === at ? '[^ ,]+' : word)).join(' ');
    return (
      others.length > 0 && !isLink && new RegExp(` ${words} ${isEnd ? ',' : ''}`).test(printed)
    );
  });
}

/** Whether a stretch of a text has nearly all of the words in their order, or all of them in another. */
function isNearly(told: string[], text: string[]): boolean {
  const words = told.map(sameArticle);
  return text.some((_, from) => {
    // Longer, for words may have been left out.
    const stretch = text.slice(from, from + words.length + 1 + Math.floor(words.length / 10));
    const shared = words.filter((word) => stretch.includes(word)).length;
    if (shared > words.length * ALL_REPEATED) return true;
    const most = words.length * MOST_REPEATED;
    return shared > most && commonWordMask(words, stretch).filter(Boolean).length > most;
  });
}

/**
 * The part of the words that may be taken from a text, and the same with all that follows. A word
 * is, where it stands beside the same word as there: whatever has changed, most of the others still do.
 */
function repeatedParts(words: string[], pairs: ReadonlySet<string>): string[][] {
  const isOfText = words.map(sameArticle).map((word, i, same) =>
    [-2, -1, 1, 2].some((step) => {
      const other = same[i + step];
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
  const told = words.slice(0, best.from).findLastIndex((word) => LEADS_UP.has(word)) + 1;
  const fewest = Math.min(MANY_REPEATED, (words.length - told) / 2);
  if (best.worth < Math.max(FEWEST_REPEATED, fewest)) return [];
  const start = best.from - told <= MOST_IN_PLACE ? told : best.from;
  const end = words.length - best.to <= MOST_IN_PLACE ? words.length : best.to;
  return [words.slice(start, end), words.slice(start)];
}

const sameArticle = (word: string) => (/^an?$/.test(word) ? 'the' : word);
const wordsOf = (text: string) =>
  spelledAlike(plainWords(text.replace(VERSE_NUMBERS, ' ')))
    .trim()
    .split(' ');
/** Of words beside each other, or with one between. */
const pairsOf = (words: string[]) =>
  words.flatMap((word, i) => words.slice(i + 1, i + 3).map((next) => `${word} ${next}`));
