/*
 * Checks how withEdit joins three states of the same fields: what was typed, what they read when
 * the typing began, and what the record holds now. The key matters only for the merge rule that it
 * brings.
 */
import { expect, test } from 'vitest';
import { withEdit } from './edits';

const KEY = 'quillmeridian_illustrations';
const record = { id: 'a', title: 'Ship', content: 'The ship sailed.', tags: ['sea'], stars: 1 };

test('only what was typed is written over the record as it stands', () => {
  const edit = { typed: { title: 'Anchor' }, read: { title: 'Boat' } };
  const now = { ...record, title: 'Boat', content: 'New words.' };
  expect(withEdit(KEY, now, edit)).toEqual({ ...now, title: 'Anchor' });
});

test('a field that was written elsewhere since the typing began has the words of both', () => {
  const read = { title: 'Ship', content: 'The ship sailed.', tags: ['sea'] };
  const typed = { title: 'Sail', content: 'The ship sailed. It sank.', tags: ['sea', 'storm'] };
  // All three fields differ here from what was read, so none can simply be overwritten.
  const now = { ...record, title: 'Anchor', content: 'Paul said: The ship sailed.', tags: ['sky'] };
  const written = withEdit(KEY, now, { typed, read });
  expect(written.title).toBe('Anchor / Sail');
  for (const sentence of ['Paul said:', 'The ship sailed.', 'It sank.'])
    expect(written.content).toContain(sentence);
  // 'sea' was read and typed, but has been taken out of the record since, so it stays out; the tag
  // that each side added is kept.
  expect(written.tags.sort()).toEqual(['sky', 'storm']);
});

test('a field can be emptied, unless somebody has written in it meanwhile', () => {
  const edit = { typed: { content: '' }, read: { content: 'The ship sailed.' } };
  expect(withEdit(KEY, record, edit).content).toBe('');
  const now = { ...record, content: 'The ship sailed. It sank.' };
  expect(withEdit(KEY, now, edit).content).toContain('It sank.');
});
