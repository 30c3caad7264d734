/*
 * Holds tiny Greek and Hebrew corpora in the table form that the indexing code takes, small enough
 * to count results by hand. The tables refer to each other by position: a word row points into the
 * lemmas, the Strong's numbers and the features, so [4, 4, 4] is θεός, G2316, a genitive noun. A
 * verse row begins with its book and ends with its first word and its number of words: [4, 1, 2,
 * 3, 2] covers words 3 and 4. Adding a word therefore shifts verses, syntax and domains alike.
 */
import type { MorphDomainTable, MorphSyntaxTable, MorphWordTable } from '@contract/morphology';

/**
 * Two verses of Acts and one of Romans:
 *
 *     0 ὁ  1 λόγος  2 πιστεύω  |  3 εἰς  4 θεός  |  5 λόγος  6 θεός
 *
 * The sentence of the first verse ends with the second.
 */
export const GREEK_WORDS: MorphWordTable = {
  corpus: 'greek-nt',
  books: [
    ...['Matthew', 'Mark', 'Luke', 'John', 'Acts', 'Romans'].map((name) => ({ name, code: name })),
  ],
  lemmas: ['ὁ', 'λόγος', 'πιστεύω', 'εἰς', 'θεός'],
  strongs: ['G3588', 'G3056', 'G4100', 'G1519', 'G2316'],
  feats: [
    { pos: 'det', case: 'nominative', gender: 'masculine' },
    { pos: 'noun', case: 'nominative', gender: 'masculine' },
    { pos: 'verb', tense: 'aorist' },
    { pos: 'prep' },
    { pos: 'noun', case: 'genitive', gender: 'masculine' },
  ],
  words: [
    [0, 0, 0],
    [1, 1, 1],
    [2, 2, 2],
    [3, 3, 3],
    [4, 4, 4],
    [1, 1, 1],
    [4, 4, 4],
  ],
  verses: [
    [4, 1, 1, 0, 3],
    [4, 1, 2, 3, 2],
    [5, 1, 1, 5, 2],
  ],
  alt: { 6: 0 },
  altStrongs: ['G9999'],
};

/**
 * The lists sent, role and clause have one entry for each of the seven words. The numbers in role
 * point into roles, so words 0 and 1 are "s", 2 is "v", and 3 and 4 are "adv".
 */
export const GREEK_SYNTAX: MorphSyntaxTable = {
  words: 7,
  sent: [0, 0, 0, 0, 0, 1, 1],
  roles: ['', 's', 'v', 'adv'],
  role: [1, 1, 2, 3, 3, 1, 1],
  rules: ['S-V-ADV', 'NPofNP'],
  clauses: [
    [0, -1, 0, 0],
    [1, -1, 0, 1],
  ],
  clause: [0, 0, 0, 0, 0, 1, -1],
  links: { rf: { 0: [1] } },
  pps: { 0: [[3, [4]]] },
};

/**
 * The entries of ln belong to the words by position and point into entries: words 1 and 5, both
 * λόγος, share entry 0, and word 4 has two entries, 1 and 2.
 */
export const GREEK_DOMAINS: MorphDomainTable = {
  words: 7,
  ln: [null, 0, -1, null, [1, 2], 0, 1],
  entries: [
    ['33.98', '033006', 'λόγος', 'word'],
    ['12.1', ['012001', '012'], 'θεός', 'God'],
    ['12.22', '012001', 'θεός', 'god'],
  ],
  domains: [
    ['012', 'Supernatural Beings'],
    ['012001', 'Beings'],
    ['033', 'Communication'],
    ['033006', 'Speak'],
  ],
};

/** In Genesis: 0 a noun with a preposition, 1 a written form, 2 its reading, a noun with a suffix. */
export const HEBREW_WORDS: MorphWordTable = {
  corpus: 'hebrew-ot',
  books: [{ name: 'Genesis', code: 'gen' }],
  lemmas: ['רֵאשִׁית', 'בֵּן'],
  strongs: ['H7225', 'H1121'],
  feats: [
    { pos: 'preposition' },
    { pos: 'noun', gender: 'feminine' },
    { pos: 'noun', gender: 'masculine' },
    { pos: 'suffix', gender: 'feminine' },
  ],
  words: [
    [0, 0, [0, 1]],
    [1, 1, [2]],
    [1, 1, [2, 3]],
  ],
  verses: [[0, 1, 1, 0, 3]],
  ketiv: [1],
};
