/** The sentences of a passage that say most of a question, as they stand. */
import { splitSentences } from '@core/text/sentences';
import { endOf, spanOf } from '@core/text/spans';
import type { PassageRow } from './passages';
import { ownWords, quotationsIn } from './quotedParts';
import { ALL_WORDS_CLOSE, scorePassage, type WeighedWord } from './scorePassage';

const CLOSERS = String.raw`[”’"')\]]*`;
const IS_WHOLE = new RegExp(String.raw`^[“‘"'(]*\p{Lu}.*[.!?]${CLOSERS}$`, 'su');
const NUMBER = /^(?:[IVXLC]+|\d+)\.\s+(?=[“‘"'(]*\p{Lu})/u;
const NEXT_NUMBER = /(?<=[.!?]) \d+\.$/;
const FEWEST_WORDS = 5;
/** "Lord—in solemn covenant", "And—or, Moreover": a word of the text and a note on it. */
const GLOSS = /^(?:[^\s—]+ ){0,3}[^\s—]+—(?:\p{Ll}|Or\b)/u;
/** "Referring to the Euphrates", "Of the change in them", "See Acts 19:21", "Verse 9." */
const NOTE =
  /^(?:(?:referring|alluding|noting|illustrating|implying|denoting|meaning|answering|translate|see|of (?:the|his|their|a))\b|\([^)]*\d|(?:\d )?\p{L}+\.? \d)/iu;
/** The first words of a verse, or a reference that is cut off. */
const CUT_SHORT = /(?:\betc|&c|\s(?:pp?|e\.?g|i\.?e|vol|vers?|cf))\.$|\([^)]*$/u;

const LEADS =
  'and|but|for|yet|so|now|nor|then|thus|hence|therefore|moreover|however|again|also|in|of|by|from|to|with|on|at|what|all|as|if|when|while|though|because';
const POINTERS = [
  'he|him|his|she|her|they|them|their|its|these|those|such|hence|here|the (?:former|latter|same|other)',
  '(?:this|that)(?! (?:chapter|verse|psalm|epistle|book|is the)\\b)',
  // "It is impossible to please him" says something by itself.
  'it(?! (?:is|was|has been|will be|may be) (?!(?:therefore|thus|also|then)\\b))',
];
/** Speaks of what was named before it: "He invites them", "But this indictment", "What this was". */
const POINTS_BACK = new RegExp(
  String.raw`^\P{L}*(?:(?:${LEADS})\b,? )*(?:${POINTERS.join('|')})\b`,
  'iu',
);
/** What says less of the question speaks of something else. */
const LEAST_SHARE = 0.75;
/** "Bishop Hefele says:" and then his words, without quotation marks, or "Objection 1" as a heading. */
const INTRODUCES = /(?::[—–-]?|^Objection \d+\.?)\s*$/;
/** "Objection sixteenth. …", "Object. 2. …", "They object, …" */
const OBJECTION = /^\P{L}*(?:Objection(?: \w+)?[.:]|Obj(?:ect)?\.|They (?:\w+ )?object\b)/u;
const ANSWER = /^\P{L}*(?:I answer|Ans(?:wer|w)?|Reply|Solution)\b/iu;

/**
 * Whether a text can be quoted by itself. A list of references or of headings, "(a) the second beast"
 * and what is left of a sentence can't.
 */
function isWhole(numbered: string): boolean {
  const text = numbered.replace(NUMBER, '');
  const words = text.split(/[\s—–]+/);
  const plain = words.filter((word) => /^[“‘"'(]*\p{Ll}{2,}/u.test(word));
  return (
    IS_WHOLE.test(text) &&
    !GLOSS.test(text) &&
    !NOTE.test(text) &&
    !CUT_SHORT.test(text) &&
    words.length >= FEWEST_WORDS &&
    plain.length * 2 > words.length
  );
}

/** It may be that of an opponent, and is quoted only with its answer. */
const isQuestion = (text: string) => /\?\P{L}*$/u.test(text);

/** “He saved us” (Tit. 3:5), or “He saved us.” Tit. 3:5, is nothing but a quotation. */
const OWN_WORD = /(?<!\p{L}|\([^)]*)\p{Ll}{2}/u;

/** An editor's, which may have begun before the text; "a)" is a number. */
const IN_BRACKETS = /^[^()[\]]*\p{L}{2}[)\]]|\([^)]*(?:\)|$)|\[[^\]]*(?:\]|$)/gu;

/** Which of the sentences neither begin nor end within brackets or another's words. `before` precedes them. */
function findOwn(sentences: string[], before: string): boolean[] {
  const all = [before, ...sentences].join(' ');
  const asides = [...quotationsIn(all), ...[...all.matchAll(IN_BRACKETS)].map(spanOf)];
  let start = before.length + 1;
  return sentences.map((text) => {
    const end = start + text.length;
    const isCut = asides.some(
      (aside) =>
        (aside.index < start && endOf(aside) > start) || (aside.index < end && endOf(aside) > end),
    );
    start = end + 1;
    return !isCut && OWN_WORD.test(ownWords(text));
  });
}

/** How many sentences of a paragraph state, in the author's words, what he answers after them. */
function countObjecting(sentences: string[]): number {
  if (!OBJECTION.test(sentences[0] ?? '')) return 0;
  const answer = sentences.findIndex((text) => ANSWER.test(text));
  return answer < 0 ? sentences.length : answer;
}

interface Sentence {
  text: string;
  /** How much of the question it speaks of. */
  share: number;
  isWhole: boolean;
  /** Whole, and neither too long nor a question. */
  isQuotable: boolean;
  /** Quotable only with what stands before it. */
  pointsBack: boolean;
}

interface ExcerptOptions {
  longest: number;
  /** Stands before the passage. */
  previous?: PassageRow;
  leastShare?: number;
}

/**
 * Empty where the sentences that say most of the question can't be quoted as the author's, or don't
 * fit.
 */
export function excerptOf(
  passage: PassageRow,
  words: WeighedWord[],
  { longest, previous, leastShare = LEAST_SHARE }: ExcerptOptions,
): string {
  const isContinued = previous?.pn === passage.pn;
  if (previous && !isContinued && INTRODUCES.test(previous.text)) return '';
  const shareOf = (text: string) =>
    words.length > 0 ? scorePassage(words, { ...passage, text, sectionTitle: '' }) : 0;
  const texts = splitSentences(passage.text);
  const before = isContinued ? previous.text : '';
  const isOwn = findOwn(texts, before);
  const above = before ? splitSentences(before) : [];
  const objecting = countObjecting([...above, ...texts]) - above.length;
  const sentences = texts.map((text, at): Sentence => {
    const isSound = !!isOwn[at] && at >= objecting && isWhole(text);
    return {
      text,
      share: shareOf(text),
      isWhole: isSound,
      isQuotable: isSound && text.length <= longest && !isQuestion(text),
      pointsBack: POINTS_BACK.test(text),
    };
  });
  const text = findQuotation(sentences, longest).replace(NUMBER, '').replace(NEXT_NUMBER, '');
  const isOnQuestion = words.length === 0 || shareOf(text) / ALL_WORDS_CLOSE >= leastShare;
  return isOnQuestion ? text : '';
}

/** The sentence that says most, with as many of its neighbours as fit. */
function findQuotation(sentences: Sentence[], longest: number): string {
  const textOf = (from: number, to: number) =>
    sentences
      .slice(from, to + 1)
      .map(({ text }) => text)
      .join(' ');
  const fits = (from: number, to: number) => textOf(from, to).length <= longest;
  const starts = sentences.map((_, at) => {
    const start = findStart(sentences, at);
    return start !== undefined && fits(start, at) ? start : undefined;
  });

  const shares = sentences.map(({ share }) => share);
  const scores = starts.map((start, at) =>
    start === undefined ? -1 : Math.max(shares[at] ?? 0, shares[start] ?? 0),
  );
  const best = Math.max(...scores);
  if (best < 0 || best < Math.max(...shares) / 2) return '';
  let last = scores.indexOf(best);
  let first = starts[last] ?? last;
  for (;;) {
    const earlier = starts[first - 1];
    if (sentences[last + 1]?.isQuotable && fits(first, last + 1)) last += 1;
    else if (earlier !== undefined && fits(earlier, last)) first = earlier;
    else return textOf(first, last);
  }
}

/** The last sentence up to this one with which a quotation can begin. */
function findStart(sentences: Sentence[], at: number): number | undefined {
  let start = at;
  while (sentences[start]?.isQuotable && sentences[start]?.pointsBack) start -= 1;
  const first = sentences[start];
  // A question is quoted with its answer.
  const isAnswered = start < at && first?.isWhole && !first.pointsBack;
  return first?.isQuotable || isAnswered ? start : undefined;
}
