import { isPlainObject } from '@core/isPlainObject';
import { parseJSON } from '@/utils/parseJSON';
import { textHash } from '@/utils/textHash';
import { type Merge, newerRecord } from './merges';

interface Doc {
  title: string;
  blocks: { id: string }[];
  removed?: string[];
}

interface Stored {
  id: string;
  title: string;
  deleted?: boolean;
  doc: Doc;
}

/**
 * Joins two versions of a document of which at least one has changed nothing that the other could
 * have touched: it is the same, or has new blocks at its end. Null for any others: no merge could
 * tell which of two sentences the writer prefers.
 */
export function mergeDocs<T extends Doc>(mine: T, theirs: T, base: T | undefined): T | null {
  if (isSame(mine, theirs)) return mine;
  if (!base) return null;
  const [ours, others] = [addedBlocks(base, mine), addedBlocks(base, theirs)];
  if (ours) return withBlocks(theirs, ours);
  if (others) return withBlocks(mine, others);
  return null;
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
  return isSame(doc, mine.doc) ? mineText : JSON.stringify({ ...theirs, doc });
};

/** The text that has lost a merge goes on as a document of its own. */
export function documentCopy(text: string): [key: string, text: string][] {
  const record = readRecord(text);
  if (!record || record.deleted) return [];
  const copy = conflictCopy(record, conflictCopyId(record.id, docHash(record.doc)));
  return [[`qm_writing_doc:${copy.id}`, JSON.stringify(copy)]];
}

const FROM_HERE = ' (from this device)';

export function conflictCopy<T extends Stored>(record: T, id: string): T {
  const title = `${record.title.replace(FROM_HERE, '')}${FROM_HERE}`;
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
