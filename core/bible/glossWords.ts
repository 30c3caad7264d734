import { wordKey } from './words';

const SHORTEST = 3;

/** Too common to tell which word of another language they render. */
export const READER_STOP_WORDS: ReadonlySet<string> = new Set(
  `a an the and or but if of in on at to for from by with as is are was were be been am it its he she
  they them his her their this that these those i you we us my your our not so then than there here
  who whom which what all also even into up out down over upon unto shall will may can do did have
  has had`.split(/\s+/),
);

/** The English words, as `wordKey` writes them, that may render one of the glosses. */
export function glossWords(glosses: readonly string[]): Set<string> {
  const pieces = glosses.flatMap((gloss) => gloss.split(/[\s,;]+/).map(wordKey));
  const words = [...glosses.map((gloss) => gloss.toLowerCase()), ...pieces];
  return new Set(words.filter((word) => word.length >= SHORTEST && !READER_STOP_WORDS.has(word)));
}
