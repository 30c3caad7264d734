/*
 * Checks that typed queries become searches and that a code can be extended from its end, using a
 * small Greek corpus.
 */
import { newGuidedSearch } from '@core/morphology/corpus/guidedSearch';
import { indexMorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { GREEK_WORDS } from '@core/morphology/corpus/testCorpus';
import { wordOptions } from '@core/morphology/words/wordOptions';
import { expect, test } from 'vitest';
import { codeAtEnd, readQuery, withValue } from './queryText';

const options = wordOptions(indexMorphCorpus(GREEK_WORDS, null, null), null);
/**
 * Scope and gap are set to particular values so that the tests can see them carried over.
 */
const current = { ...newGuidedSearch('word'), scope: 'acts', gap: 2 };
const read = (text: string) => readQuery(text, 'greek-nt', options, current);

test('a query is a search in the same place', () => {
  expect(read('lemma:λογος@NN').search).toMatchObject({
    start: 'word',
    narrow: true,
    scope: 'acts',
    words: [{ lemma: { num: 'G3056' }, feats: { pos: 'noun', case: 'nominative' } }],
  });
  // Two words make a pattern, and the gap of 2 comes from the current search, not from the text.
  expect(read('strong:G3056 @V').search).toMatchObject({ start: 'pattern', gap: 2 });
  expect(read('lemma:xyz').error).toBe('No word “xyz” in the Greek New Testament.');
  expect(read('@N @N @N').error).toBe('Two words at most here; more in Advanced.');
});

test('a chosen value takes its place in the last code', () => {
  const text = '@V lemma:λόγος@N';
  const code = codeAtEnd(text, false);
  expect(code?.columns.map(({ field }) => field)).toEqual(['pos', 'case', 'gender', 'number']);
  // Case and gender lie between the part of speech and number and are not chosen, so each is held
  // open by a "?".
  expect(code && withValue(text, false, code, 'number', 'plural')).toBe('@V lemma:λόγος@N??P');
  expect(codeAtEnd('lemma:λόγος', false)).toBeNull();
});
