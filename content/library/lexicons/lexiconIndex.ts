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
  const entries = new Map<string, LexiconBookEntry[]>();
  const lemmas = new Map<string, string>();
  const plain = new Map<string, string>();
  const addLemma = (lemma: string, key: string) => {
    if (!lemmas.has(lemma)) lemmas.set(lemma, key);
    const letters = plainLemma(lemma);
    if (!plain.has(letters)) plain.set(letters, key);
  };

  const others: [lemma: string, key: string][] = [];
  for (const { article, entry, main } of indexed) {
    const [lemma = '', ...otherLemmas] = article.lemmas;
    // Articles without a Strong's number share a key where they have one lemma.
    const keys =
      article.strongs.length > 0 ? article.strongs : [lemmas.get(lemma) ?? `${lemmas.size}`];
    for (const key of keys) {
      const listed = entries.get(key) ?? [];
      entries.set(key, [...listed, entry, ...(main && !listed.includes(main) ? [main] : [])]);
    }
    addLemma(lemma, keys[0] as string);
    others.push(...otherLemmas.map((other): [string, string] => [other, keys[0] as string]));
  }
  // A word's own article comes before those that only mention it.
  for (const [lemma, key] of others) addLemma(lemma, key);

  return {
    entries: Object.fromEntries(
      [...entries].map(([key, list]) => [
        key,
        list.length === 1 ? (list[0] as LexiconBookEntry) : list,
      ]),
    ),
    lemmas: Object.fromEntries(
      [...lemmas].filter(([lemma, key]) => plain.get(plainLemma(lemma)) !== key),
    ),
    plain: Object.fromEntries(plain),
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
