import { isOnlyScripture, NOT_READ } from '../bible/scriptureWords';
import type { Steps } from '../steps';
import { plainWords } from '../text/plainWords';
import { readWordsInOrder } from './indexFiles';
import { sameSpelling } from './wordFamily';

/** Fewer words are in the Bible by chance. */
const FEWEST_OF_VERSE = 5;
const IN_NO_VERSE = '\uffff';
const WORDS_IN_A_STEP = 100;

/**
 * Tells whether words are nothing but Scripture, by the search file of a version. Each word of the
 * Bible is one character here, so that a search of strings finds phrases fast.
 */
export function* readScriptureTest(file: Uint8Array): Steps<(words: string) => boolean> {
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
  const isInBible = (words: string[]) => bible.includes(words.map(characterOf).join(''));

  return (said) => {
    const words = plainWords(said.replace(NOT_READ, ' ')).match(/\p{L}+/gu) ?? [];
    return (
      (words.length >= FEWEST_OF_VERSE && isInBible(words)) ||
      isOnlyScripture(said, (threeWords) => isInBible(threeWords.split(' ')))
    );
  };
}

/** What "loued" and "loved", "sonne" and "son", "onely" and "only" have in common. */
const oldSpelling = (word: string): string =>
  sameSpelling(word)
    .replaceAll('v', 'u')
    .replace(/[jy]/g, 'i')
    .replace(/(?<=.)e/g, '')
    .replace(/(.)\1+/g, '$1');
