/*
 * Checks the search over all debates and inside one, from the query to the paragraph that the
 * reader opens. Catalogue, verse index and fetched files are replaced by one shared object, which
 * each test fills before it searches. That object also logs the paths read, which shows when a
 * text was needed at all. Since texts are kept between searches, tests use debate ids of their own
 * or build on earlier steps.
 */
import type { Debate, DebateText, DebateVerseIndex } from '@contract/debates';
import { asPrinted } from '@core/printed';
import { expect, test, vi } from 'vitest';
import { loadDebate } from './loadDebate';
import { debateSearchItems, searchDebates, searchInDebate } from './searchDebates';

/**
 * Hoisted because vi.mock factories are moved above the imports and need it there. The mocks read
 * its fields at each call, so a test can simply assign new ones.
 */
const content = vi.hoisted(() => ({
  catalog: [] as Debate[],
  texts: {} as Record<string, DebateText>,
  verses: {} as DebateVerseIndex,
  read: [] as string[],
}));
vi.mock('./debateData', () => ({ debateCatalog: () => content.catalog }));
vi.mock('./ofVerse/debateVerseIndex', () => ({ loadDebateVerseBook: async () => content.verses }));
vi.mock('@/store/content', () => ({
  contentUrl: (path: string) => path,
  // An unlisted path gives null, which stands for a file that can't be had.
  fetchJsonOrNull: async (path: string) => {
    content.read.push(path);
    return content.texts[path] ?? null;
  },
}));

const text = (id: string) => `/data/debates/text/${id}.json`;
/**
 * The default contentKind makes loadDebate fetch a text; without one, the record alone counts as
 * loaded.
 */
const debate = (id: string, fields: Partial<Debate> = {}): Debate => ({
  id,
  title: id.toUpperCase(),
  contentKind: 'letters',
  ...fields,
});

test.each([
  ['Lydia household', 'Lydia and her houshold were baptized'],
  ['household of Lydia', 'the houshold of Lydia'],
  ['she believed', 'shee saide that she beleeued it'],
  ['ancient sin', 'an antient sinne'],
])('%s is found in a print that spells it otherwise', async (query, printed) => {
  // The query doubles as the id, which gives each case a text path of its own.
  content.catalog = [debate(query)];
  const items = [{ text: asPrinted(printed) }];
  content.texts = { [text(query)]: { letters: [{ content: items }] } };
  expect(await searchDebates(query)).toHaveLength(1);
  expect(await searchInDebate(debate(query), query)).toHaveLength(1);
});

test('debates are found by their record or their text, the best first', async () => {
  // Here b matches by its record, c has no text to fetch, and the text of e can't be had. In d the
  // name is split over two paragraphs, which must not be joined into a match.
  content.catalog = [
    debate('a'),
    debate('b', { participants: ['Peter Gunning', 'Henry Denne'] }),
    debate('c', { contentKind: undefined }),
    debate('d'),
    debate('e'),
  ];
  content.texts = {
    [text('a')]: { letters: [{ content: [{ text: asPrinted('Mr. DENNE says the Lord’s day') }] }] },
    [text('d')]: {
      letters: [{ content: [{ text: asPrinted('Mr. Den') }, { text: asPrinted('ne') }] }],
    },
  };
  const found = async (query: string) => (await searchDebates(query)).map(({ id }) => id);
  expect(await found('denne')).toEqual(['b', 'a']);
  // A match in the record is enough, so the text isn't read.
  expect(content.read).not.toContain(text('b'));
  expect(await found(' denne')).toEqual(['b', 'a']);
  // A space typed after the word matters: now only the match in the text is left.
  expect(await found('denne ')).toEqual(['a']);
  expect(await found('Denne vs. Gunning')).toEqual(['b']);
  expect(await found("the Lord's day")).toEqual(['a']);
  expect(await found('“the lords day”')).toEqual(['a']);
  expect(await found('day Denne')).toEqual(['a']);
  // One word is in the record of b, the other in the text of a; a query isn't put together from
  // two debates.
  expect(await found('Gunning says')).toEqual([]);
  // A match has to begin where a word begins.
  expect(await found('enne')).toEqual([]);
  expect(content.read.filter((path) => path === text('a'))).toHaveLength(1);
  const usage = { cites: [[43, 2, 37, 39, 0, 0, 0, 0, 12]], speakers: ['Ives'] };
  const inSermon = { cites: [], speakers: [], beside: [[43, 2, 38, 0, 1, 0, -1, 0, 12]] };
  // Added only now, so the searches above ran without these files. One lists its reference under
  // cites, the other under beside, and both count.
  Object.assign(content.texts, {
    '/data/debates/scripture-usage/b.json': inSermon,
    '/data/debates/scripture-usage/d.json': usage,
  });
  expect(await found('Acts 2:38')).toEqual(['b', 'd']);
  // Null for two reasons: x isn't in the catalogue, and e is, but has no text.
  expect(await loadDebate('x')).toBe(null);
  expect(await loadDebate('e')).toBe(null);
});

test('a verse is found also where a debater gives its words and not its place', async () => {
  const printed = asPrinted('Would God that all were prophets!');
  content.catalog = [debate('m')];
  content.texts = {
    [text('m')]: { letters: [{ content: [{ text: asPrinted(`Moses said, ${printed}`) }] }] },
  };
  const sides = [{ name: 'Coppin', position: '', printed }];
  // The printed words link the verse to the paragraph, which names no reference itself.
  content.verses = { 'Numbers 11:29': [{ debateId: 'm', debateTitle: 'M', sides }] };
  expect(await searchDebates('Numbers 11:29')).toHaveLength(1);
  // The range includes verse 29, and the hit starts after "Moses said, ", which is 12 characters
  // long.
  expect(await searchInDebate(debate('m'), 'Num. 11:26-29')).toMatchObject([{ start: 12 }]);
  expect(await searchDebates('Numbers 11:30')).toEqual([]);
});

test('a hit knows its paragraph in the reader, which leaves some out and adds headings', async () => {
  // Already marked as loaded and passed in directly, so the test needs no catalogue.
  const loaded = {
    ...debate('a'),
    _loaded: true,
    sessions: [
      {
        day: 2,
        speeches: [
          { heading: 'The question' },
          {
            speaker: 'Ives',
            paragraphs: [
              asPrinted('-- 3 of 9 --'),
              asPrinted('The Sabbath <scripture ref="x">day'),
            ],
          },
        ],
      },
      {
        day: 3,
        content: [{ text: asPrinted('Shown') }],
        speeches: [{ paragraphs: [asPrinted('Hidden sabbath')] }],
      },
    ],
  };
  const places = debateSearchItems(loaded).map(({ text, ref, sessionIndex, paragraphIndex }) =>
    [text, ref, sessionIndex, paragraphIndex].join('|'),
  );
  // The heading takes index 0 and the "-- 3 of 9 --" line none, so the Sabbath paragraph is 1. Day
  // 3 has both content and speeches: the speech is still searchable, but has no paragraph index,
  // which join() shows as an empty end.
  expect(places).toEqual([
    'The question|2|0|0',
    'The Sabbath day|2|0|1',
    'Hidden sabbath|3|1|',
    'Shown|3|1|0',
  ]);
  const [hit] = await searchInDebate(loaded, 'sabbath');
  expect(hit).toMatchObject({
    speaker: 'Ives',
    type: 'session',
    sessionIndex: 0,
    paragraphIndex: 1,
  });
});
