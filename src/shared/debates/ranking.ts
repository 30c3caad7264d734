import { cutAtSpans, endOf, type Span, spanOf, textOf } from '@core/text/spans';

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
].map((group) => group.split(' ').map(matchingStem));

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

interface Term {
  stem: string;
  accepted: ReadonlySet<string>;
}

/** A word of a text that matches a term. */
interface TermHit extends Span {
  term: number;
  isExact: boolean;
}

/** The items in which every word of the query has a match, the best first. */
export function rankDebatePassages<Item extends { text?: string }>(
  items: readonly Item[],
  query: string,
  { near = 0 } = {},
): DebatePassageHit<Item>[] {
  const terms = termsOf(query);
  if (!terms.length) return [];
  const candidates = candidatesFor(terms);
  const found: DebatePassageHit<Item>[] = [];
  for (const [itemIndex, item] of items.entries()) {
    const { text = '' } = item;
    const hits = [...hitsIn(text, terms, candidates)];
    if (new Set(hits.map(({ term }) => term)).size < terms.length) continue;
    const { anchor, span } = closestRun(text, hits, terms.length);
    const isNear = terms.length > 1 && span <= (near || NEAR_WORDS);
    const scores = hits.map(({ isExact }) => (isExact ? EXACT_SCORE : SYNONYM_SCORE));
    found.push({
      ...item,
      itemIndex,
      score: scores.reduce((sum, score) => sum + score, isNear ? NEAR_SCORE : 0),
      near: isNear,
      start: anchor.index,
      end: endOf(anchor),
    });
  }
  return found.sort((a, b) => b.score - a.score);
}

/** The text around its first matching word. */
export function debateExcerpt(
  text: string,
  query: string,
  before = 70,
  after = 150,
): ExcerptSegment[] {
  const terms = termsOf(query);
  const marked: Span[] = [];
  let to = text.length;
  for (const hit of terms.length ? hitsIn(text, terms, candidatesFor(terms)) : []) {
    if (!marked.length) to = Math.min(text.length, hit.index + after);
    if (endOf(hit) > to) break;
    marked.push(hit);
  }
  const [first] = marked;
  if (!first) to = Math.min(text.length, after);
  const from = first ? Math.max(0, first.index - before) : 0;

  const window = marked.map(({ index, length }) => ({ index: index - from, length }));
  const segments = cutAtSpans(text.slice(from, to), window).map((piece) =>
    typeof piece === 'string'
      ? { text: piece, hit: false }
      : { text: textOf(text, { ...piece, index: piece.index + from }), hit: true },
  );
  const cut = { text: '…', hit: false };
  return [
    ...(before > 0 && from > 0 ? [cut] : []),
    ...segments,
    ...(to < text.length ? [cut] : []),
  ];
}

/** In text order. A word that matches two terms is a hit of both. */
function* hitsIn(text: string, terms: Term[], candidates: RegExp): Generator<TermHit> {
  for (const word of text.matchAll(candidates)) {
    const stem = matchingStem(word[0]);
    for (const [term, { accepted, stem: own }] of terms.entries()) {
      if (accepted.has(stem)) yield { ...spanOf(word), term, isExact: stem === own };
    }
  }
}

/**
 * Finds every word that matches one of the terms, and few others: a long debate is not read word by
 * word. A stem is the beginning of its words but for its last letter; a short word is its own stem.
 */
function candidatesFor(terms: Term[]): RegExp {
  const stems = new Set(terms.flatMap(({ accepted }) => [...accepted]));
  const beginnings = [...stems].map((stem) =>
    stem.length > 3 ? stem.slice(0, -1) : `${stem}(?![a-z])`,
  );
  const words = inOldLettersToo(beginnings.join('|'));
  return new RegExp(`(?<![a-z])(?:${words})[a-z]*`, 'gi');
}

/** The first word of the shortest run of hits that has every term, and how many words on it ends. */
function closestRun(text: string, hits: TermHit[], terms: number) {
  let best = { anchor: hits[0] as TermHit, span: terms > 1 ? Number.POSITIVE_INFINITY : 0 };
  if (terms === 1) return best;
  const positions = wordPositions(text, hits);
  const inRun = new Array<number>(terms).fill(0);
  let missing = terms;
  let first = 0;
  for (const [last, { term }] of hits.entries()) {
    if (inRun[term] === 0) missing -= 1;
    inRun[term] = (inRun[term] ?? 0) + 1;
    while (missing === 0) {
      const anchor = hits[first] as TermHit;
      const span = (positions[last] ?? 0) - (positions[first] ?? 0);
      if (span < best.span) best = { anchor, span };
      inRun[anchor.term] = (inRun[anchor.term] ?? 0) - 1;
      if (inRun[anchor.term] === 0) missing += 1;
      first += 1;
    }
  }
  return best;
}

/** Counted in words from the first hit. */
function wordPositions(text: string, hits: TermHit[]): number[] {
  let position = 0;
  return hits.map(({ index }, at) => {
    const previous = hits[at - 1]?.index ?? index;
    position += text.slice(previous, index).match(WORD)?.length ?? 0;
    return position;
  });
}

function termsOf(query: string): Term[] {
  const words = query.toLowerCase().split(/[^a-z]+/);
  return words
    .filter((word) => word && !STOP_WORDS.has(word))
    .map(matchingStem)
    .map((stem) => {
      const groups = SYNONYMS.filter((group) => group.includes(stem));
      return { stem, accepted: new Set([stem, ...groups.flat()]) };
    });
}

/** The same for "heaven" and "heauen", "purgatory" and "purgatorie". */
function matchingStem(word: string): string {
  return stemDebateWord(word).replaceAll('v', 'u').replace(/[jy]/g, 'i');
}

/** A pattern that also finds its words as the oldest debates print them: "heauen", "Iohn". */
export function inOldLettersToo(pattern: string): string {
  return pattern.replace(/[uv]/g, '[uv]').replace(/[ijy]/g, '[ijy]');
}

export function stemDebateWord(word: string): string {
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
