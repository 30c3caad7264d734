/*
 * Checks to whom `withAuthors` ascribes articles and their blocks. Names are recognised from the
 * whole collection, so the tests put plainly signed articles beside the doubtful ones, and then
 * look only at the latter or at all. An article has an `author` for the whole, and its blocks have
 * their own only where they differ.
 */
import { expect, test } from 'vitest';
import type { Block, Section } from '../book';
import { withAuthors } from './authors';

/**
 * Each string is a paragraph, so a last argument that is a name stands as the signature.
 */
const article = (...lines: string[]): Section => ({
  title: 'Oil',
  blocks: lines.map((text) => ({ type: 'p', text })),
});

// A name behind a sentence, as in "It burns. Burton Scott Easton", counts only because that
// surname also signs on a line of its own elsewhere. "See also Olive Tree" looks much like a name
// but begins as a cross-reference.
test('articles are by those who signed them, lost lines included', () => {
  const signed = Array.from({ length: 8 }, () => article('Oil is pressed.', 'Burton Scott Easton'));
  const others = [
    article('It burns. Burton Scott Easton'),
    article('It burns.', 'C. von Orelli', 'It shines.', 'Burton Scott Easton'),
    article('It shines.', 'C. von Orelli'),
    article('He was a kinsman of Mordecai. C. von Orelli'),
    article('It burns.', 'Arch. B. D. Alexander'),
    article('See LAMP.'),
    article('See also Olive Tree'),
  ];
  const sections = withAuthors([...signed, ...others]);
  const authors = sections.map(({ author }) => author);
  expect(authors.slice(signed.length)).toEqual([
    'Burton Scott Easton',
    'C. von Orelli and Burton Scott Easton',
    'C. von Orelli',
    'C. von Orelli',
    'Arch. B. D. Alexander',
    undefined,
    undefined,
  ]);
  const shared = sections[signed.length + 1]?.blocks.map(({ author }) => author);
  expect(shared).toEqual([
    ...['C. von Orelli', 'C. von Orelli'],
    ...['Burton Scott Easton', 'Burton Scott Easton'],
  ]);
});

test('who signs only a share amid an article has written it, and nobody what is below the last name', () => {
  const signed = Array.from({ length: 3 }, () => article('It burns.', 'Burton Scott Easton'));
  // "Burton Lee Ames" is accepted amid the article because "Burton" is the given name of someone
  // who signs at an end. "Burton Burton" is refused, since its surname is itself such a given
  // name, and so falls to Easton's share.
  const shared = article(
    ...['It burns.', 'Burton Lee Ames'],
    ...['OTHER VIEWS', 'Burton Burton', 'It shines.', 'Burton Scott Easton'],
    '(Editorial note: both are right.)',
  );
  const [section] = withAuthors([...signed, shared]).slice(-1);
  expect(section?.author).toBe('Burton Lee Ames and Burton Scott Easton');
  // An empty string, unlike `undefined`, says that the block is by nobody, and so keeps it from
  // passing for the section's author.
  expect(section?.blocks.map(({ author }) => author)).toEqual([
    ...Array(2).fill('Burton Lee Ames'),
    ...Array(4).fill('Burton Scott Easton'),
    '',
  ]);
});

test('an article that goes on below its name with a heading is his to its end', () => {
  const signed = article('It burns.', 'Burton Scott Easton');
  const heading: Block = { type: 'h2', text: 'II. Lamps' };
  const further = article('They shine.').blocks;
  const longer = { ...signed, blocks: [...signed.blocks, heading, ...further] };
  const [, section] = withAuthors([signed, longer]);
  expect(section?.author).toBe('Burton Scott Easton');
  // With one author throughout, the blocks are returned without names and the section's has to
  // stand in.
  expect(section?.blocks.map(({ author }) => author ?? section.author)).toEqual(
    Array(4).fill('Burton Scott Easton'),
  );
});

test('whose names stand below each other have written it together', () => {
  const signed = Array.from({ length: 3 }, () => article('It burns.', 'Burton Scott Easton'));
  const joint = article(
    'It burns.',
    'C. von Orelli',
    'Burton Scott Easton',
    'So.',
    'C. von Orelli',
  );
  const [section] = withAuthors([...signed, article('Oil.', 'C. von Orelli'), joint]).slice(-1);
  // Names are met from the bottom up: Easton's is read first, and Orelli's directly above it is
  // put before it. The later share, signed by Orelli alone, is not affected.
  expect(section?.blocks[0]?.author).toBe('C. von Orelli and Burton Scott Easton');
});

test('a man has one name, however he signs', () => {
  const signed = ['C. S. Lewis', 'Charles Smith Lewis', 'T. Lewis'];
  // "C. S. Lewis" takes the longer form, which has as many words, the same surname and fitting
  // initials. "T. Lewis" has two words only and stays.
  expect(
    withAuthors(signed.map((name) => article('It burns.', name))).map((it) => it.author),
  ).toEqual(['Charles Smith Lewis', 'Charles Smith Lewis', 'T. Lewis']);
});
