import type { ChapterAlignment } from '@contract/interlinear';
import { isWord } from '@core/bible/words';
import { createOriginalSpeakers, type OriginalText } from './originalSpeakers';
import type { Speech, Surroundings } from './speeches';

export interface PlacedVerse {
  chapter: number;
  num: number;
  text: string;
  /** Where it begins in the text of its book. */
  start: number;
}

interface PlacedWord {
  text: string;
  start: number;
  /** The words of the original that it renders. */
  renders: number[];
}

/** The first words of a speech may stand in another order in the original. */
const WORDS_LOOKED_AT = 12;
/** A name is looked for this far before a place where English leaves it out. */
const FARTHEST_NAME = 100;
const NAMES_NOBODY =
  /^\P{L}*(?:the|and|or|but|so|then|now|next|when|after|as|while|at|by|in|of|from|to|for|who|which|that|o|however|also|again|he|she|they|it|i|you|we|his|her|their|himself|themselves|own)\P{L}*$/iu;

/** Where a book names whoever speaks, as far as the original tells it. */
export function createPlacesOfSpeakers(
  book: string,
  verses: readonly PlacedVerse[],
  original: OriginalText,
  readAlignment: (chapter: number) => ChapterAlignment,
): Surroundings['placesOfSpeakers'] {
  const findSpeakers = createOriginalSpeakers(original);
  const words = linkWords();
  const placeOf = new Map<number, number>();
  let last: PlacedWord | undefined;
  for (const word of words) {
    const isName = !NAMES_NOBODY.test(word.text);
    for (const rendered of isName ? word.renders : []) {
      // "The synagogue leader" is one word in Greek, and so is "the expert in the law".
      const isFirst = !placeOf.has(rendered) || placeOf.get(rendered) === last?.start;
      if (isFirst) placeOf.set(rendered, word.start);
    }
    last = word;
  }

  return ({ start, end }, previous) => {
    const first = rendered({ start, end }).slice(0, WORDS_LOOKED_AT).flat();
    const last = previous ? rendered(previous).slice(-WORDS_LOOKED_AT).flat() : [];
    if (first.length === 0) return [];
    return findSpeakers(Math.min(...first), Math.max(...last)).flatMap(
      (word) => placeOfName(word) ?? [],
    );
  };

  function rendered({ start, end }: Pick<Speech, 'start' | 'end'>): number[][] {
    // In Hebrew, "and" is a part of the next word, which may be the one that leads up to the speech.
    const spoken = words.filter(
      (word) => word.start >= start && word.start < end && !/^and$/i.test(word.text),
    );
    return spoken.map(({ renders }) => renders);
  }

  /** Where English leaves out a name that the original repeats, the last place that has it. */
  function placeOfName(word: number): number | undefined {
    const [lemma] = original.table.words[word] ?? [];
    for (let near = word; near > word - FARTHEST_NAME; near--) {
      const place = original.table.words[near]?.[0] === lemma && placeOf.get(near);
      if (place) return place;
    }
    return undefined;
  }

  function linkWords(): PlacedWord[] {
    const { table } = original;
    const ofBook = table.books.findIndex(({ name }) => name === book);
    const places = new Map(
      table.verses
        .filter(([index]) => index === ofBook)
        .map(([, chapter, verse, first, count]) => [
          `${chapter}:${verse}`,
          Array.from({ length: count }, (_, index) => first + index),
        ]),
    );
    return verses.flatMap(({ chapter, num, text, start }) => {
      const { v: links, s: elsewhere } = readAlignment(chapter);
      const originals = (elsewhere?.[num] ?? [[chapter, num]]).flatMap(
        (place) => places.get(place.join(':')) ?? [],
      );
      const english = [...text.matchAll(/\S+/g)].filter(([word]) => isWord(word));
      return english.map(({ 0: word, index }, at) => {
        const renders = (links[num] ?? [])
          .filter(([ofLink]) => ofLink.includes(at))
          .flatMap(([, words]) => words.flatMap((it) => originals[it] ?? []));
        return { text: word, start: start + index, renders };
      });
    });
  }
}
