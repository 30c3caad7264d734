/*
 * Checks how blocks are split, joined, pasted and removed, and that what hangs on their text goes
 * along: the source, the note and the blanks of the handout. The tests chain these steps, each
 * working on the document the last one returned, since a loss may show only after several of them.
 * Documents are compared as short strings or lists, because new blocks get ids that can't be
 * foretold.
 */
import { BY_MODEL } from '@contract/assistantService';
import { expect, test } from 'vitest';
import { htmlWithWriter } from '@/shared/documents/writing/byModel';
import type { BlockKind } from '@/shared/documents/writing/choices';
import {
  newWritingBlock,
  newWritingDoc,
  type WritingBlock,
  type WritingDoc,
} from '@/shared/documents/writing/document';
import { insertParts } from '../paste/insertParts';
import { splitAtBlanks } from '../views/sections';
import { blankAt, blanksIn } from './blanks';
import { type Display, isUnsupported, joinBlocks, removeBlock, splitBlock } from './blocks';

function docOf(...blocks: [BlockKind, string][]): WritingDoc {
  return { ...newWritingDoc(), blocks: blocks.map(([kind, html]) => newWritingBlock(kind, html)) };
}

const textOf = ({ blocks }: WritingDoc) => blocks.map(({ kind, html }) => `${kind}: ${html}`);

// The rest becomes a paragraph where the display shows paragraphs, and otherwise keeps the kind of
// the split block. Argument mode shows claims and evidence alone, so a paragraph there would
// vanish as it is made.
test.each<[Display, BlockKind]>([
  [{ view: 'manuscript', mode: 'write' }, 'paragraph'],
  [{ view: 'manuscript', mode: 'argument' }, 'claim'],
  [{ view: 'slides', mode: 'write' }, 'claim'],
])('a claim that is split in %j goes on in a %s, which is then on view', (display, kind) => {
  const doc = docOf(['claim', 'ab'], ['quote', 'c']);
  const split = splitBlock(doc, doc.blocks[0]?.id ?? '', ['a', 'b'], display);
  expect(textOf(split.doc)).toEqual(['claim: a', `${kind}: b`, 'quote: c']);
});

test('what is written above a quotation is a paragraph, and its source stays with its words', () => {
  const doc = docOf(['evidence', 'ab']);
  const [quoted] = doc.blocks;
  const split = splitBlock(doc, quoted?.id ?? '', ['', 'ab'], {
    view: 'manuscript',
    mode: 'write',
  });
  expect(textOf(split.doc)).toEqual(['paragraph: ', 'evidence: ab']);
  // toBe asks for the very same object, so the evidence keeps its id, trail and support, and only
  // the empty paragraph is new.
  expect(split.next).toBe(quoted);
  expect(split.doc.blocks[1]).toBe(quoted);
});

// A paragraph gives its text to the heading. A claim with text stays apart, being of another kind,
// but one with nothing but a line break counts as empty and is removed.
test.each<[BlockKind, string, string[]]>([
  ['paragraph', 'b', ['heading: ab']],
  ['claim', 'b', ['heading: a', 'claim: b']],
  ['claim', '<br>', ['heading: a']],
])('a %s of %j is joined to a heading as %j', (kind, html, joined) => {
  const doc = docOf(['heading', 'a'], [kind, html]);
  const [before, block] = doc.blocks;
  expect(before && block && textOf(joinBlocks(doc, before, block))).toEqual(joined);
});

const JOB = 'Job 5:12 is so.<br>Job 5:12 KJV: “He is.”';

test('what a language model wrote says so after it was pasted, divided and joined', () => {
  const doc = docOf(['paragraph', 'Mine.'], ['paragraph', '']);
  const [mine, block] = doc.blocks as [WritingBlock, WritingBlock];
  const parts = ['He waits. He runs.', JOB, BY_MODEL].map((html) => {
    return { kind: 'paragraph', html, align: 'left' } as const;
  });
  const display: Display = { view: 'manuscript', mode: 'write' };
  const pasted = insertParts(doc, { block, halves: ['', ''], parts, display, blanks: [] });
  // The note in the trail of the split block is copied to the rest, so both halves still name
  // their writer.
  const split = splitBlock(pasted.doc, block.id, ['He waits.', 'He runs.'], display);
  // The join merges the notes too, so 'Mine.', which had none, takes over the mark along with the
  // words.
  const joined = joinBlocks(split.doc, mine, split.next);
  expect(joined.blocks.map(htmlWithWriter)).toEqual([
    `Mine.He runs.<br>${BY_MODEL}`,
    `He waits.<br>${BY_MODEL}`,
    `${JOB}<br>${BY_MODEL}`,
    BY_MODEL,
  ]);
});

test('the words that are blank in the handout go with the text that is divided, pasted and joined', () => {
  const doc = docOf(['paragraph', 'Ruth and Boaz (Ruth 2:16)'], ['paragraph', 'Naomi']);
  const [block, other] = doc.blocks as [WritingBlock, WritingBlock];
  // Without `before` these blanks have no place of their own and count wherever the words stand.
  const words = ['Ruth', 'Boaz'].map((text) => ({ text }));
  const blanks = words.map((blank) => ({ bid: block.id, ...blank }));
  const display: Display = { view: 'manuscript', mode: 'write' };
  const blankIn = (doc: WritingDoc) =>
    doc.blocks.map(({ id }) => blanksIn(doc, id).map(({ text }) => text));

  const split = splitBlock(
    { ...doc, blanks },
    block.id,
    ['Ruth and ', '<b>Bo</b>az (Ruth 2:16)'],
    display,
  );
  // 'Ruth' does not go along to the second block, since it stands there only within the reference
  // 'Ruth 2:16'. The first block still lists 'Boaz', because blanks without a place are kept on
  // the old block when it is divided.
  expect(blankIn(split.doc)).toEqual([['Ruth', 'Boaz'], ['Boaz'], []]);

  const part = { kind: 'paragraph', html: 'Boaz', align: 'left' } as const;
  const pasted = insertParts(split.doc, {
    block: other,
    halves: ['Na', 'omi'],
    parts: [part],
    display,
    blanks: words,
  });
  expect(blankIn(pasted.doc)).toEqual([['Ruth', 'Boaz'], ['Boaz'], [], ['Boaz'], []]);

  // joinBlocks takes the text from the block it is handed, not from the document, so the shortened
  // 'Na' has to be given here.
  const joined = joinBlocks(pasted.doc, { ...other, html: 'Na' }, pasted.last);
  expect(blankIn(joined)).toEqual([['Ruth', 'Boaz'], ['Boaz'], ['Boaz'], []]);
});

test('a blank stays at its place when its text is divided, joined and copied', () => {
  const text = 'By grace, grace and truth, saving grace';
  const doc = docOf(['paragraph', text], ['paragraph', '']);
  const [block, empty] = doc.blocks as [WritingBlock, WritingBlock];
  // Searching from 10 finds the second of three times 'grace', at 10, and stores the text on both
  // sides of it.
  const blanks = [{ bid: block.id, ...blankAt(text, 'grace', 10) }];
  const display: Display = { view: 'manuscript', mode: 'write' };
  // splitAtBlanks gives text and blanks in turn, so the parts with an odd index are the blanks.
  const shown = (doc: WritingDoc) =>
    doc.blocks.map(({ id, html }) =>
      splitAtBlanks(html, blanksIn(doc, id))
        .map((part, i) => (i % 2 ? '___' : part))
        .join(''),
    );
  const halves: [string, string] = ['By grace, ', 'grace and truth, saving grace'];
  const split = splitBlock({ ...doc, blanks }, block.id, halves, display);
  // In the first half, 'grace' shares just one letter, a space, with the stored surroundings,
  // fewer than the three needed. In the second half all 24 letters after the word match, so the
  // blank goes there.
  expect(shown(split.doc)).toEqual(['By grace, ', '___ and truth, saving grace', '']);
  const before = split.doc.blocks[0] as WritingBlock;
  // The blank is at 0 in the joined part, which begins at 10 in the whole text, so it is at 10
  // again.
  expect(shown(joinBlocks(split.doc, before, split.next))[0]).toBe(
    text.replace(', grace', ', ___'),
  );

  const part = { kind: 'paragraph', html: 'truth, saving grace', align: 'left' } as const;
  const copied = blanksIn({ ...doc, blanks }, block.id);
  const pasted = insertParts(
    { ...doc, blanks },
    { block: empty, halves: ['', ''], parts: [part], display, blanks: copied },
  );
  // The copied text has only the last 'grace', where one neighbouring letter is the same, so no
  // blank comes with it.
  expect(shown(pasted.doc)[1]).toBe('truth, saving grace');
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
  // With one block left the document itself is returned, unchanged.
  expect(removeBlock(left, claim.id)).toBe(left);
});
