/*
 * Checks the searches of topics, debates, numbered words and books, first without their files and
 * then with them. The first test must leave no failed load behind, because the later ones use the
 * same modules. Tests that need real content run only where those files exist.
 */
import { hasContent } from '@content/checks/hasContent';
import { VERSE_STRONGS_FILE } from '@contract/corpusIndexes';
import { STRONGS_WORDS_FILES } from '@contract/searchIndexes';
import { VERSE_DEBATES_FILE } from '@contract/verseStudy';
import { expect, test, vi } from 'vitest';
import { corpusIndex } from './corpusIndex';
import { booksForQuery, corpusTermIndex, findBooksForQuery } from './corpusTermIndex';

test('without their files the searches find nothing, and the next one asks again', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const fetches = vi.fn(async (_: string) => new Response('', { status: 404 }));
  vi.stubGlobal('fetch', fetches);
  expect(await corpusIndex.searchTopics('baptism')).toEqual([]);
  expect(await corpusIndex.versesForStrongs('G26')).toEqual([]);
  // The two book searches differ here: one gives an empty list, the other `null` to say that it
  // has no index to look in.
  expect([await booksForQuery('baptism'), await findBooksForQuery('baptism')]).toEqual([[], null]);
  const asked = fetches.mock.calls.length;
  // These words leave nothing to look up, so the answer is an empty list rather than `null`, and
  // no file is fetched.
  expect(await findBooksForQuery('it is so')).toEqual([]);
  expect(fetches).toHaveBeenCalledTimes(asked);
  expect(await corpusTermIndex.stats()).toBeNull();
  // A failed load is not remembered, or the count would stay the same.
  expect(fetches.mock.calls.length).toBeGreaterThan(asked);
  vi.unstubAllGlobals();
});

test.runIf(hasContent(STRONGS_WORDS_FILES.greek, VERSE_STRONGS_FILE))(
  'words and verses are found by number',
  async () => {
    const love = (await corpusIndex.wordsByNumber('greek')).get('G26');
    expect(love).toMatchObject({ strongs: 'G26', lemma: 'ἀγάπη', lang: 'greek' });
    const verses = await corpusIndex.versesForStrongs('G26');
    expect(verses).toContain('1 Corinthians 13:13');
    // Case matters: the number must be written as the index writes it.
    expect(await corpusIndex.versesForStrongs('g26')).toEqual([]);
  },
);

test.runIf(hasContent('/data/topics.json', VERSE_DEBATES_FILE))(
  'the topic that was typed comes first, and no word is taken for another',
  async () => {
    for (const name of ['Prayer', 'Hope', 'Marriage', 'Patience'])
      expect((await corpusIndex.searchTopics(name))[0]?.topic).toBe(name);
    // Covers plurals, spelling variants, both kinds of apostrophe, the start of a word and a near
    // name.
    for (const [typed, topic] of [
      ['elders', 'Elder'],
      ['judgement', 'Judgment'],
      ["God's law", 'Law'],
      ['God’s law', 'Law'],
      ['bapt', 'Baptism'],
      ['Eva', 'Eve'],
    ] as const)
      expect((await corpusIndex.searchTopics(typed))[0]?.topic).toBe(topic);
    expect(await corpusIndex.searchTopics('agape')).toEqual([]);
    expect(await corpusIndex.searchDebateTopics('grace')).toEqual([]);
    // Two swapped letters are still forgiven, while the known words above are not bent into other
    // topics.
    const [baptism] = await corpusIndex.searchDebateTopics('batpism');
    expect(baptism?.topic).toMatch(/baptism/i);
  },
);

test.runIf(hasContent('/data/corpus-term-index.json'))(
  'a book that has all of the words comes before one that has one of them often',
  async () => {
    const all = await booksForQuery('baptism circumcision immersion', null);
    const coverages = all.map(({ coverage }) => coverage);
    expect(coverages).toEqual(coverages.toSorted((a, b) => b - a));
    // Coverage is the share of the typed words that a book has: all three give 1, one of three
    // gives 1/3.
    expect([coverages[0], coverages.at(-1)]).toEqual([1, expect.closeTo(1 / 3)]);
    // `null` lifts the limit, and a limit cuts the same order without changing it.
    expect(await booksForQuery('baptism circumcision immersion', 3)).toEqual(all.slice(0, 3));
    expect(all[0]).toMatchObject({ matchedTerms: ['baptism', 'circumcis', 'immers'] });
  },
);
