/*
 * Drives the collection through its own methods and checks the stored items, the plain text and
 * how often a listener is told. The tests share one store, so localStorage is cleared before each.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { kvStore } from '../kvStore';
import { type StudyResult, studyCollection } from './studyCollection';

const hope = { id: 'n1', kind: 'note', source: 'note', title: 'Hope', snippet: 'is sure' };
const add = (result: Partial<StudyResult>) => studyCollection.addItem(result as StudyResult);

beforeEach(() => localStorage.clear());

test('a result is taken once, and written out with the others', () => {
  const changed = vi.fn();
  const stop = studyCollection.subscribe(changed);
  add(hope);
  add(hope);
  expect(changed).toHaveBeenCalledTimes(1);
  // Has the id of the first result, but its missing kind becomes "result", and a duplicate must
  // match in both id and kind. Its title falls back to the ref.
  add({ id: 'n1', ref: 'John 3:16' });
  add({ title: 'no id' });
  stop();
  expect(studyCollection.toPlainText()).toBe('1. Hope (note)\n   is sure\n2. John 3:16');

  studyCollection.removeItem(studyCollection.getItems()[0]?.id ?? '');
  expect(studyCollection.getItems()).toMatchObject([{ sourceId: 'n1', kind: 'result', nav: null }]);
  studyCollection.clearCollection();
  expect([studyCollection.toPlainText(), studyCollection.getCollection().updatedAt]).toEqual([
    '',
    expect.any(String),
  ]);
});

test.each(['{"items":', '{"items":3}', '[]'])('%s counts as an empty collection', (text) => {
  kvStore.setItem(studyCollection.KEY, text);
  expect(studyCollection.getCollection()).toEqual({ items: [], updatedAt: null });
});
