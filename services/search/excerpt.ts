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
/** "Bishop Hefele says:" and then his words, without quotation marks. */
const INTRODUCES = /:[—–-]?\s*$/;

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

/**
 * Empty where the sentences that say most of the question can't be quoted as the author's, or don't
 * fit. `previous` stands before the passage.
 */
export function excerptOf(
  passage: PassageRow,
  words: WeighedWord[],
  longest: number,
  previous?: PassageRow,
  leastShare = LEAST_SHARE,
): string {
  const isContinued = previous?.pn === passage.pn;
  if (previous && !isContinued && INTRODUCES.test(previous.text)) return '';
  const sentences = splitSentences(passage.text);
  const isOwn = findOwn(sentences, isContinued ? previous.text : '');
  const all = sentences.map((text) =>
    words.length > 0 ? scorePassage(words, { ...passage, text, sectionTitle: '' }) : 0,
  );
  const standsAlone = sentences.map((text, at) => isOwn[at] && isWhole(text));
  const scores = sentences.map((text, at) =>
    standsAlone[at] && text.length <= longest && !isQuestion(text) ? (all[at] ?? 0) : -1,
  );
  const pointsBack = (at: number) => POINTS_BACK.test(sentences[at] ?? '');
  const fits = (from: number, to: number) =>
    sentences.slice(from, to + 1).join(' ').length <= longest;
  /** The last sentence up to this one with which a quotation can begin; -1 if there is none. */
  const startFor = (at: number): number => {
    let start = at;
    while ((scores[start] ?? -1) >= 0 && pointsBack(start)) start -= 1;
    const isAnswered = start < at && standsAlone[start] && !pointsBack(start);
    return ((scores[start] ?? -1) >= 0 || isAnswered) && fits(start, at) ? start : -1;
  };
  const quotable = scores.map((score, at) => {
    const start = startFor(at);
    return start < 0 ? -1 : Math.max(score, all[start] ?? 0);
  });
  const best = Math.max(...quotable);
  if (best < 0 || best < Math.max(...all) / 2) return '';
  let last = quotable.indexOf(best);
  let first = startFor(last);
  for (;;) {
    const [before, after] = [startFor(first - 1), last + 1];
    if ((scores[after] ?? -1) >= 0 && fits(first, after)) last = after;
    else if (before >= 0 && fits(before, last)) first = before;
    else break;
  }
  const text = sentences
    .slice(first, last + 1)
    .join(' ')
    .replace(NUMBER, '')
    .replace(NEXT_NUMBER, '');
  const share = scorePassage(words, { ...passage, text, sectionTitle: '' }) / ALL_WORDS_CLOSE;
  return words.length > 0 && share < leastShare ? '' : text;
}
