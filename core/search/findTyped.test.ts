/*
 * Runs findTyped over one list, where the pass by word families only counts when no item has the
 * text or the place as typed.
 */
import { expect, test } from 'vitest';
import { findTyped } from './findTyped';

const TEXTS = [
  'Jesus the Saviour is born',
  'George Müller’s Orphan Houses',
  'He ploughed a field',
  'On John 3:16',
  'On John 3:15, to 16 men',
  'Psalms 23:1',
  'Rooted in love: Eph. iii. 14-21',
];

// An empty text is part of every item, so the whole list stays. "savior born" finds nothing, since
// the families must stand side by side and "is" comes between.
test.each([
  ['', TEXTS],
  ['ORN', ['Jesus the Saviour is born']],
  ['the savior', ['Jesus the Saviour is born']],
  ['savior born', []],
  ['muller orphans', ['George Müller’s Orphan Houses']],
  ['plowing', ['He ploughed a field']],
  ['jn 3 16', ['On John 3:16']],
  ['Ps 23', ['Psalms 23:1']],
  ['Ephesians', [TEXTS[6]]],
  ['ephesians 3', [TEXTS[6]]],
  ['Eph 3 v 16', [TEXTS[6]]],
  ['love Ephesians 3:20', [TEXTS[6]]],
  ['Ephesians 3:1', []],
  ['faith Ephesians 3', []],
])('"%s" finds %j', (typed, found) => {
  expect(findTyped(TEXTS, typed, (text) => text)).toEqual(found);
});
