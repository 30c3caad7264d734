/*
 * Checks that a format written into a note can be read back, and that the rest of the text
 * survives. The cases go from a plain body to the front matter of other programs, and on to prose
 * between two rules.
 */
import { expect, test } from 'vitest';
import {
  DEFAULT_NOTE_FORMAT,
  FRONT_MATTER,
  parseNoteFormat,
  serializeNoteFormat,
} from './noteFormat';
import { findNoteTags } from './noteLinks';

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

// A blank before the first rule, a missing qm_format or a missing end each leave the whole text as
// body.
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

// A field that can't be read takes its default: "18px" is no number, and an empty fontFamily must
// not swallow the line below.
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
  'tags: [a]\ntheme: dark\n',
  'theme: gaia\nalign: center\ntags:\n- a\n',
  '  # by hand\n\n"date created": today\n"tags": a\n',
  '📅 date: 2024-03-05\ntags: a\n',
  'Date (approx.), from: 1850\ntags: a\n',
  '  sermon:\n    tags: b\n  tags:\n  - a\n  theme: dark\n',
])('a format stands in the block of another program, and takes nothing out of it: %j', (lines) => {
  for (const end of ['---', '...']) {
    const body = `---\n${lines}${end}\n\nHello`;
    const format = { ...DEFAULT_NOTE_FORMAT, fontSize: 20 };
    const text = serializeNoteFormat(format, body);
    expect(parseNoteFormat(text)).toEqual({ format, body });
    expect(FRONT_MATTER.exec(text)?.[1]).toMatch(/^ *qm_format:\n(?: +\w+: .*\n){5}/);
    expect(FRONT_MATTER.exec(text)?.[1]?.endsWith(lines)).toBe(true);
    // In the last sample "tags: b" stands deeper than the first key of the block, so it belongs to
    // "sermon" and is no tag of the note.
    expect(findNoteTags(text).map(({ tag }) => tag)).toEqual(['a']);
  }
});

// An empty block closed by "---" looks just like what is left of our own once the format is taken
// out, so it isn't read back. With "..." it stays. The other three hold prose between rules, and
// the format gets a new block above them.
test.each([
  ['---\n---\nHello', 'Hello'],
  ['---\n\n...\nHello', '---\n\n...\nHello'],
  ['---\n\nA rule above\n\n---\nand below', '---\n\nA rule above\n\n---\nand below'],
  ['---\nText: John 1:17\n\nThe law\n---\n#a', '---\nText: John 1:17\n\nThe law\n---\n#a'],
  ['---\n# Grace\n---\nJohn 1:17', '---\n# Grace\n---\nJohn 1:17'],
])('%j has one block with its format', (body, read) => {
  const format = { ...DEFAULT_NOTE_FORMAT, fontSize: 20 };
  const text = serializeNoteFormat(format, body);
  expect(parseNoteFormat(text)).toEqual({ format, body: read });
  expect(text.replace(FRONT_MATTER, '')).toBe(body.replace(FRONT_MATTER, ''));
});
