import { VERSE_STRONGS_FILE, type VerseStrongsIndex } from '@contract/corpusIndexes';
import {
  STRONGS_WORDS_FILES,
  type StrongsIndex,
  type StrongsWords,
  type VerseKey,
} from '@contract/searchIndexes';
import { getBookById } from '@core/bible/books';
import { parseVerseKey } from '@core/search/verseNumbers';
import { writeWithBookParts } from '../formats/bookParts';
import type { StepContext } from '../step';
import { greekIndex } from './greek';
import { hebrewIndex } from './hebrew';
import type { strongsIndexes } from './step';
import { greekWords, hebrewNumbers } from './wordsByVerse';

export function build({ outputOf, output }: StepContext<typeof strongsIndexes>): void {
  const indexes = {
    greek: greekIndex(
      outputOf('originals/greek'),
      outputOf('editions'),
      outputOf('lexicons/greek'),
    ),
    hebrew: hebrewIndex(outputOf('originals/hebrew'), outputOf('lexicons/hebrew')),
  };
  for (const language of ['greek', 'hebrew'] as const) {
    const index = indexes[language];
    output.json(`/data/${language}-strongs-index.json`, index);
    output.json(STRONGS_WORDS_FILES[language], wordsOf(index));
    const { totalStrongs, totalOccurrences } = index.meta;
    console.log(`Strong's index: ${totalStrongs} ${language} numbers, ${totalOccurrences} words`);
  }
  const numbersOf: VerseStrongsIndex = {
    ...byReference(hebrewNumbers(outputOf('originals/hebrew'))),
    ...byReference(greekNumbers(outputOf('originals/greek'), outputOf('editions'))),
  };
  writeWithBookParts(output, VERSE_STRONGS_FILE, numbersOf);
}

function wordsOf({ lemmas, glosses }: StrongsIndex): StrongsWords {
  const lemmaOf = new Map<string, string>();
  // The usual lemma of a number comes first: G3962 is πατήρ, and not προπάτωρ.
  for (const [lemma, strongs] of Object.entries(lemmas))
    if (!lemmaOf.has(strongs)) lemmaOf.set(strongs, lemma);
  const words = Object.entries(glosses).map(([strongs, gloss]) => [
    strongs,
    [lemmaOf.get(strongs) ?? '', gloss],
  ]);
  return Object.fromEntries(words);
}

function greekNumbers(...texts: Parameters<typeof greekWords>): Map<VerseKey, string[]> {
  return new Map([...greekWords(...texts)].map(([key, words]) => [key, words.map(({ s }) => s)]));
}

function byReference(numbersOf: Map<VerseKey, string[]>): VerseStrongsIndex {
  return Object.fromEntries(
    [...numbersOf].map(([key, numbers]) => {
      const { bookId, chapter, verse } = parseVerseKey(key);
      return [`${getBookById(bookId)?.name} ${chapter}:${verse}`, numbers];
    }),
  );
}
