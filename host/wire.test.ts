import { expect, test } from 'vitest';
import { pack, unpack } from '../contract/wire';

test.each<[string, unknown, unknown?]>([
  ['nothing', undefined, null],
  ['a text with a line break', 'Grace\nand truth — χάρις'],
  ['a record', { verses: [{ num: 1, text: 'In the beginning' }], page: null }],
  ['bytes, line breaks among them', { path: '/a\nb', bytes: new Uint8Array([10, 0, 255, 10]) }],
  ['no bytes', { bytes: new Uint8Array() }],
])('%s', (_, value, arrives = value) => {
  expect(unpack(pack(value))).toEqual(arrives);
});

test('a number may be named "bytes"', () => {
  const files = [{ name: 'a.pdf', bytes: 1024 }];
  expect(unpack(pack({ files }))).toEqual({ files });
});
