/*
 * Unpacks a gzipped dictionary and cuts it into entries by the places in its index, for a map from
 * lower-case headword to its senses on one line.
 */
import { gunzipSync } from 'node:zlib';
import type { WordList } from '@contract/lexicons';
import type { Folder } from '../../step';

const DIGITS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/';

/** The dictionary is one text, and the index has the place and length of each entry in base 64. */
export function frenchWords(source: Folder): WordList {
  const dictionary = gunzipSync(source.bytes('french.dict.dz'));
  const words: WordList = {};
  for (const line of source.text('french.index').trim().split('\n')) {
    const [, start = '', length = ''] = line.split('\t');
    // Places and lengths count bytes, so the buffer is cut before it is decoded: accented letters
    // take more than one byte.
    const entry = dictionary.subarray(readNumber(start), readNumber(start) + readNumber(length));
    const [head = '', ...senses] = `${entry}`.trim().split('\n');
    const [, word = ''] = /^([\p{L}'’ -]+?) *(?:\/|<|$)/u.exec(head) ?? [];
    const meaning = senses
      .map((sense) => sense.replace(/^\s*\d+\.\s*/, '').trim())
      .filter(Boolean)
      .join('; ');
    // Of several entries for one word, the first stays.
    if (word && meaning) words[word.toLowerCase()] ??= meaning;
  }
  return words;
}

/**
 * The highest digit comes first: "BA" is 1 * 64 + 0 = 64.
 */
function readNumber(text: string): number {
  return [...text].reduce((number, digit) => number * 64 + DIGITS.indexOf(digit), 0);
}
