/*
 * Checks the way from raw stored records to the list of saved items, its search and its order. The
 * tests of the stores write records first, run the collectors in one go through collectAll and
 * compare only the fields that matter. Note files, the times in ids, and the search itself are
 * tested on values made in the test. All tests share one kvStore, so it has to be emptied before
 * each of them.
 */
import type { SavedItem } from '@contract/savedItem';
import { beforeEach, expect, test } from 'vitest';
import { setOpenableScreens } from '@/kit/openable';
import { discardWork, keepWork } from '@/shared/documents/unsavedWork';
import { versionsToShow } from '@/shared/documents/versions';
import { kvStore } from '@/store/kvStore';
import { putMyStudyItem } from '@/store/study/myStudy';
import { runGeneratorSync } from '@/utils/slices';
import { idTime, libraryCollectors, noteFileItems, quickCollectors } from './collectors';
import { collect } from './collectSavedItems';
import { findItems, sortItems } from './findItems';

const TIME = '2025-03-05T10:00:00.000Z';
/**
 * The same moment in milliseconds, 1741168800000. The id of the custom memorization list below
 * spells out this number, and its expected time comes from there.
 */
const AT = Date.parse(TIME);

// Records left from one row would turn up as further items in the next, where exactly one is
// expected. All screens count as openable, so that no result depends on which ones are available.
beforeEach(() => {
  kvStore.clearAll();
  setOpenableScreens(() => true);
});

/**
 * These stores keep each record under a key of its own and the ids in a separate list. The table
 * leads from the prefix of a record's key to the key of that list, which a test has to write as
 * well.
 */
const ID_LISTS: Record<string, string> = {
  'quillmeridian_my_study:': 'quillmeridian_my_study_ids',
  'qm_morph_saved:': 'qm_morph_saved_ids',
  'qm_study_sheet:': 'qm_study_sheets',
  'qm_study_workflow:': 'qm_study_workflows',
};

/**
 * Runs the sliced generator to its end without pauses. The note files are not among these
 * collectors, as their items are made from texts that are passed in.
 */
function collectAll(): SavedItem[] {
  return runGeneratorSync(collect({ ...quickCollectors, ...libraryCollectors }));
}

/**
 * Words are counted from 0 and the last one is included: 2 to 5 is expected as "words 3–6", and an
 * end of 1,000,000 as the whole verse.
 */
const anchor = (startWord: number, endWord: number) => ({ verseNum: 16, startWord, endWord });
const place = { book: 'John', chapter: 3, verse: 16 };
const inBible = { module: 'BIBLE TEXTS', data: place };

// Each row has a key, what is stored there and the part of the item that must come out. Several
// rows also hold something that must give no item, such as an empty object, a null or a verse
// without points. Indexes from 0 are shown from 1, so sectionIdx 3 reads "Section 4". Points 10
// and 2 are expected in the order of their numbers, and the colour mauve as yellow. A document in
// the category notes counts as a workflow worksheet by its tag.
test.each<[key: string, stored: unknown, item: Partial<SavedItem>]>([
  [
    'quillmeridian_my_study:a',
    {
      id: 'a',
      category: 'notes',
      title: 'Romans',
      body: 'All',
      tags: ['workflow'],
      updatedAt: TIME,
    },
    { id: 'ms:a', module: 'workflows', kind: 'Workflow worksheet', updatedAt: AT },
  ],
  [
    'quillmeridian_illustrations',
    [{ id: 'i', title: 'Salt', content: 'It **keeps**', createdAt: TIME }],
    {
      id: 'illustration:i',
      title: 'Salt',
      updatedAt: AT,
      open: { module: 'SERMON CREATOR', data: { findIllustration: 'Salt' } },
    },
  ],
  [
    'qm_study_workflow:w',
    {
      id: 'w',
      name: 'My way',
      description: 'For Saturdays',
      phases: [{ title: 'Read', steps: [{ title: 'Aloud' }] }],
      updatedAt: TIME,
    },
    {
      id: 'workflow:w',
      module: 'workflows',
      snippet: 'For Saturdays — 1 step',
      open: { module: 'STUDY WORKFLOWS', data: { openWorkflowId: 'w' } },
    },
  ],
  [
    'quillmeridian_my_study:c',
    {
      id: 'c',
      category: 'curriculum',
      curriculumType: 'quarterlyClass',
      body: '{"type":"quarterlyClass","ageGroup":"teen","description":"Acts","lessons":[{"id":"lesson1","title":"Pentecost","n":1}]}',
    },
    {
      snippet: 'Acts Pentecost',
      open: { module: 'CURRICULUM_STUDIO', data: { openCurriculumId: 'c' } },
    },
  ],
  [
    'quillmeridian_my_study:q',
    { id: 'q', category: 'qmbot', answer: 'Because.' },
    {
      title: 'ZA Riv answer',
      snippet: 'Because.',
      open: { module: 'RESEARCH', data: { qmbotSavedId: 'q' } },
    },
  ],
  [
    'quillmeridian_my_study:w',
    { id: 'w', category: 'wordstudy', word: { strong: 'H430' }, tab: { panes: [] } },
    {
      title: 'H430',
      open: {
        module: 'WORD STUDY',
        data: { strong: 'H430', lang: 'hebrew', _alwaysNew: true, panes: { word: [] } },
      },
    },
  ],
  [
    'quillmeridian_my_study:c',
    { id: 'c', category: 'curriculum', title: 'Acts', curriculumType: 'lesson' },
    { open: { module: 'CURRICULUM_STUDIO', data: { openCurriculumId: 'c' } } },
  ],
  [
    'qm_margin_notes',
    { 'John:3': [{ id: 'm1', verse: 16, text: 'So <b>loved</b>', updatedAt: TIME }] },
    {
      id: 'margin:John:3:m1',
      title: 'John 3:16',
      snippet: 'So loved',
      open: { module: 'BIBLE TEXTS', data: { ...place, openMarginNote: 'm1' } },
    },
  ],
  [
    'qm_library_notes',
    { '12::2::5': [{ id: 'n1', text: 'Yes', created: AT }] },
    { id: 'libnote:12::2::5:n1', title: '12  §3', updatedAt: AT },
  ],
  [
    'qm_dialectical_notes',
    { 'Acts 2:38': [{ id: 'd1', text: 'For', created: AT }] },
    { id: 'dnote:Acts 2:38:d1', kind: 'Debate note', ref: 'Acts 2:38' },
  ],
  [
    'qm_verse_points',
    { 'John:3:16': { 10: 'last', 2: 'first' }, 'John:3': { 1: 'x' }, 'John:3:17': {} },
    { title: 'John 3:16 — 2 points', snippet: '2. first; 10. last', open: inBible } as SavedItem,
  ],
  [
    'qm_highlights',
    {
      scopes: {
        'bible:John:3': [{ id: 'h1', anchor: anchor(2, 5), color: 'mauve', createdAt: TIME }],
      },
    },
    { snippet: 'Yellow highlight, words 3–6', open: inBible } as SavedItem,
  ],
  [
    'qm_highlights',
    {
      scopes: { 'bible:kjv:John:3': [{ id: 'h1', anchor: anchor(0, 1_000_000), color: 'green' }] },
    },
    { snippet: 'Green highlight, whole verse', updatedAt: 0 },
  ],
  [
    'qm_bible_ink',
    {
      'John|3': {
        16: [
          { id: 'k0kqscdef', t: 's' },
          { id: 'k', t: 'i' },
        ],
      },
    },
    { title: 'John 3:16 (KJV)', snippet: 'Drawn on the verse: 1 stroke, 1 icon' },
  ],
  [
    'qm_library_bookmarks',
    { 12: [{ id: 'b1', sectionIdx: 3, paraIdx: 0, createdAt: TIME }] },
    { title: '12', snippet: 'Section 4', updatedAt: AT },
  ],
  [
    'qm_morph_saved:s1',
    { id: 's1', title: 'Aorists', savedAt: TIME, g: { lang: 'greek-nt', start: 'form' } },
    { snippet: 'Greek NT · a form or kind of word', updatedAt: AT },
  ],
  [
    'qm_study_sheet:sh_1',
    { id: 'sh_1', title: '', items: [{}], updated: TIME },
    { title: 'Untitled sheet', snippet: '1 item' },
  ],
  [
    'quillmeridian_memorization_custom_lists',
    { 'custom-1741168800000': { title: 'Hope', verses: [{ ref: 'Rom 5:5' }, null] } },
    { snippet: 'Rom 5:5', updatedAt: AT },
  ],
  [
    'qm_custom_timelines',
    [{ id: 'ct_1400000000000', description: 'From Acts', entries: [{ id: `ce_${AT}` }] }],
    {
      id: 'tl:ct_1400000000000',
      title: 'Untitled Timeline',
      snippet: 'From Acts — 1 entry',
      updatedAt: AT,
      open: { module: 'TIMELINE', data: { openTimelineId: 'ct_1400000000000' } },
    },
  ],
  [
    'qm_reading_plans',
    { plans: [{ id: 'p', title: 'Gospels', divisions: [{ done: true }, {}], updatedAt: TIME }] },
    { title: 'Gospels', snippet: '1 of 2 readings done', updatedAt: AT },
  ],
  [
    'qm_timeline_event_edits',
    { exodus: { userNotes: 'For the spring class' }, flood: {} },
    { title: 'Notes on an event', snippet: 'For the spring class' },
  ],
  [
    'qm_annotations',
    {
      scopes: {
        'bible:John:3': [{ id: 'a', type: 'box', anchor: anchor(2, 3), phrase: 'so loved' }, {}],
      },
    },
    { title: 'John 3:16', snippet: 'Box · so loved', open: inBible } as SavedItem,
  ],
  [
    'qm.sermonPlanner',
    { entries: { '2027-01-10': { topic: 'The Guest', text: 'Luke 5', notes: '1. He came' } } },
    {
      title: 'The Guest',
      snippet: 'Sunday, January 10, 2027 · Luke 5 · 1. He came',
      open: { module: 'SERMON CREATOR', data: { openPlanDay: '2027-01-10' } },
    },
  ],
  [
    'qm.notes.John 3:16.stage2',
    'So loved',
    { title: 'John 3:16', open: { module: 'VERSE STUDY', data: { verseRef: 'John 3:16' } } },
  ],
  [
    'qm_library_tags',
    { 12: [{ id: 't', tag: 'grace', quote: 'By grace', sectionIdx: 3, paraIdx: 1 }] },
    { title: '#grace', open: { module: 'LIBRARY', data: { openBookId: '12', sectionIdx: 3 } } },
  ] as never,
  [
    'qm_study_collection',
    { items: [{ id: 'c', title: 'John 3', snippet: 'So loved', addedAt: TIME }] },
    { title: 'John 3', updatedAt: AT, open: { module: 'STUDY MATERIAL' } },
  ],
])('%s holds an item', (key, stored, item) => {
  kvStore.setJSON(key, stored);
  // Splits behind the colon, so that the prefix keeps it: "qm_morph_saved:s1" gives
  // "qm_morph_saved:" and "s1". A key without a colon gives no id, and then no list of ids is
  // written.
  const [prefix = '', id] = key.split(/(?<=:)/);
  if (id) kvStore.setJSON(ID_LISTS[prefix] ?? '', [id]);
  // The array must match in length too, so a second item would fail the row; fields of the item
  // that the row does not name are ignored.
  expect(collectAll()).toMatchObject([item]);
});

// The morph record without g is left out while the one after it stays. Among the margin notes the
// null is skipped, but a text that is a number and a missing text still give items. The margin
// notes come first although they were stored last, as the order is that of the collectors.
test('one odd record does not hide the others of its store', () => {
  kvStore.setJSON('qm_morph_saved:a', { id: 'a' });
  kvStore.setJSON('qm_morph_saved:b', { id: 'b', g: { lang: 'hebrew-ot' } });
  kvStore.setJSON('qm_morph_saved_ids', ['a', 'b']);
  kvStore.setJSON('qm_margin_notes', { 'John:3': [{ id: 'm', text: 5 }, null, { id: 'n' }] });
  expect(collectAll().map(({ id }) => id)).toEqual([
    'margin:John:3:m',
    'margin:John:3:n',
    'morph:b',
  ]);
});

test('a note file is a note, or the transcript of a sermon', () => {
  const file = { title: 'Sunday', fullPath: '/n/Sunday.md', modified: TIME };
  // The front matter, the heading that repeats the title, the bold marks and the link's address
  // must all be gone from the snippet. The 99 further lines push the last word beyond the point
  // where the snippet is cut.
  const texts = [
    `---\ntags: x\n---\n# Sunday\n## Why\nGod is **love**, [John](bible:1). #grace${'\nMore'.repeat(99)} Zerubbabel`,
    '# S\n*Sermon recorded today*\nBrethren',
  ];
  const notes = texts.map((content) => ({ ...file, content })) as never;
  const items = [...noteFileItems(notes)] as SavedItem[];
  // The name is not in the shortened snippet, so finding it shows that the search reads the whole
  // text. Accents and capitals must make no difference.
  for (const typed of ['zerubbabel', 'Zérubbabel', 'why god'])
    expect(findItems(items, [], typed)).toEqual([items[0]]);
  expect(items).toMatchObject([
    {
      module: 'notes',
      snippet: expect.stringMatching(/^Why God is love, John. #grace More.*…$/),
      updatedAt: AT,
    },
    { module: 'recordings', kind: 'Sermon transcript', snippet: 'Brethren' },
  ]);
});

// A missing id, or one without a number behind its prefix, gives 0, the value of an undated item.
// Ids that begin with k hold the time in base 36, and the letters abc after it must not change the
// result.
test.each([
  ['ct_0000000000001', 'ct_', 1],
  ['custom-from-bible', 'custom-', 0],
  [`k${(1_400_000_000_000).toString(36)}`, 'k', 0],
  [`k${AT.toString(36)}abc`, 'k', AT],
  [undefined, 'k', 0],
])('the time in the id "%s"', (id, prefix, time) => {
  expect(idTime(id, prefix)).toBe(time);
});

test('a search takes its words in any order, and undated items come last', () => {
  const item = (title: string, updatedAt: number, ref?: string) =>
    ({ id: title, module: 'notes', kind: 'Note', snippet: '', title, updatedAt, ref }) as SavedItem;
  const items = [item('B', 0), item('A', 0), item('Love', 5, 'John 3:16'), item('C', 9)];
  // Two spaces, capitals and the reversed order must not matter. Only the ref has these words, so
  // it has to be searched along with the title.
  expect(findItems(items, [], '3  JOHN')).toEqual([items[2]]);
  expect(findItems(items, ['sheets'], '')).toEqual([]);
  // The two items with time 0 follow the dated ones and are ordered by title, so A comes before B
  // although B was given first.
  expect(sortItems(items, 'newest').map(({ title }) => title)).toEqual(['C', 'Love', 'A', 'B']);
});

// The same work is kept three times under one id, and the last time both title and body are empty.
// It must still be found by a word that only the first text had, under the title it had then, with
// that text as the one version to show. Once the work is discarded the search finds nothing.
test('work is found that was never saved, and emptied', () => {
  const work = { id: 'new', category: 'notes' as const, tags: ['workflow'] };
  for (const body of ['The brazen serpent. Manna.', 'Manna.', ''])
    keepWork({ ...work, title: body && 'Exodus', body });
  const [found] = findItems(collectAll(), [], 'serpent');
  expect(found).toMatchObject({ title: 'Exodus', kind: 'Workflow worksheet, not saved' });
  expect(versionsToShow(found?.earlierOf ?? '')).toMatchObject([
    { body: expect.stringContaining('serpent') },
  ]);
  discardWork('new');
  expect(findItems(collectAll(), [], 'serpent')).toEqual([]);
});

// The second text replaces the first under the same id, so the word is only in the earlier
// version. The snippet has to say so before it goes on with the present text.
test('a document is found by what only an earlier version has, and says so', () => {
  const document = { id: 'a', category: 'notes' as const, title: 'Exodus', tags: [] };
  const times = { createdAt: TIME, updatedAt: TIME };
  for (const body of ['The brazen serpent', 'Manna'])
    putMyStudyItem({ ...document, ...times, body });
  const found = findItems(collectAll(), [], 'serpent');
  expect(found).toMatchObject([{ title: 'Exodus', snippet: 'Found in an earlier version. Manna' }]);
});
