/*
 * Checks the citation texts word for word on one sample debate. `write` lays changes over the
 * shared paragraph and returns the texts in the order of `CITATION_FORMS`, so index 0 is the
 * footnote, 1 the bibliography and 2 the in-text form.
 */
import type { LoadedDebate } from '@contract/debates';
import { expect, test } from 'vitest';
import { CITATION_FORMS, type CitedParagraph, citedPages, pinpoint } from './citations';

/**
 * It has no edition, author or year, so the place comes from `location`, the first participant
 * stands for the author, and the year reads "n.d.".
 */
const debate: LoadedDebate = {
  id: 'deb-x',
  title: 'On Baptism',
  participants: ['Joseph F. Smith, Jr. (of Utah)', 'R. C. Evans'],
  location: 'Toronto',
  _loaded: true,
};
/**
 * The speaker is the second debater while the book goes under the first, so the in-text form must
 * name both.
 */
const item = { speaker: 'R. C. Evans', pageStart: 12, pageEnd: 13 };
const cited: CitedParagraph = { debate, item, sessionTitle: 'Day 1', paraIndex: 2 };

/**
 * The merge is shallow: a new `item` replaces the old one whole, so one with only a speaker has no
 * pages.
 */
const write = (changes: Partial<CitedParagraph> = {}) =>
  Object.values(CITATION_FORMS).map((form) => form.write({ ...cited, ...changes }));

test('the three forms and the pinpoint note', () => {
  // `paraIndex` 2 is printed as ¶3. The footnote gives the range of pages, the in-text form just
  // the first of them.
  expect(write()).toEqual([
    'Evans, "On Baptism", "Day 1" (Toronto), pp. 12–13, ¶3.',
    'Smith, Joseph F., Jr. "On Baptism." Toronto: N.p., n.d.',
    '(Evans, in Smith, n.d., p. 12)',
  ]);
  expect(pinpoint(cited)).toBe('R. C. Evans, "On Baptism", Day 1, p. 12, ¶3.');
  expect(citedPages({ page: 4 })).toBe('p. 4');
  // A title that ends in a question mark takes no period after it.
  const asking = { ...debate, title: 'Is It So?' };
  expect(write({ debate: asking })[1]).toContain('"Is It So?" Toronto');
});

test('the book is cited with its own place and author, and not with the hall and the debater', () => {
  const edition = { place: 'London', publisher: 'Zion’s Press', year: '1905' };
  // Speaker and author are now the same man, so the in-text form names him once, without "in".
  expect(write({ debate: { ...debate, edition, author: 'R. C. Evans' } })).toEqual([
    'Evans, "On Baptism", "Day 1" (London: Zion’s Press: 1905), pp. 12–13, ¶3.',
    'Evans, R. C. "On Baptism." London: Zion’s Press, 1905.',
    '(Evans, 1905, p. 12)',
  ]);
  // An empty author is not replaced by the first debater, since `??` lets an empty string through;
  // the title leads instead.
  const unsigned = { ...debate, edition: { year: '1905' }, author: '' };
  expect(write({ debate: unsigned, item: { pageStart: 12 } })).toEqual([
    '"On Baptism", "Day 1" (1905), p. 12, ¶3.',
    '"On Baptism." N.p.: N.p., 1905.',
    '("On Baptism", 1905, p. 12)',
  ]);
  // The phrase for an unknown place counts as empty. As there is an edition, Toronto does not step
  // in, and the whole bracket goes.
  const unknown = { place: 'Not stated in source', publisher: 'Not stated in source', year: '' };
  expect(write({ debate: { ...debate, edition: unknown } })[0]).toBe(
    'Evans, "On Baptism", "Day 1", pp. 12–13, ¶3.',
  );
});

// Kings and descriptions stay whole, particles stay with the surname, "Jr." and "Mr." fall away,
// and the remark about print follows the surname.
test.each([
  ['King Charles I', 'Charles I'],
  ['C. Van Der Donckt', 'Van Der Donckt'],
  ['Joseph F. Smith, Jr.', 'Smith'],
  ['The editor of the Christian Statesman', 'The editor of the Christian Statesman'],
  ['Mr. Leigh', 'Leigh'],
  ['Jeremiah Ives (added in print)', 'Ives (added in print)'],
])('%s is cited as %s', (speaker, cited) => {
  expect(write({ item: { speaker } })[0]).toBe(`${cited}, "On Baptism", "Day 1" (Toronto), ¶3.`);
});

test('what is not known leaves no gap', () => {
  // Without participants the bibliography is the bare title, with no quotation marks or period.
  const bare = { ...debate, participants: [], location: undefined };
  expect(write({ debate: bare, item: {}, sessionTitle: '' })).toEqual([
    // A preface, or a poem to a debater, may be anybody's.
    '"On Baptism", ¶3.',
    'On Baptism',
    '(Unknown, n.d.)',
  ]);
});

test('what a speaker quotes is not cited as his own', () => {
  // The prefix stands before the surname in the footnote and before the full name in the pinpoint
  // note.
  const quoting = { ...cited, item: { ...item, quoted: true } };
  expect(write(quoting)[0]).toMatch(/^Quoted by Evans, "On Baptism"/);
  expect(pinpoint(quoting)).toMatch(/^Quoted by R\. C\. Evans, /);
});
