/*
 * Checks against built content that a word typed in its own letters, in Latin ones or in English
 * brings up the expected Greek or Hebrew entry. The cases of the two large tables first ask
 * findNumbersMeant which Strong's numbers the text may mean, then give these to the search of that
 * language, so both steps are tested together.
 */
import { hasContent } from '@content/checks/hasContent';
import { WORD_SOUNDS_FILES } from '@contract/searchIndexes';
import { beforeAll, describe, expect, test } from 'vitest';
import { loadGreekLexicon } from '@/data/greekLexicon/files';
import { searchGreekLexicon } from '@/data/greekLexicon/search';
import { loadHebrewLexicon } from '@/shared/lexicon/hebrewLexicon';
import { loadContentManifest } from '@/store/content';
import { findWords, prepareSearch } from '../hebrewLexicon/findWords';
import { findNumbersMeant } from './useNumbersMeant';

/**
 * Where this content is not there, the suite below is skipped and does not fail.
 */
const isBuilt = hasContent(
  ...['/data/greeklex/', '/lexicon/', '/data/wordstudy/english/'],
  ...['/data/greek-strongs-index.json', '/data/hebrew-strongs-index.json'],
  ...Object.values(WORD_SOUNDS_FILES),
);

describe.runIf(isBuilt)('the lexicons find a word by whatever is known of it', () => {
  let hebrewWords: ReturnType<typeof prepareSearch>;
  beforeAll(async () => {
    await loadContentManifest();
    // The Greek search takes no lexicon as an argument, so this load must end before it runs; the
    // Hebrew search is handed its prepared words.
    await loadGreekLexicon();
    hebrewWords = prepareSearch(await loadHebrewLexicon());
  });

  test.each([
    ['λογος', 'λόγος'],
    ['ΠΙΣΤΙΣ', 'πίστις'],
    ['agapē', 'ἀγάπη'],
    ['kurios', 'κύριος'],
    ['euangelion', 'εὐαγγέλιον'],
    ['ecclesia', 'ἐκκλησία'],
    ['εἶπεν', 'λέγω'],
    ['ηγαπησεν', 'ἀγαπάω'],
    ['temple', 'ναός'],
    ['charity', 'ἀγάπη'],
    ['Holy Ghost', 'πνεῦμα'],
    ['high priest', 'ἀρχιερεύς'],
    ['evangelion', 'εὐαγγέλιον'],
    ['tetelestai', 'τελέω'],
  ])('“%s” leads to %s', async (typed, lemma) => {
    const meant = await findNumbersMeant(typed, 'greek');
    // Any of the first three places will do, so close entries may change order without failing a
    // case.
    const found = searchGreekLexicon(typed, meant).slice(0, 3);
    expect(found.map((entry) => entry.lemma)).toContain(lemma);
  });

  // Each pair has the same letters and differs only in the marks on them, so here the exact
  // spelling must come first.
  test.each(['εἷς', 'εἰς', 'πότε', 'ποτέ'])('%s comes before words with other accents', (typed) => {
    expect(searchGreekLexicon(typed)[0]?.lemma).toBe(typed);
  });

  test.each([
    ['שלום', 'H7965'],
    ['חֶסֶד', 'H2617'],
    ['chesed', 'H2617'],
    ['davar', 'H1697'],
    ['melech', 'H4428'],
    ['yahweh', 'H3068'],
    ['adonai', 'H136'],
    ['berith', 'H1285'],
    ['בְּרֵאשִׁית', 'H7225'],
    ['ויאמר', 'H559'],
    ['mercy', 'H2617'],
    ['worship', 'H7812'],
    ['burnt offering', 'H5930'],
    ['rachamim', 'H7356'],
    ['goel', 'H1350'],
    ['goyim', 'H1471'],
    ['avon', 'H5771'],
    ['el shaddai', 'H7706'],
  ])('“%s” leads to %s', async (typed, number) => {
    const meant = await findNumbersMeant(typed, 'hebrew');
    const found = findWords(hebrewWords, typed, 'all', meant).slice(0, 3);
    expect(found.map(({ id }) => id)).toContain(number);
  });
});
