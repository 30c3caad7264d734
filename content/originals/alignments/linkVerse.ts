import type { WordLink } from '@contract/interlinear';
import type { Place } from '../bsb/originals';
import type { BsbVerse, OriginalWord } from '../bsb/verses';
import { spellingKey } from '../greek/pairing';
import { wordIndexesOf } from './wordIndexes';

/** An English verse with the words of the original that the reader shows beside it. */
export interface VersePair {
  text: string;
  places: Place[];
  /** The words of each place. */
  words: { t: string }[][];
}

/** The links of an aligned verse, by the word indexes of both readers. */
export function linkVerse({ tokens, links }: BsbVerse, pair: VersePair): WordLink[] {
  const indexes = wordIndexesOf(tokens, pair.text);
  return links
    .map(
      ({ english, originals }): WordLink => [
        unique(english.map((token) => indexes[token])),
        unique(originals.map((original) => findWord(pair, original))),
      ],
    )
    .filter((link) => link.every((side) => side.length > 0));
}

/**
 * A Hebrew word stands where the alignment says. A Greek one may have moved, since the editions
 * differ a little: it is the nearest word with its spelling.
 */
function findWord({ places, words }: VersePair, original: OriginalWord): number | undefined {
  const at = places.findIndex(
    ([chapter, verse]) => chapter === original.chapter && verse === original.verse,
  );
  const expected = words.slice(0, Math.max(at, 0)).flat().length + original.word;
  const all = words.flat();
  const spelling = spellingKey(original.text ?? '');
  if (!spelling) return at >= 0 && all[expected] ? expected : undefined;
  const distance = (index: number) => Math.abs(index - expected);
  return [...all.keys()]
    .filter((index) => spellingKey(all[index]?.t ?? '') === spelling)
    .sort((a, b) => distance(a) - distance(b))[0];
}

function unique(indexes: (number | null | undefined)[]): number[] {
  const known = indexes.filter((index) => typeof index === 'number');
  return [...new Set(known)].sort((a, b) => a - b);
}
