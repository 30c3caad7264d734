import { CONCEPTS } from '@core/search/concepts';
import { connectSearchEngine } from '@/scripture/searchBible';
import { ensureTranslation, hasTranslation, initialize, isReady, stats } from './bible/bibleIndex';
import { lemmaSearch, loadStrongsIndex, resolveLemma } from './bible/lemmaSearch';
import {
  resolveReferenceToVerses,
  search,
  smartSearch,
  smartSearchAsync,
} from './bible/smartSearch';
import { loadTopicsIndex } from './bible/topicSearch';
import { aiTopicSearch } from './meaning/aiTopicSearch';
import { expandWithTSK, loadTSK } from './meaning/crossReferences';
import { generateAndDownloadVerseEmbeddings } from './meaning/makeVerseEmbeddings';
import { checkOllamaAvailable } from './meaning/models';
import { semanticSearch } from './meaning/semanticSearch';
import { loadVerseEmbeddings } from './meaning/verseEmbeddings';

/** The one search of the Bible for the whole page. */
export const bibleSearchEngine = {
  isReady,
  initialize,
  hasTranslation,
  ensureTranslation,
  stats,

  search,
  smartSearch,
  smartSearchAsync,
  resolveReferenceToVerses,
  loadStrongsIndex,
  resolveLemma,
  lemmaSearch,
  loadTopicsIndex,
  /** A copy: whoever changes it leaves the search as it is. */
  get CONCEPTS() {
    return structuredClone(CONCEPTS);
  },

  checkOllamaAvailable,
  loadVerseEmbeddings,
  semanticSearch,
  aiTopicSearch,
  loadTSK,
  expandWithTSK,
  generateAndDownloadVerseEmbeddings,
};

connectSearchEngine(bibleSearchEngine);
// For the tool above, which a developer runs from the console.
Object.assign(globalThis, { bibleSearchEngine });
