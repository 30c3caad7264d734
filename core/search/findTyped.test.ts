import { expect, test } from 'vitest';
import { findTyped } from './findTyped';

const TEXTS = [
  'Jesus the Saviour is born',
  'George Müller’s Orphan Houses',
  'He ploughed a field',
  'On John 3:16',
  'On John 3:15, to 16 men',
  'Psalms 23:1',
];

test.each([
  ['', TEXTS],
  ['ORN', ['Jesus the Saviour is born']],
  ['the savior', ['Jesus the Saviour is born']],
  ['savior born', []],
  ['muller orphans', ['George Müller’s Orphan Houses']],
  ['plowing', ['He ploughed a field']],
  ['jn 3 16', ['On John 3:16']],
  ['Ps 23', ['Psalms 23:1']],
])('"%s" finds %j', (typed, found) => {
  expect(findTyped(TEXTS, typed, (text) => text)).toEqual(found);
});
