/*
 * Turns the built Greek and Hebrew texts and lexicons into the files for searching by Strong's
 * number, word or sound. The index of each language is made first, since its glosses decide which
 * numbers get a line in the words file, while the headwords supply words that the index lacks. The
 * same headwords then go into the Hebrew sounds. A last file goes the other way, from each verse
 * to its numbers.
 */
import { VERSE_STRONGS_FILE, type VerseStrongsIndex } from '@contract/corpusIndexes';
import {
  STRONGS_WORDS_FILES,
  type StrongsIndex,
  type StrongsWords,
  type VerseKey,
  WORD_SOUNDS_FILES,
} from '@contract/searchIndexes';
import { getBookById } from '@core/bible/books';
import { parseVerseKey } from '@core/search/verseNumbers';
import { writeJsonLines } from '@core/text/jsonLines';
import { readGreekText } from '../editions/greekText';
import { mapVerses } from '../formats/bible';
import { verseKey } from '../formats/verseKey';
import type { Folder, StepContext } from '../step';
import { greekHeadwords, greekIndex } from './greek';
import { hebrewHeadwords, hebrewIndex } from './hebrew';
import { greekSounds, hebrewSounds } from './sounds';
import type { strongsIndexes } from './step';
import { hebrewNumbers } from './wordsByVerse';

export function build({ outputOf, output }: StepContext<typeof strongsIndexes>): void {
  const indexes = {
    greek: greekIndex(
      outputOf('originals/greek'),
      outputOf('editions'),
      outputOf('lexicons/greek'),
    ),
    hebrew: hebrewIndex(outputOf('originals/hebrew'), outputOf('lexicons/hebrew')),
  };
  const headwords = {
    greek: greekHeadwords(outputOf('lexicons/greek')),
    hebrew: hebrewHeadwords(outputOf('lexicons/hebrew')),
  };
  for (const language of ['greek', 'hebrew'] as const) {
    const index = indexes[language];
    output.json(`/data/${language}-strongs-index.json`, index);
    output.json(STRONGS_WORDS_FILES[language], wordsOf(index, headwords[language]));
    const { totalStrongs, totalOccurrences } = index.meta;
    console.log(`Strong's index: ${totalStrongs} ${language} numbers, ${totalOccurrences} words`);
  }
  output.json(
    WORD_SOUNDS_FILES.greek,
    greekSounds(outputOf('originals/greek'), outputOf('editions')),
  );
  output.json(
    WORD_SOUNDS_FILES.hebrew,
    hebrewSounds(outputOf('originals/hebrew'), headwords.hebrew),
  );
  const numbersOf: VerseStrongsIndex = {
    ...byReference(hebrewNumbers(outputOf('originals/hebrew'))),
    ...byReference(greekNumbers(outputOf('originals/greek'))),
  };
  output.write(VERSE_STRONGS_FILE, writeJsonLines(numbersOf));
}

/** Of words that are written alike, the index has one; the lexicon has the others. */
function wordsOf({ lemmas, glosses }: StrongsIndex, headwords: Map<string, string>): StrongsWords {
  // A copy, because build passes the same Hebrew headwords to hebrewSounds after this has
  // overwritten some of them.
  const lemmaOf = new Map(headwords);
  // The usual lemma of a number comes first: G3962 is πατήρ, and not προπάτωρ.
  for (const [lemma, strongs] of Object.entries(lemmas).reverse()) lemmaOf.set(strongs, lemma);
  // The glosses set which numbers are listed and in what order; one without any lemma gets an
  // empty string rather than being left out.
  const words = Object.entries(glosses).map(([strongs, gloss]) => [
    strongs,
    [lemmaOf.get(strongs) ?? '', gloss],
  ]);
  return Object.fromEntries(words);
}

/** Of the SBL text alone, as the lexicon counts them. */
function greekNumbers(originals: Folder): Map<VerseKey, string[]> {
  const numbers = new Map<VerseKey, string[]>();
  mapVerses(readGreekText(originals), (words, ref) => {
    // A word without a number becomes an empty list, which flatMap drops. Repeated numbers stay,
    // in the order of the words.
    numbers.set(
      verseKey(ref),
      words.flatMap(({ s }) => s || []),
    );
  });
  return numbers;
}

/**
 * Replaces the book's id by its name: "43:1:1" becomes "John 1:1".
 */
function byReference(numbersOf: Map<VerseKey, string[]>): VerseStrongsIndex {
  return Object.fromEntries(
    [...numbersOf].map(([key, numbers]) => {
      const { bookId, chapter, verse } = parseVerseKey(key);
      return [`${getBookById(bookId)?.name} ${chapter}:${verse}`, numbers];
    }),
  );
}
