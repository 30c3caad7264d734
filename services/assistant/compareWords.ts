import { isLittle, NOT, senseOf } from './senses';

/** What stands between the words that two texts share. */
export interface Change {
  own: string[];
  printed: string[];
  /** Where it begins among the answer's words. */
  at: number;
}

export interface Comparison {
  shared: number;
  /** Of the shared words, those that carry sense. */
  telling: number;
  /** Of the stretch of the text. */
  length: number;
  /** How many words the answer has, without "Paul says that". */
  ownLength: number;
  changes: Change[];
  /** Where the words that they share begin in the answer's. */
  start: number;
  /** A single word in front of what they share may be changed, too. */
  changeBefore?: Change | undefined;
}

/** So much more than a word that differs costs. */
const SHARED = 3;
/** What the text goes on with, in place of the answer's last words. */
const NEXT = 2;
const THAT = senseOf('that');
const LEADS_UP = new Set([
  THAT,
  ...['say', 'tell', 'teach', 'write', 'read', 'promise'].map(senseOf),
]);

/**
 * Lays the words of an answer beside the stretch of a text that is most like their end. What leads up
 * to it is the answer's own, but for a single word.
 */
export function compareWords(own: readonly string[], text: readonly string[]): Comparison {
  const width = text.length + 1;
  const scores = new Int16Array((own.length + 1) * width);
  const scoreAt = (i: number, j: number) => scores[i * width + j] ?? 0;
  const scoreOfPair = (i: number, j: number) =>
    scoreAt(i - 1, j - 1) + (own[i - 1] === text[j - 1] ? SHARED : -1);
  for (let i = 1; i <= own.length; i += 1)
    for (let j = 1; j <= text.length; j += 1)
      scores[i * width + j] = Math.max(
        0,
        scoreOfPair(i, j),
        scoreAt(i - 1, j) - 1,
        scoreAt(i, j - 1) - 1,
      );

  // Back from the best end.
  let i = own.length;
  let j = text.reduce((best, _, at) => (scoreAt(i, at + 1) >= scoreAt(i, best) ? at + 1 : best), 0);
  const end = j;
  const shared: string[] = [];
  let change: Change = { own: [], printed: [], at: i };
  const changes = [change];
  while (scoreAt(i, j) > 0) {
    const isPair = scoreAt(i, j) === scoreOfPair(i, j);
    const isAdded = !isPair && scoreAt(i, j) === scoreAt(i - 1, j) - 1;
    if (isPair || isAdded) i -= 1;
    if (!isAdded) j -= 1;
    const [word = '', printed = ''] = [own[i], text[j]];
    if (isPair && word === printed) {
      shared.push(word);
      change = { own: [], printed: [], at: i };
      changes.push(change);
    } else {
      change.at = i;
      if (isPair || isAdded) change.own.unshift(word);
      if (!isAdded) change.printed.unshift(printed);
    }
  }

  const [last] = changes;
  if (last && last.own.length > 0) last.printed.push(...text.slice(end, end + NEXT));

  const start = own[i] === THAT ? i : own.slice(0, i).findLastIndex((it) => LEADS_UP.has(it)) + 1;
  const beginning = own.slice(start, i);
  const first = Math.max(i - 1, 0);
  const before = {
    own: own.slice(first, i),
    printed: text.slice(Math.max(j - 1, 0), j),
    at: first,
  };
  // "By works he saved us", where the text has "not by works", but not "The oceans fit in the hollow"
  const isFirstChanged =
    i === 0
      ? before.printed[0] === NOT
      : j > 0 && beginning.length > 0 && countTelling(beginning) < 2;
  return {
    shared: shared.length,
    telling: countTelling(shared),
    length: end - j,
    ownLength: own.length - start,
    changes: changes.filter(isChange),
    start: i,
    changeBefore: isFirstChanged && isChange(before) ? before : undefined,
  };
}

const isChange = ({ own, printed }: Change) => own.length + printed.length > 0;
const countTelling = (words: readonly string[]) => words.filter((word) => !isLittle(word)).length;
