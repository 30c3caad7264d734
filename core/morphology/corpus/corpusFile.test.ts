import { expect, test } from 'vitest';
import { readCorpusFile, writeCorpus } from './corpusFile';
import { indexMorphCorpus } from './indexCorpus';
import { GREEK_DOMAINS, GREEK_SYNTAX, GREEK_WORDS, HEBREW_WORDS } from './testCorpus';

test('a corpus comes out of its file as it went in, and a file that was cut off fails', () => {
  for (const corpus of [
    indexMorphCorpus(GREEK_WORDS, GREEK_SYNTAX, GREEK_DOMAINS),
    indexMorphCorpus(HEBREW_WORDS, null, null),
  ]) {
    const { buffer } = writeCorpus(corpus);
    expect(readCorpusFile(buffer as ArrayBuffer)).toEqual(corpus);
    expect(() => readCorpusFile(buffer.slice(0, -8) as ArrayBuffer)).toThrow();
  }
});
