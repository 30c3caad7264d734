/**
 * Without quotation marks, an answer's own words may stand around a verse's, and within them:
 *
 *     Earlier he had said, | the LORD gave, and the LORD hath taken away.
 *     Surely the LORD is in this place, | Jacob whispered, | and I knew it not.
 *     … and that not of yourselves: it is the gift of God: | The thought ends in verse 9.
 */
import { HAS_SAID } from '@core/text/sayingVerbs';
import { type Span, spanOf } from '@core/text/spans';
import { NAME } from '../reading/names';
import { sharedTelling } from '../words/likeness';
import { countWords, isAtStart, isQuotedFrom, textAround } from '../words/printedWords';

const CLAUSE = /\S(?:[^,;:.!?—–]|[,;:.!?](?!\s))*[,;:.!?—–]?/gu;
/** "He thought", "Earlier he had said", "the father pleaded", "said Ruth to her", but not "would God I had died" */
const TELLS_WHO_SPEAKS = new RegExp(
  String.raw`^(?!.*\b(?:I|thou|thee|thine|thy|ye|you)\b)(?:(?:\p{L}+ )?(?:[Hh]e|[Ss]he|[Tt]hey|${NAME}|[Tt]he (?:\p{Ll}+ ){0,2}(?:${NAME}|\p{Ll}+)) (?:(?:had|then|\p{Ll}+ly) )?(?:${HAS_SAID}|(?:thought|wept|swore|say|answer|cry|declare|pray|sing)\b|\p{Ll}{2,}ed\b)|had ${HAS_SAID}|${HAS_SAID} (?:he|she|they|the|${NAME})\b)`,
  'u',
);
const LONGEST = 8;
const isOwn = (clause: string) => TELLS_WHO_SPEAKS.test(clause) && countWords(clause) <= LONGEST;
/** With spaces in their place */
const withoutOwnClauses = (text: string): string =>
  text.replace(CLAUSE, (it) => (isOwn(it) ? ' '.repeat(it.length) : it));

/** The same, but only where others stand before and behind them */
export function withoutInterruption(text: string): string {
  const others = withoutOwnClauses(text);
  return /^\s*\S.*\S\s{3,}\S/su.test(others) ? others : '';
}

/** A verse may end with any stop, or before its speaker or its place: "(Joshua)", "→ Psalm 23:1" */
const MAY_END = /(?<=[,;:.!?—–])\s+|\s+(?=[(→–—])|$/gu;
/** "(Joshua)", "→ Psalm 23:1", ": substitution", but not "– and nothing but gold" */
const IS_LABEL_BEHIND = /^\s*[(→–—]?\P{L}*(?:[\p{L}\p{Co}’'.]+\P{L}*){0,3}$/u;

function mayEndThere(after = 'more', words = '', rest = ''): boolean {
  const isLabelled = /^\s*[(→–—]/.test(rest) || /:\s*$/.test(words);
  return !/\p{L}/u.test(after) || (isLabelled && IS_LABEL_BEHIND.test(rest));
}

/** "The Teacher says that | every man should eat", "He told the scribe that | the foxes have holes" */
const SAYS_THAT = new RegExp(
  String.raw`^\P{L}*(?:${NAME}|[Hh]e|[Ss]he|[Tt]hey|[Tt]he \p{Ll}+) \p{Ll}+(?: (?:to )?(?:the )?[\p{L}’']+)? that\s+$`,
  'u',
);
/** "Jesus | saw Levi", where the verse has "he" */
const IS_HIS_NAME = new RegExp(String.raw`^\P{L}*${NAME}\s+$`, 'u');
const ENDS_WITH_HE = /\b(?:he|she|they)\s+$/i;

/** "John says | if we ask any thing", "Pentecost; | they were all filled", but not "Blessed are the bold | in heart" */
const mayBeginThere = (before = '', own = '', verses: readonly string[] = []): boolean =>
  SAYS_THAT.test(own) ||
  (IS_HIS_NAME.test(own) && ENDS_WITH_HE.test(before)) ||
  (isAtStart(before) &&
    !(ENDS_WITH_COMMA.test(before) && ENDS_WITH_COMMA.test(own)) &&
    verses.every((it) => sharedTelling(own, it) <= (isHeading(own) ? 1 : 0)));
const ENDS_WITH_COMMA = /,\s*$/;
const LONGEST_HEADING = 3;
const isHeading = (own: string) => /[;:]\s*$/.test(own) && countWords(own) <= LONGEST_HEADING;
/** So many words of the answer may lead up to a verse, and fewer behind them are no verse. */
const [LONGEST_LEAD, FEWEST_BEHIND] = [8, 6];

/** What of some words a verse has to the letter, if all the others are the answer's own. */
export function findAmongOwn(text: string, verses: readonly string[]): Span | undefined {
  if (verses.some((it) => isQuotedFrom(it, text))) return undefined;
  const quoted = withoutOwnClauses(text);
  const ends = [...quoted.matchAll(MAY_END)].map(({ index }) => index).reverse();
  const starts = [...text.matchAll(/(?<=\s)(?=\S)/g)].map(({ index }) => index);
  const spans = [0, ...starts.slice(0, LONGEST_LEAD)].flatMap((start) =>
    ends.filter((end) => start === 0 || end === text.length).map((end) => ({ start, end })),
  );
  const found = spans.find(({ start, end }) => {
    const words = quoted.slice(start, end);
    if (start > 0 && countWords(words) < FEWEST_BEHIND) return false;
    return verses.some((verse) => {
      if (!isQuotedFrom(verse, words)) return false;
      const { before, after } = textAround(verse, words) ?? {};
      return (
        (start === 0 || mayBeginThere(before, text.slice(0, start), verses)) &&
        (end === text.length || mayEndThere(after, words, text.slice(end)))
      );
    });
  });
  if (!found) return undefined;
  const runs = [...quoted.slice(0, found.end).matchAll(/\S+(?:\s\S+)*/g)]
    .map(spanOf)
    .map(({ index, length }) => {
      const from = Math.max(index, found.start);
      return { index: from, length: index + length - from };
    });
  const [longest] = runs.sort((one, other) => other.length - one.length);
  return longest;
}
