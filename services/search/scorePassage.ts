import { foldAsIndexed } from '@core/books/searchText';
import { irregularForms } from '@core/search/sameWords';
import { wordFamily } from '@core/search/wordFamily';
import type { PassageRow } from './passages';

export interface WeighedWord {
  word: string;
  weight: number;
  /** The word before it in the question. */
  follows?: string;
  families: string[];
  beginnings: string[];
}

interface Hit {
  at: number;
  word: WeighedWord;
}

/** About two sentences. */
const WINDOW = 300;
/** Between two words that belong together, "of the" may stand. */
const PAIR_GAP = 14;
const [CLOSE, ANYWHERE, PAIRED] = [1, 0.5, 0.3];
/** The score of a passage that has all words of a question within a few sentences. */
export const ALL_WORDS_CLOSE = CLOSE + ANYWHERE;
const IN_HEADING = 0.8;

export function weighWords(
  words: string[],
  weightOf: (word: string) => number,
  spellingsOf: (word: string) => string[] = (word) => [word],
): WeighedWord[] {
  return words.map((word, i) => ({
    word,
    weight: weightOf(word),
    follows: words[i - 1],
    families: spellingsOf(word).map(wordFamily),
    beginnings: beginningsOf(...spellingsOf(word)),
  }));
}

/** What the words of their families begin with. */
export const beginningsOf = (...words: string[]) => [
  ...new Set(words.flatMap((word) => [beginningOf(word), ...irregularForms(word)])),
];

const INFLECTION = /(?:ie[sd]|e?[sd]|ing|e|y)$/;
/** Where British and American spellings part: "saviour", "sceptre", "baptise". */
const SPELT_TWO_WAYS = /(?<=.{3})(?:ou?r|e?r|[sz])$/;

/** Without what its own forms have in its place: "oneness" is no form of "one", nor "useful" of "use". */
function beginningOf(word: string): string {
  const trunk = word
    .replace(INFLECTION, '')
    .replace(/([bdgmnprt])\1$/, '$1')
    .replace(SPELT_TWO_WAYS, '');
  return trunk.length < 3 ? word.slice(0, 3) : trunk;
}

/**
 * How much of the question a passage speaks of, most of all within a few sentences. 0 when it speaks of
 * none. A word that names the book or its author is answered by each of its passages.
 */
export function scorePassage(words: WeighedWord[], passage: PassageRow): number {
  const text = foldAsIndexed(passage.text);
  const [author, title] = [foldAsIndexed(passage.author), foldAsIndexed(passage.title)];
  const heading = foldAsIndexed(passage.sectionTitle);
  const isIn = (place: string) => (word: WeighedWord) => placesOf(word, place).length > 0;
  // "Isaac Watts", but not the "fall" of "The Falling Away".
  const inTitle = words.flatMap(({ word, follows }) =>
    follows && title.includes(`${follows} ${word}`) ? [follows, word] : [],
  );
  const hits: Hit[] = [];
  let [all, named, anywhere] = [0, 0, 0];
  let repeatsTitle = false;
  for (const word of words) {
    all += word.weight;
    const places = placesOf(word, text);
    if (isIn(author)(word) || inTitle.includes(word.word)) {
      named += word.weight;
      repeatsTitle ||= places.length > 0 && inTitle.includes(word.word);
      continue;
    }
    for (const at of places) hits.push({ at, word });
    if (places.length > 0) anywhere += word.weight;
    else if (isIn(heading)(word)) anywhere += IN_HEADING * word.weight;
  }
  hits.sort((a, b) => a.at - b.at);
  // The book's title alone says nothing of this passage.
  if (anywhere === 0 && !repeatsTitle && !words.every(isIn(author))) return 0;
  const close = named + bestWindow(hits);
  return (CLOSE * close + ANYWHERE * (named + anywhere) + PAIRED * bestPair(hits)) / all;
}

function placesOf({ families, beginnings }: WeighedWord, text: string): number[] {
  return beginnings.flatMap((beginning) => {
    const places: number[] = [];
    for (let at = text.indexOf(beginning); at >= 0; at = text.indexOf(beginning, at + 1)) {
      if (at > 0 && isLetter(text, at - 1)) continue;
      let end = at + beginning.length;
      while (isLetter(text, end)) end += 1;
      if (families.includes(wordFamily(text.slice(at, end)))) places.push(at);
    }
    return places;
  });
}

function isLetter(text: string, at: number): boolean {
  const code = text.charCodeAt(at);
  // Beyond the Latin letters come quotation marks and dashes.
  return (code >= 97 && code <= 122) || (code > 191 && code < 592);
}

function bestWindow(hits: Hit[]): number {
  const counts = new Map<WeighedWord, number>();
  let [from, sum, best] = [0, 0, 0];
  const change = (word: WeighedWord, by: number) => {
    const count = (counts.get(word) ?? 0) + by;
    counts.set(word, count);
    return count;
  };
  for (const { at, word } of hits) {
    if (change(word, 1) === 1) sum += word.weight;
    for (let first = hits[from]; first && at - first.at > WINDOW; first = hits[++from]) {
      if (change(first.word, -1) === 0) sum -= first.word.weight;
    }
    best = Math.max(best, sum);
  }
  return best;
}

/** Two words that follow each other in the question and in the passage. */
function bestPair(hits: Hit[]): number {
  let best = 0;
  for (const [i, { at, word }] of hits.entries()) {
    const previous = hits[i - 1];
    if (!previous || word.follows !== previous.word.word) continue;
    if (at - previous.at > previous.word.word.length + PAIR_GAP) continue;
    best = Math.max(best, previous.word.weight + word.weight);
  }
  return best;
}
