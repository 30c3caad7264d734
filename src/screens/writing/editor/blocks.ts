import { oncePer } from '@core/oncePer';
import { hasPicture, textOfBlock } from '@/shared/documents/writing/blockText';
import {
  type BlockKind,
  WRITING_BLOCK_KINDS,
  WRITING_VIEWS,
  type WritingView,
} from '@/shared/documents/writing/choices';
import {
  newWritingBlock,
  type WritingBlock,
  type WritingDoc,
  withRemoved,
} from '@/shared/documents/writing/document';
import { blanksIn, withBlanks, withDividedBlanks } from './blanks';

export type WritingMode = 'write' | 'argument';

/** What of the document is on view. */
export interface Display {
  view: WritingView;
  mode: WritingMode;
}

const LABEL_LENGTH = 44;

export const claimsOf = oncePer((blocks: WritingBlock[]) =>
  blocks.filter(({ kind }) => kind === 'claim'),
);

const supportedClaims = oncePer(
  (blocks: WritingBlock[]) =>
    new Set(blocks.flatMap(({ kind, supports }) => (kind === 'evidence' && supports) || [])),
);

const blocksById = oncePer(
  (blocks: WritingBlock[]) => new Map(blocks.map((block) => [block.id, block])),
);

export function findBlock({ blocks }: WritingDoc, id: string | null): WritingBlock | undefined {
  return id === null ? undefined : blocksById(blocks).get(id);
}

export function isUnsupported({ blocks }: WritingDoc, { id, kind }: WritingBlock): boolean {
  return kind === 'claim' && !supportedClaims(blocks).has(id);
}

export function isBlank(block: WritingBlock): boolean {
  return textOfBlock(block).trim() === '';
}

export function isEmpty(block: WritingBlock): boolean {
  return isBlank(block) && !hasPicture(block);
}

/** What a block is called where another one refers to it. */
export function blockLabel(block: WritingBlock | undefined): string {
  if (!block) return 'missing block';
  const text = isBlank(block) ? WRITING_BLOCK_KINDS[block.kind].label : textOfBlock(block);
  return text.slice(0, LABEL_LENGTH);
}

export function claimLabel(claim: WritingBlock, length: number): string {
  return textOfBlock(claim).trim().slice(0, length) || 'untitled claim';
}

export function shownBlocks(blocks: WritingBlock[], display: Display): WritingBlock[] {
  return blocks.filter(({ kind }) => isShown(kind, display));
}

export function isShown(kind: BlockKind, { view, mode }: Display): boolean {
  const { kinds } = WRITING_VIEWS[view];
  const isPoint = kind === 'claim' || kind === 'evidence';
  return (mode === 'write' || isPoint) && (!kinds || kinds.includes(kind));
}

/** The kind of a new block, which must not vanish as soon as it is there. */
export function kindToAdd(display: Display): BlockKind {
  const kinds: BlockKind[] = ['paragraph', 'illustration', 'claim'];
  return kinds.find((kind) => isShown(kind, display)) ?? 'claim';
}

export function changeBlock(doc: WritingDoc, id: string, changes: Partial<WritingBlock>) {
  const blocks = doc.blocks.map((block) => (block.id === id ? { ...block, ...changes } : block));
  return { ...doc, blocks };
}

/** At the end when there is no block of that id. */
export function insertAfter(doc: WritingDoc, id: string | null, added: WritingBlock): WritingDoc {
  const at = doc.blocks.findIndex((block) => block.id === id) + 1 || doc.blocks.length;
  return { ...doc, blocks: doc.blocks.toSpliced(at, 0, added) };
}

/** The only block of a document stays. */
export function removeBlock(doc: WritingDoc, id: string): WritingDoc {
  const blocks = doc.blocks.filter((block) => block.id !== id);
  return blocks.length > 0 ? { ...withRemoved(doc, [id]), blocks } : doc;
}

/**
 * The rest of a block goes on in a new one, which the display must show. Where all of it is the rest, an
 * empty paragraph comes before it, and its source stays with its words. The caret goes on in `next`.
 */
export function splitBlock(
  doc: WritingDoc,
  id: string,
  [html, rest]: [string, string],
  display: Display,
) {
  const split = findBlock(doc, id);
  const kind = split && !isShown('paragraph', display) ? split.kind : 'paragraph';
  if (split && isEmpty({ ...split, html }) && !isEmpty(split)) {
    const blocks = doc.blocks.toSpliced(doc.blocks.indexOf(split), 0, newWritingBlock(kind));
    return { doc: { ...doc, blocks }, next: split };
  }
  const next = newWritingBlock(kind, rest, rest ? { note: split?.trail?.note ?? '' } : {});
  const parted = insertAfter(changeBlock(doc, id, { html }), id, next);
  return { doc: withDividedBlanks(doc, parted, id, next), next };
}

/** Joins a block to the one before it, unless it is there for a purpose of its own. */
export function joinBlocks(doc: WritingDoc, before: WritingBlock, block: WritingBlock): WritingDoc {
  const isPlain = block.kind === 'paragraph' || block.kind === before.kind;
  if (!isEmpty(block) && !isPlain) return doc;
  const html = isEmpty(block) ? before.html : before.html + block.html;
  const notes = new Set([before, block].flatMap(({ trail }) => trail?.note || []));
  const trail = { ...before.trail, note: [...notes].join('\n') };
  const joined = removeBlock(changeBlock(doc, before.id, { html, trail }), block.id);
  return withBlanks(joined, blanksIn(doc, block.id), { ...block, id: before.id });
}
