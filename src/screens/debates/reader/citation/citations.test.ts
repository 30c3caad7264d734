import type { LoadedDebate } from '@contract/debates';
import { expect, test } from 'vitest';
import { CITATION_FORMS, type CitedParagraph, citedPages, pinpoint } from './citations';

const debate: LoadedDebate = {
  id: 'deb-x',
  title: 'On Baptism',
  participants: ['Joseph F. Smith, Jr. (of Utah)', 'R. C. Evans'],
  location: 'Toronto',
  _loaded: true,
};
const item = { speaker: 'R. C. Evans', pageStart: 12, pageEnd: 13 };
const cited: CitedParagraph = { debate, item, sessionTitle: 'Day 1', paraIndex: 2 };

const write = (changes: Partial<CitedParagraph> = {}) =>
  Object.values(CITATION_FORMS).map((form) => form.write({ ...cited, ...changes }));

test('the three forms and the pinpoint note', () => {
  expect(write()).toEqual([
    'Evans, "On Baptism", "Day 1" (Toronto), pp. 12–13, ¶3.',
    'Smith, Joseph F. "On Baptism." Toronto: N.p., n.d.',
    '(Smith, n.d., p. 12)',
  ]);
  expect(pinpoint(cited)).toBe('R. C. Evans, "On Baptism", Day 1, p. 12, ¶3.');
  expect(citedPages({ page: 4 })).toBe('p. 4');
});

test('the edition of the catalogue is cited, unless the source does not state it', () => {
  const edition = { publisher: 'Zion’s Press', year: '1905' };
  expect(write({ debate: { ...debate, edition } })).toEqual([
    'Evans, "On Baptism", "Day 1" (Toronto: Zion’s Press: 1905), pp. 12–13, ¶3.',
    'Smith, Joseph F. "On Baptism." Toronto: Zion’s Press, 1905.',
    '(Smith, 1905, p. 12)',
  ]);
  const unknown = { publisher: 'Not stated in source', year: '' };
  expect(write({ debate: { ...debate, edition: unknown } })).toEqual(write());
  const [footnote] = write({ debate: { ...debate, location: 'Not stated in source', edition } });
  expect(footnote).toContain('(Zion’s Press: 1905)');
  const town = { publisher: 'Toronto', year: '1905' };
  expect(write({ debate: { ...debate, edition: town } })[0]).toContain('(Toronto: 1905)');
});

test('what is not known leaves no gap', () => {
  const bare = { ...debate, participants: [], location: undefined };
  expect(write({ debate: bare, item: {}, sessionTitle: '' })).toEqual([
    'Unknown, "On Baptism", ¶3.',
    'On Baptism',
    '(Unknown, n.d.)',
  ]);
});
