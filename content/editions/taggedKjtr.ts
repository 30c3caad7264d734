/*
 * Turns a zip of tagged Greek books into lists of words by book. `readTaggedKjtr` finds the book
 * from the number in a file's name, `WORD` picks the words out of the markup, and `readWord` makes
 * an `InterlinearWord` of each match.
 */
import type { InterlinearWord } from '@contract/interlinear';
import { type BookInfo, books } from '@core/bible/books';
import { writeGreekCode } from '@core/bible/greekCodes';
import { unzipSync } from 'fflate';
import type { Folder } from '../step';
import { TAGGED_KJTR } from './sources';

const PARTS_OF_SPEECH: Record<string, string> = {
  N: 'N',
  V: 'V',
  A: 'A',
  S: 'A',
  E: 'A',
  R: 'P',
  D: 'ADV',
  P: 'PREP',
  C: 'CONJ',
  T: 'PRT',
  I: 'INJ',
};
/** Tenses for which our parsing codes have other letters. */
const TENSES: Record<string, string> = { E: 'X', L: 'Y', U: 'F' };

/**
 * The last digit of the number stays outside the group: "G30560" gives 3056.
 */
const WORD = /\\w ([^|]+)\|lemma="([^"]*)".*?x-strong="G(\d+)\d" x-morph="Gr,(.),(.{7})"/g;

/** All words of each book with lemma, number and parsing, as yet without glosses. */
export function readTaggedKjtr(source: Folder): Map<BookInfo, InterlinearWord[]> {
  const words = new Map<BookInfo, InterlinearWord[]>();
  for (const [name, file] of Object.entries(unzipSync(source.bytes(TAGGED_KJTR)))) {
    // Matthew, our book 40, has the number 41 there.
    const book = books[Number(name.slice(0, 2)) - 2];
    // `books` counts from 0, so 41 - 2 = 39 is book 40; a name without a number finds none and is
    // skipped.
    if (book) words.set(book, [...`${Buffer.from(file)}`.matchAll(WORD)].map(readWord));
  }
  return words;
}

function readWord([, t = '', l = '', number, pos = '', columns = '']: string[]): InterlinearWord {
  // The columns have a fixed order, with a dot for what is absent: "IAA3..S" gives mood I, tense
  // A, voice A, person 3, no case or gender, and number S.
  const [mood, tense = '', voice, person, wordCase, gender, count] = [...columns].map((letter) =>
    letter === '.' ? undefined : letter,
  );
  const parsing = {
    pos: PARTS_OF_SPEECH[pos] ?? '',
    tense: TENSES[tense] ?? tense,
    voice,
    mood,
    person: pos === 'V' ? person : undefined,
    case: wordCase,
    number: count,
    gender,
  };
  return { t, l: l.normalize(), s: `G${Number(number)}`, m: writeGreekCode(parsing), g: '' };
}
