/** Which of the passages that were found for a question may answer it, and how well. */
import { allOf, quotePhrase } from './matchExpressions';
import type { PassageRow, Passages } from './passages';
import type { LibraryQuery } from './readQuery';
import { ALL_WORDS_CLOSE, scorePassage, weighWords } from './scorePassage';
import { titleScore } from './scoreSource';
import { QUOTES_VERSE, type WordSearch } from './wordSearches';

/** Of which passages an answer may come. */
export interface WantedPassages {
  /** Part of an author's name. */
  author?: string;
  /** Only these, by the names of their files. */
  books?: string[];
  isWanted?(passage: PassageRow): boolean;
}

export interface FoundPassage extends PassageRow {
  score: number;
  /** How much of the question it speaks of, up to 1. */
  coverage: number;
}

export interface Candidate {
  passage: PassageRow;
  /** What it counts for the way in which it was found. */
  sourceScore: number;
}

/** A line says less than a paragraph. */
const FULL_LENGTH = 600;
const LENGTH_SHARE = 0.2;
/** For what was typed, word for word. */
const AS_TYPED = 1;

/** Each passage once, as that for which it counts most. */
export function bestOfEach(candidates: Candidate[]): Candidate[] {
  const best = new Map<number, Candidate>();
  for (const candidate of candidates) {
    const { id } = candidate.passage;
    if (candidate.sourceScore > (best.get(id)?.sourceScore ?? -1)) best.set(id, candidate);
  }
  return [...best.values()];
}

/** Tells which passages may be given at all. */
export function createFilter(
  passages: Passages,
  { phrases }: LibraryQuery,
  { author = '', books, isWanted = () => true }: WantedPassages,
) {
  const name = author.trim().toLowerCase();
  // What stands in quotation marks is meant as it is typed, unless no passage has it so.
  const quoting = phrases.length > 0 ? passages.idsOf(allOf(phrases.map(quotePhrase))) : [];
  const withPhrases = new Set(quoting);
  return ({ passage }: Candidate): boolean =>
    `${passage.author}\n${passage.bookAuthor}`.toLowerCase().includes(name) &&
    (!books || books.includes(passage.slug)) &&
    (withPhrases.size === 0 || withPhrases.has(passage.id)) &&
    isWanted(passage);
}

/** Gives nothing for a passage that does not speak of what was asked. */
export function createJudge(
  passages: Passages,
  { words }: LibraryQuery,
  asTyped: WordSearch | undefined,
  spellingsOf: (word: string) => string[],
) {
  const weighed = weighWords(words, passages.weightOf, spellingsOf);
  const typed = new Set(asTyped ? passages.idsOf(asTyped.expression) : []);
  return ({ passage, sourceScore }: Candidate): FoundPassage[] => {
    const share = weighed.length > 0 ? scorePassage(weighed, passage) : 0;
    if (share === 0 && sourceScore < QUOTES_VERSE) return [];
    const score =
      sourceScore +
      LENGTH_SHARE * Math.min(passage.text.length / FULL_LENGTH, 1) +
      share +
      (typed.has(passage.id) ? AS_TYPED : 0) +
      (share && titleScore(words, passage));
    const coverage = weighed.length > 0 ? Math.min(share / ALL_WORDS_CLOSE, 1) : 1;
    return [{ ...passage, score, coverage }];
  };
}
