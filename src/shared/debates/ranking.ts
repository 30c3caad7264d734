/**
 * The search inside one debate. Words match by their stems, and by those of ten groups of words that
 * the debates use for one another; references match whatever cites them.
 */
import type { Printed } from '@contract/printed';
import type { CitingParagraph } from '@core/debates/citations';
import { sentencesAround } from '@core/printed';
import { cutAtSpans, endOf, textOf } from '@core/text/spans';
import { findPhrase, hitsIn, readQuery, type TermHit } from './typedQuery';

const WORD = /[a-z]+/gi;
const NEAR_WORDS = 8;
const NEAR_SCORE = 100;
const EXACT_SCORE = 3;
const SYNONYM_SCORE = 1;
/** In letters, unless a single sentence is longer. */
const EXCERPT_LENGTH = 220;

/** `start` and `end` are those of the phrase, or else of the word where the terms begin to stand closest. */
export type DebatePassageHit<Item = CitingParagraph> = Item & {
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

/** The items in which every term of the query has a match: first those with the phrase, then the best. */
export function rankDebatePassages<Item extends CitingParagraph>(
  items: readonly Item[],
  typed: string,
  { near = 0 } = {},
): DebatePassageHit<Item>[] {
  const query = readQuery(typed);
  if (!query.terms) return [];
  const withPhrase: DebatePassageHit<Item>[] = [];
  const others: DebatePassageHit<Item>[] = [];
  for (const [itemIndex, item] of items.entries()) {
    const { text = '' } = item;
    const hits = hitsIn(item, query);
    if (new Set(hits.map(({ term }) => term)).size < query.terms) continue;
    const { anchor, span } = closestRun(text, hits, query.terms);
    const isNear = query.terms > 1 && span <= (near || NEAR_WORDS);
    const scores = hits.map(({ isExact }) => (isExact ? EXACT_SCORE : SYNONYM_SCORE));
    const phrase = findPhrase(text, query);
    const place = phrase ?? anchor;
    (phrase ? withPhrase : others).push({
      ...item,
      itemIndex,
      score: scores.reduce((sum, score) => sum + score, isNear ? NEAR_SCORE : 0),
      near: isNear,
      start: place.index,
      end: endOf(place),
    });
  }
  return [withPhrase, others].flatMap((hits) => hits.sort((a, b) => b.score - a.score));
}

/** The whole sentences around a hit, and in them what was found. */
export function debateExcerpt(
  { text, start, end }: Pick<DebatePassageHit, 'start' | 'end'> & { text: Printed },
  typed: string,
): { words: Printed; segments: ExcerptSegment[] } {
  const words = sentencesAround(text, start, end, EXCERPT_LENGTH);
  const from = text.lastIndexOf(words, start);
  const found = [{ index: start, length: end - start }, ...hitsIn({ text }, readQuery(typed))]
    .map((span) => ({ index: span.index - from, length: span.length }))
    .filter((span) => span.index >= 0 && endOf(span) <= words.length);
  const segments = cutAtSpans(words, found).map((piece) =>
    typeof piece === 'string'
      ? { text: piece, hit: false }
      : { text: textOf(words, piece), hit: true },
  );
  return { words, segments };
}

/**
 * The first word of the shortest run of hits that has every term, and how many words on it ends. Of
 * one term the first exact hit.
 */
function closestRun(text: string, hits: TermHit[], terms: number) {
  const anchor = hits.find(({ isExact }) => isExact) ?? (hits[0] as TermHit);
  let best = { anchor, span: terms > 1 ? Number.POSITIVE_INFINITY : 0 };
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
