/*
 * Checks the research search from reading the query to ranking, citing and exporting what was
 * found. Several tests run on the real Bible and debate data, so their expected verses and names
 * depend on that content; the others use small books built by the `section` and `book` helpers.
 * Evidence tests write to one shared document in `kvStore`, each adding to its end, so their order
 * matters and later ones look at the last blocks.
 */
import { hasContent } from '@content/checks/hasContent';
import { booksNamedBy } from '@core/search/namedBooks';
import { expect, test, vi } from 'vitest';
import * as peopleIndex from '@/shared/library/people/peopleIndex';
import { smartSearchAsync } from '@/shared/search/bible/smartSearch';
import { FakeDebateWorker } from '@/shared/search/warmUp/fakeDebateWorker';
import { kvStore } from '@/store/kvStore';
import { saveAssistantAnswer } from '@/store/study/myStudySavers';
import { snippetOf } from '../debatePlace';
import { researchCsvRows, researchFileName } from './csv';
import { appendResearchEvidence } from './evidence';
import { groupWriters, type LibraryBookHits, whatWasFound, whereToStart } from './find/books';
import { debatesForQuery, withSpeakers } from './find/debates';
import { sectionsWith } from './find/findSections';
import { peopleForBooks, timelineForQuery } from './find/history';
import { classifyQuery } from './find/query';
import { rankScripture } from './find/scripture';
import { searchByAccount } from './find/searchByAccount';
import { findOriginalWords } from './find/words';
import { createResearchSession } from './session';
import { followTrail, NO_TRAIL, type TrailAction } from './trail';

// The rows cover lower case, a verb in front, Roman numerals and a book of one chapter, where
// "Jude 3" means verse 3. A place that does not exist stays a passage with no verses, but
// "Revelation 666" and a stray number in a sentence are words.
test.each([
  ['g4268', { kind: 'strongs', strongs: 'G4268' }],
  ['G123456', { kind: 'words' }],
  ['psalm 23:1', { kind: 'passages', label: 'Psalms 23:1', refs: ['Psalms 23:1'] }],
  ['Jude 3', { kind: 'passages', label: 'Jude 1:3', refs: ['Jude 1:3'] }],
  ['Read John 3:16', { kind: 'passages', label: 'John 3:16', refs: ['John 3:16'] }],
  [
    'Rom. viii. 28-29, 31',
    {
      kind: 'passages',
      label: 'Romans 8:28-29, Romans 8:31',
      refs: ['Romans 8:28', 'Romans 8:29', 'Romans 8:31'],
    },
  ],
  ['John 3:99', { kind: 'passages', label: 'John 3:99', refs: [] }],
  ['psalm 151', { kind: 'passages', label: 'Psalm 151', refs: [] }],
  ['Jude 2:4', { kind: 'passages', label: 'Jude 2:4', refs: [] }],
  ['Revelation 666', { kind: 'words' }],
  ['there is 1 God', { kind: 'words' }],
])('%s is understood', (query, expected) => {
  expect(classifyQuery(query)).toEqual(expected);
});

test('a chapter is all its verses', () => {
  const asked = classifyQuery('Romans 8');
  expect(asked).toMatchObject({ kind: 'passages', label: 'Romans 8' });
  // The comparison in front narrows the type so that `refs` can be read; 39 is the number of
  // verses in Romans 8.
  expect(asked.kind === 'passages' && asked.refs).toHaveLength(39);
});

test('the verses begin with those that the Bible’s own search finds, also for a mistyped word', async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  // With no words and no topics given, the order comes from the Bible's own search, and cross
  // references add too little to change its first places.
  const { items } = await rankScripture('the armor of God', [], null);
  expect(items[0]).toMatchObject({ ref: 'Ephesians 6:11', why: ['the words asked'] });
  const ofMistyped = await rankScripture('beleive on the lord jesus christ', [], null);
  // The reason names the corrected text in curly quotes, so a reader can see that something other
  // than the typed words was searched.
  expect(ofMistyped.items[0]).toMatchObject({
    ref: 'Acts 16:31',
    why: ['“believe on the lord jesus christ”'],
  });
  // The Bible does not have this phrase, so no verse may claim the words asked, even where it has
  // some of them.
  const notThere = await rankScripture('“the lion shall lie down with the lamb”', [], null);
  expect(notThere.items.flatMap(({ why }) => why)).not.toContain('the words asked');

  // A score of 0 stands for a word known by its sound. As it is the only word, results for a
  // corrected spelling of "agape" are dropped, and the verse has to come from the word's own list.
  const love = { strongs: 'G26', lemma: 'ἀγάπη', gloss: 'love', lang: 'greek', score: 0 } as const;
  const found = { ...love, occurrences: 1, related: [], domains: [], verses: ['Galatians 5:22'] };
  const ofGreek = await rankScripture('agape', [found], null);
  expect(ofGreek.items.map(({ ref }) => ref)).toContain('Galatians 5:22');
});

test('what the Bible’s own search finds first stands in the same order, and by the same verses', async () => {
  const question = 'what did God say to Moses at the burning bush';
  // Ten is also the number of hits that `rankScripture` holds in place. They score 10000, 9000 and
  // so on down to 1000, while twelve words can add at most 3 each, so the Greek and Hebrew words
  // cannot reorder them.
  const best = await smartSearchAsync(question, { limit: 10 });
  const words = await findOriginalWords(question);
  const { items } = await rankScripture(question, words, null);
  // Where a hit is a passage, the verse of it that answers is compared, as the ranking lists that
  // verse and not the start of the passage.
  expect(items.slice(0, best.length).map(({ ref, passage }) => [ref, passage])).toEqual(
    best.map(({ reference, answer, passage }) => [answer?.reference ?? reference, passage]),
  );
});

// A dictionary form, an inflected form and a Hebrew word without vowel points must each lead to
// their number.
test.each([
  ['λόγος', 'G3056'],
  ['πίστεως', 'G4102'],
  ['חסד', 'H2617'],
])('%s is the word %s, with all its verses', async (typed, strongs) => {
  const words = await findOriginalWords(typed);
  expect(words[0]?.strongs).toBe(strongs);
  // No words are passed, so the total rests on the Bible's own search. Equal counts show that the
  // ranking neither drops a verse nor merges two.
  const { total } = await rankScripture(typed, [], null);
  expect(total).toBe((await smartSearchAsync(typed, { limit: 40_000 })).length);
});

test('typing keeps one entry of the trail up to date, and a new query cuts off what followed', () => {
  // Typing rewrites the current entry, and pushing the same text settles it without a second one.
  // The first replacement after a push opens a new entry, which is why "Mercy" survives "mercy
  // seat".
  const steps: [string, TrailAction][] = [
    ['grace', 'replace'],
    ['grace of God', 'replace'],
    ['grace of God', 'push'],
    ['Mercy', 'push'],
    ['mercy seat', 'replace'],
  ];
  const trail = steps.reduce((so, [query, action]) => followTrail(so, query, action), NO_TRAIL);
  expect(trail).toMatchObject({ queries: ['grace of God', 'Mercy', 'mercy seat'], at: 2 });
  // Stands for having gone back to the first entry. As it was not typed just now, the next typing
  // must leave it alone, start a new entry after it and drop the two that followed.
  const back = { ...trail, at: 0, isTyped: false };
  expect(followTrail(back, 'faith', 'replace').queries).toEqual(['grace of God', 'faith']);
  // An empty query returns the very same object, not an equal copy.
  expect(followTrail(back, '', 'push')).toBe(back);
});

/**
 * The chapter's author has a default, so a test that wants an unsigned section must pass an empty
 * string. The angle brackets in the title show whether a source line keeps them as plain text.
 */
const section = (text: string, refs: string[] = [], chapterAuthor = 'Ann Lee') => {
  return { chapterIndex: 0, chapterTitle: 'On <Grace>', chapterAuthor, shards: [{ text }], refs };
};
/**
 * The title serves as the id too, so tests can refer to a book by its title. Fields that the tests
 * do not need are left out, hence the cast.
 */
const book = (bookTitle: string, bookAuthor: string, ...articles: ReturnType<typeof section>[]) =>
  ({ bookId: bookTitle, bookTitle, bookAuthor, totalShards: 0, articles }) as LibraryBookHits;

test('books are grouped by who wrote them, and the verses that most of them name come first', () => {
  // The first book has only an editor, so its unsigned section must end as unattributed and not
  // under his name. The dictionary and the lexicon are reference works, which are kept out of the
  // writers.
  const found = [
    book('The Fathers', 'Al Ames (editor)', section('a', [], 'Tertullian'), section('b', [], '')),
    book('Sermons', 'Ann Lee', section('a', ['John 3:16']), section('b', ['John 3:16'])),
    book('A Bible Dictionary', 'Bo Ray', section('a', ['John 3:16'])),
    book('A Lexicon', 'Bo Ray', section('a', ['Acts 2:38']), section('b', ['Acts 2:38'])),
  ];
  expect(groupWriters(found).map(({ author, passages }) => [author, passages])).toEqual([
    ['Ann Lee', 2],
    ['Tertullian', 1],
    ['Unattributed', 1],
  ]);
  const { passages, books } = whereToStart(found);
  // Books are counted, not sections: the sermons name the verse twice and the dictionary once,
  // which makes 2. The lexicon's verse also stands in two sections, but in one book.
  expect(passages[0]).toEqual({ ref: 'John 3:16', n: 2 });
  // Reference works help to choose the passages, yet they are not offered as books to start with.
  expect(books.map(({ title }) => title)).toEqual(['The Fathers', 'Sermons']);
});

test('a work stands in the timeline at its year, without the man who edited it later', async () => {
  // The later work is given first, so the expected order can only come from the sort.
  const found = [
    { ...book('Notes', 'Ann Lee'), bookYear: 1850 },
    { ...book('The Fathers', 'Al Ames (editor)'), bookYear: 320 },
  ];
  // A passage as the query asks for no world events, which leaves the works alone in the result.
  const works = await timelineForQuery('John 3:16', found);
  expect(
    works.map(({ label, title, ...work }) => [label, title, 'author' in work && work.author]),
  ).toEqual([
    ['320', 'The Fathers', ''],
    ['1850', 'Notes', 'Ann Lee'],
  ]);
});

test('a book that is asked for by author and title is found', () => {
  const books = [
    { author: 'John Calvin', title: 'Institutes of the Christian Religion' },
    { author: 'John Wesley', title: 'Sermons' },
  ];
  const typed = [
    'Calvin Institutes',
    'Calvin’s Christian Institutes',
    'John sermons',
    'Calvin',
    'institutes',
  ];
  // A book is named only when both its author's surname and its title are hinted at. A first name
  // with a title is not enough, nor is a surname or a title word alone.
  expect(typed.map((text) => booksNamedBy(text, books).length)).toEqual([1, 1, 0, 0, 0]);
});

test('what was found is said where it isn’t what was typed', () => {
  const apart = { ...section('a'), matchMode: 'any' };
  const together = { ...section('b'), matchMode: 'all' };
  // One section with all the words is enough for nothing to be said.
  expect(whatWasFound([book('Notes', 'Ann Lee', apart, together)])).toBe('');
  // Here both parts of the message are due: another wording was searched, and the one section left
  // has only some of its words.
  const notes = { ...book('Notes', 'Ann Lee', apart), meant: 'stout heart' };
  expect(whatWasFound([notes])).toBe(
    'Searched for “stout heart”. None of these chapters has all of the words.',
  );
});

test('a person is counted for what he wrote, not for the books that he shares', async () => {
  const person = (name: string, ...wrote: string[]) => ({
    name,
    id: name,
    wrote: wrote.map((id) => ({ id })),
  });
  // Both people wrote the shared book, so the count has to come from who signed each section. The
  // ids match the titles that `book` uses as ids.
  const people = [person('Ann Lee', 'The Fathers'), person('Al Ames', 'The Fathers', 'Sermons')];
  vi.spyOn(peopleIndex, 'loadPeopleIndex').mockResolvedValue({
    people,
  } as unknown as peopleIndex.LoadedPeopleIndex);
  // Two sections fall to the default author and one to the author of the book. The unsigned fourth
  // counts for neither, though the book itself names an author.
  const fathers = [section('a'), section('b'), section('c', [], 'Al Ames'), section('d', [], '')];
  const found = [book('The Fathers', 'Al Ames', ...fathers)];
  expect(await peopleForBooks(found)).toMatchObject([
    { name: 'Ann Lee', passages: 2 },
    { name: 'Al Ames', passages: 1 },
  ]);
});

test('an excerpt becomes evidence with its source, and its signs stay text', async () => {
  const hit = { ...book('Notes', 'Ann Lee'), bookYear: 1850 };
  expect(await appendResearchEvidence(hit, section('1 < 2 & 3'), 'grace')).toBe(true);
  // Reads the first block of the document, so this test has to run before the others that add
  // evidence.
  const [block] = kvStore.getJSON('qm_writing_doc', { blocks: [] as object[] }).blocks;
  // The HTML has its signs escaped, while the source in the trail is plain text and keeps its
  // brackets.
  expect(block).toMatchObject({
    kind: 'evidence',
    html: '1 &lt; 2 &amp; 3 <i>(Notes, Ann Lee, 1850)</i>',
    trail: { sources: ['Notes, Ann Lee, 1850 — On <Grace>'] },
  });
});

/**
 * An empty string means that the filter is not set.
 */
const NO_FILTERS = { author: '', category: '' };

// Runs only where the text of the debates is present, as it checks real speakers and paragraphs.
test.runIf(hasContent('/data/debates/text/'))(
  'evidence from a debate is signed by who spoke, with his sitting and paragraph',
  async () => {
    vi.stubGlobal('Worker', FakeDebateWorker);
    vi.spyOn(console, 'info').mockImplementation(() => {});
    let added = 0;
    // One query of words and one passage, as the two are looked up in different ways.
    for (const query of ['death of a little child', 'Acts 2:38']) {
      const { books } = await debatesForQuery(query, query, null, NO_FILTERS);
      expect(books.length).toBeGreaterThan(3);
      // Each call that adds something answers true, which counts as 1, so `added` says how many
      // calls wrote evidence.
      for (const found of books)
        for (const section of found.articles)
          added += Number(await appendResearchEvidence(found, section, query));
    }
    const { blocks } = kvStore.getJSON('qm_writing_doc', { blocks: [] as { html: string }[] });
    // Looks at the end of the document alone, so the block that an earlier test left is not held
    // to the form of a debate.
    const signed = blocks
      .slice(-added)
      .map(({ html }) => /<i>\((.*)\)<\/i>$/.exec(html)?.[1] ?? '');
    // Collects the signatures that do not fit, so a failure prints them. The form is speaker,
    // title in quotes, sitting and paragraph number.
    expect(signed.filter((it) => !/^[^,]+, “.+”, .+, ¶\d+$/.test(it))).toEqual([]);
    expect(signed.find((it) => it.includes('Rome or Reason'))).toMatch(/^Robert G. Ingersoll, “/);

    const { books } = await debatesForQuery(
      'free will decree',
      'free will decree',
      null,
      NO_FILTERS,
    );
    const cards = await Promise.all(books.map(withSpeakers));
    const speakers = cards.flatMap(({ articles }) => articles.flatMap(({ shards }) => shards));
    // Again the exceptions are compared with an empty list: each excerpt must have a speaker once
    // `withSpeakers` has run.
    expect(speakers.filter(({ author }) => !author)).toEqual([]);
  },
);

test.runIf(hasContent('/data/debates/text/'))(
  'what the sides of a debate say on a verse stands under the sitting of each, in their order',
  async () => {
    const { books } = await debatesForQuery('Malachi 2:14', '', null, NO_FILTERS);
    // If the debate is not found, the empty default makes the comparison below fail with a
    // readable difference and not with a type error.
    const { articles = [] } =
      books.find(({ bookId }) => bookId === 'debate-deb-pratt-newman') ?? {};
    // Each row is the title of a sitting followed by the speaker of each excerpt in it, so a
    // speaker under the wrong day shows at once.
    const said = articles.map((it) => [it.chapterTitle, ...it.shards.map(({ author }) => author)]);
    expect(said).toEqual([
      ['Day 1, 12 August 1870', 'J. P. Newman'],
      ['Day 3, 14 August 1870', 'Orson Pratt'],
    ]);
  },
);

test('the CSV holds what was found, and its name can be that of a file', () => {
  const sections = {
    ...sectionsWith('idle'),
    people: {
      status: 'done' as const,
      data: [{ id: 'a', name: 'Ann Lee', passages: 1, books: ['Notes'] }],
    },
  };
  // The header row is cut off. Sections that are still idle give no rows, which leaves the one
  // person.
  expect(researchCsvRows('grace', sections).slice(1)).toEqual([
    ['grace', 'People', 'Ann Lee', '', '1 passages in 1 books'],
  ]);
  // A colon and a slash cannot stand in file names everywhere, so both become hyphens.
  expect(researchFileName('Romans 8:28 / 29')).toBe('research-Romans 8-28 - 29.csv');
});

test('excerpts are cited as by who wrote them, not by the author of the chapter around them', async () => {
  const letter = { ...section(''), shards: [{ text: 'Dear Ann', author: 'Bo Ray' }] };
  // The second excerpt has no author of its own and must fall back to the author of the chapter,
  // although the excerpt beside it is signed by someone else.
  const mixed = { ...letter, shards: [...letter.shards, { text: 'So he wrote.' }] };
  const voices = {
    status: 'done' as const,
    data: groupWriters([book('Notes', '', letter, mixed)]),
  };
  const sources = researchCsvRows('grace', { ...sectionsWith('idle'), voices }).map(
    (row) => row[3],
  );
  // One row comes from the first chapter and two from the mixed one, each under its own writer.
  expect(sources.slice(1)).toEqual([
    'Bo Ray, Notes, "On <Grace>".',
    'Bo Ray, Notes, "On <Grace>".',
    'Ann Lee, Notes, "On <Grace>".',
  ]);
  await appendResearchEvidence(book('Notes', ''), mixed, 'grace');
  const { blocks } = kvStore.getJSON('qm_writing_doc', { blocks: [] as { html: string }[] });
  // A section with two writers becomes two blocks, so that neither is cited for the other's words.
  expect(blocks.slice(-2).map(({ html }) => html)).toEqual([
    'Dear Ann <i>(Notes, Bo Ray)</i>',
    'So he wrote. <i>(Notes, Ann Lee)</i>',
  ]);
});

test('the account’s answer is read as text, and a refusal is a failure', async () => {
  const result = { bookId: 7, title: 'Notes', author: 'Ann Lee', year: 1850, category: 'Sermons' };
  // The tags must go, the double space must become one, and the entity must be decoded only once.
  // The image must leave no text behind.
  const blurb = '<b>Grace</b>  &amp;lt;free<img src=x onerror="globalThis.hacked = true">';
  const results = [{ ...result, sectionIdx: 4, sectionTitle: '', blurb }];
  const fetched = vi.fn(async (_: string) => Response.json({ results }));
  vi.stubGlobal('fetch', fetched);
  const search = { author: '', category: '', isPhrase: false, signal: AbortSignal.timeout(9000) };
  const [found] = await searchByAccount('"Romans 8:29"', search);
  // `isPhrase` is false here, so the phrase mode comes from the quotation marks, which are
  // themselves gone from the address.
  expect(fetched.mock.lastCall?.[0]).toMatch(/\?limit=60&mode=phrase&q=Romans%208%3A29$/);
  // A section without a title is named by its place, counted from 1: index 4 becomes "Section 5".
  expect(found?.articles).toEqual([
    { chapterIndex: 4, chapterTitle: 'Section 5', shards: [{ text: 'Grace &lt;free' }] },
  ]);
  // The service still answers with its result, and the filter on the author removes it here.
  expect(await searchByAccount('grace', { ...search, author: 'Bo Ray' })).toEqual([]);
  // Holds for one reply, which is the next request; its status has to appear in the error.
  fetched.mockResolvedValueOnce(new Response('', { status: 500 }));
  await expect(searchByAccount('grace', search)).rejects.toThrow('search 500');
  vi.unstubAllGlobals();
});

test('a passage is looked for by words from the middle of its excerpt', () => {
  // The first and last words are left out, as an excerpt may begin or end in the middle of a word
  // and would then not be found in the text.
  expect(snippetOf('…one two three four five six seven eight nine ten…')).toBe(
    'two three four five six seven eight nine',
  );
  // With too few words the snippet is empty, and `openBook` then looks for the query instead.
  expect(snippetOf('too short')).toBe('');
});

test('“Ask ZA Riv” leads back from a saved answer to the conversation', () => {
  const { state, openSavedAnswer, chooseMode } = createResearchSession();
  const saved = saveAssistantAnswer({ question: 'Who was Ruth?', answer: 'A woman of Moab.' });
  openSavedAnswer(saved?.id ?? '');
  expect(state.get()).toMatchObject({ mode: 'ask', savedAnswer: { id: saved?.id } });
  // The mode is already "ask", so this shows that choosing it again still closes the saved answer.
  chooseMode('ask');
  expect(state.get().savedAnswer).toBeUndefined();
});
