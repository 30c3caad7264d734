/** Finds each paragraph of a book's old version in the new one, by its words. */
import { MIGRATION_KINDS, type MigrationKind } from '@contract/library';
import type { NumberRun } from '@core/books/migration/table';

interface Match {
  pn: number;
  kind: MigrationKind;
}

/** How far from the last match a changed paragraph is looked for. */
const REACH = 40;
/** The share of its words that it must have kept. */
const LEAST_LIKENESS = 0.5;

/** The texts are in the order of their numbers, each as its words with one space between them. */
export function matchParagraphs(old: string[], next: string[]): NumberRun[] {
  if (next.length === 0) return [];
  const unchanged = new Set(old);
  const numbersOf = new Map<string, number[]>();
  for (const [pn, text] of next.entries())
    numbersOf.set(text, [...(numbersOf.get(text) ?? []), pn]);

  let last = -1;
  function match(text: string): Match {
    const distance = (pn: number) => Math.abs(pn - last - 1.1);
    const nearestFirst = (numbers: number[]) => numbers.sort((a, b) => distance(a) - distance(b));
    const same = nearestFirst(numbersOf.get(text) ?? []);
    // An "Amen." far away is another one.
    const isAlone = same.length === 1 && old.indexOf(text) === old.lastIndexOf(text);
    if (same[0] !== undefined && (distance(same[0]) <= REACH || isAlone)) {
      return { pn: same[0], kind: 'exact' };
    }
    const around = Array.from({ length: 2 * REACH }, (_, i) => last + 1 - REACH + i);
    const changed = nearestFirst(around.filter((pn) => next[pn] && !unchanged.has(next[pn])));
    return findChanged(text, changed, next) ?? { pn: Math.max(last, 0), kind: 'approx' };
  }

  return toRuns(
    old.map((text) => {
      const found = match(text);
      last = found.pn;
      return found;
    }),
  );
}

function findChanged(text: string, candidates: number[], next: string[]): Match | null {
  if (!text) return null;
  const around = candidates.find((pn) => ` ${next[pn]} `.includes(` ${text} `));
  if (around !== undefined) return { pn: around, kind: 'merged' };
  const firstPiece = candidates.find((pn) => text.startsWith(`${next[pn]} `));
  if (firstPiece !== undefined) return { pn: firstPiece, kind: 'text' };

  const [best] = candidates
    .map((pn) => ({ pn, likeness: likenessOf(text, next[pn] ?? '') }))
    .sort((a, b) => b.likeness - a.likeness);
  return best && best.likeness >= LEAST_LIKENESS ? { pn: best.pn, kind: 'text' } : null;
}

function likenessOf(one: string, other: string): number {
  const [ours, theirs] = [new Set(one.split(' ')), new Set(other.split(' '))];
  return [...ours].filter((word) => theirs.has(word)).length / Math.max(ours.size, theirs.size);
}

function toRuns(matches: Match[]): NumberRun[] {
  const runs: NumberRun[] = [];
  for (const [oldPn, { pn, kind }] of matches.entries()) {
    const kindIndex = MIGRATION_KINDS.indexOf(kind);
    const run = runs.at(-1);
    const step = kind === 'exact' || kind === 'text' ? 1 : 0;
    if (run?.[3] === kindIndex && pn === run[2] + step * run[1]) run[1] += 1;
    else runs.push([oldPn, 1, pn, kindIndex]);
  }
  return runs;
}
