/*
 * Checks that files written line by line survive the way back, whole or by single entry.
 */
import { expect, test } from 'vitest';
import { runGeneratorSync } from '../steps';
import { readJsonEntry, readJsonLines, writeJsonLines } from './jsonLines';

test('a file written in lines is JSON, and is read again line by line', () => {
  // Commas, braces and ":{" inside strings, and an empty object, must not be taken for the ends or
  // beginnings of lines' structure.
  const file = {
    count: 2,
    names: ['a,', '}'],
    none: {},
    topics: { 'A:{': { verses: ['1:1:1'], text: 'two\nlines,' }, constructor: [] },
    last: null,
  };
  const text = writeJsonLines(file);
  expect(JSON.parse(text)).toEqual(file);
  expect(runGeneratorSync(readJsonLines(text))).toEqual(file);
  expect(text.split('\n').length).toBeGreaterThan(7);
  for (const [key, entry] of Object.entries(file)) expect(readJsonEntry(text, key)).toEqual(entry);
  expect(readJsonEntry(text, 'topic')).toBeUndefined();
});

test('a damaged file fails', () => {
  // The comma at the line's end is cut off, and the unclosed array then fails to parse.
  expect(() => runGeneratorSync(readJsonLines('{\n"a":{\n"b":[1,\n}\n}'))).toThrow();
});
