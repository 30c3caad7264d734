/*
 * Checks which inferred facts of a debate cover a page or a speaker's name, and which side a
 * speaker is given. The debates are minimal records made in place, so each case turns on a field,
 * a value or a list of participants.
 */
import type { Debate } from '@contract/debates';
import { expect, test } from 'vitest';
import { inferredPageNote, inferredSpeakerNote } from './inferredFacts';
import { sideOf } from './sides';

/**
 * The basis is the same throughout, so getting that sentence back shows that the record was
 * matched.
 */
const withFact = (field: string, value = ''): Debate => ({
  id: 'deb-x',
  title: 'X',
  inferred: [{ field, value, basis: 'The next page is printed' }],
});

// The rows cover a label given as the value, page lists in parentheses or straight after the
// field, and a claim about every marker. A roman page matches only by value or by that general
// claim, and no page at all is never covered.
test.each([
  ['page label', '13', 'p. 13', true],
  ['page label', 'xii', 'xii', true],
  ['page label', '13', '12', false],
  ['page markers (12 pages: 1-9, 40–42)', '', 41, true],
  ['page markers (12 pages: 1-9, 40–42)', '', 12, false],
  ['page labels 3, 5', '', 5, true],
  ['page markers (12 pages: 1-9)', '', 'xii', false],
  ['every page marker', '', 'xii', true],
  ['speaker', '13', '13', false],
  ['every page marker', '', null, false],
])('the fact "%s" "%s" covers page %s: %s', (field, value, page, isCovered) => {
  const note = isCovered ? 'The next page is printed' : null;
  expect(inferredPageNote(withFact(field, value), page)).toBe(note);
});

test("a speaker's name may rest on the speech or on a fact of the whole debate", () => {
  const debate = withFact('speech speaker names (every speech)', 'Ives; Danson');
  expect(inferredSpeakerNote(debate, 'Danson', [{}])).toBe('The next page is printed');
  expect(inferredSpeakerNote(debate, 'Fisher', [{}])).toBe(null);
  // The note on a later paragraph of the speech wins over the fact about the whole debate.
  expect(inferredSpeakerNote(debate, 'Danson', [{}, { speechInferred: 'By turns' }])).toBe(
    'By turns',
  );
});

test('debaters have a side, with those who are named with them; others have none', () => {
  const first = { name: 'John Cragge (after Henry Vaughan)' };
  const second = { name: 'John Tombes', affiliation: 'Gospel Advocate' };
  const debate: Debate = {
    id: 'deb-x',
    title: 'X',
    participants: [first, { name: 'John Tombes' }],
  };
  const sides = (of: Debate) =>
    ['John Cragge', 'Henry Vaughan', 'Mr. Tombes', 'Moderator', ''].map((it) => sideOf(it, of));
  // No participant has words of the home tradition here, so the first is home, together with the
  // name in his parentheses.
  expect(sides(debate)).toEqual(['home', 'home', 'other', undefined, undefined]);
  // The affiliation now marks the second participant as home, which outweighs the order.
  expect(sides({ ...debate, participants: [first, second] })).toEqual([
    'other',
    'other',
    'home',
    undefined,
    undefined,
  ]);
});
