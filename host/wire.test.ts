/*
 * Sends values through pack, packBody and packInSteps and expects unpack to give them back. The
 * streamed forms are first collected by a Response, as a receiver would do.
 */
import { contentText, type StoreSnapshot } from '@contract/storeFiles';
import { pack, packBody, packInSteps, unpack } from '@contract/wire';
import { expect, test } from 'vitest';

// The third column is given only where something else arrives than was sent: undefined comes back
// as null.
test.each<[string, unknown, unknown?]>([
  ['nothing', undefined, null],
  ['a text with a line break', 'Grace\nand truth — χάρις'],
  ['a long text', 'χάρις\n'.repeat(20_000)],
  ['a record', { verses: [{ num: 1, text: 'In the beginning' }], page: null }],
  ['bytes, line breaks among them', { path: '/a\nb', bytes: new Uint8Array([10, 0, 255, 10]) }],
  ['no bytes', { bytes: new Uint8Array() }],
])('%s', async (_, value, arrives = value) => {
  expect(unpack(pack(value))).toEqual(arrives);
  const sent = await new Response(packBody(value)).arrayBuffer();
  expect(unpack(new Uint8Array(sent))).toEqual(arrives);
});

test('the texts of the store arrive as they were', () => {
  // The empty text must not turn into a missing one, and the leading byte order mark must survive,
  // though a TextDecoder drops it by default.
  const texts = { 'qm_a.json': '{"a":"χάρις\n"}', 'qm_b.json': '', 'qm_c.json': '\ufeff[1]' };
  const arrived = unpack(pack({ revision: 2, texts, owner: null })) as StoreSnapshot;
  expect(arrived).toMatchObject({ revision: 2, owner: null });
  for (const [file, text] of Object.entries(texts))
    expect(contentText(arrived.texts[file] ?? 'missing')).toBe(text);
  expect(unpack(pack({ revision: 0, texts: {} }))).toEqual({ revision: 0, texts: {} });
});

// The key alone must not mark a value as binary.
test('a number may be named "bytes"', () => {
  const files = [{ name: 'a.pdf', bytes: 1024 }];
  expect(unpack(pack({ files }))).toEqual({ files });
});

test('megabytes of text are packed in steps, and arrive as they were', async () => {
  // Each repeat has 11 UTF-16 units, so the text has 1,100,001. A cut at a fixed length can fall
  // between the two halves of an emoji.
  const text = `.${'😀 "grace"\n'.repeat(100_000)}`;
  const write = {
    changes: [
      { file: 'a', text },
      { file: 'b', text: null },
      { file: 'c', text },
    ],
  };
  const sent = await new Response(await packInSteps(write)).arrayBuffer();
  expect(unpack(new Uint8Array(sent))).toEqual(write);
});
