export interface ScoredVerse {
  verse: number;
  score: number;
}

/**
 * The verses with the highest scores, which are whole numbers. Equal ones keep their order. A common
 * word is in most verses, so they are counted out by score and never sorted.
 */
export function takeBest(
  verses: Iterable<number>,
  scoreOf: (verse: number) => number,
  limit: number,
): ScoredVerse[] {
  const byScore: ScoredVerse[][] = [];
  for (const verse of verses) {
    const score = scoreOf(verse);
    byScore[score] ??= [];
    const equal = byScore[score];
    if (equal.length < limit) equal.push({ verse, score });
  }
  const best: ScoredVerse[] = [];
  for (let score = byScore.length - 1; score >= 0 && best.length < limit; score--)
    best.push(...(byScore[score] ?? []));
  return best.slice(0, limit);
}
