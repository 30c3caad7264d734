import { shortBookName } from '@core/bible/books';
import { readVerseRef } from '../formats/osis';
import type { Folder } from '../step';

/** A verse that has a word: how often, and among how many words. */
export interface Use {
  /** "1 Cor 13:4" */
  ref: string;
  book: string;
  count: number;
  words: number;
}

const MOST = 6;
const MOST_OF_A_BOOK = 2;

/** The votes of all cross references to each verse, under keys like "1 Cor 13:4". */
export function readVerseWeights(source: Folder): Map<string, number> {
  const weights = new Map<string, number>();
  for (const line of source.text('cross_references.txt').split('\n')) {
    const [, passage = '', votes] = line.split('\t');
    const verse = readVerseRef(passage.replace(/-.*/, ''));
    if (!verse || !(Number(votes) > 0)) continue;
    const ref = refText(verse.book.name, verse.chapter, verse.verse);
    weights.set(ref, (weights.get(ref) ?? 0) + Number(votes));
  }
  return weights;
}

/** As the user reads it: "1 Cor 13:4". */
export function refText(book: string, chapter: number, verse: number): string {
  return `${shortBookName(book)} ${chapter}:${verse}`;
}

/**
 * The verses to which others refer most, where the word has a good part in them: at most two of a
 * book, in the order of the uses.
 */
export function chooseKeyVerses(uses: Use[], weights: Map<string, number>): string[] {
  const weigh = ({ ref, count, words }: Use) => ((weights.get(ref) ?? 0) * count) / (words + 10);
  const perBook = new Map<string, number>();
  const chosen = new Set<Use>();
  for (const use of uses.toSorted((a, b) => weigh(b) - weigh(a))) {
    const ofBook = perBook.get(use.book) ?? 0;
    if (chosen.size === MOST) break;
    if (ofBook === MOST_OF_A_BOOK) continue;
    perBook.set(use.book, ofBook + 1);
    chosen.add(use);
  }
  return uses.filter((use) => chosen.has(use)).map(({ ref }) => ref);
}
