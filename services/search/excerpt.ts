/** The sentences of a passage that say most of a question, as they stand. */
import { splitSentences } from '@core/text/sentences';
import { endOf } from '@core/text/spans';
import type { PassageRow } from './passages';
import { ownWords, quotationsIn } from './quotedParts';
import { ALL_WORDS_CLOSE, scorePassage, type WeighedWord } from './scorePassage';

const CLOSERS = String.raw`[”’"')\]]*`;
const IS_WHOLE = new RegExp(String.raw`^[“‘"'(]*\p{Lu}.*[.!?]${CLOSERS}$`, 'su');
const NUMBER = /^(?:[IVXLC]+|\d+)\.\s+(?=[“‘"'(]*\p{Lu})/u;
const NEXT_NUMBER = /(?<=[.!?]) \d+\.$/;
const FEWEST_WORDS = 5;
/** What says less of the question speaks of something else. */
const LEAST_SHARE = 0.75;
/** "Bishop Hefele says:" and then his words, without quotation marks. */
const INTRODUCES = /:[—–-]?\s*$/;

/**
 * Whether a text can be quoted by itself. A list of references or of headings, "(a) the second beast"
 * and what is left of a sentence can't. A question may be that of an opponent.
 */
function isStatement(numbered: string): boolean {
  const text = numbered.replace(NUMBER, '');
  const words = text.split(/[\s—–]+/);
  const plain = words.filter((word) => /^[“‘"'(]*\p{Ll}{2,}/u.test(word));
  return (
    IS_WHOLE.test(text) &&
    !/\?\P{L}*$/u.test(text) &&
    words.length >= FEWEST_WORDS &&
    plain.length * 2 > words.length
  );
}

/** Which of the sentences neither begin nor end in the midst of another's words. `before` precedes them. */
function findOwn(sentences: string[], before: string): boolean[] {
  const quotations = quotationsIn([before, ...sentences].join(' '));
  let start = before.length + 1;
  return sentences.map((text) => {
    const end = start + text.length;
    const isCut = quotations.some(
      (quoted) =>
        (quoted.index < start && endOf(quoted) > start) ||
        (quoted.index < end && endOf(quoted) > end),
    );
    start = end + 1;
    return !isCut && /\p{L}/u.test(ownWords(text));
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
  const scores = sentences.map((text, at) =>
    text.length <= longest && isOwn[at] && isStatement(text) ? (all[at] ?? 0) : -1,
  );
  const best = Math.max(...scores);
  if (best < 0 || best < Math.max(...all) / 2) return '';
  let first = scores.indexOf(best);
  let last = first;
  for (;;) {
    const [before, after] = [first - 1, last + 1];
    const fits = (from: number, to: number) =>
      sentences.slice(from, to + 1).join(' ').length <= longest;
    if ((scores[after] ?? -1) >= 0 && fits(first, after)) last = after;
    else if ((scores[before] ?? -1) >= 0 && fits(before, last)) first = before;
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
