/*
 * Runs the memorization lists, their progress marks and the undo of a deletion against the real
 * key-value store, which is emptied before each test. The later tests feed made-up search hits to
 * textOfHits and check which words, reference and place come out.
 */
import type { BibleSearchResult } from '@contract/bibleSearch';
import { OMITTED_VERSE } from '@core/bible/text';
import { beforeEach, expect, test } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { addVerseToMemory, FROM_BIBLE, readMemoryLists } from '@/store/memoryLists';
import { undoable } from '@/store/undoable';
import { byCategory, deleteMemoryList, saveMemoryList, withBuiltIn } from './lists';
import { textOfHits } from './lookUpVerses';
import { countMasteredVerses, memoryProgress, recordMemoryProgress } from './progress';

const verse = { ref: 'John 11:35', text: 'Jesus wept.', version: 'KJV' };

// The void keeps the result from vitest, which would take a returned function for a cleanup.
beforeEach(() => void kvStore.clearAll());

test('a score is added to what other devices have saved meanwhile', () => {
  recordMemoryProgress('prayer', 0, 95);
  const pulled = {
    ...memoryProgress.get(),
    worship_2: { lastScore: 80, attempts: 4, mastered: 0 },
  };
  // Writes past recordMemoryProgress, as a sync would. The next record has to build on this stored
  // value, or worship_2 would be lost.
  kvStore.setJSON(memoryProgress.key, pulled);
  // A later failure replaces lastScore and raises attempts to 2, but mastered stays 1: it counts
  // successes and never falls.
  recordMemoryProgress('prayer', 0, 0);
  // 89 is one below the mark for mastery.
  recordMemoryProgress('prayer', 2, 89);
  expect(memoryProgress.get()).toEqual({
    prayer_0: { lastScore: 0, attempts: 2, mastered: 1 },
    prayer_2: { lastScore: 89, attempts: 1, mastered: 0 },
    worship_2: pulled.worship_2,
  });
  expect(countMasteredVerses(memoryProgress.get(), 'prayer', 5)).toBe(1);
});

test('the list from the Bible starts without old marks when it was deleted', () => {
  addVerseToMemory(verse);
  saveMemoryList('Short verses', [verse]);
  // Both saves may fall in the same millisecond; the second id then moves on by one, so neither
  // list overwrites the other.
  saveMemoryList('Short verses', [verse, verse]);
  const [, short = '', other = ''] = Object.keys(readMemoryLists());
  for (const id of [FROM_BIBLE, short, other]) recordMemoryProgress(id, 0, 100);
  deleteMemoryList(FROM_BIBLE);
  deleteMemoryList(short);
  expect(Object.keys(readMemoryLists())).toEqual([other]);
  expect(readMemoryLists()[other]?.description).toBe('2 verses');
  // Only the list from the Bible loses its marks on deletion, because its fixed id is used again
  // by the next verse added. The other deleted list leaves its mark behind under an id made from
  // the time.
  expect(Object.keys(memoryProgress.get())).toEqual([`${short}_0`, `${other}_0`]);
  expect(byCategory(withBuiltIn(readMemoryLists())).at(-1)?.[0]).toBe('My Lists');
});

test('a deleted list comes back with its verses and marks, and with what was added since', () => {
  addVerseToMemory(verse);
  recordMemoryProgress(FROM_BIBLE, 0, 100);
  const bringBack = undoable(() => deleteMemoryList(FROM_BIBLE));
  // This starts the list anew before the undo, so bringing back has to merge the two versions
  // rather than put the old one over the new.
  addVerseToMemory({ ...verse, ref: 'Luke 17:32' });
  bringBack();
  const refs = readMemoryLists()[FROM_BIBLE]?.verses.map(({ ref }) => ref);
  // Marks are kept by place in the list, so John 11:35 must come first again for its mark to count
  // for the right verse.
  expect([refs, countMasteredVerses(memoryProgress.get(), FROM_BIBLE, 2)]).toEqual([
    ['John 11:35', 'Luke 17:32'],
    1,
  ]);
});

const PSALM = '[A Psalm of David.] The LORD {is} my shepherd; I shall not want.';

test('a verse is learned without the marks of its text and without the title of its psalm', () => {
  const learned = 'The LORD is my shepherd; I shall not want.';
  addVerseToMemory({ ref: 'Psalms 23:1', text: PSALM });
  expect(readMemoryLists()[FROM_BIBLE]?.verses[0]?.text).toBe(learned);
  const found = { ...hit('Psalms', 23, 1), text: PSALM };
  expect(textOfHits('Ps 23:1', [found])?.text).toBe(learned);
  const old = { old: { title: 'Old', verses: [{ ref: 'Ps 23:1', text: PSALM }] } };
  // Stored directly with its markup, so the clean text must come from reading the list, not from
  // adding to it.
  kvStore.setJSON('quillmeridian_memorization_custom_lists', old);
  expect(readMemoryLists().old?.verses[0]?.text).toBe(learned);
  // Brackets that open a verse outside the Psalms are part of its words and stay.
  const bracketed = { ref: 'Acts 8:1', text: '[Saul] was consenting' };
  addVerseToMemory(bracketed);
  expect(readMemoryLists()[FROM_BIBLE]?.verses[0]?.text).toBe(bracketed.text);
});

/**
 * The text is just the verse number, so joined texts show which verses were taken.
 */
const hit = (book: string, chapter: number, verse: number, matchType = 'reference') =>
  ({
    book,
    chapter,
    verse,
    matchType,
    text: `${verse}`,
    reference: `${book} ${chapter}:${verse}`,
  }) as BibleSearchResult;

test.each([
  ['one verse', 'jn 3:16', [hit('John', 3, 16)], 'jn 3:16', 'John 3:16'],
  [
    'a passage',
    'jn 3:16-17',
    [hit('John', 3, 16), hit('John', 3, 17)],
    'John 3:16-17',
    'John 3:16-17',
  ],
  [
    'the beginning of two chapters',
    'John 3:36-4:54',
    [hit('John', 3, 36), hit('John', 4, 1)],
    'John 3:36-4:1',
    'John 3:36-4:1',
  ],
  [
    'two places',
    'John 3:16; Romans 5:17',
    [hit('John', 3, 16), hit('Romans', 5, 17)],
    'John 3:16; Romans 5:17',
    'John 3:16; Romans 5:17',
  ],
  [
    'a gap',
    'John 3:16,18',
    [hit('John', 3, 16), hit('John', 3, 18)],
    'John 3:16,18',
    'John 3:16,18',
  ],
  [
    'a place that is none',
    'Romans 3:99',
    [hit('Luke', 15, 4, 'concordance')],
    undefined,
    undefined,
  ],
  ['a chapter that is none', 'Ruth 5:1', [hit('Ruth', 1, 1, 'concordance')], undefined, undefined],
  [
    'no reference',
    'comforter',
    [hit('John', 14, 16, 'concordance'), hit('John', 14, 26, 'concordance')],
    'comforter',
    'John 14:16',
  ],
])('%s is filled in under the right reference', (_, typed, hits, reference, place) => {
  // The reference is meant for the input field, the place tells where the words stand. They differ
  // for "comforter": the field keeps the typed word while the place is the first hit, John 14:16.
  // A passage ends where the hits end, so John 3:36-4:54 with hits up to 4:1 becomes John
  // 3:36-4:1.
  const found = textOfHits(typed, hits);
  expect([found?.reference, found?.place]).toEqual([reference, place]);
});

test('a passage is learned without the notes on verses that the version lacks', () => {
  const note = { ...hit('Acts', 8, 37), text: `${OMITTED_VERSE} some authorities add: And …)` };
  // The note is left out of the text but still counts as verse 37, so the passage has no gap and
  // keeps its reference.
  const found = textOfHits('Acts 8:36-38', [hit('Acts', 8, 36), note, hit('Acts', 8, 38)]);
  expect(found).toMatchObject({ text: '36 38', reference: 'Acts 8:36-38' });
  // Standing alone, the note is all there is to show, so it is kept.
  expect(textOfHits('Acts 8:37', [note])?.text).toBe(note.text);
});
