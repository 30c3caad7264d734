/*
 * Checks how a link's data and a search hit are turned into a place in the reader. Both tests run
 * against the same small debate of two tabs, so the expected paragraph numbers follow from its
 * three texts.
 */
import type { DebateTab } from '@contract/debates';
import type { DebateLink } from '@contract/screens/debates';
import { asPrinted } from '@core/printed';
import { expect, test } from 'vitest';
import { placeOfHit, placeOfLink } from './places';

const content = [
  { speaker: 'Orson Pratt', text: asPrinted('The law of marriage was given to all.') },
  { speaker: 'J. P. Newman', text: asPrinted('Polygamy was never sanctioned by the law.') },
  { speaker: 'J. P. Newman', text: asPrinted('The marriage of Adam is a pattern.') },
];
/**
 * The first tab is empty and the second holds all the text, so a session index of 99 is clamped to
 * 1.
 */
const tabs: DebateTab[] = [{ content: [] }, { content }];

// By words, a paragraph needs a score of 3, and a matching speaker alone gives 3. "marriage given
// pattern" finds two words in paragraph 0 and two in paragraph 2, hence null; "marriage pattern"
// with Newman gives paragraph 2 a score of 5. On a tie the earlier paragraph stays.
test.each<[string, DebateLink, object]>([
  ['beyond the last tab', { sessionIndex: 99 }, { tab: 1, para: null }],
  ['to a paragraph', { sessionIndex: 1, paragraphIndex: 2 }, { tab: 1, para: 2, lastsMs: 6000 }],
  ['beyond the last paragraph', { sessionIndex: 1, paragraphIndex: 3 }, { tab: 1, para: null }],
  [
    'to quoted words',
    { sessionIndex: 1, paragraphIndex: 0, verbatimText: ' the law of ' },
    { tab: 1, para: 0, lastsMs: 6000, quotation: 'the law of' },
  ],
  [
    'to too few quoted words',
    { sessionIndex: 1, paragraphIndex: 0, verbatimText: 'the law' },
    { tab: 1, para: 0, lastsMs: 6000 },
  ],
  [
    'by words',
    { sessionIndex: 1, searchSnippet: 'marriage given pattern' },
    { tab: 1, para: null },
  ],
  [
    'by a passage, though another speaker has its words',
    { sessionIndex: 1, searchSnippet: '…sanctioned by the law.', speaker: 'Orson Pratt' },
    { tab: 1, para: 1, lastsMs: 6000, quotation: 'sanctioned by the law.' },
  ],
  [
    'by words and a speaker',
    { sessionIndex: 1, searchSnippet: 'marriage pattern', speaker: 'Newman' },
    { tab: 1, para: 2, lastsMs: 6000 },
  ],
  [
    'by a speaker alone',
    { sessionIndex: 1, searchSnippet: 'nothing of this', speaker: 'newman' },
    { tab: 1, para: 1, lastsMs: 6000 },
  ],
  ['to a tab without text', { sessionIndex: 0, paragraphIndex: 0 }, { tab: 0, para: null }],
])('a link %s', (_, link, place) => {
  expect(placeOfLink(link, tabs)).toEqual(place);
});

test('a hit leads to its paragraph, or to the one that begins like it', () => {
  const hit = {
    text: asPrinted('Yes.'),
    sessionIndex: 1,
    itemIndex: 9,
    score: 1,
    near: false,
    start: 0,
    end: 3,
  };
  const text = asPrinted(`Yes. ${'A long paragraph. '.repeat(99)}`);
  // Sixty letters from offset 7 end in "A long p", and the cut word is dropped with the blank
  // before it.
  expect(placeOfHit({ ...hit, text, start: 7, paragraphIndex: 2 }, tabs)).toEqual({
    tab: 1,
    para: 2,
    quotation: 'long paragraph. A long paragraph. A long paragraph. A long',
  });
  expect(placeOfHit({ ...hit, text: asPrinted('The marriage\nof Adam') }, tabs)).toEqual({
    tab: 1,
    para: 2,
  });
  // No paragraph begins with "Yes.", so the tab is shown from its beginning.
  expect(placeOfHit(hit, tabs)).toEqual({ tab: 1, para: null });
});
