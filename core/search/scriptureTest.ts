import type { Steps } from '../steps';
import { plainWords } from '../text/plainWords';
import { readWordsInOrder } from './indexFiles';
import { sameSpelling } from './wordFamily';

/** Fewer words that follow each other are in the Bible by chance. */
const FEWEST_TOGETHER = 5;
/** Who quotes from memory changes a word here and there, and may add the verse's place. */
const LEAST_SHARE = 0.7;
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

  return (said) => {
    const words = plainWords(said).match(/\p{L}+/gu) ?? [];
    const characters = words.map(characterOf).join('');
    const areRead = words.map(() => false);
    for (let start = 0, end = FEWEST_TOGETHER; end <= words.length; start++, end++)
      if (bible.includes(characters.slice(start, end))) areRead.fill(true, start, end);
    const read = areRead.filter(Boolean).length;
    return read > 0 && read >= LEAST_SHARE * words.length;
  };
}

/** What "loued" and "loved", "sonne" and "son", "onely" and "only" have in common. */
const oldSpelling = (word: string): string =>
  sameSpelling(word)
    .replaceAll('v', 'u')
    .replace(/[jy]/g, 'i')
    .replace(/(?<=.)e/g, '')
    .replace(/(.)\1+/g, '$1');
