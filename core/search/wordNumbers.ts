/**
 * The words of a book as numbers, by which a phrase is found without reading the book's text, which is
 * five times as long. A number takes one to three bytes, the last of which is below 128.
 */
import { findRuns } from './tracedWords';

const PARAGRAPH = 0;
const RUN = 1;
const FIRST_WORD = 2;

/** For each paragraph the runs of words that can be in one phrase. */
export function writeWordNumbers(paragraphs: number[][][]): Uint8Array {
  const bytes: number[] = [];
  const write = (value: number) => {
    let rest = value;
    for (; rest > 127; rest = Math.floor(rest / 128)) bytes.push(128 + (rest % 128));
    bytes.push(rest);
  };
  for (const runs of paragraphs) {
    for (const run of runs) {
      for (const word of run) write(word + FIRST_WORD);
      write(RUN);
    }
    write(PARAGRAPH);
  }
  return Uint8Array.from(bytes);
}

/** The paragraphs that have the phrase, each as often as it has it. `isWord` tells its words in turn. */
export function findPhraseIn(bytes: Uint8Array, isWord: readonly Uint8Array[]): number[] {
  const [isFirst] = isWord;
  const found: number[] = [];
  let [paragraph, value, shift] = [0, 0, 0];
  let run: number[] = [];
  let mayHaveIt = false;
  for (let at = 0; at < bytes.length; at++) {
    const byte = bytes[at] as number;
    value |= (byte & 127) << shift;
    shift += 7;
    if (byte > 127) continue;
    if (value >= FIRST_WORD) {
      run.push(value - FIRST_WORD);
      mayHaveIt ||= isFirst?.[value - FIRST_WORD] === 1;
    } else if (value === PARAGRAPH) paragraph += 1;
    else {
      if (mayHaveIt)
        for (const _ of findRuns(run, (word, at) => isWord[at]?.[word] === 1, isWord.length))
          found.push(paragraph);
      run = [];
      mayHaveIt = false;
    }
    value = 0;
    shift = 0;
  }
  return found;
}
