/** Men of the Bible by all their names. */
import { plainWords } from '@core/text/plainWords';

/** Those who are called otherwise elsewhere, or in another version */
const ALSO_CALLED = [
  'god lord jehovah yahweh almighty',
  'jesus christ saviour savior',
  'paul saul',
  'peter simon cephas',
  'abraham abram',
  'sarah sarai',
  'jacob israel',
  'solomon teacher preacher',
  'zechariah zacharias',
  'elizabeth elisabeth',
  'isaiah esaias',
  'elijah elias',
  'jeremiah jeremy jeremias',
  'jonah jonas',
  'hosea osee',
  'noah noe',
  'thomas didymus',
  'judas iscariot',
  'satan devil serpent',
  'xerxes ahasuerus',
  'daniel belteshazzar',
  'hananiah shadrach',
  'gideon jerubbaal',
  'matthew levi',
  'silas silvanus',
  'azariah uzziah',
].map((names) => names.split(' '));

const LITTLE_WORDS = new Set(['of', 'on', 'the', 'king']);

/** Whether one of the names is among those who are `known`, by whatever name. */
export function isAmong(name: string, known: string): boolean {
  const there = plainWords(known);
  return plainWords(name)
    .trim()
    .split(' ')
    .filter((word) => !LITTLE_WORDS.has(word))
    .flatMap((word) => [word, ...ALSO_CALLED.filter((it) => it.includes(word)).flat()])
    .some((word) => there.includes(` ${word} `));
}
