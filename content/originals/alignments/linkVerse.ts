import type { WordLink } from '@contract/interlinear';
import type { Place } from '../bsb/originals';
import type { BsbVerse, OriginalWord } from '../bsb/verses';
import { wordIndexesOf } from './wordIndexes';

/** An English verse with the words of the original that the reader shows beside it. */
export interface VersePair {
  text: string;
  places: Place[];
  /** The words of each place. */
  words: object[][];
}

/** The links of an aligned verse, by the word indexes of both readers. */
export function linkVerse({ tokens, links }: BsbVerse, pair: VersePair): WordLink[] {
  const indexes = wordIndexesOf(tokens, pair.text);
  return links
    .map(
      ({ english, originals, others = [] }): WordLink => [
        unique(english.map((token) => indexes[token])),
        unique([...originals, ...others].map((original) => findWord(pair, original))),
      ],
    )
    .filter((link) => link.every((side) => side.length > 0));
}

function findWord({ places, words }: VersePair, original: OriginalWord): number | undefined {
  const at = places.findIndex(
    ([chapter, verse]) => chapter === original.chapter && verse === original.verse,
  );
  return at < 0 ? undefined : words.slice(0, at).flat().length + original.word;
}

function unique(indexes: (number | null | undefined)[]): number[] {
  const known = indexes.filter((index) => typeof index === 'number');
  return [...new Set(known)].sort((a, b) => a - b);
}
