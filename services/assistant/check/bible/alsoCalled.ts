/** Men of the Bible by all their names. */
import { plainWords } from '@core/text/plainWords';

/** Those who are called otherwise elsewhere, or in another version */
const GOD = ['god lord jehovah yahweh almighty', 'jesus christ saviour savior'];
const MEN = [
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
  'cushite ethiopian',
  'manager steward',
];
const groupsOf = (word: string, groups: readonly string[]) =>
  groups.map((names) => names.split(' ')).filter((names) => names.includes(word));

const LITTLE_WORDS = new Set(['of', 'on', 'the', 'king']);

/** Whether one of the names is among those who are `known`, by whatever name. */
export function isAmong(name: string, known: string): boolean {
  // Neither "Job’s wife" is Job, nor the father in "Jesus’s story" Jesus, nor a man of God God.
  const there = plainWords(known.replace(/\S+[’']s?(?!\S)|\bman of God\b/g, ''));
  return (
    plainWords(name)
      .trim()
      .split(' ')
      .filter((word) => !LITTLE_WORDS.has(word))
      // "The Lord told Ananias"
      .flatMap((word) => (word === 'lord' ? [word, 'jesus'] : [word]))
      .flatMap((word) => [word, ...groupsOf(word, [...GOD, ...MEN]).flat()])
      .some((word) => there.includes(` ${word} `))
  );
}

/** "Ahasuerus", where a text has no Xerxes; "the preacher", but not "devil" for Satan */
export const asCalledIn = (text: string, name: string): string =>
  name
    .replace('LORD', text.includes('LORD') ? 'LORD' : 'Lord')
    .replace(/(\b[Tt]he )?(\b\p{L}+)/gu, (all, the = '', word: string) => {
      const others = groupsOf(word.toLowerCase(), MEN)
        .flat()
        .filter((it) => !name.toLowerCase().includes(it))
        .map((it) => (/^\p{Ll}/u.test(word) ? it : it.charAt(0).toUpperCase() + it.slice(1)));
      if (others.length === 0 || text.includes(word)) return all;
      const found = new RegExp(
        String.raw`${the && '\\b[Tt]he '}\b(${others.join('|')})\b`,
        the && 'i',
      ).exec(text);
      return found ? the + found[1] : all;
    });
