/**
 * Counts how often, and finds where, the library and the Bible speak of a word or a topic. What a
 * screen shows of it can always be followed to the books and passages behind it.
 */
import { clearReader } from './engine/askReader';
import {
  acrossTheBible,
  englishAcrossTheBible,
  lemmasForWord,
  meantWords,
} from './engine/bibleQueries';
import { authors, catalogView, categories } from './engine/catalogView';
import { forgetOccurrences } from './engine/occurrences';
import { coOccurrenceFast, passagesForTerm, passagesOfBook } from './engine/passageQueries';
import { coOccurrence, wordPassages } from './engine/scanQueries';
import {
  citationsOfBook,
  findArticle,
  loadTopics,
  topicByDecade,
  topicNames,
  topicPassages,
} from './engine/topicQueries';
import { compareWords, wordByDecade } from './engine/wordQueries';

export const threadsEngine = {
  wordByDecade,
  compareWords,
  topicByDecade,
  topicNames,
  loadTopics,
  acrossTheBible,
  englishAcrossTheBible,
  lemmasForWord,
  meantWords,
  categories,
  authors,
  corpusPerDecade: () => catalogView().corpusPerDecade,

  coOccurrenceFast,
  passagesForTerm,
  passagesOfBook,
  topicPassages,
  citationsOfBook,
  findArticle,
  coOccurrence,
  wordPassages,
  releaseMemory() {
    clearReader();
    forgetOccurrences();
  },
};
