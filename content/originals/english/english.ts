/*
 * Parses the tagged King James verses and learns a glosser from them; the renderings of Hebrew
 * words are read off the same phrases.
 */
import { allVerses, type Bible, mapVerses, onlyTestament } from '../../formats/bible';
import { createGlosser, type Glosser } from './glosses';
import { readTaggedVerse, type TaggedVerse } from './taggedKjv';
import type { Rendering } from './wordLinks';

/** The King James Version as the key to the Greek and Hebrew words. */
export interface English {
  kjv: Bible<TaggedVerse>;
  glosser: Glosser;
}

export function readEnglish(source: Bible<string>): English {
  const kjv = mapVerses(source, readTaggedVerse);
  // Usual spellings and verbs are counted over both testaments, so glosses in one depend on the
  // text of the other.
  return { kjv, glosser: createGlosser(allVerses(kjv)) };
}

export function hebrewRenderings({ kjv }: Pick<English, 'kjv'>): Rendering[] {
  // A phrase with the indexes 0 and 2 gives just those two words; one without English stays, with
  // an empty list.
  return allVerses(onlyTestament(kjv, 'OT')).flatMap(({ words, phrases }) =>
    phrases.map(({ english, originals }) => ({
      words: english.map((index) => words[index] ?? ''),
      strongs: originals.map(({ strongs }) => strongs),
    })),
  );
}
