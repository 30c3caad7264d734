/*
 * Checks the built KJV in two ways: by patterns that hold for all its verses and notes, and by
 * exact counts in a sample of chapters. Braces within a verse enclose supplied words, braces
 * around a note enclose the whole of it, and a bracket opens the title of a psalm. Some counts
 * depend on isRevised, which is read from one verse, so that either state of the source can pass.
 */
import { expect, test } from 'vitest';
import { counted, matches, textAt, versesOf, violations } from '../checks/built';

const GROUP = /\{[^}]*\}/g;
const verses = versesOf('KJV');
/**
 * Gives each note the place of its verse and puts the note where the verse's text was, so that
 * violations can run over notes as it does over verses.
 */
const notesOf = (of: typeof verses) =>
  of.flatMap(({ at, notes = [], ...verse }) => notes.map((text) => ({ ...verse, at, text })));

/** The chapters, from the first on, whose marks have been counted. */
const COUNTED_CHAPTERS: Record<string, number> = {
  Lev: 6,
  Ruth: 4,
  '1Chr': 5,
  Ezra: 6,
  Job: 9,
  Ps: 17,
  Prov: 8,
  Eccl: 12,
  Song: 8,
  Hos: 14,
  Obad: 1,
  Hab: 3,
  Zeph: 3,
};
/**
 * A book that is not listed counts as 0 chapters and so adds nothing.
 */
const sample = verses.filter(({ book, chapter }) => chapter <= (COUNTED_CHAPTERS[book] ?? 0));
/** The SWORD module is a later proofreading than Debian's copy: four italics and one name differ. */
const isRevised = textAt(verses, 'Job 3:6')?.startsWith('{As for}');

test.each([
  ['another character', /[^A-Za-z ,.:;?!'{}[\]()]/],
  ['a stray blank', /^ | $| {2}| [,.:;?!)\]}]|[{[(] /],
  ['a mark without its blank', /[,.:;?!][A-Za-z{]/],
  ['another beginning', /^[^A-Z{[(]/],
  ['an apostrophe after no letter', /(?<![A-Za-z])'/],
  ['an empty, open or nested group', /\{\}|\{[^}]*(\{|$)|(^|\})[^{]*\}/],
  ['a group that begins inside a token', /[^ [(]\{/],
  ['a group that ends inside a word', /\}[^ ,.:;?!)]/],
  ['groups that touch', /\}[,;]? ?\{/],
  ['a bracket that is no title', /.\[|^[^[].*\]|^\[(?!\{?[A-Z][^[\]()]*[.,?]\] )/],
  ["a divine name's small s", /LORD's/],
])('no verse has %s', (_, forbidden) => {
  expect(violations(verses, forbidden)).toEqual([]);
});

test('a verse ends with a mark, but for those that the printed text runs on without one', () => {
  // The list is exact: a verse here that gains its mark fails the test as much as a new one
  // without.
  expect(violations(verses, /[^.,:;?!)]$/)).toEqual([
    'Gen 23:17',
    '1Chr 21:11',
    '2Chr 30:18',
    'Ps 96:12',
    'Ps 98:8',
    'Rom 11:7',
    'Col 1:21',
  ]);
});

test('only first verses of psalms have titles', () => {
  const titled = verses.filter(({ text }) => text.startsWith('['));
  // The key is book and verse number without the chapter, so all 116 titles fall under one key.
  expect(counted(titled, ({ book, num }) => `${book} ${num}`)).toEqual({ 'Ps 1': 116 });
  expect(titled.map(({ chapter }) => chapter).slice(0, 15)).toEqual([
    3, 4, 5, 6, 7, 8, 9, 11, 12, 13, 14, 15, 16, 17, 18,
  ]);
});

test.each([
  ['Ps 119:9', /^Wherewithal shall/],
  ['Rom 16:27', /for ever\. Amen\.$/],
  ['Gen 21:31', /that place Beersheba;/],
  ['Gen 15:2', /Lord GOD, what/],
  ['Matt 22:21', /unto Caesar the things which are Caesar's/],
  ['Exod 6:3', /my name JEHOVAH/],
  ['Ps 110:1', /The LORD said unto my Lord,/],
  ['Ruth 4:4', /redeem \{it, then\} tell/],
])('%s reads as it should', (ref, words) => {
  expect(textAt(verses, ref)).toMatch(words);
});

test('the counted chapters have their supplied words', () => {
  const groups = matches(sample, GROUP);
  const perVerse = sample.map((verse) => matches([verse], GROUP).length);
  expect(sample).toHaveLength(1878);
  // Either set adds up to 1561 groups; only their lengths differ.
  expect(counted(groups, (group) => group.split(' ').length)).toEqual({
    ...(isRevised ? { 1: 1236, 2: 270, 3: 45 } : { 1: 1237, 2: 268, 3: 46 }),
    4: 9,
    5: 1,
  });
  expect(groups.filter((group) => !/^\{[A-Za-z ]+[,;']?[A-Za-z ]*\}$/.test(group))).toEqual([]);
  expect(perVerse.filter((count) => count > 0)).toHaveLength(isRevised ? 988 : 989);
  expect(Math.max(...perVerse)).toBe(8);
  expect(matches(sample, /^\{/g)).toHaveLength(isRevised ? 51 : 50);
});

test('the counted chapters have their names, parentheses and Selahs', () => {
  const found = matches(sample, /\b[A-Z]{2,}('S)?\b|(?<!Lord )GOD|Selah\.|[()[]/g);
  // The 14 brackets open the titles of Psalms 3 to 9 and 11 to 17.
  expect(counted(found, String)).toEqual({
    LORD: isRevised ? 315 : 314,
    "LORD'S": 9,
    GOD: 2,
    'Selah.': 11,
    '(': 8,
    ')': 8,
    '[': 14,
  });
  // The counts above take in GOD wherever it stands; this shows that both follow "Lord".
  expect(violations(sample, /(?<!Lord )GOD/)).toEqual([]);
});

test('every note is a cue of its verse and a body', () => {
  const notes = notesOf(verses);
  const form = /^\{[A-Za-z][A-Za-z ,.;?!'()-]*: [A-Za-z(][A-Za-z ,.:;?!'()-]*\}$/;
  expect(notes.filter(({ text }) => !form.test(text))).toEqual([]);
  expect(violations(notes, / {2}|[. ]\}$|[^A-Za-z'.]\.\.\./)).toEqual([]);
  // A verse without notes has no list at all, so a list means at least one note.
  expect(verses.filter(({ notes }) => notes?.length === 0)).toEqual([]);
});

test('the counted chapters have their notes, in the order of their cues', () => {
  const annotated = sample.filter(({ notes }) => notes);
  // 486 + 2 × 97 + 3 × 11 + 4 make 717 notes, the sum that the counts by kind and by shortened cue
  // reach below.
  expect(counted(annotated, ({ notes }) => notes?.length ?? 0)).toEqual({
    1: 486,
    2: 97,
    3: 11,
    4: 1,
  });
  const notes = notesOf(sample);
  const kind = /^[^:]*: (Heb\.|or,?|Chaldee,|also called,|that is,|Gr\.|rather,)?/;
  expect(counted(notes, ({ text }) => kind.exec(text)?.[1] ?? 'none')).toEqual({
    'Heb.': 350,
    'or,': 292,
    'Chaldee,': 26,
    'also called,': 25,
    'that is,': 17,
    'Gr.': 4,
    'rather,': 1,
    or: 1,
    none: 1,
  });
  expect(counted(notes, ({ text }) => text.includes('...:'))).toEqual({ false: 402, true: 315 });
  const inBodies = [
    /, or, /,
    /, that is, /,
    /: or, .*: Heb\./,
    /: or, .*: or,/,
    /, etc\}$/,
    /\?\}$/,
  ];
  expect(inBodies.map((words) => violations(notes, words).length)).toEqual([32, 4, 8, 2, 19, 14]);

  for (const { at, text, notes = [] } of annotated) {
    // The cue ends before the first colon, and before the dots if it has them: "{the day...: Heb.
    // a day}" gives "the day".
    const cues = notes.map((note) => /\{(.*?)(\.\.\.)?:/.exec(note)?.[1] ?? '');
    // A lookahead consumes nothing, so cues may overlap or begin at the same word, but none may
    // begin before the one ahead of it.
    const inOrder = new RegExp(cues.map((cue) => `(?=${cue})`).join('.*'));
    // The braces go first, because a cue may run across the edge of supplied words.
    expect(text.replace(/[{}]/g, ''), at).toMatch(inOrder);
  }
});
