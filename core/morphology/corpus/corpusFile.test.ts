/*
 * Writes corpora to bytes and reads them back, with syntax and domains and without them.
 */
import { expect, test } from 'vitest';
import { readCorpusFile, writeCorpus } from './corpusFile';
import { indexMorphCorpus } from './indexCorpus';
import { GREEK_DOMAINS, GREEK_SYNTAX, GREEK_WORDS, HEBREW_WORDS } from './testCorpus';

test('a corpus comes out of its file as it went in, and a file that was cut off fails', () => {
  const greek = indexMorphCorpus(GREEK_WORDS, GREEK_SYNTAX, GREEK_DOMAINS);
  for (const corpus of [
    greek,
    { ...greek, sentEnd: Int32Array.from({ length: 900 }, (_, at) => (at < 600 ? 3 : 200)) },
    indexMorphCorpus(HEBREW_WORDS, null, null),
  ]) {
    const { buffer } = writeCorpus(corpus);
    expect(readCorpusFile(buffer as ArrayBuffer)).toEqual(corpus);
    // With its last eight bytes gone, the file must fail to read, not give a corpus that lacks its
    // end.
    expect(() => readCorpusFile(buffer.slice(0, -8) as ArrayBuffer)).toThrow();
  }
});
