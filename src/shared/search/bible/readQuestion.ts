import {
  type CorrectedQuery,
  type Correction,
  correctWords,
  isNoSlip,
  replaceWords,
  type SearchedText,
} from '@core/search/correctWords';
import { nearestName } from '@core/search/nearestName';
import { hasPhrase } from '@core/search/phrases';
import { type About, readAbout } from '@core/search/readAbout';
import { subjectOf } from '@core/search/subjectOf';
import { wordFamily } from '@core/search/wordFamily';
import { versesWith, versesWithFamily, type WordIndex, writtenIn } from '@core/search/wordIndex';
import { logFailure } from '@/utils/errorReports';
import { bibleNames } from '../bibleNames';
import { initialize, otherWordIndexes, wordIndexOf } from './bibleIndex';
import { subjects } from './subjects';

/** In verses. */
const SELDOM = 5;
/** Cana is no other Hannah. */
const TIMES_AS_OFTEN = 8;

/** What was typed, in words that the Bible has. */
interface Question {
  /** Where it asks what the Bible says on a subject. */
  about?: About;
  question: string;
  corrections: Correction[];
  /** The question with the names that may be meant as well as those that were typed. */
  otherNames?: { text: string; namesakes: Correction[] };
}

export function readQuestion(
  query: string,
  { translation, index }: { translation: string; index: WordIndex },
): Question {
  const isWritten = hasPhrase(index, query);
  // "What is man" is asked in a psalm, and nothing is taken from it.
  const about = isWritten ? undefined : readAbout(query);
  const asked = about?.subject ?? (isWritten ? query : subjectOf(query));
  const texts = searchedTexts(translation);
  const { text, corrections } = correctWords(asked, wordsOf(texts), bibleNames.loaded());
  const typed = text.toLowerCase();
  const { named, namesakes, isAlsoTyped } = findNamesakes(typed, texts);
  if (!isAlsoTyped) return { about, question: named, corrections: [...corrections, ...namesakes] };
  const otherNames = named === typed ? undefined : { text: named, namesakes };
  return { about, question: typed, corrections, otherNames };
}

/**
 * The query in the words that another text is to be searched for, with names and slips read as the
 * Bible's own search reads them. `countOf` tells how often that text has a word.
 */
export async function correctQuery(
  query: string,
  countOf: (word: string) => number = () => 0,
): Promise<CorrectedQuery> {
  try {
    await Promise.all([initialize(), subjects.find()]);
  } catch (error) {
    logFailure('read the words of a search', error);
    return { text: query, corrections: [] };
  }
  const texts = searchedTexts();
  const bible = wordsOf(texts);
  const known = { ...bible, countOf: (word: string) => bible.countOf(word) || countOf(word) };
  const { text, corrections } = correctWords(query, known, bibleNames.loaded());
  const { named, namesakes } = findNamesakes(text.toLowerCase(), texts, countOf);
  return { text: named, corrections: [...corrections, ...namesakes] };
}

function searchedTexts(translation = 'kjv'): WordIndex[] {
  const text = wordIndexOf(translation)?.index;
  const topics = subjects.loaded();
  return [
    ...(text ? [text] : []),
    ...otherWordIndexes(translation),
    ...(topics ? [topics.lines] : []),
  ];
}

function wordsOf(texts: readonly WordIndex[]): SearchedText {
  return {
    countOf(word) {
      const family = wordFamily(word);
      return Math.max(...texts.map((text) => versesWithFamily(text, family).length));
    },
    words: () => new Set(texts.flatMap(writtenIn)),
  };
}

/**
 * The question with the names that others write as it writes a rare word: "Kain" is a place, and what
 * they call Cain. "Loth" stands nowhere, and only looks like a form of "lothe".
 */
function findNamesakes(
  question: string,
  texts: readonly WordIndex[],
  countElsewhere: (word: string) => number = () => 0,
) {
  const known = bibleNames.loaded();
  const countOf = (word: string) =>
    Math.max(countElsewhere(word), ...texts.map((text) => versesWith(text, word).length));
  const namesakes: Correction[] = [];
  const named = replaceWords(question, (typed) => {
    const count = countOf(typed);
    if (count > SELDOM || isNoSlip(typed, known)) return typed;
    const isKnownMore = (name: string) => countOf(name) > TIMES_AS_OFTEN * count;
    const name = nearestName(typed, known?.names ?? [], isKnownMore);
    if (name?.errors !== 0 || wordFamily(name.word) === wordFamily(typed)) return typed;
    namesakes.push({ typed, meant: name.word });
    return name.word;
  });
  return { named, namesakes, isAlsoTyped: namesakes.every(({ typed }) => countOf(typed) > 0) };
}
