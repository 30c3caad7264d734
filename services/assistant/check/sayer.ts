/** Whom an answer says to say quoted words: "Nabal" in "Then Nabal answered him, “”" and "“”, said Nabal". */
import { plainWords } from '@core/text/plainWords';
import { HAS_SAID } from '@core/text/sayingVerbs';
import { NAME } from './names';

/** Nobody speaks who is only spoken to, or of: "what God said by Isaiah", "the prayer of Hannah says" */
const SUBJECT = String.raw`(?<!\b(?:about|at|by|for|from|in|like|of|on|through|to|with|as|unlike|than) (?:the )?)(?<name>${NAME})`;
const SAID = String.raw`(?:,? who)?(?: (?:then|once|also|himself|herself|now|\p{Ll}+ly))? ${HAS_SAID}`;
/** But not "Jesus asked her, and Martha said" */
const REST = String.raw`(?! of\b)(?:(?!${HAS_SAID})[^“.;,:]){0,40}[,:]?\s*“”`;
const BEFORE = [
  new RegExp(SUBJECT + SAID + REST, 'u'),
  // "Zacchaeus stands up and declares: “”"
  new RegExp(
    String.raw`(?:^|[.!?;:])\P{L}*(?<name>${NAME})(?:,? \p{Ll}+){1,12}? and ${HAS_SAID}${REST}`,
    'u',
  ),
];
const AFTER = new RegExp(
  String.raw`“”,? (?:${HAS_SAID} (?<said>${NAME})|(?<name>${NAME}) ${HAS_SAID}(?= (?:him|her|them|to \p{L}+)?\W*$|\W*$))`,
  'u',
);
/** Another speaks in the same breath. */
const HE_SAID = new RegExp(String.raw`\b(?:he|she|they) ${HAS_SAID}`, 'iu');

/** "Then Nabal", "The LORD" */
const FIRST_WORD =
  /^(?:After|Again|And|As|But|Here|Later|Next|Now|Once|So|Then|There|When|While|Yet) /;

export function sayerOf(clause: string): string {
  const sentence = clause.replace(/[*_]+/g, '').replace(/^[^“]*[.!?]\s+(?=[^“]*“”)/, '');
  return nameIn(sentence).replace(FIRST_WORD, '').replace(/^The /, 'the ').replace(/\.$/, '');
}

function nameIn(plain: string): string {
  const [before = ''] = plain.split('“”');
  const found = BEFORE.map((it) => it.exec(plain)?.groups?.name).find(Boolean);
  if (found && !HE_SAID.test(before)) return found;
  const { said, name } = AFTER.exec(plain)?.groups ?? {};
  const isAnew = /(?:^|[.!?;])\W*$/.test(before);
  return isAnew ? (said ?? name ?? '') : '';
}

/** Those who are called otherwise elsewhere, or in another version */
const ALSO_CALLED = [
  'god lord jehovah yahweh almighty father spirit jesus christ saviour savior master son word',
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
