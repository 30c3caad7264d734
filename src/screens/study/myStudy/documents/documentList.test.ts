/*
 * Checks the search, the categories and the grouping by month on three small documents, mostly
 * without the store. The last test does write to the store, because earlier versions come into
 * being when a document is put over itself.
 */
import { expect, test } from 'vitest';
import { type MyStudyItem, putMyStudyItem } from '@/store/study/myStudy';
import { findDocuments, groupByMonth } from './documentList';

/**
 * The title is also the id, which keeps the expected lists readable. The times have no zone and
 * are read as local ones, so the months come out the same wherever the tests run.
 */
const document = (title: string, createdAt: string, updatedAt: string, tags: string[] = []) =>
  ({
    id: title,
    category: 'notes',
    title,
    body: `On ${title}`,
    tags,
    createdAt,
    updatedAt,
  }) as MyStudyItem;

const DOCUMENTS = [
  document('Hope', '2025-01-10T12:00', '2025-03-05T12:00', ['Advent']),
  document('Faith', '2025-03-01T12:00', '2025-03-09T12:00'),
  document('Love', '2024-12-24T12:00', '2025-01-02T12:00'),
];

// Sorting by title still groups by the date of the last change. Faith, Hope, Love gives March
// first because Faith was changed in March, and the groups stand in the order in which their first
// document comes.
test.each([
  ['changed', ['March 2025: Faith, Hope', 'January 2025: Love']],
  ['created', ['March 2025: Faith', 'January 2025: Hope', 'December 2024: Love']],
  ['title', ['March 2025: Faith, Hope', 'January 2025: Love']],
] as const)('sorted by "%s", under their months', (sort, expected) => {
  const groups = groupByMonth(DOCUMENTS, sort);
  expect(groups.map((it) => `${it.month}: ${it.items.map(({ id }) => id).join(', ')}`)).toEqual(
    expected,
  );
});

test('a sermon is found by its text and its day', () => {
  // The braces around a word must not hinder the search for "he arose". The passage is found under
  // another short name of the book and by a range, 15:18-24, that has verse 20 in it.
  const sermonData = { textPassage: 'Luke 15:20 — And he {arose}', sermonDate: '2027-01-03' };
  const sermon = { ...document('The Father', '', ''), sermonData };
  for (const search of ['luke 15:20', 'Lk. 15:18-24', 'he arose', 'january 3', 'Jan 3'])
    expect(findDocuments([...DOCUMENTS, sermon], null, search)).toEqual([sermon]);
});

// Blank words find all three. Case and a space at the end make no difference, a tag counts like
// the text, and "love hate" finds nothing because both words are needed.
test.each([
  ['  ', 3],
  ['ADVENT', 1],
  ['on love', 1],
  ['on love ', 1],
  ['love hate', 0],
])('a search for "%s"', (search, count) => {
  expect(findDocuments(DOCUMENTS, null, search)).toHaveLength(count);
});

test('a class of the Curriculum Studio is found among the Bible classes too', () => {
  const studied = { category: 'curriculum' as const, curriculumType: 'standardBibleClass' };
  const saved = { ...document('Ruth', '', ''), ...studied };
  for (const category of ['bibleclass', 'curriculum'])
    expect(findDocuments([...DOCUMENTS, saved], category, '')).toEqual([saved]);
});

test('a document is found by words that only one of its earlier versions has', () => {
  const first = document('Faith', '2025-03-01T12:00', '2025-03-09T12:00');
  const fields = [
    { body: 'The “vine”, and its\nnoble branches' },
    { body: 'The brazen serpent' },
    { body: 'Manna' },
  ];
  // Each put writes over the one before, so the first two texts are left as earlier versions and
  // "Manna" is the present one.
  for (const changes of fields) putMyStudyItem({ ...first, ...changes });
  const found = (search: string) => findDocuments([{ ...first, ...fields[2] }], null, search);
  for (const search of ['vine', 'noble', 'faith serpent']) expect(found(search)).toHaveLength(1);
  // The words must stand together in one version, so "vine" and "serpent" from two of them do not
  // count. The other two would be found if the stored JSON were searched as it is: "body" is a
  // field name, and an escaped line break before "noble" would read as "nnoble".
  for (const search of ['vine serpent', 'body', 'nnoble']) expect(found(search)).toEqual([]);
});
