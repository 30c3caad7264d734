import { isPlainObject } from '@core/isPlainObject';
import { parseJSON } from '@/utils/parseJSON';
import { textHash } from '@/utils/textHash';
import { type Merge, mergeByRecord, newerRecord } from './merges';
import { mergeText } from './textMerge';

interface Block {
  id: string;
  html: string;
}

interface Doc {
  title: string;
  blocks: Block[];
  removed?: string[];
}

interface Stored {
  id: string;
  title: string;
  deleted?: boolean;
  doc: Doc;
}

/** For what is neither the text of a block nor its place. */
const mergeFields = mergeByRecord({ byField: true, texts: { title: 'line', html: 'html' } });

/**
 * Joins two versions of a document by their blocks. Null where both have changed the same sentence: no
 * merge could tell which one the writer prefers.
 */
export function mergeDocs<T extends Doc>(mine: T, theirs: T, base: T | undefined): T | null {
  if (docHash(mine) === docHash(theirs)) return mine;
  if (!base) return null;
  const blocks = mergeBlocks(mine.blocks, theirs.blocks, base.blocks);
  const fields = (doc: T) => JSON.stringify({ ...doc, blocks: undefined });
  const merged = JSON.parse(mergeFields(fields(mine), fields(theirs), fields(base)));
  return blocks && { ...theirs, ...merged, blocks };
}

function mergeBlocks(mine: Block[], theirs: Block[], base: Block[]): Block[] | null {
  const [ours, others, before] = [mine, theirs, base].map(byId);
  const merged = joinedOrder(mine, theirs, base).map((id) => {
    const [one, other, old] = [ours?.get(id), others?.get(id), before?.get(id)];
    const left = one ?? other;
    // Deleted by one, it stays only with what the other has written in it since.
    if (!one || !other) return left && old && isSameBlock(left, old) ? undefined : left;
    if (isSameBlock(one, other) || (old && isSameBlock(other, old))) return one;
    return old && isSameBlock(one, old) ? other : joinBlocks(one, other, old);
  });
  return merged.includes(null) ? null : merged.filter((block) => !!block);
}

/** Theirs, and each block that only we have after the one that it follows here. */
function joinedOrder(mine: Block[], theirs: Block[], base: Block[]): string[] {
  const order = theirs.map(({ id }) => id);
  const [known, before] = [new Set(order), byId(base)];
  for (const [at, { id }] of mine.entries()) {
    if (known.has(id)) continue;
    let place = order.indexOf(mine[at - 1]?.id ?? '') + 1;
    while (place < order.length && !before.has(order[place] ?? '')) place += 1;
    order.splice(place, 0, id);
  }
  return order;
}

function joinBlocks(mine: Block, theirs: Block, base: Block | undefined): Block | null {
  const { text, isConflict } = mergeText('html', mine.html, theirs.html, base?.html);
  if (isConflict) return null;
  const fields = (block: Block) => JSON.stringify({ ...block, html: '' });
  const merged = mergeFields(fields(mine), fields(theirs), base && fields(base));
  return { ...theirs, ...JSON.parse(merged), html: text };
}

function byId(blocks: Block[]): Map<string, Block> {
  return new Map(blocks.map((block) => [block.id, block]));
}

function isSameBlock(one: Block, other: Block): boolean {
  return one === other || textOfBlock(one).json === textOfBlock(other).json;
}

/** The blocks that a version has after all that its base has, or null when it differs otherwise. */
export function addedBlocks<T extends Doc>(base: T, doc: T): T['blocks'] | null {
  const { length } = base.blocks;
  const begins = isSame({ ...doc, blocks: doc.blocks.slice(0, length) }, base);
  return begins ? doc.blocks.slice(length) : null;
}

export function withBlocks<T extends Doc>(doc: T, added: T['blocks']): T {
  const ids = new Set(doc.blocks.map(({ id }) => id));
  const missing = added.filter(({ id }) => !ids.has(id) && !doc.removed?.includes(id));
  return missing.length > 0 ? { ...doc, blocks: [...doc.blocks, ...missing] } : doc;
}

/** For the record of one document. Where both have changed its text, the other device's stays. */
export const mergeDocumentRecords: Merge = (mineText, theirText, baseText) => {
  const [mine, theirs, base] = [mineText, theirText, baseText].map(readRecord);
  if (!mine || !theirs || !base || (mine.deleted && theirs.deleted))
    return newerRecord(mineText, theirText);
  // A deletion gives way to words that whoever deleted the document had not seen.
  if (mine.deleted) return isSame(theirs.doc, base.doc) ? mineText : theirText;
  if (theirs.deleted) return isSame(mine.doc, base.doc) ? theirText : mineText;
  const doc = mergeDocs(mine.doc, theirs.doc, base.doc);
  if (!doc || isSame(doc, theirs.doc)) return theirText;
  const title = theirs.title === base.title ? mine.title : theirs.title;
  return isSame(doc, mine.doc) ? mineText : JSON.stringify({ ...theirs, title, doc });
};

/** The text that has lost a merge goes on as a document of its own. */
export function documentCopy(text: string, from: string): [key: string, text: string][] {
  const record = readRecord(text);
  if (!record || record.deleted) return [];
  const copy = conflictCopy(record, conflictCopyId(record.id, docHash(record.doc)), from);
  return [[`qm_writing_doc:${copy.id}`, JSON.stringify(copy)]];
}

/** It has lost to another device, to another window of this one, or to a backup. */
export function conflictCopy<T extends Stored>(record: T, id: string, from: string): T {
  const title = `${record.title.replace(/ \(from [^()]*\)$/, '')} (from ${from})`;
  return { ...record, id, title, doc: { ...record.doc, title } };
}

/** Made of the text that has lost, so that the editor finds the copy of what it had saved. */
export function conflictCopyId(id: string, hash: string): string {
  return `${id}_${hash}`;
}

const blockTexts = new WeakMap<object, { json: string; hash: string }>();

/** Blocks are never changed in place, so only those that are new must be gone through. */
function textOfBlock(block: object) {
  const known = blockTexts.get(block);
  if (known) return known;
  const json = JSON.stringify(block);
  const text = { json, hash: textHash(json) };
  blockTexts.set(block, text);
  return text;
}

export function docHash(doc: Doc): string {
  const blocks = doc.blocks.map((block) => textOfBlock(block).hash);
  return textHash(JSON.stringify({ ...doc, blocks }));
}

/** As JSON.stringify, but quick for a long document of which a little has changed. */
export function docToJson(doc: Doc): string {
  const [before, after] = JSON.stringify({ ...doc, blocks: [] }).split('"blocks":[]', 2);
  // Not joined in one go, which would copy the pictures once more than it takes.
  let text = `${before}"blocks":[`;
  for (const [at, block] of doc.blocks.entries()) text += (at ? ',' : '') + textOfBlock(block).json;
  return `${text}]${after}`;
}

function readRecord(text: string | null | undefined): Stored | undefined {
  const record = parseJSON(text);
  const isWhole = isPlainObject(record) && (record.deleted || isPlainObject(record.doc));
  return isWhole ? (record as unknown as Stored) : undefined;
}

function isSame(one: object, other: object): boolean {
  return JSON.stringify(one) === JSON.stringify(other);
}
