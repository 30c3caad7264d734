import { pack, packBody, unpack } from '@contract/wire';
import { expect, test } from 'vitest';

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

test('a number may be named "bytes"', () => {
  const files = [{ name: 'a.pdf', bytes: 1024 }];
  expect(unpack(pack({ files }))).toEqual({ files });
});
