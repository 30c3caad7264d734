/**
 * Words that an answer has without quotation marks may be nearly those of a verse, and whoever hears them
 * takes them for it. Nobody can tell by program whether they still say the same, so only the wording counts.
 */
import { plainWords } from '@core/text/plainWords';
import { SAYS } from '@core/text/sayingVerbs';
import { spelledAlike } from '../../content/spelledAlike';

/** What two texts must share: so many words, and so large a part of the stretch where they are alike. */
interface Likeness {
  fewest: number;
  share: number;
}

/** A stretch of the answer's words: where it begins and ends in their text. */
export interface Stretch {
  from: number;
  to: number;
}

interface Word extends Stretch {
  word: string;
}

interface Found extends Stretch {
  /** Of the clause that it stands in. */
  end: number;
}

const WORD = /[\p{L}\p{N}][\p{L}\p{N}\p{M}’'‑-]*/gu;
/** A reference is one character there. */
const CLAUSE_END = /[^\p{L}\p{M}\p{N}\p{Co}\s’'-]/u;
const HAS_STOP = /[^\s’']/u;
/** What an answer puts before a verse's own words, or after them, without a stop between. */
const [MOST_BEFORE, MOST_AFTER] = [2, 5];
const LEADS_UP = new RegExp(
  `^(?:and|as|because|but|for|he|how|if|it|she|since|so|that|then|they|though|when)$|${SAYS}`,
);
/** So much more than a word that differs costs. */
const SHARED = 2;

const wordsOf = (text: string): Word[] =>
  [...text.matchAll(WORD)].flatMap(({ 0: written, index }) =>
    spelledAlike(plainWords(written))
      .trim()
      .split(' ')
      .map((word) => ({ word, from: index, to: index + written.length })),
  );

/** The stretch that is most like one of the texts. */
export function findLike(
  said: string,
  texts: readonly string[],
  { fewest, share }: Likeness,
): Found | undefined {
  const own = wordsOf(said);
  const found = texts.map(wordsOf).flatMap((text) => {
    const printed = new Set(text.map(({ word }) => word));
    if (own.filter(({ word }) => printed.has(word)).length < fewest) return [];
    const alike = align(own, text);
    const isLike = alike.shared >= fewest && alike.shared >= share * (alike.last - alike.first);
    const { first, last } = withRestOfClause(said, own, alike);
    return isLike ? [{ first, last, score: 2 * alike.shared - (last - first) }] : [];
  });
  const [most] = found.sort((a, b) => b.score - a.score);
  const [first, last] = [own[most?.first ?? -1], own[(most?.last ?? 0) - 1]];
  if (!first || !last) return undefined;
  const [rest = ''] = said.slice(last.to).split(CLAUSE_END);
  return { from: first.from, to: last.to, end: last.to + rest.trimEnd().length };
}

const LONGEST_READING = 40;
/** A "not" may stand there. */
const [WORDS_BEFORE, WORDS_AFTER] = [12, 6];
const HARDLY_LIKE = { fewest: 3, share: 0.5 };

/** Of a printed text what is most like some words, as a note quotes it. */
export function partLike(text: string, said: string): string {
  const words = text.replace(/[“”‘]|’(?!\p{L})/gu, '').split(' ');
  if (words.length <= LONGEST_READING) return words.join(' ');
  const { from = 0, to = 0 } = findLike(text, [said], HARDLY_LIKE) ?? {};
  const [start = 0, end = 0] = [from, to].map((at) => text.slice(0, at).split(' ').length);
  const first = Math.max(start - WORDS_BEFORE, end + WORDS_AFTER - LONGEST_READING, 0);
  const shown = words.slice(first, first + LONGEST_READING).join(' ');
  return `${first > 0 ? '… ' : ''}${shown}${first + LONGEST_READING < words.length ? ' …' : ''}`;
}

interface Alike {
  /** Among the answer's words; the last one is no more part of it. */
  first: number;
  last: number;
  shared: number;
}

/** The stretch that has the most words in common with one of the text, in their order and close together. */
function align(own: readonly Word[], text: readonly Word[]): Alike {
  const width = text.length + 1;
  const [scores, firsts, counts] = [0, 0, 0].map(() => new Int16Array((own.length + 1) * width));
  if (!scores || !firsts || !counts) return { first: 0, last: 0, shared: 0 };
  let best = 0;
  for (const [i, { word }] of own.entries())
    for (const [j, printed] of text.entries()) {
      const here = (i + 1) * width + j + 1;
      const isShared = word === printed.word;
      const [diagonal, above, left] = [here - width - 1, here - width, here - 1];
      const ofPair = (scores[diagonal] ?? 0) + (isShared ? SHARED : -1);
      const ofGap = Math.max(scores[above] ?? 0, scores[left] ?? 0) - 1;
      const score = Math.max(ofPair, ofGap);
      if (score <= 0) continue;
      const isGap = ofGap > ofPair;
      const from = isGap ? ((scores[above] ?? 0) > ofGap ? above : left) : diagonal;
      scores[here] = score;
      firsts[here] = (scores[from] ?? 0) > 0 ? (firsts[from] ?? 0) : i;
      counts[here] = (counts[from] ?? 0) + (isShared && !isGap ? 1 : 0);
      if (score > (scores[best] ?? 0)) best = here;
    }
  const last = Math.floor(best / width);
  return { first: firsts[best] ?? 0, last, shared: counts[best] ?? 0 };
}

/** "God so loved the | church": a word or two up to the next stop belong to it. */
function withRestOfClause(
  said: string,
  own: readonly Word[],
  { first, last }: Alike,
): Omit<Alike, 'shared'> {
  const isStop = (at: number) => HAS_STOP.test(said.slice(own[at - 1]?.to ?? 0, own[at]?.from));
  const isStart = (at: number) => at <= 0 || isStop(at) || LEADS_UP.test(own[at - 1]?.word ?? '');
  const isEnd = (at: number) => at >= own.length || isStop(at);
  const before = Array.from({ length: MOST_BEFORE + 1 }, (_, by) => first - by).find(isStart);
  const after = Array.from({ length: MOST_AFTER + 1 }, (_, by) => last + by).find(isEnd);
  const isLead = before !== undefined && LEADS_UP.test(own[before]?.word ?? '');
  return { first: isLead ? first : (before ?? first), last: after ?? last };
}
