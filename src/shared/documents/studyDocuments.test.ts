/*
 * Checks how text is added to a stored document, which documents are offered for it, and that a
 * failed write gives null. Each test starts with an empty `localStorage` and fills it through
 * `saved`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { type MyStudyItem, putMyStudyItem } from '@/store/study/myStudy';
import { appendToStudyDocument, latestStudyDocuments, newStudyDocument } from './studyDocuments';

beforeEach(() => localStorage.clear());

function saved(fields: Partial<MyStudyItem>): string {
  const item = { id: 'a', category: 'notes', title: 'A', body: '', tags: [], createdAt: '' };
  return putMyStudyItem({ ...item, updatedAt: '2026-01-01', ...fields } as MyStudyItem)?.id ?? '';
}

test.each([
  ['Old words.\n\n \n', 'Old words.\n\nNew.'],
  ['', 'New.'],
])('after %j comes one blank line at most', async (body, expected) => {
  const id = saved({ body, tags: ['mine'] });
  expect(await appendToStudyDocument(id, 'New.')).toMatchObject({ body: expected, tags: ['mine'] });
});

test('the eight documents changed last are offered, the newest first', () => {
  // Nine notes against a limit of eight, so `n1`, the oldest, falls out.
  for (let day = 1; day <= 9; day++) saved({ id: `n${day}`, updatedAt: `2026-01-0${day}` });
  saved({ id: 'sermon', category: 'sermon' });
  // Newest of all and in the category of the notes, so only its `curriculumType` keeps it out.
  saved({ id: 'class', curriculumType: 'weeklyCourse', body: '{}', updatedAt: '2026-02-01' });
  expect(latestStudyDocuments('note').map(({ id }) => id)).toEqual(
    [9, 8, 7, 6, 5, 4, 3, 2].map((day) => `n${day}`),
  );
});

test('what is gone or could not be stored is no success', async () => {
  expect(await appendToStudyDocument('gone', 'New.')).toBeNull();
  const id = saved({ body: 'Old' });
  const write = vi.spyOn(kvStore, 'updateItems').mockReturnValue(undefined);
  const results = [
    await appendToStudyDocument(id, 'New.'),
    newStudyDocument('note', { title: 'B', body: 'New.', tags: [] }),
  ];
  // Restored before the assertion, so that a failing one doesn't leave later tests with a store
  // that refuses writes.
  write.mockRestore();
  expect(results).toEqual([null, null]);
});
