/*
 * Holds the streaming writer and reader against each other and against the standard JSON
 * functions, by collecting what the reader yields and comparing it with a hand-made list of
 * members.
 */
import { expect, test } from 'vitest';
import { type JsonMember, readJsonFile, writeJsonFile } from './jsonFile';

const CONTENT = {
  version: 2,
  app: 'It "quotes", \\ {braces} and [more]',
  none: null,
  empty: [],
  notes: [{ title: 'ὁ λόγος', list: [1, [2, { a: ',' }]] }, 'text', 5],
  records: { 'a:b': '{"x":["}"]}', ['__proto__']: 'own', '"': '\\' },
  bare: {},
};
/**
 * `empty` and `bare` are missing here, since a list or map yields one member per entry and so none
 * when it has none.
 */
const MEMBERS: JsonMember[] = [
  { field: 'version', value: 2 },
  { field: 'app', value: CONTENT.app },
  { field: 'none', value: null },
  ...CONTENT.notes.map((value) => ({ field: 'notes', value })),
  ...Object.entries(CONTENT.records).map(([key, value]) => ({ field: 'records', key, value })),
];

async function read(file: Blob): Promise<JsonMember[]> {
  const members: JsonMember[] = [];
  for await (const member of readJsonFile(file)) members.push(member);
  return members;
}

test('reads back what it writes, and the same object as any other program writes it', async () => {
  const file = await writeJsonFile(CONTENT);
  expect(JSON.parse(await file.text())).toEqual(CONTENT);
  expect(await read(file)).toEqual(MEMBERS);
  expect(await read(new Blob([JSON.stringify(CONTENT, null, 2)]))).toEqual(MEMBERS);
  // An é takes two bytes in UTF-8, so this string fills 6,000,000 bytes and must be joined from
  // many slices of 250,000.
  const long = { text: ['é'.repeat(3_000_000), 'end'] };
  expect((await read(await writeJsonFile(long))).map(({ value }) => value)).toEqual(long.text);
});

// The text cut off after `2` yields the member 1 before it is refused, and `"{"` never opens an
// object because its brace stands in a string.
test.each(['', 'text', '[1, 2]', '{"a": [1, 2', '{"a": 1} {', '{"a": x}', '"{"'])(
  'refuses %s',
  async (text) => {
    await expect(read(new Blob([text]))).rejects.toThrow(SyntaxError);
  },
);
