import type { LexiconBookEntry, LexiconBookIndex } from '@contract/lexicons';
import { plainLemma, shardLetter } from '@core/books/lexiconText';
import type { Article } from './articles';

export interface IndexedArticle {
  article: Article;
  entry: LexiconBookEntry;
  /** The article that has the meaning, where this one only names it. */
  main?: LexiconBookEntry;
}

export function createIndex(indexed: IndexedArticle[]): LexiconBookIndex {
  const entriesOf = new Map<string, LexiconBookEntry[]>();
  const keyOf = new Map<string, string>();
  const keyOfPlain = new Map<string, string>();
  const addLemma = (lemma: string, key: string) => {
    if (!keyOf.has(lemma)) keyOf.set(lemma, key);
    const plain = plainLemma(lemma);
    if (!keyOfPlain.has(plain)) keyOfPlain.set(plain, key);
  };

  const mentioned: [lemma: string, key: string][] = [];
  for (const { article, entry, main } of indexed) {
    const [lemma = '', ...others] = article.lemmas;
    // Articles without a Strong's number share a key where they have one lemma.
    const [key = keyOf.get(lemma) ?? `${keyOf.size}`, ...otherKeys] = article.strongs;
    for (const each of [key, ...otherKeys]) {
      const listed = entriesOf.get(each) ?? [];
      const isListed = listed.some(({ pn }) => pn === main?.pn);
      entriesOf.set(each, [
        ...listed,
        entry,
        ...(main && !isListed ? [{ ...main, isMain: true as const }] : []),
      ]);
    }
    addLemma(lemma, key);
    for (const other of others) mentioned.push([other, key]);
  }
  // A word's own article comes before those that only mention it.
  for (const [lemma, key] of mentioned) addLemma(lemma, key);

  const entries = [...entriesOf].map(
    ([key, list]): [string, LexiconBookIndex['entries'][string]] => {
      const [first, ...others] = list;
      return [key, first && others.length === 0 ? first : list];
    },
  );
  // The others are found by their plain letters.
  const lemmas = [...keyOf].filter(([lemma, key]) => keyOfPlain.get(plainLemma(lemma)) !== key);
  return {
    entries: Object.fromEntries(entries),
    lemmas: Object.fromEntries(lemmas),
    plain: Object.fromEntries(keyOfPlain),
  };
}

/** An index for each first letter that a lemma has. */
export function createShards(indexed: IndexedArticle[]): Map<string, LexiconBookIndex> {
  const byLetter = new Map<string, IndexedArticle[]>();
  for (const item of indexed) {
    for (const letter of new Set(item.article.lemmas.map(shardLetter))) {
      const ofLetter = byLetter.get(letter) ?? [];
      byLetter.set(letter, ofLetter);
      ofLetter.push(item);
    }
  }
  return new Map([...byLetter].map(([letter, items]) => [letter, createIndex(items)]));
}
