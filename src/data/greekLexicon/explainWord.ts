import type { InterlinearWord } from '@contract/interlinear';
import { explainInVerse } from '@core/morphology/explainMorphology';
import { indexVerbs } from '@core/morphology/verseVerb';
import { lookupLemma } from './entries';
import { fromFiles } from './files';

const englishVerbs = fromFiles(({ lemmas }) => indexVerbs(lemmas.map(({ gloss }) => gloss)));

/** What the form of a word says, for the card that shows it. */
export function explainWord(word: InterlinearWord) {
  return explainInVerse(word, lookupLemma(word.l, word.s)?.glossShort ?? '', englishVerbs());
}
