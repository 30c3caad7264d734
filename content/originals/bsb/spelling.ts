import { isContentWord } from '../english/smallWords';
import { Tally } from '../tally';
import { type BsbVerse, isEnglishWord } from './verses';

/** Writes the words of a verse without the capitals that only open a sentence or a speech. */
export type Speller = (tokens: string[], places: number[]) => string[];

export function createSpeller(verses: BsbVerse[]): Speller {
  const spellings = new Tally();
  for (const { tokens } of verses) {
    for (const [place, token] of tokens.entries()) {
      if (!opensSentence(tokens, place)) spellings.add(token.toLowerCase(), token);
    }
  }
  const usual = new Map(spellings.keys().map((key) => [key, spellings.usual(key)]));
  return (tokens, places) =>
    places.map((place) => {
      const token = tokens[place] ?? '';
      if (!opensSentence(tokens, place) || /^[IO]$/.test(token)) return token;
      const lower = token.toLowerCase();
      // Within a sentence most are capitals, since they mean God.
      return isContentWord(token) ? (usual.get(lower) ?? token) : lower;
    });
}

function opensSentence(tokens: string[], place: number): boolean {
  const before = tokens[place - 1];
  return before === undefined || !(isEnglishWord(before) || /[,;\d]/.test(before));
}
