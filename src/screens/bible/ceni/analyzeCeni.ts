import { isWord, splitTokens } from '@core/bible/words';
import {
  CENI_COMMAND_PATTERNS,
  CENI_EXAMPLE_PATTERNS,
  CENI_INFERENCE_PATTERNS,
  type CeniPattern,
} from './patterns';

export interface CeniMatch {
  label: string;
  weight: number;
  /** As the verse has it, with its capitals and punctuation. */
  phrase: string;
  startWord: number;
  endWord: number;
}

export type CeniCategory = 'commands' | 'examples' | 'inferences';

/** What a verse says by command, approved example and necessary inference. */
export interface CeniAnalysis extends Record<CeniCategory, CeniMatch[]> {
  reference: string;
}

/** One weak sign alone, a "shall" for one, is none. */
const LEAST_WEIGHT = 3;

export function analyzeCeni(text: string, reference: string): CeniAnalysis {
  const words = splitTokens(text).filter(isWord);
  const strong = (patterns: readonly CeniPattern[]) => {
    const matches = findCeniMatches(words, patterns);
    const weight = matches.reduce((sum, match) => sum + match.weight, 0);
    return weight >= LEAST_WEIGHT ? matches : [];
  };
  return {
    reference,
    commands: strong(CENI_COMMAND_PATTERNS),
    examples: strong(CENI_EXAMPLE_PATTERNS),
    inferences: strong(CENI_INFERENCE_PATTERNS),
  };
}

/** In the order of the verse, without those that lie inside another. */
export function findCeniMatches(
  words: readonly string[],
  patterns: readonly CeniPattern[],
): CeniMatch[] {
  const keys = words.map((word) => word.toLowerCase().replace(/[^a-z']/g, ''));
  const matches = patterns.flatMap(({ words: wanted, weight, label }) =>
    keys
      .map((_, start) => start)
      .filter((start) => wanted.every((word, offset) => keys[start + offset] === word))
      .map((startWord) => {
        const endWord = startWord + wanted.length - 1;
        const phrase = words.slice(startWord, endWord + 1).join(' ');
        return { label, weight, phrase, startWord, endWord };
      }),
  );
  matches.sort((a, b) => a.startWord - b.startWord || b.endWord - a.endWord);

  const kept: CeniMatch[] = [];
  for (const match of matches)
    if (!kept.some((it) => it.startWord <= match.startWord && match.endWord <= it.endWord))
      kept.push(match);
  return kept;
}
