import { expect, test } from 'vitest';
import {
  DEFAULT_NOTE_FORMAT,
  FRONT_MATTER,
  parseNoteFormat,
  serializeNoteFormat,
} from './noteFormat';

test('a format is written before the body and read back', () => {
  const format = {
    fontFamily: 'SF Mono',
    fontSize: 18,
    lineHeight: 1.5,
    align: 'justify',
    theme: 'sepia',
  };
  const body = 'Hello\n\n---\n\nagain';
  const text = serializeNoteFormat(format, body);
  expect(text).toBe(`---
qm_format:
  fontFamily: SF Mono
  fontSize: 18
  lineHeight: 1.5
  align: justify
  theme: sepia
---
${body}`);
  expect(parseNoteFormat(text)).toEqual({ format, body });
});

test.each([
  'Hello',
  '---\ntitle: Grace\nfontSize: 20\n---\n\nHello',
  ' ---\nqm_format:\n  fontSize: 20\n---\nHello',
  '---\nqm_format:\n  fontSize: 20\nnever closed',
])('%j has no format, and is saved as it was', (text) => {
  const { format, body } = parseNoteFormat(text);
  expect(format).toEqual(DEFAULT_NOTE_FORMAT);
  expect(serializeNoteFormat(format, body)).toBe(text);
});

test.each([
  ['fontSize: 18px', {}],
  ['fontSize : "18" \r', { fontSize: 18 }],
  ["theme: 'ocean'", { theme: 'ocean' }],
  ['fontFamily:\n  align: right', { align: 'right' }],
  ['FontSize: 20', {}],
])('the line %j sets %j', (line, fields) => {
  expect(parseNoteFormat(`---\nqm_format:\n  ${line}\n---\n\nHello`)).toEqual({
    format: { ...DEFAULT_NOTE_FORMAT, ...fields },
    body: 'Hello',
  });
});

test.each([
  '---\ntitle: Grace\ntheme: dark\n---\n\nHello',
  '---\n# by hand\n\n"date created": today\n...\nHello',
])('a format stands in the block that %j has, and takes nothing out of it', (body) => {
  const format = { ...DEFAULT_NOTE_FORMAT, fontSize: 20 };
  const text = serializeNoteFormat(format, body);
  expect(text.replace(/qm_format:\n(?: {2}.*\n)+/, '')).toBe(body);
  expect(parseNoteFormat(text)).toEqual({ format, body });
});

test.each([
  ['---\n---\nHello', 'Hello'],
  ['---\n\n...\nHello', '---\n\n...\nHello'],
  ['---\n\nA rule above\n\n---\nand below', '---\n\nA rule above\n\n---\nand below'],
  ['---\n# Grace\n---\nJohn 1:17', '---\n# Grace\n---\nJohn 1:17'],
])('%j has one block with its format', (body, read) => {
  const format = { ...DEFAULT_NOTE_FORMAT, fontSize: 20 };
  const text = serializeNoteFormat(format, body);
  expect(parseNoteFormat(text)).toEqual({ format, body: read });
  expect(text.replace(FRONT_MATTER, '')).toBe(body.replace(FRONT_MATTER, ''));
});
