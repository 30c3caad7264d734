/** Whether words stand in a printed text as somebody quotes them. */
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
/** As `spelledAlike` has them. */
const HELPS =
  '(?:am|is|are|was|were|be|been|do|doth|dost|does|did|ha(?:ve|s|th|d)|shal|shalt|wil|wilt|can|could|may|might|must|should|would|let us)';
/** Before words that a text denies: "neglect not", "no man can" and "know ye not that" don't. */
const DENIES = [
  // "thou shalt not …", ", not by …"
  `(?: ${HELPS}| ,| and| but| yet| or) not(?: by| able to)?`,
  ' (?:no|nor|neither|never|none|nothing|cannot|without)',
  // "think not that …"
  `(?<! (?:know|known|knowing|wist|read|heard|ignorant)(?: ${PRONOUN})?) not (?:that|as though)`,
];
const IS_DENIED = new RegExp(`(?:${DENIES.join('|')})$`);
/** "No man hath seen God" */
const IS_NOBODYS = / (?:no|none|neither|nor)(?: one ,| \S+)?$/;
const BEGINS_WITH_VERB = new RegExp(`^${HELPS} `);
/** "neglect not the gift", but not "children not accused" */
const ENDING_NOT = 'not (?!\\S+ed )';
const WORDS_BEFORE = 5;
/** "[F]or God so loved" */
const CAPITAL_ADDED = /\[(\p{L})\](?=\p{L})/gu;

/**
 * With words left out at "…", but never a "not" that they would then lack. `beside` is the sentence
 * that quotes them: it may have the "not" itself.
 */
export function isQuotedFrom(text: string, quoted: string, beside = ''): boolean {
  const parts = withoutOmissions(quoted).map((part) => spelledAlike(plainWords(part)).trim());
  if (!mayAdd(text, quoted)) return false;
  const words = parts.map((part) => part.replaceAll(' ', '(?: ,)* '));
  const pattern = new RegExp(
    `(?<=((?: \\S+){1,${WORDS_BEFORE}})) ${words.join('( (?:.*? )?)')}(?= (?!${ENDING_NOT}))`,
    'g',
  );
  const mayLackNo = SAYS_NO.test(beside);
  const [first = ''] = parts;
  const isCutOff =
    HAS_SUBJECT.test(first) && !plainWords(beside).includes(` of ${first.split(' ')[0]} `);
  const isDenied = (before: string) =>
    IS_DENIED.test(before) || (IS_NOBODYS.test(before) && BEGINS_WITH_VERB.test(first));
  const isLost = (between: string) => REACHING_NO.test(between) || CLOSING_NO.test(between);
  return [...` ,${spelledAlike(wordsAndStops(text))}`.matchAll(pattern)].some(
    ([, before = '', ...omitted]) =>
      (mayLackNo || !isDenied(before)) &&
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

/** Fewer in common are a phrase that anybody may use. */
const FEWEST_REPEATED = 3;
/** A retelling may begin with fewer of a verse's own words. */
const FEWEST_FIRST = 5;
const [LONG, MOST_TAKEN] = [10, 0.6];
const MOST_CHANGED = 2;
const FEWEST_SHARED = 4;
/** "Paul says that" */
const LEADS_UP = new Set('that to say says said saith reads writes wrote'.split(' '));
/** In place of "and", or of another's "my" */
const TURNS = /^(?:or|i|me|my|we|us|our|ye|you|your|thou|thee|thy)$/;
const GOES_ON = /^(?:with|by|in|of|to|for|from|unto|into|upon|on|at)$/;
const IS_PRONOUN = new RegExp(`^${PRONOUN}$`);
/** Who tells a verse in his own words says "he will care for us", and God where it has the LORD. */
const ALIKE = [
  '(?:god|lord)',
  '(?:shal|shalt|wil|wilt)',
  '(?:am|is|are|art|was|were|be)',
  '(?:ha(?:ve|s|st|th|d))',
  '(?:do|doth|dost|does|did)',
].map((words) => new RegExp(`^${words}$`));
/** "calls Jesus the light of the world", "speaks of the day of the Lord" */
const LEADS_IN = /^(?:jesus|christ|of|to|for|that|as|by|in|he|it)$/;
const OF_US = /^(?:i|me|my|we|us|our|you|your)$/;
const OF_YOU = /^(?:ye|you|your|thou|thee|thy)$/;

/** A text as `isMisquoted` reads it. */
export interface ReadText {
  text: string;
  words: string[];
}

export const readText = (text: string) => ({ text, words: withoutArticles(wordsOf(text)) });

/**
 * Whether words repeat a text but for one word, a "not", or two that changed places, and none of the
 * texts has them so. What differs more is a retelling.
 */
export function isMisquoted(said: string, texts: readonly ReadText[]): boolean {
  const words = wordsOf(said.replace(/^\W*(?:and|but|for|so|that)\b/i, ''));
  const clauses = words
    .map((_, at) => words.slice(at))
    .filter((_, at) => at === 0 || (LEADS_UP.has(words[at - 1] ?? '') && words[at] !== 'that'))
    .filter((clause) => clause.length >= words.length / 2);
  return clauses.some(
    (clause) =>
      texts.some(({ words }) => isNearly(withoutArticles(clause), words)) &&
      !texts.some(({ text }) => isQuotedFrom(text, clause.join(' '), said)),
  );
}

/** Whether most of the words stand in a text in this order and close together. */
export function resembles(said: string, { words }: ReadText, least = FEWEST_SHARED): boolean {
  const own = withoutArticles(wordsOf(said));
  const fewest = Math.max(least, own.length * MOST_TAKEN);
  return (
    own.length >= fewest &&
    words.some(
      (word, at) =>
        own.slice(0, 2).includes(word) &&
        countShared(own, words.slice(at, at + own.length + MOST_CHANGED)) >= fewest,
    )
  );
}

/** The words that both have, in the same order. */
function countShared(own: string[], words: string[]): number {
  let counts = words.map(() => 0);
  for (const word of own) {
    let [best, beside] = [0, 0];
    counts = counts.map((count, at) => {
      best = Math.max(best, count, words[at] === word ? beside + 1 : 0);
      beside = count;
      return best;
    });
  }
  return counts.at(-1) ?? 0;
}

/** Whether words begin as a part of a text does, or are mostly taken from it. */
export function isTakenFrom(said: string, text: ReadText, isProse = false): boolean {
  const own = withoutArticles(wordsOf(said));
  const taken = own.filter((_, at) => at > 0 && hasRun(text, own.slice(at - 1, at + 1)));
  const isLong = own.length >= LONG && own.length > text.words.length / 3;
  if (isLong && taken.length >= MOST_TAKEN * own.length) return true;
  // Prose often begins with a verse's words and goes on with its own.
  if (isProse) return false;
  if (isLong && hasRun(text, own.slice(0, FEWEST_REPEATED)) && resembles(said, text)) return true;
  const first = wordsOf(said).slice(0, FEWEST_FIRST);
  return first.length === FEWEST_FIRST && isQuotedFrom(text.text, first.join(' '), 'not');
}

/** The words from where they begin to repeat one of the texts. */
export function sinceRepeated(said: string, texts: readonly ReadText[]): string {
  const words = said.split(/(?<=\s)/);
  const start = words.findIndex((_, at) => {
    const first = withoutArticles(
      wordsOf(words.slice(at, at + 2 * FEWEST_REPEATED).join('')),
    ).slice(0, FEWEST_REPEATED);
    return first.length === FEWEST_REPEATED && texts.some((text) => hasRun(text, first));
  });
  return words.slice(Math.max(start, 0)).join('');
}

const hasRun = ({ words }: ReadText, run: string[]) =>
  ` ${words.join(' ')} `.includes(` ${run.join(' ')} `);

function isNearly(clause: string[], text: string[]): boolean {
  // A whole chapter has many stretches.
  if (clause.filter((word) => !text.includes(word)).length > MOST_CHANGED) return false;
  const lengths = [-1, 0, 1, 2].map((more) => clause.length + more);
  return text.some((_, from) =>
    lengths.some((length) =>
      isChanged(clause, text.slice(from, from + length), from + length === text.length),
    ),
  );
}

/** By what stands between the words that both share at their ends. */
function isChanged(said: string[], printed: string[], isEnd: boolean): boolean {
  const shortest = Math.min(said.length, printed.length);
  let start = 0;
  while (start < shortest && said[start] === printed[start]) start += 1;
  let end = 0;
  while (end < shortest - start && said.at(-1 - end) === printed.at(-1 - end)) end += 1;
  const ours = said.slice(start, said.length - end);
  const theirs = printed.slice(start, printed.length - end);
  const [first = '', last = ''] = [theirs[0], theirs.at(-1)];
  // "Overcome good with evil"
  if (ours.length > 2) return ours.join(' ') === [last, ...theirs.slice(1, -1), first].join(' ');
  // "God is wrath" is short, but ends as the verse does.
  if (start + end < FEWEST_REPEATED && !(isEnd && end === 0 && start > 1)) return false;
  const [word = ''] = ours;
  if (ours.length === 1 && theirs.length === 1) {
    if (start === 0 && LEADS_IN.test(word)) return false;
    if (OF_US.test(word) && OF_YOU.test(first)) return false;
    if (ALIKE.some((words) => words.test(word) && words.test(first))) return false;
    // "Barnabas was carried away once", where the text goes on "with their dissimulation"
    if (end === 0 && GOES_ON.test(first)) return false;
    // "We love because God first loved us" names whom the text calls "he".
    return !IS_PRONOUN.test(first) || TURNS.test(word);
  }
  const isInside = start > 0 && end > 0 && ours.length + theirs.length <= 3;
  return isInside
    ? NARROWS.test(ours.join(' ')) || SAYS_NO.test(theirs.join(' '))
    : said.length === printed.length && ours.length === 0;
}

const withoutArticles = (words: string[]) => words.filter((word) => !/^(?:an?|the)$/.test(word));
const wordsOf = (text: string) =>
  spelledAlike(plainWords(text.replace(VERSE_NUMBERS, ' ')))
    .trim()
    .split(' ');
