/** A quiz claims neither what it leaves out nor what it offers to choose from: only its answers claim something. */
import { hasDoubt, lookedUp } from '@contract/assistantService';
import { plainWords } from '@core/text/plainWords';
import { endOf, spanOf } from '@core/text/spans';
import { FEWEST_OF_SENTENCE, type Finding } from '../finding';
import { countWords, isQuotedFrom } from '../words/printedWords';
import { cellsOf, isItem, isRow } from './answerSentences';
import { hasText, REFERENCE } from './hiddenReferences';
import type { Context } from './sentenceAround';

/** But neither a line to write on, around a sentence or behind "Name:", nor "__Romans 8__", in bold */
const GAP =
  /(?<!_)_{3,}(?!_)(?<!(?:[.!?)]\s*_+(?=[ \t]*(?:\n|$))|(?:^|\n)[^\p{L}\n]*_+(?= \p{Lu})|\b(?:Date|Name): ?_+))|(?<![\p{L}_])__(?![\p{L}_])/u;
const EACH_GAP = new RegExp(GAP, 'gu');
export const hasGap = (text: string): boolean => GAP.test(text);
/** "The LORD is my s____" */
export const withoutLetters = (text: string): string => text.replace(/\p{L}{1,2}(?=__)/gu, '');
const countGaps = (text: string) => text.match(EACH_GAP)?.length ?? 0;

const OTHER_GAPS =
  /[[(]\s*(?:blank|(?:\\?_)+)\s*[\])]|(?:\\_){2,}|_(?: _){2,}|\.{6,}(?!\.|\s*(?:\d|\p{Lu}))/gu;
export const withUsualGaps = (text: string): string => text.replace(OTHER_GAPS, '______');

/** "Answer: forgive", "**Answers** 1. Spirit 2. not", "→ forgive", but not "Answer not a fool" */
const KEY =
  /\b(?:Answer|ANSWER|Solution|Key|KEY)[sS]?(?: [Kk]ey| KEY)?(?=[*_]*\s*(?:[:=–—\d(-]|\n|$))|\b(?:[Aa]nswers?|Ans\.?|A)(?=[*_]*:)|→|->|[✓✔✅]|\s=(?=\s)/;
/**
 * “Quench not the ______” [Spirit], (Spirit – 1 Thessalonians 5:19) or — *Spirit*; of more words in (brackets) nobody
 * knows whether they are a hint.
 */
const IN_BRACKETS = new RegExp(
  String.raw`\[(\p{L}[^[\]]*)\]|\((?![A-Z]+\))(\p{L}+)(?:\)|[\s,–—-]+${REFERENCE}\))[\s*_.]*$|[—–-]\s*(?:[*_]+(\p{L}+)[*_]+|(\p{Lu}{2,}))\s*$`,
  'u',
);
const BETWEEN_ANSWERS = new RegExp(String.raw`[|.,;:/()[\]*_”"“\n]|${REFERENCE}`, 'u');
/** "b", "b) sword", of the words that are offered */
const LETTER = /^\P{L}*([a-e])(?:[.)]|\P{L}*$)/imu;

/** Of a worksheet whose answers, if it has any, stand further below */
export const awaitsKey = (text: string): boolean => hasGap(text.split(KEY).at(-1) ?? '');
export const hasKey = (text: string): boolean => KEY.test(text);

/** "The wages of sin is ______ (one word)" */
const HINT = /(?<=_{2}) ?(?:\([^()]*\)|\[[^[\]]*\])/g;
export const withoutHints = (words: string): string => words.replace(HINT, '');

/** What a sentence with a gap has before its answer */
export const withoutKey = (sentence: string): string =>
  (sentence.split(KEY)[0] ?? '').replace(/\s[\s*]*[[(]\p{L}[^[\]()]*[\])][\s*_.]*$/u, '');

const answersIn = (text: string) =>
  text
    .split(BETWEEN_ANSWERS)
    .map((it) => it.replace(/^\P{L}+/u, '').trim())
    // "1 Across – Shepherd"
    .map((it) => it.replace(/^(?:across|down)(?!\p{L})\P{L}*/iu, ''))
    .filter((it) => /\p{L}{2}|^I$/u.test(it));

/** The answers to the gaps of quoted words: beside them, or in the key below, by their number or in their order. */
export function answersTo({ before, words, after, next }: Context): string[] {
  const [line = ''] = after.split('\n');
  const inBrackets = [...(words.match(HINT) ?? []), line].flatMap(
    (it) => IN_BRACKETS.exec(it)?.slice(1) ?? [],
  );
  const own =
    line.split(KEY)[1] ??
    inBrackets.find(Boolean) ??
    inRow(before, words + line) ??
    inKey(before, words, after + next);
  const [, letter] = LETTER.exec(own) ?? [];
  const [offered = ''] = after.split(GAP);
  const option = new RegExp(
    String.raw`(?:^|[\s(*_])${letter}[.)][\s*_]*(.+?)(?=\s+[*_(]*[a-e][.)]|\n|$)`,
    'i',
  );
  return answersIn((letter && option.exec(offered)?.[1]) || own);
}

/** In the column "Answer" of a table */
function inRow(before: string, rest: string): string | undefined {
  const lines = before.split('\n');
  const column = cellsOf(lines.find(isRow) ?? '').findIndex((it) =>
    KEY.test(it.replace(/[\s*|]+$/, '')),
  );
  return column < 0 ? undefined : cellsOf(lines.at(-1) + rest)[column];
}

function inKey(before: string, words: string, below: string): string {
  const [between = '', ...keys] = below.split(KEY);
  const [key = ''] = keys.join('\n').split(GAP);
  const above = countGaps(before.split(KEY).at(-1) ?? '');
  const own = countGaps(words);
  const [, number] = /(?:^|\n)\P{L}*?(\d+)[.)][^\n]*$/u.exec(before) ?? [];
  const numbered = key
    .split(/(?<!\d)(?=\d)/)
    .find((it) => number && Number.parseInt(it, 10) === Number(number));
  if (numbered) return numbered;
  if (above + countGaps(between) === 0) return key.trim().split('\n')[0] ?? '';
  const all = answersIn(key);
  const isInOrder = all.length === above + own + countGaps(between);
  return isInOrder ? all.slice(above, above + own).join('\n') : '';
}

/** "Lamb of God", for "the ______ of God" */
function withoutBeside(answer: string, words: string, gap?: RegExpExecArray): string {
  if (!gap) return answer;
  const [lead, rest] = [words.slice(0, gap.index), words.slice(endOf(spanOf(gap)))].map(plainWords);
  const all = answer.split(' ');
  const from = all.findLastIndex((_, at) =>
    lead?.endsWith(plainWords(all.slice(0, at + 1).join(' '))),
  );
  const to = all.findIndex(
    (_, at) => at > from && rest?.startsWith(plainWords(all.slice(at).join(' '))),
  );
  return all.slice(from + 1, to < 0 ? all.length : to).join(' ') || answer;
}

/** What is known of words with gaps, and whether the print has the answers there. */
export function fillGap(
  words: string,
  found: Finding,
  given: readonly string[],
  look: (words: string) => Finding,
): Finding {
  const gaps = [...words.matchAll(EACH_GAP)];
  // "Heaven and earth"
  const each = given.length < gaps.length ? given.flatMap((it) => it.split(/ and /)) : given;
  const isEach = each.length === gaps.length;
  const answers = isEach ? each.map((it, at) => withoutBeside(it, words, gaps[at])) : given;
  const fits = (answer: string, { 0: gap, index }: RegExpExecArray) =>
    // "The world", for "the ______"; "begotten", among other words
    [answer, answer.replace(/^(?:an?|the) /i, '')]
      .flatMap((it) => [it, ` ___ ${it} ___ `])
      .map((it) => words.slice(0, index) + it + words.slice(index + gap.length))
      .some((it) => found.prints?.some((print) => isQuotedFrom(print, it)));
  const wrong = answers.filter(
    (it, at) => !(isEach ? gaps.slice(at, at + 1) : gaps).some((gap) => fits(it, gap)),
  );
  const [first] = wrong;
  const isWrong = first && (isEach || wrong.length === answers.length);
  if (!isWrong || countWords(first) >= FEWEST_OF_SENTENCE) return found;
  // Another verse may have them.
  const filled = look(answers.reduce((text, it) => text.replace(GAP, it), words));
  const isThere = filled.isPrinted && !hasDoubt(filled.note ?? '');
  if (isThere || !found.where) return filled;
  const isElsewhere = found.prints?.some((print) => isQuotedFrom(print, first));
  const gap = gaps[isEach ? answers.indexOf(first) : 0];
  const told = isElsewhere && gap ? withNeighbours(first, words, gap) : first;
  return { ...found, note: lookedUp(`not ‘${told}’ in ${found.where}`) };
}

/** "My salvation and", which the verse hasn't, though it has "salvation" */
function withNeighbours(answer: string, words: string, { 0: gap, index }: RegExpExecArray): string {
  const [before = ''] = /\p{L}+\s+$/u.exec(words.slice(0, index)) ?? [];
  const [after = ''] = /^[,;:]?\s+\p{L}+/u.exec(words.slice(index + gap.length)) ?? [];
  return before + answer + after;
}

const CHOICE = String.raw`(?:\(?[a-eA-E][.)]|[-+•*](?= ))[\s*_[\]]*`;
const IS_LETTERED = /(?:^|[\s(*_-])[a-eA-E][.)][\s*_]*$/;
/** "A. …" answers the question before it, unless a "B. …" follows. */
const IS_ANSWER = /(?:^|[\s(*_>-])(?:[aA][.)]|A:|Answer:)[\s*_]*$/;
const HAS_SECOND = /(?:^|[\s(*_-])[bB][.):][\s*_]/;
export const isAnswer = (before: string, after: string): boolean =>
  IS_ANSWER.test(before) && !HAS_SECOND.test(after);
/** “…”? Agrippa; “…”? It was Paul. */
const NAME_BEHIND = new RegExp(
  String.raw`^["”’]?\?["”’]?(?:[\s_]|\*(?! ))*(?:\p{Lu}|${REFERENCE})(?![^.\n]* or )(?:[^?“”"/|\n.!]|(?<=\b\p{Lu})\.){0,60}(?:[.!]|(?=\n|$))`,
  'u',
);
/** Of a question, up to the name that answers it. */
export const answeredEnd = (after: string): string => NAME_BEHIND.exec(after)?.[0] ?? '';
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
  if (isAnswer(before, after + next)) return false;
  const asked = lines.findLast((it) => hasText(it) && !BEGINS_CHOICE.test(it)) ?? '';
  if (!IS_LETTERED.test(before))
    return /\b[Ww]hich of\b/.test(asked) && BEGINS_CHOICE.test(lines.at(-1) ?? '');
  const [rest = ''] = /^[^.!\n]*/.exec(after) ?? [];
  return ASKS.test(asked + rest) || KEY.test(after + next);
}
