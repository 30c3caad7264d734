import { sameSpelling } from '@core/search/wordFamily';

/** The whole Bible in all its versions has fewer. */
const MOST_KEPT = 100_000;
const spellings = new Map<string, string>();

function spell(word: string): string {
  const known = spellings.get(word) ?? sameSpelling(word);
  if (spellings.size < MOST_KEPT) spellings.set(word, known);
  return known;
}

/** Plain words as one edition would spell them: "shewed" and "showed", "for ever" and "forever". */
export const spelledAlike = (words: string): string =>
  words
    .split(' ')
    .map(spell)
    .join(' ')
    .replace(/(?<= (?:to|for)) (?=(?:day|morrow|night|ever) )/g, '');
