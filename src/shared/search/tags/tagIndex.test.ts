/*
 * Follows hashtags and people from the stores to entries, filters and counts. beforeAll fills the
 * stores once and the tests share them, so their order matters: the test of the counts rewrites
 * the note with #GRACE, which the tests before it still expect. The tests of names use a small
 * vocabulary of their own. The IndexedDB substitute is imported first, so that it is in place when
 * the store modules load.
 */
import 'fake-indexeddb/auto';
import { beforeAll, expect, test } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { addMarginNote } from '@/store/notes/marginNotes';
import { notesFolderPath, notesStore } from '@/store/notes/notesStore';
import { type MyStudyItem, putMyStudyItem } from '@/store/study/myStudy';
import { type EntryFilter, filterEntries } from './filterEntries';
import { peopleCounts, peopleEntries } from './peopleIndex';
import {
  ambiguousSurnames,
  buildPeopleVocab,
  findPeopleInText,
  splitAuthorField,
} from './peopleNames';
import { allEntries, entriesForTag, tagCounts } from './tagIndex';

/**
 * Filled by beforeAll, so that the test of the counts can overwrite the same note.
 */
let notePath = '';

beforeAll(async () => {
  // The colour looks like a hashtag but sits inside a tag, so it must be gone before hashtags are
  // sought.
  addMarginNote(
    'Romans',
    5,
    20,
    '<font color="#c62828">Grace</font> abounds #Grace and #faith here',
  );
  // The same note is stored under two keys. Only "12::3::4" names a paragraph, so the note must
  // turn up once.
  const paragraphNote = { id: 'p', text: '<p>See #Atonement&nbsp;here</p>', created: 5000 };
  kvStore.setItem(
    'qm_library_notes',
    JSON.stringify({ '12::3::4': [paragraphNote], 12: [paragraphNote] }),
  );
  const tag = {
    id: 't',
    tag: 'law',
    scope: 'chapter',
    bookTitle: 'On Romans',
    sectionIdx: 2,
    createdAt: 1000,
  };
  kvStore.setItem('qm_library_tags', JSON.stringify({ 7: [tag] }));
  // The hashtag lies within lessons that are stored as JSON. The expected snippet is the plain
  // next line, without any of the JSON around it.
  const lesson = { title: 'Nehemiah', content: 'He prays.\n#cupbearer\nThen the king asks.' };
  putMyStudyItem({
    id: 'n',
    category: 'curriculum',
    curriculumType: 'weeklyCourse',
    title: 'The wall',
    body: JSON.stringify({ type: 'weeklyCourse', lessons: [lesson] }),
  } as unknown as MyStudyItem);
  // Without a title the item is shown as "Untitled". Six words follow the hashtag, across a line
  // break, so the snippet is cut after five.
  putMyStudyItem({
    id: 'm',
    category: 'sermon',
    body: '#grace one two three\nfour five six',
  } as MyStudyItem);
  const created = await notesStore.createNote(notesFolderPath(), 'Hope', '', 'Ends in #GRACE');
  notePath = created.ok ? created.note.fullPath : '';
});

test('hashtags come from all five sources, in their order, and colours are none', async () => {
  const entries = await allEntries();
  expect(entries.map(({ source, tag, ref, snippet }) => [source, tag, ref, snippet])).toEqual([
    ['margin', 'Grace', 'Romans 5:20', 'and #faith here'],
    ['margin', 'faith', 'Romans 5:20', 'here'],
    ['library', 'Atonement', 'Note on The Christian Foundation, April 1880', 'here'],
    ['library', 'law', 'On Romans · chapter', ''],
    ['mystudy', 'grace', 'Untitled', 'one two three four five…'],
    ['mystudy', 'cupbearer', 'The wall', 'Then the king asks.'],
    ['note', 'GRACE', 'Hope', ''],
  ]);
  expect(entries[2]?.nav.data).toMatchObject({
    openBookId: '12',
    paraIdx: 4,
    openLibraryNote: 'p',
  });
  // Entry 4 is the "grace" of My Study. Those of the margin note and the note file are switched
  // off, though their spelling would match.
  expect(await entriesForTag('grace', { notes: false, margin: false })).toEqual([entries[4]]);
});

// The number 7 must match the stored "7". The time 5000 lies between 2000 and the start of 1971,
// while the book hashtag's 1000 is too early. "hope" is found in the note's ref, as its snippet is
// empty. The empty text and the null verse set no test.
test.each<[EntryFilter, string]>([
  [{ book: 'romans', chapter: 5, verse: '20', tag: 'FAITH', text: '' }, 'faith'],
  [{ bookId: 7 }, 'law'],
  [{ from: 2000, to: '1971-01-01' }, 'Atonement'],
  [{ text: 'hope', verse: null }, 'GRACE'],
])('%o leaves %s', async (filter, tag) => {
  expect(filterEntries(await allEntries(), filter).map((entry) => entry.tag)).toEqual([tag]);
});

test('counts ignore letter case, and follow a changed note at once', async () => {
  // Grace, grace and GRACE share one key. The margin note comes first, so its spelling is the one
  // shown.
  const sources = { margin: 1, library: 0, mystudy: 1, note: 1 };
  expect((await tagCounts())[0]).toEqual({ tag: 'Grace', count: 3, sources });
  await notesStore.writeNote(notePath, 'Ends in #PEACE');
  // Had the change not dropped the kept counts, this second call would still answer 3.
  expect((await tagCounts())[0]).toMatchObject({ tag: 'Grace', count: 2 });
});

// The editors' mark is removed before splitting. A small "and" does not part two names, but a
// capital "And" does, if it is a whole word: "Andrew" stays in one piece. "X" is too short for a
// name.
test.each([
  ['A. Smith & B. Jones (eds.)', ['A. Smith', 'B. Jones']],
  ['A. Smith and B. Jones', ['A. Smith and B. Jones']],
  ['Andrew Ray, And Jo Bell; X', ['Andrew Ray', 'Jo Bell']],
])('the author field %s', (author, names) => {
  expect(splitAuthorField(author)).toEqual(names);
});

/**
 * "John Smith" replaces "john smith" because it has more capitals. "Jr." is passed over to reach
 * "brown". "Various" and "STEP Bible" are no persons, and "Ann of Cleves" is kept as a full name
 * without a surname.
 */
const vocab = buildPeopleVocab([
  'john smith',
  'John Smith',
  'Jane Smith',
  'Mary Brown Jr.',
  'Various',
  'STEP Bible',
  'Ann of Cleves',
  'Émile John',
]);

test('a vocabulary keeps the best spelling of each name, and its surname', () => {
  expect([...vocab.bySurname.keys()]).toEqual(['smith', 'brown', 'john']);
  expect(ambiguousSurnames(vocab)).toEqual([
    { surname: 'smith', candidates: ['John Smith', 'Jane Smith'] },
  ]);
});

// In "Émile John Smith" two full names overlap on "John"; John Smith stands earlier in the
// vocabulary and wins. "Brown" is an ordinary word too, so alone it needs a capital and a fitting
// neighbour, such as "says" after it or "see" before it. The full "mary brown jr." needs neither.
// The "İ" checks that positions do not shift.
test.each([
  ['Smith wrote that JOHN SMITH was right', 'null 0, John Smith 17'],
  ['Smithson, a goldsmith, of Cleves', ''],
  ['Émile John Smith', 'John Smith 6'],
  ['İ (émile john) and Brown’s', 'Émile John 3, Mary Brown Jr. 19'],
  ['The brown hill. Brown was the grass, and the Brown Bear slept\nBrown too', ''],
  [
    'Brown says so; so (see Brown) does mary brown jr.',
    'Mary Brown Jr. 0, Mary Brown Jr. 23, Mary Brown Jr. 35',
  ],
])('people in "%s"', (text, hits) => {
  expect(
    findPeopleInText(text, vocab)
      .map(({ person, index }) => `${person} ${index}`)
      .join(', '),
  ).toBe(hits);
});

test('a surname that fits two people counts for both', async () => {
  const content = 'As noted by Smith in his preface to the volume of Jane Smith';
  // These files replace those of the notes folder, and without a title or name the path becomes
  // the ref. "Smith" counts for both people and "Jane Smith" for her alone, hence 2 and 1.
  const options = { vocab, noteFiles: [{ fullPath: '/a.md', content }] };
  expect((await peopleEntries(options))[0]).toMatchObject({
    ref: '/a.md',
    snippet: 'noted by Smith in his preface to the',
  });
  expect(await peopleCounts(options)).toEqual([
    { person: 'Jane Smith', count: 2, ambiguousHits: 1, sources: { note: 2 } },
    { person: 'John Smith', count: 1, ambiguousHits: 1, sources: { note: 1 } },
  ]);
});
