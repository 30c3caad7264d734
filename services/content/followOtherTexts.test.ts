/*
 * Runs followOtherTexts on the real files under build/content, so a test is skipped when the
 * content it reads has not been built. One test takes a paragraph out of a debate file and
 * searches for its opening words; the other asks for lexicon articles by Greek, Hebrew and Latin
 * letters and by number.
 */
import { readFileSync } from 'node:fs';
import { hasContent } from '@content/checks/hasContent';
import { debateFile } from '@contract/debates';
import { LEXICON_BOOKS } from '@contract/lexicons';
import { CATALOG_FILE } from '@contract/libraryCatalog';
import { bookPath } from '@core/books/catalog';
import { expect, test } from 'vitest';
import { followOtherTexts } from './followOtherTexts';

const CONTENT = 'build/content';
const DEBATE = debateFile('text', 'deb-field-ingersoll');

/**
 * The path is appended without a separator, so it has to begin with a slash.
 */
const readJson = (file: string) => JSON.parse(readFileSync(`${CONTENT}${file}`, 'utf8'));
const wordsOf = (text: string) => text.split(/\s+/).slice(0, 12).join(' ');

test.runIf(hasContent(DEBATE))('words of a debate are found with who said them', () => {
  const { findElsewhere: find } = followOtherTexts(CONTENT);
  // This paragraph needs a speaker of its own and must not be marked as quoted, or its author
  // would come out different from `speaker`.
  const { speaker, text } = readJson(DEBATE).letters[0].content[3];
  // A list of exactly one author also means that no other paragraph of the catalogued debates has
  // these twelve words.
  expect(find(wordsOf(text)).map(({ author }) => author)).toEqual([speaker]);
  expect(find('a golden bridge needs no toll')).toEqual([]);
});

/**
 * A lexicon without an index adds nothing here; the others need both their index and their book.
 */
const LEXICONS = Object.values(LEXICON_BOOKS).flatMap((book) =>
  'index' in book ? [book.index, bookPath(book.slug)] : [],
);

test.runIf(hasContent(CATALOG_FILE, ...LEXICONS))(
  'the articles on a word are found by its letters, its number and its sound',
  () => {
    const { articlesOn } = followOtherTexts(CONTENT);
    const headwordsOf = (word: string) => articlesOn(word).map(({ headword }) => headword);
    // Sets are compared, so several articles may share the headword, but an article under another
    // headword fails the test.
    for (const word of ['φόβος', 'G5401', 'phobos', 'phóbos'])
      expect(new Set(headwordsOf(word)), word).toEqual(new Set(['φόβος']));
    expect(headwordsOf('ἠγάπησεν')).toContain('ἀγαπάω');
    // In letters that have no vowels, and as it is often spelled
    for (const word of ['חֶסֶד', 'חסד', 'H2617', 'chesed', 'hesed'])
      expect(headwordsOf(word), word).toContain('חֶסֶד');
    for (const { headword, text } of articlesOn('agape'))
      expect(text.replace(/^† /, '').startsWith(headword), text).toBe(true);
    // English words from the articles' own prose must not count as headwords.
    expect(['Thayer', 'noun', 'phrase'].flatMap(articlesOn)).toEqual([]);
  },
);
