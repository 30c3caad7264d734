import { groupBy } from '@core/groupBy';
import { foldForSearch } from '@core/text/foldForSearch';
import type { Meaning } from './dictionary';
import type { PlacedWord } from './places';

/**
 * The trees give a word what its idiom means also where the idiom does not stand: "putting away" dirt
 * would be dying, as the putting away of the tent is.
 */
export function dropStrayIdioms(words: PlacedWord[], dictionary: Meaning[]): void {
  const known = groupBy(
    dictionary.flatMap((meaning) => meaning.strongs.map((strongs) => ({ strongs, meaning }))),
    ({ strongs, meaning }) => `${strongs} ${meaning.number}`,
  );
  for (const verse of groupBy(words, ({ ref }) => ref).values()) {
    const starts = new Set(verse.flatMap(({ word }) => [startOf(word.t), startOf(word.l)]));
    for (const { word } of verse) {
      if (!word.tree) continue;
      const own = startOf(word.l);
      const meanings = word.tree.meanings.filter((number) => {
        const found = known.get(`${word.s} ${number}`) ?? [];
        const idioms = found.map(({ meaning }) => meaning.idioms);
        return (
          idioms.length === 0 ||
          idioms.some((phrases) => phrases.length === 0) ||
          idioms.flat().some((phrase) => {
            const others = othersOf(phrase, own);
            return others.length === 0 || others.some((start) => starts.has(start));
          })
        );
      });
      word.tree = { ...word.tree, meanings };
    }
  }
}

/** The telling words of a phrase, or its small ones where it has no others. */
function othersOf(phrase: string, own: string): string[] {
  const others = phrase.split(/[^\p{L}\p{M}]+/u).filter((word) => word && startOf(word) !== own);
  const telling = others.filter((word) => word.length > 3);
  return (telling.length > 0 ? telling : others).map(startOf);
}

/** Forms of one word begin alike. */
function startOf(word: string): string {
  return foldForSearch(word).slice(0, 4);
}
