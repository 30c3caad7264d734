/*
 * Checks the senses section against a stubbed lexicon file with one lemma of five senses, and the
 * lookup of a lemma by Strong's number.
 */
import type { GreekSenses } from '@contract/lexicons';
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { findSenses } from './senses';
import { WordSensesSection } from './WordSensesSection';

/**
 * Sense n gets n verses, so the number on a button tells which sense it belongs to.
 */
const verses = (count: number) =>
  Array.from({ length: count }, (_, at) => ({ ref: `John 3:${at + 1}` }));

const file: GreekSenses = {
  _attribution: 'The credit',
  lemmas: {
    G0026: {
      lemma: 'ἀγάπη',
      glossSummary: 'love',
      senses: [1, 2, 3, 4, 5].map((id) => ({
        id: `s${id}`,
        label: `label ${id}`,
        lexicon: 'LN',
        verses: verses(id),
      })),
    },
  },
};

const request = vi.fn(async (_address: string) => Response.json({ ...file, hashes: {} }));
beforeEach(() => vi.stubGlobal('fetch', request));
afterEach(() => {
  cleanup();
  vi.unstubAllGlobals();
});

const shown = () => screen.getAllByText(/^Sense \d$/).map(({ textContent }) => textContent);

test('the sense that the word has here comes first, under its own number', async () => {
  render(<WordSensesSection token={{ s: 'G26', l: 'ἀγάπη', sense: 's4', hasSenses: true }} />);
  await screen.findByText('This word carries 5 distinct senses.');
  // The fourth sense moves to the front but keeps its number; the first two fill the remaining
  // places.
  expect(shown()).toEqual(['Sense 4', 'Sense 1', 'Sense 2']);
  screen.getByText('Sense 4 — label 4');
  screen.getByText('The credit');

  fireEvent.click(screen.getByText('Show all 4 references'));
  screen.getByText('John 3:4');
  fireEvent.click(screen.getByText('Show all 5 senses'));
  expect(shown()).toHaveLength(5);
  // Sense 3 has exactly three verses, all in sight already, so it needs no button.
  expect(screen.queryByText('Show all 3 references')).toBeNull();
});

test('a word without senses asks for nothing', () => {
  // The mock is shared by the tests, and earlier calls would be counted here.
  request.mockClear();
  render(<WordSensesSection token={{ s: 'G26', l: 'ἀγάπη' }} />);
  expect(request).not.toHaveBeenCalled();
});

test.each(['G26', 'g26', '26', 'G0026'])('%s finds its lemma', (strongs) => {
  expect(findSenses(file, strongs)?.lemma).toBe('ἀγάπη');
});

// "constructor" is inherited by every plain object, so a bare property lookup would wrongly find
// something.
test.each(['H26', 'G26a', '', 'constructor'])('"%s" finds none', (strongs) => {
  expect(findSenses(file, strongs)).toBeNull();
});
