import { tokenize } from '@core/text/fuzzy/tokens';
import { lookUpEnglish } from './lookUpEnglish';

export interface EnglishOriginal {
  strongs: string;
  /** Of all uses of the English words, the share that renders this one. */
  score: number;
}

const MOST = 10;

/** The Greek and Hebrew words behind those of an English text, the likeliest first. */
export async function findEnglishOriginals(text: string): Promise<EnglishOriginal[]> {
  const scores = new Map<string, number>();
  const words = new Set(tokenize(text).map(({ raw }) => raw));
  for (const answer of await Promise.all([...words].map(lookUpEnglish))) {
    const rows = answer?.rows ?? [];
    const all = rows.reduce((sum, { nt, ot }) => sum + nt + ot, 0);
    for (const { strongs, nt, ot } of rows)
      scores.set(strongs, (scores.get(strongs) ?? 0) + (nt + ot) / all);
  }
  return [...scores]
    .map(([strongs, score]) => ({ strongs, score }))
    .sort((a, b) => b.score - a.score)
    .slice(0, MOST);
}
