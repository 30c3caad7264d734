import { withModelTrails } from '@/shared/documents/writing/byModel';
import {
  newWritingBlock,
  type WritingBlock,
  type WritingDoc,
  withRemoved,
} from '@/shared/documents/writing/document';
import { type BlankWords, withBlanks, withDividedBlanks } from '../editor/blanks';
import { type Display, isEmpty, isShown } from '../editor/blocks';
import type { PastedPart } from './pastedParts';

interface Paste {
  /** The one that the caret stood in, and its text before and after the caret. */
  block: WritingBlock;
  halves: [html: string, rest: string];
  parts: PastedPart[];
  display: Display;
  /** Words of the parts that were blank in the handout where they were copied. */
  blanks: BlankWords[];
}

/**
 * Each part becomes a block, between the two halves of the one that the caret stood in. Where both
 * are empty the first part takes that block's place, and in an empty document nothing else stays.
 */
export function insertParts(doc: WritingDoc, { block, halves, parts, display, blanks }: Paste) {
  const [html, rest] = halves;
  const kindFor = (kind: PastedPart['kind']) => (isShown(kind, display) ? kind : block.kind);
  const made = parts.map(({ kind, html, align }) => ({
    ...newWritingBlock(kindFor(kind), html),
    align,
  }));
  const before = { ...block, html };
  const after = isEmpty(before)
    ? { ...block, html: rest }
    : newWritingBlock(kindFor('paragraph'), rest);
  const [first] = made;
  if (first && isEmpty(before) && isEmpty(after)) {
    // A kind that the user has chosen for it stays.
    const isChosen = block.kind !== 'heading' && block.kind !== 'paragraph';
    const kind = isChosen ? block.kind : first.kind;
    made[0] = { ...block, kind, html: first.html, align: first.align };
  }
  const added = withModelTrails(made);
  const inPlace = [before, ...added, after].filter((it) => added.includes(it) || !isEmpty(it));
  const others = doc.blocks.filter((it) => it.id !== block.id);
  const isNew = others.every(isEmpty);
  const blocks = isNew ? inPlace : doc.blocks.flatMap((it) => (it.id === block.id ? inPlace : it));
  const removed = isNew ? others.map(({ id }) => id) : [];
  const pasted = { ...withRemoved(doc, removed), blocks };
  const divided = withDividedBlanks(doc, pasted, block.id, after);
  return {
    doc: added.reduce((all, part) => withBlanks(all, blanks, part), divided),
    last: added.at(-1) ?? block,
  };
}
