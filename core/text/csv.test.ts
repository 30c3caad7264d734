/*
 * Pins the exact text that `rowsToCsv` writes, with its byte order mark and line ends.
 */
import { expect, test } from 'vitest';
import { rowsToCsv } from './csv';

test('cells with commas, quotes, line breaks or outer blanks are quoted', () => {
  const rows = [
    ['plain', 12, ''],
    ['a, b', 'He said "go"', 'two\nlines', ' λόγος'],
  ];
  expect(rowsToCsv(rows)).toBe(
    '\uFEFFplain,12,\r\n"a, b","He said ""go""","two\nlines"," λόγος"\r\n',
  );
});

test('a text that begins like a formula stays a text, and a number a number', () => {
  const rows = [['=HYPERLINK("x")', '+1', '-1', '@SUM(A1)', '\tx', '\r=1', -1, 'a=b']];
  // The apostrophe goes in before the check for quotes: the tab is then no longer outermost and
  // needs none, while a carriage return needs them anywhere.
  expect(rowsToCsv(rows)).toBe(
    `\uFEFF"'=HYPERLINK(""x"")",'+1,'-1,'@SUM(A1),'\tx,"'\r=1",-1,a=b\r\n`,
  );
});
