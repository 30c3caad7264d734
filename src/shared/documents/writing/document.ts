import type { SHEET_LINK_TYPES } from '@contract/studySheet';
import { recordsWith, withFields } from '@/store/fields';
import { newRecordId } from '@/utils/ids';
import { type BlockKind, WRITING_BLOCK_KINDS, WRITING_FONTS } from './choices';

/** What the user writes in Start Writing. Never changed in place. */
export interface WritingDoc {
  title: string;
  /** A CSS font stack. */
  font: string;
  /** In pixels. */
  size: number;
  titleSize?: number;
  blocks: WritingBlock[];
  /** The boxes and marks of the chart sheet. */
  sheet?: ChartSheetItem[];
  sheetStrokes?: ChartStroke[];
  /** Ink over the manuscript. */
  strokes?: InkStroke[];
  /**
   * Words of a block that the handout leaves blank, with the text around them. Those of earlier versions
   * lack it, and are blank wherever the block has them.
   */
  blanks?: { bid: string; text: string; before?: string; after?: string }[];
  /** The ids of deleted blocks, so that a stored copy does not bring them back. */
  removed?: string[];
  /** The block being written in when the document opens. */
  focusBlock?: string;
  writerNotes?: WriterNote[];
}

/** One piece of rich text. A block that another screen has sent lacks the optional fields. */
export interface WritingBlock {
  id: string;
  kind: BlockKind;
  html: string;
  align: 'left' | 'center' | 'right';
  layers: unknown[];
  edges: BlockLink[];
  /** Sets it beside the text. */
  float?: 'none' | 'left' | 'right';
  /** Of a floated block, in per cent. */
  width?: number;
  /** What differs from the document's own. */
  style?: { font?: string; size?: number; color?: string };
  trail: Trail;
  /** The id of the claim that this is evidence for. */
  supports: string | null;
}

export interface BlockLink {
  type: (typeof SHEET_LINK_TYPES)[number];
  to: string;
}

/** Where a block comes from, and why it reads as it does. */
export interface Trail {
  created: string;
  sources: string[];
  note: string;
}

/** Places and widths are in per cent of the sheet. */
export interface ChartSheetItem {
  id: string;
  kind: 'heading' | 'point' | 'scripture' | 'note' | 'text' | 'picture';
  x: number;
  y: number;
  w: number;
  html: string;
  color: string;
  size: number;
  align: 'left' | 'center' | 'right';
  font?: string;
  bg?: string;
  border?: boolean;
}

export interface ChartStroke {
  id: string;
  tool: 'line' | 'arrow' | 'box' | 'circle' | 'pen';
  pts: [x: number, y: number][];
  color: string;
  width: number;
}

export interface InkStroke {
  kind: 'pen' | 'line' | 'arrow' | 'box';
  color?: string;
  width?: number;
  points: [x: number, y: number][];
}

/** What the writer should know of an imported sermon. */
export interface WriterNote {
  type: 'generator' | 'mismatch' | 'source';
  text: string;
}

const REMOVED_KEPT = 200;
export const FLOAT_WIDTH = 40;

export const NEW_DOCUMENT = { title: '', font: WRITING_FONTS[0].stack as string, size: 16 };

/** In pixels. Both grow with the text, unless the title has a size of its own. */
export function headingSizes({ size, titleSize }: Pick<WritingDoc, 'size' | 'titleSize'>) {
  const times = (Number(size) || NEW_DOCUMENT.size) / NEW_DOCUMENT.size;
  return {
    title: Number(titleSize) || Math.max(30, Math.round(30 * times)),
    heading: Math.max(21, Math.round(21 * times)),
  };
}

export function newWritingBlock(
  kind: BlockKind = 'paragraph',
  html = '',
  trail?: Partial<Trail>,
): WritingBlock {
  return {
    id: newRecordId('b'),
    kind,
    html,
    align: 'left',
    layers: [],
    edges: [],
    float: 'none',
    width: FLOAT_WIDTH,
    style: {},
    trail: { created: new Date().toISOString(), sources: [], note: '', ...trail },
    supports: null,
  };
}

/** What a new document takes over from this one: its font, its size. */
export function writingDocSettings(doc: WritingDoc): Partial<WritingDoc> {
  const { title, blocks, sheet, sheetStrokes, strokes, blanks, removed, ...others } = doc;
  const { focusBlock, titleSize, writerNotes, ...settings } = others;
  return settings;
}

export function newWritingDoc(settings: Partial<WritingDoc> = {}): WritingDoc {
  const blocks = [newWritingBlock('heading'), newWritingBlock()];
  return { ...NEW_DOCUMENT, ...settings, title: '', blocks };
}

const NO_BLOCK = { html: '', edges: [], trail: { created: '', sources: [], note: '' } };

/** Fills in what a stored document lacks. */
export function normalizeWritingDoc(doc: Partial<WritingDoc> | undefined): WritingDoc {
  const sound = withFields({ ...doc } as WritingDoc, { ...NEW_DOCUMENT, blocks: [] });
  const isKind = ({ kind }: WritingBlock) => Object.hasOwn(WRITING_BLOCK_KINDS, kind);
  const blocks = recordsWith(sound.blocks, NO_BLOCK).map((block) =>
    isKind(block) ? block : { ...block, kind: 'paragraph' as const },
  );
  if (sound.sheet) sound.sheet = recordsWith([sound.sheet].flat(), { html: '' });
  return { ...sound, blocks: blocks.length > 0 ? blocks : newWritingDoc().blocks };
}

/** For blocks that are deleted or replaced. */
export function withRemoved(doc: WritingDoc, ids: string[]): WritingDoc {
  return { ...doc, removed: [...(doc.removed ?? []), ...ids].slice(-REMOVED_KEPT) };
}
