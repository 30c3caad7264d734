/*
 * Runs the real providers through the shared registry, asking one source at a time, and checks
 * relevance, text and the screen a hit opens. Tests that need large content files run only where
 * these are present. Notes and tags are written to the app's own stores, so within a test the
 * order of writing and asking matters.
 */
import { hasContent } from '@content/checks/hasContent';
import { beforeAll, expect, test, vi } from 'vitest';
import { libraryTags } from '@/shared/library/libraryTags';
import { addMarginNote } from '@/store/notes/marginNotes';
import { type ProviderHit, SearchRegistry } from './registry';
import { getProviders } from './searchProviders';

/**
 * Limits the search to one provider, so the first hit is the best of that source and not of all.
 */
const ask = (source: string, query: string) =>
  SearchRegistry.searchAll(query, { sources: [source] });

/**
 * Returns the arguments of the first navigation, or an empty list if there was no hit or it can't
 * be opened.
 */
function open(hit?: ProviderHit): unknown[] {
  const navigate = vi.fn();
  if (hit) hit._onOpen?.(hit, navigate);
  return navigate.mock.calls[0] ?? [];
}

// Keeps informational output of the loading code out of the test log.
beforeAll(() => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
});

// The order matters beyond display: hits of equal relevance from different sources keep it.
test('there are nine, in their order', () => {
  expect(getProviders().map(({ id }) => id)).toEqual([
    'bible',
    'greek',
    'greek-nt',
    'debate',
    'library',
    'yourwork',
    'hashtags',
    'topics',
    'corpus',
  ]);
});

// 200 is the value for a match by reference; a verse found by its words would get 80.
test('a verse that was named comes before all else', async () => {
  const [verse] = await ask('bible', 'John 3:16');
  expect(verse).toMatchObject({ _relevance: 200, title: 'John 3:16', version: 'KJV' });
  expect(open(verse)).toEqual(['BIBLE TEXTS', { book: 'John', chapter: 3, verse: 16 }]);
});

test.runIf(hasContent('/data/greeklex/', '/data/greekNT/'))('Greek words are found', async () => {
  // The number matches the entry exactly, hence 180.
  const [love] = await ask('greek', 'G26');
  expect(love).toMatchObject({ _relevance: 180, lemma: 'ἀγάπη' });
  // With spaces around it the number no longer equals the entry's, so the entry is still found but
  // ranks at the base of 70.
  expect((await ask('greek', ' g26 '))[0]).toMatchObject({ _relevance: 70, lemma: 'ἀγάπη' });
  expect((await ask('greek', 'λόγος'))[0]).toMatchObject({ _relevance: 150, lemma: 'λόγος' });
  expect(open(love)).toEqual(['ORIGINAL LANGUAGES', { lemma: 'ἀγάπη' }]);

  const [counted] = await ask('greek-nt', 'g26');
  expect(counted).toMatchObject({ _relevance: 160, title: 'G26 — ἀγάπη' });
  // Allows any count from 110 to 119, so small differences in the text don't break the test.
  expect(counted?.snippet).toMatch(/^love.* — 11\d× in NT$/i);
  // The word index looks the number up as typed, and with the spaces there is no such key.
  expect(await ask('greek-nt', ' g26 ')).toEqual([]);
  expect((await ask('greek-nt', 'λόγος'))[0]).toMatchObject({ _relevance: 120 });
  // "of" is too short to be looked up, so the hit comes from "love" alone. The title shows the
  // form in the verse and then the lemma.
  expect((await ask('greek-nt', 'of love')).map((hit) => hit.title)).toContain('ἀγάπη (ἀγάπη)');
});

test.runIf(hasContent('/data/debates/text/', '/data/library-catalog.json'))(
  'the catalogues are searched in titles, names and propositions',
  async () => {
    // The query's words are neither adjacent nor in the same form in the title, so this also
    // checks the tolerant matching.
    const debates = await ask('debate', 'sanctions polygamy');
    expect(debates.map(({ title }) => title)).toEqual([
      'The Bible and Polygamy: Does the Bible Sanction Polygamy?',
    ]);
    // No second argument is expected: a debate hit leads to the screen, not to the debate itself.
    expect(open(debates[0])).toEqual(['DEBATES']);
    expect((await ask('library', 'spurgeon')).length).toBeGreaterThan(0);
  },
);

test('what the user wrote opens where it stands', async () => {
  // One note feeds two providers: its text is found as the user's own work, its hashtag as a tag.
  addMarginNote('John', 3, 16, 'The whole gospel in one sentence #gospel');
  const [note] = await ask('yourwork', 'gospel sentences');
  expect(note).toMatchObject({ title: 'John 3:16', source: 'margin' });
  expect(open(note)).toMatchObject(['BIBLE TEXTS', { book: 'John', chapter: 3, verse: 16 }]);
  // A hashtag hit has nothing to open, which the registry stores as null.
  expect(await ask('hashtags', 'gospel')).toMatchObject([
    { title: '#gospel', snippet: '1 mention', _onOpen: null },
  ]);
});

test.runIf(hasContent('/data/corpus-term-index.json', '/data/verse-index/', '/data/verse-topics'))(
  'the library is searched by words or by a verse, and the user’s tags lift a book',
  async () => {
    // Two letters fall short of the three this provider asks for.
    expect(await ask('corpus', 'Jo')).toEqual([]);
    const [book] = await ask('corpus', 'baptism immersion');
    // 100 is the base of 70 plus the full 30 for coverage, with no tag bonus yet.
    expect(book).toMatchObject({ _relevance: 100, reference: 'in this book' });
    const [module, data] = open(book);
    expect([module, data]).toMatchObject(['LIBRARY', { searchTerm: 'baptism immersion' }]);

    const { bookIdForSlug } = await import('@/shared/library/catalog');
    // Tags are stored under the catalogue's id, so the id from the result is translated just as
    // the provider does it.
    const id = bookIdForSlug((data as { openBookId: string }).openBookId);
    for (const tag of ['a', 'b', 'c', 'd', 'e']) libraryTags.addTag(id, { tag, scope: 'book' });
    const [lifted] = await ask('corpus', 'baptism immersion');
    // None of the five tags is a word of the query, so the bonus is 4 + 5 = 9 on top of 100.
    expect(lifted?._relevance).toBe(109);
    expect(lifted?.snippet).toMatch(/ · 5 of your tags$/);

    // The abbreviation is recognized and comes back in its full form; 120 marks an explicit
    // citation.
    const citing = await ask('corpus', 'jn 3:16');
    expect(citing[0]).toMatchObject({ _relevance: 120, reference: 'John 3:16' });
    expect(open(citing[0])).toMatchObject(['LIBRARY', { reference: 'John 3:16' }]);
    // 85 belongs to topics, so at least one hit must be a topic and not a theme of the debates.
    expect((await ask('topics', 'baptism')).map((hit) => hit._relevance)).toContain(85);
  },
);
