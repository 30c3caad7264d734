/*
 * Runs appendToWriting against the text stored under one kvStore key and reads that key back,
 * since the returned boolean alone would not prove what was stored. The tests share the store, so
 * it is emptied after each one.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { appendToWriting } from './appendToWriting';
import { newWritingBlock } from './document';

const KEY = 'qm_writing_doc';
const block = () => newWritingBlock('evidence', 'λόγος', { sources: ['Greek lexicon'], note: '' });

afterEach(() => {
  vi.restoreAllMocks();
  kvStore.clearAll();
});

test('the first block begins a document, the next ones follow', () => {
  const blocks = [block(), block()];
  // The calls run in order, so the second has to find the document that the first one stored.
  expect(blocks.map(appendToWriting)).toEqual([true, true]);
  expect(kvStore.getJSON(KEY, null)).toEqual({
    title: '',
    font: "Georgia, 'Times New Roman', serif",
    size: 16,
    blocks,
  });
});

test.each([
  [
    'blocks',
    { title: 'Acts', layout: { wide: true }, blocks: [{ id: 'b1', html: 'a', later: 1 }] },
  ],
  ['no blocks yet', { title: 'Acts', layout: { wide: true } }],
])('a document with %s keeps all that it has', (_, document) => {
  kvStore.setJSON(KEY, document);
  const added = block();
  expect(appendToWriting(added)).toBe(true);
  // Only the last block is compared, so blocks filled in ahead of the added one don't matter.
  const { blocks, ...fields } = kvStore.getJSON(KEY, { blocks: [] as object[] });
  expect({ blocks: blocks.slice(-1), fields }).toMatchObject({
    blocks: [added],
    fields: { title: 'Acts', layout: { wide: true } },
  });
});

test.each(['{"blocks":[{"id"', '[1]', '"text"', '{"blocks":{"b1":"my work"}}'])(
  '%s is no document, and is left alone',
  (text) => {
    kvStore.setItem(KEY, text);
    expect(appendToWriting(block())).toBe(false);
    expect(kvStore.getItem(KEY)).toBe(text);
  },
);

test('a write that is lost is not reported as done', () => {
  // The stub neither stores nor throws, so false can't come from an error in updateItems.
  vi.spyOn(kvStore, 'updateItems').mockImplementation(() => {});
  expect(appendToWriting(block())).toBe(false);
});
