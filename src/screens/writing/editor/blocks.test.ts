import { expect, test } from 'vitest';
import type { BlockKind } from '@/shared/documents/writing/choices';
import {
  newWritingBlock,
  newWritingDoc,
  type WritingDoc,
} from '@/shared/documents/writing/document';
import { type Display, isUnsupported, joinBlocks, removeBlock, splitBlock } from './blocks';

function docOf(...blocks: [BlockKind, string][]): WritingDoc {
  return { ...newWritingDoc(), blocks: blocks.map(([kind, html]) => newWritingBlock(kind, html)) };
}

const textOf = ({ blocks }: WritingDoc) => blocks.map(({ kind, html }) => `${kind}: ${html}`);

test.each<[Display, BlockKind]>([
  [{ view: 'manuscript', mode: 'write' }, 'paragraph'],
  [{ view: 'manuscript', mode: 'argument' }, 'claim'],
  [{ view: 'slides', mode: 'write' }, 'claim'],
])('a claim that is split in %j goes on in a %s, which is then on view', (display, kind) => {
  const doc = docOf(['claim', 'ab'], ['quote', 'c']);
  const split = splitBlock(doc, doc.blocks[0]?.id ?? '', ['a', 'b'], display);
  expect(textOf(split.doc)).toEqual(['claim: a', `${kind}: b`, 'quote: c']);
});

test.each<[BlockKind, string, string[]]>([
  ['paragraph', 'b', ['heading: ab']],
  ['claim', 'b', ['heading: a', 'claim: b']],
  ['claim', '<br>', ['heading: a']],
])('a %s of %j is joined to a heading as %j', (kind, html, joined) => {
  const doc = docOf(['heading', 'a'], [kind, html]);
  const [before, block] = doc.blocks;
  expect(before && block && textOf(joinBlocks(doc, before, block))).toEqual(joined);
});

test('a claim lacks evidence until some supports it, and the only block stays', () => {
  const claim = newWritingBlock('claim', 'a');
  const evidence = newWritingBlock('evidence', 'b');
  const doc = { ...newWritingDoc(), blocks: [claim, evidence] };
  expect(isUnsupported(doc, claim)).toBe(true);
  const supported = { ...doc, blocks: [claim, { ...evidence, supports: claim.id }] };
  expect(isUnsupported(supported, claim)).toBe(false);

  const left = removeBlock(doc, evidence.id);
  expect(left).toMatchObject({ blocks: [claim], removed: [evidence.id] });
  expect(removeBlock(left, claim.id)).toBe(left);
});
