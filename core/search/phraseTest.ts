import type { Steps } from '../steps';
import { plainWords } from '../text/plainWords';
import { readWordsInOrder } from './indexFiles';
import { oldSpelling } from './oldSpelling';

const IN_NO_VERSE = '\uffff';
const WORDS_IN_A_STEP = 100;

/**
 * Tells whether plain words follow each other in a version, by its search file. Each word of the
 * Bible is one character here, so that a search of strings finds phrases fast.
 */
export function* readPhraseTest(file: Uint8Array): Steps<(phrase: string) => boolean> {
  const { written, text } = readWordsInOrder(file);
  const numbers = new Map<string, number>();
  const numberOf = new Uint16Array(written.length);
  for (const [at, word] of written.entries()) {
    const spelling = oldSpelling(plainWords(word).trim());
    const number = numbers.get(spelling) ?? numbers.size;
    numbers.set(spelling, number);
    numberOf[at] = number;
    if (at % WORDS_IN_A_STEP === 0) yield;
  }
  const inOrder = text.map((word) => numberOf[word] ?? 0);
  const bible = new TextDecoder('utf-16le', { ignoreBOM: true }).decode(
    new Uint8Array(inOrder.buffer),
  );

  function characterOf(word: string): string {
    const number = numbers.get(oldSpelling(word));
    return number === undefined ? IN_NO_VERSE : String.fromCharCode(number);
  }
  return (phrase) => bible.includes(phrase.split(' ').map(characterOf).join(''));
}
