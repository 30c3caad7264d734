import { expect, test } from 'vitest';
import { rowsToCsv } from './csv';

test('cells with commas, quotes, line breaks or outer blanks are quoted', () => {
  const rows = [
    ['plain', 12, ''],
    ['a, b', 'He said "go"', 'two\nlines', ' λόγος'],
  ];
  expect(rowsToCsv(rows)).toBe('plain,12,\r\n"a, b","He said ""go""","two\nlines"," λόγος"\r\n');
});
