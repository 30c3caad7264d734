/*
 * Pins down how hymns are ranked against a sermon: the weights of theme, title, first line and
 * lyrics, the reasons given, the limit on the list and the place of hymns for an occasion. Small
 * made-up hymns keep the scores easy to work out by hand. The helpers for themes, query words and
 * occasions are also tested by themselves.
 */
import type { Hymn } from '@contract/hymnal';
import { expect, test } from 'vitest';
import { occasionOf, queryWords, suggestHymns, themeHits } from './suggestHymns';

/**
 * By default nothing in it matches the sermons below, so a score comes from the fields a test
 * sets.
 */
function hymn(number: number, fields: Partial<Hymn>): Hymn {
  return {
    number,
    title: 'A song',
    page: number,
    themes: [],
    needsReview: false,
    lyrics: null,
    firstLine: null,
    ...fields,
  };
}

const rated = (hymns: Hymn[], text: string) =>
  suggestHymns(hymns, text).map(({ number, score, why }) => [number, score, why]);

test('a theme counts for more than the title, and the title for more than the lyrics', () => {
  const hymns = [
    hymn(1, { lyrics: 'the weary and the poor' }),
    hymn(2, { title: 'The weary', themes: ['grace'], lyrics: 'O weary one' }),
    hymn(3, { lyrics: 'weary of mercy and grace' }),
    hymn(4, { themes: ['cross'], lyrics: 'a hill' }),
    hymn(5, { themes: ['grace'], needsReview: true }),
    hymn(6, { themes: ['grace'], title: null }),
    hymn(7, { lyrics: 'I am weary' }),
  ];
  // Hymn 2 gets 12 each for "mercy" and "grace", which both speak for its theme, 8 for "weary" in
  // the title and 2 for it in the lyrics: 34. Hymn 3 has three words in its lyrics at 2 each.
  // Hymns 1 and 7 tie at 2, too little for a reason. Hymn 4 matches nothing, 5 still needs review
  // and 6 has no title, so they are missing.
  expect(rated(hymns, 'mercy and grace for the weary')).toEqual([
    [2, 12 * 2 + 8 + 2, ['grace', 'title match']],
    [3, 6, ['lyric match']],
    [1, 2, []],
    [7, 2, []],
  ]);
});

test('a hymn is found by its first line as by its title', () => {
  const hymns = [
    hymn(1, { title: 'The fountain', lyrics: 'wondrous\nsurvey' }),
    hymn(2, { firstLine: 'When I survey the wondrous cross', themes: [] }),
  ];
  // Two words in the first line make 2 × 8, as they would in a title. The same two in the lyrics
  // make 4, which earns no "lyric match", unlike the 6 in the test above.
  expect(rated(hymns, 'Survey the wondrous')).toEqual([
    [2, 16, ['first line match']],
    [1, 4, []],
  ]);
});

test('ten hymns at most', () => {
  const hymns = Array.from({ length: 12 }, (_, i) => hymn(i + 1, { themes: ['grace'] }));
  expect(suggestHymns(hymns, 'Grace').map(({ number }) => number)).toEqual([
    1, 2, 3, 4, 5, 6, 7, 8, 9, 10,
  ]);
  expect(suggestHymns(hymns, 'the Lord is my God')).toEqual([]);
  // The third argument lowers the limit of ten.
  expect(suggestHymns(hymns, 'Grace', 3)).toHaveLength(3);
});

test('a keyword counts once, wherever it stands', () => {
  expect(themeHits('Pray, pray, pray with interest')).toEqual(
    new Map([
      ['prayer', 1],
      ['comfort', 1],
    ]),
  );
  // Capitals and either form of the apostrophe make no difference, and each phrase gives a single
  // theme.
  for (const text of ["The Lord's Supper", 'God’s Word', 'The LORD’S DAY'])
    expect([...themeHits(text).keys()]).toHaveLength(1);
  // "Supper" stands there twice but is kept once, and the words keep their order. "Lord’s", "1st"
  // and the small words are dropped.
  expect(queryWords('The Lord’s Supper, the supper of 1st-century saints')).toEqual([
    'supper',
    'century',
    'saints',
  ]);
});

test.each([
  ['burial', 'We come to bury Ruth Hale. Blessed are the dead which die in the Lord.'],
  ['burial', 'Joe went home to be with the Lord on Tuesday. We will miss him.'],
  ['marriage', 'Marriage was his idea before it was yours. A good marriage forgives.'],
  ['new_year', 'Another year is gone. So teach us to number our days.'],
  ['ordination', 'Today we ordain Mark. The elders will lay their hands on you.'],
  ['baptism', 'Into the water they went. Tonight Sarah is baptized.'],
  // The death of Christ, and his burial, are no burial.
  ['', 'The law of sin and death. He died for us and rose from the dead. We are buried with him.'],
  [
    '',
    `We bury our talents. Many mourn. ${'He had compassion on him and bound his wounds. '.repeat(99)}`,
  ],
])('the occasion is “%s” of: %s', (occasion, text) => {
  // An empty string means no occasion. In the last case "bury" and "mourn" are there, but they are
  // lost among 99 repeats of a sentence about something else.
  expect(occasionOf(text)).toBe(occasion);
});

test('the hymns for the occasion come first, and leave room for others', () => {
  const hymns = Array.from({ length: 20 }, (_, i) =>
    hymn(i + 1, { themes: i < 10 ? ['comfort', 'grace'] : ['burial'] }),
  );
  const text = 'A funeral is no time for many words. We mourn. His grace and mercy comfort us.';
  // Hymns 11 to 20 are for burial, and five of them lead. The other five places go to hymns for
  // comfort and grace, although more burial hymns are left.
  expect(suggestHymns(hymns, text).map(({ number }) => number)).toEqual([
    11, 12, 13, 14, 15, 1, 2, 3, 4, 5,
  ]);
});
