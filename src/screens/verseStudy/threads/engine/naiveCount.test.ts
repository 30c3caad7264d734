/*
 * Counts words by hand in every catalogue book of the 1850s and checks that wordByDecade gives the
 * same bar. The catalogue is loaded first, then the text of each book is cut into words and
 * stemmed. Both sides compare stems, so a word's other forms count with it.
 */
import { hasContent, hasWholeLibrary } from '@content/checks/hasContent';
import { CORPUS_TERM_FILE } from '@contract/corpusIndexes';
import { searchTextOf } from '@core/books/searchText';
import { isTermStopWord, stemTerm } from '@core/search/termStem';
import { expect, test } from 'vitest';
import { libraryCatalog, loadLibraryCatalog } from '@/shared/library/catalog';
import { fetchContentText } from '@/store/content';
import { threadsEngine } from '../threadsEngine';

const WORDS = 30;

test.runIf(hasContent(CORPUS_TERM_FILE) && hasWholeLibrary)(
  'a bar is what one counts by hand in the books of its decade',
  async () => {
    await loadLibraryCatalog();
    // 1857 / 10 rounds down to 185. A book with no year becomes 0 and stays out.
    const ofDecade = libraryCatalog.filter(({ year = 0 }) => Math.floor(year / 10) === 185);
    const words: string[] = [];
    for (const { xmlUrl } of ofDecade) {
      const xml = await fetchContentText(xmlUrl);
      const text = searchTextOf(xml.slice(xml.indexOf('<content>')));
      for (const word of text.toLowerCase().match(/[a-z']+/g) ?? []) words.push(word);
    }
    const stems = words.map(stemTerm);

    // About 400 words are picked at even steps, so that 30 different ones remain after the
    // filters.
    const step = Math.floor(words.length / 400);
    const asked = [...new Set(words.filter((_, at) => at % step === 0))]
      .filter((word) => word.length > 4 && !isTermStopWord(word) && stemTerm(word).length > 3)
      .slice(0, WORDS);
    expect(asked).toHaveLength(WORDS);
    for (const word of asked) {
      const { series } = await threadsEngine.wordByDecade(word);
      const bar = series.find(({ decade }) => decade === 1850)?.count;
      expect(bar, word).toBe(stems.filter((stem) => stem === stemTerm(word)).length);
    }
  },
);
