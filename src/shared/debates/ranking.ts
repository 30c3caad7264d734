import { cutAtSpans, endOf, type Span, spanOf } from '@core/text/spans';

/**
 * The search inside one debate. Words match by their stems, and by those of ten groups of words that
 * the debates use for one another.
 */
const STOP_WORDS = new Set(
  'the a an of to and or in on for is are was be by with that this it as at from not'.split(' '),
);

const SUFFIXES: [suffix: string, by: string][] = [
  ['ments', ''],
  ['ment', ''],
  ['ness', ''],
  ['ings', ''],
  ['ing', ''],
  ['ies', 'y'],
  ['ied', 'y'],
  ['edly', ''],
  ['ed', ''],
  ['es', ''],
  ['ly', ''],
  ['s', ''],
];

/** Debates share most of their words. */
const stemsOfWords = new Map<string, string>();

const SYNONYMS = [
  'god lord almighty jehovah creator',
  'punish torment penalty perdition retribution condemn',
  'baptism baptize immerse immersion buried wash',
  'remission forgiv pardon absolution',
  'eternal everlasting endless forever',
  'hell hades gehenna sheol perdition',
  'soul spirit psyche',
  'sleep slumber unconscious dead death',
  'church congregation ekklesia assembly',
  'salvation saved save redemption redeem',
].map((group) => group.split(' ').map(stemDebateWord));

const WORD = /[a-z]+/gi;
const NEAR_WORDS = 8;
const NEAR_SCORE = 100;
const EXACT_SCORE = 3;
const SYNONYM_SCORE = 1;

/** `start` and `end` are those of the word at which the terms begin to stand closest together. */
export type DebatePassageHit<Item = { text?: string }> = Item & {
  itemIndex: number;
  score: number;
  near: boolean;
  start: number;
  end: number;
};

export interface ExcerptSegment {
  text: string;
  hit: boolean;
}

/** The words of a text, in parallel lists. */
interface TextWords {
  stems: string[];
  starts: number[];
  ends: number[];
}

interface Term {
  stem: string;
  accepted: ReadonlySet<string>;
}

interface TermHit {
  term: number;
  word: number;
  isExact: boolean;
}

const wordsOfItems = new WeakMap<object, TextWords>();

/** The items in which every word of the query has a match, the best first. */
export function rankDebatePassages<Item extends { text?: string }>(
  items: readonly Item[],
  query: string,
  { near = 0 } = {},
): DebatePassageHit<Item>[] {
  const terms = termsOf(query);
  if (!terms.length) return [];
  const traces = terms.map(traceOf);
  const found: DebatePassageHit<Item>[] = [];
  items.forEach((item, itemIndex) => {
    const { text } = item;
    if (!text || !traces.every((trace) => trace.test(text))) return;
    const words = wordsOfItem(item, text);
    const hits = hitsIn(words, terms);
    if (!hits) return;
    const closest = closestRun(hits, terms.length);
    const isNear = terms.length > 1 && closest.span <= (near || NEAR_WORDS);
    const scores = hits.map(({ isExact }) => (isExact ? EXACT_SCORE : SYNONYM_SCORE));
    found.push({
      ...item,
      itemIndex,
      score: scores.reduce((sum, score) => sum + score, isNear ? NEAR_SCORE : 0),
      near: isNear,
      start: words.starts[closest.word] ?? 0,
      end: words.ends[closest.word] ?? 0,
    });
  });
  return found.sort((a, b) => b.score - a.score);
}

/** The text around its first matching word. */
export function debateExcerpt(
  text: string,
  query: string,
  before = 70,
  after = 150,
): ExcerptSegment[] {
  const accepted = new Set(termsOf(query).flatMap((term) => [...term.accepted]));
  const marked: Span[] = [];
  let to = text.length;
  for (const word of text.matchAll(WORD)) {
    const span = spanOf(word);
    if (endOf(span) > to) break;
    if (!accepted.has(stemDebateWord(word[0]))) continue;
    if (!marked.length) to = Math.min(text.length, span.index + after);
    marked.push(span);
  }
  const [first] = marked;
  if (!first) to = Math.min(text.length, after);
  const from = first ? Math.max(0, first.index - before) : 0;

  const window = marked.map((span) => ({ ...span, index: span.index - from }));
  const segments = cutAtSpans(text.slice(from, to), window).map((piece) =>
    typeof piece === 'string'
      ? { text: piece, hit: false }
      : { text: text.slice(from + piece.index, from + endOf(piece)), hit: true },
  );
  const cut = { text: '…', hit: false };
  return [
    ...(before > 0 && from > 0 ? [cut] : []),
    ...segments,
    ...(to < text.length ? [cut] : []),
  ];
}

/**
 * Found in every text that has a match for the term, and in few others: only those are read word by
 * word. A stem is the beginning of its words but for its last letter; a short word is its own stem.
 */
function traceOf({ accepted }: Term): RegExp {
  const beginnings = [...accepted].map((stem) =>
    stem.length > 3 ? stem.slice(0, -1) : `${stem}(?![a-z])`,
  );
  return new RegExp(`(?<![a-z])(?:${beginnings.join('|')})`, 'i');
}

/** Null when a term has no hit. */
function hitsIn({ stems }: TextWords, terms: Term[]): TermHit[] | null {
  const hits: TermHit[] = [];
  const missing = new Set(terms.keys());
  stems.forEach((stem, word) => {
    terms.forEach((term, index) => {
      if (!term.accepted.has(stem)) return;
      hits.push({ term: index, word, isExact: stem === term.stem });
      missing.delete(index);
    });
  });
  return missing.size ? null : hits;
}

/** The first word and the span of the shortest run of hits, in text order, that has every term. */
function closestRun(hits: TermHit[], terms: number): { word: number; span: number } {
  const inRun = new Array<number>(terms).fill(0);
  let missing = terms;
  let best = { word: 0, span: Number.POSITIVE_INFINITY };
  let first = 0;
  for (const last of hits) {
    if (inRun[last.term] === 0) missing -= 1;
    inRun[last.term] = (inRun[last.term] ?? 0) + 1;
    while (missing === 0) {
      const { term, word } = hits[first] ?? last;
      if (last.word - word < best.span) best = { word, span: last.word - word };
      inRun[term] = (inRun[term] ?? 0) - 1;
      if (inRun[term] === 0) missing += 1;
      first += 1;
    }
  }
  return best;
}

function termsOf(query: string): Term[] {
  const words = query.toLowerCase().split(/[^a-z]+/);
  return words
    .filter((word) => word && !STOP_WORDS.has(word))
    .map(stemDebateWord)
    .map((stem) => {
      const groups = SYNONYMS.filter((group) => group.includes(stem));
      return { stem, accepted: new Set([stem, ...groups.flat()]) };
    });
}

/** A debate is searched again and again: its items keep their words. */
function wordsOfItem(item: object, text: string): TextWords {
  const words = wordsOfItems.get(item) ?? wordsIn(text);
  wordsOfItems.set(item, words);
  return words;
}

function wordsIn(text: string): TextWords {
  const words: TextWords = { stems: [], starts: [], ends: [] };
  for (const match of text.matchAll(WORD)) {
    words.stems.push(stemDebateWord(match[0]));
    words.starts.push(match.index);
    words.ends.push(match.index + match[0].length);
  }
  return words;
}

export function stemDebateWord(word: string): string {
  const stem = stemsOfWords.get(word) ?? cutWord(word);
  stemsOfWords.set(word, stem);
  return stem;
}

function cutWord(word: string): string {
  let stem = word.toLowerCase().replace(/[^a-z]/g, '');
  if (stem.length <= 3) return stem;
  const suffix = SUFFIXES.find(
    ([ending, by]) => stem.endsWith(ending) && stem.length - ending.length + by.length >= 4,
  );
  if (suffix) stem = stem.slice(0, -suffix[0].length) + suffix[1];
  if (stem.length > 4 && /([^aeiou])\1$/.test(stem)) stem = stem.slice(0, -1);
  if (stem.length > 4 && stem.endsWith('e')) stem = stem.slice(0, -1);
  return stem;
}
