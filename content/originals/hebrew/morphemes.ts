/*
 * Turns a word and its glosses into one tuple for each morpheme, with the Greek equivalent given
 * to the stem alone.
 */
import type { HebrewMorpheme, InterlinearWord } from '@contract/interlinear';
import { transliterateHebrew } from '@core/morphology/transliterateHebrew';
import type { HebrewWord } from './words';

/** A word's morphemes as its card shows them. A suffix is told with the stem: "my shepherd". */
export function morphemesOf(
  { word, morphemes, stem, gloss }: HebrewWord,
  greek: InterlinearWord | undefined,
  headword: string | undefined,
): HebrewMorpheme[] {
  const sounds = transliterateHebrew(word.t, headword, word.m);
  return morphemes.map(({ id }, index) => {
    // The stem also takes the glosses of what follows it: with the stem at 1 of three morphemes,
    // it gets parts 1 and 2, and morpheme 2 gets none.
    const isHere = (at: number) => (index === stem ? at >= stem : at === index && at < stem);
    const english = gloss.flatMap((part) => (isHere(part.morpheme) ? part.text : []));
    const equivalent = index === stem ? greek : undefined;
    return [
      id,
      english.join(' '),
      equivalent?.l ?? '',
      equivalent?.s.slice(1) ?? '',
      sounds[index] ?? '',
    ];
  });
}
