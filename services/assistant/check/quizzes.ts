/** A quiz claims neither what it leaves out nor what it offers to choose from: only its answers claim something. */
import { hasDoubt, lookedUp } from '@contract/assistantService';
import { isItem } from './answerSentences';
import { FEWEST_OF_SENTENCE, type Finding } from './finding';
import { hasText, REFERENCE } from './hiddenReferences';
import { countWords } from './printedWords';
import type { Context } from './sentenceAround';

const GAP = /_{2,}/;
export const hasGap = (text: string): boolean => GAP.test(text);

/** "Answer: forgive", "**Answers** 1. Spirit 2. not" */
const KEY = /\b(?:Answer|Solution|Key)s?\b(?: [Kk]ey)?/;
/** “Quench not the ______” [Spirit] */
const IN_BRACKETS = /\[(\p{L}[^[\]]*)\]/u;
/** "b", of the words that are offered */
const IS_LETTER = /^\P{L}*\p{L}?\P{L}*$/u;
const BETWEEN_ANSWERS = new RegExp(String.raw`[.,;:/()[\]*_”"“\n]|${REFERENCE}`, 'u');

/** The answers to the gaps of quoted words; `isOwn`: to these, and not to others of the sheet, too. */
export function answersTo({ before, after, next }: Pick<Context, 'before' | 'after' | 'next'>) {
  const [line = ''] = after.split('\n');
  const beside = line.split(KEY)[1] ?? IN_BRACKETS.exec(line)?.[1];
  const [, ...key] = `${after}\n${next}`.split(KEY);
  const [, number] = /(?:^|\n)\P{L}*?(\d+)[.)][^\n]*$/u.exec(before) ?? [];
  const numbered = key.join(' ').split(/(?<!\d)(?=\d+\b)/);
  const own = beside ?? numbered.find((it) => Number.parseInt(it, 10) === Number(number));
  const answers = (own ?? key.join(' '))
    .split(BETWEEN_ANSWERS)
    .map((it) => it.replace(/^\P{L}+/u, '').trim())
    .filter((it) => !IS_LETTER.test(it));
  return { answers, isOwn: own !== undefined };
}

/** The words with all answers in their gaps, and with each of them alone, or among other words. */
const withAnswers = (words: string, answers: readonly string[]): string[] => [
  ...(answers.length > 1 ? [answers.reduce((text, it) => text.replace(GAP, it), words)] : []),
  ...answers.flatMap((it) => [words.replace(GAP, it), words.replace(GAP, ` … ${it} … `)]),
];

const isRight = ({ isPrinted, note = '' }: Finding) => isPrinted && !hasDoubt(note);

/** Where words stand with an answer in their gap, or else without any: then their own answer is wrong. */
export function fillGap(
  words: string,
  found: Finding,
  { answers, isOwn }: ReturnType<typeof answersTo>,
  look: (words: string) => Finding,
): Finding {
  const filled = withAnswers(words, answers).map(look).find(isRight);
  const [wrong] = isOwn && isRight(found) && found.where ? answers : [];
  if (filled || !wrong || countWords(wrong) >= FEWEST_OF_SENTENCE) return filled ?? found;
  return { ...found, note: lookedUp(`not ‘${wrong}’ in ${found.where}`) };
}

const CHOICE = String.raw`(?:\(?[a-eA-E][.)]|[-+•*](?= ))[\s*_[\]]*`;
const IS_LETTERED = /(?:^|[\s(*_-])[a-eA-E][.)][\s*_]*$/;
const BEGINS_CHOICE = new RegExp(String.raw`^\s*${CHOICE}`);
const ASKS = /\?|_{2}/;

/** "True or false: “”", "(T / F)" */
export const isTrueOrFalse = (text: string): boolean =>
  /\bTrue (?:or|\/) False\b|\bT ?\/ ?F\b/i.test(text);

/** “…” in "Did he say (a) “…” or (b) “…”?", or in an item below "Which of these is in the Bible?" */
export function isOnlyAsked({ before, after, previous, next, heading }: Context): boolean {
  const lines = `${previous}\n${before}`.split('\n');
  const line = lines.at(-1) + (after.split('\n')[0] ?? '');
  const lead = lines.slice(0, -1).findLast((it) => hasText(it) && !isItem(it)) ?? '';
  if (isTrueOrFalse([heading, lead, line].join('\n'))) return true;
  const asked = lines.findLast((it) => hasText(it) && !BEGINS_CHOICE.test(it)) ?? '';
  if (!IS_LETTERED.test(before))
    return /\b[Ww]hich of\b/.test(asked) && BEGINS_CHOICE.test(lines.at(-1) ?? '');
  const [rest = ''] = /^[^.!\n]*/.exec(after) ?? [];
  return ASKS.test(asked + rest) || KEY.test(after + next);
}
