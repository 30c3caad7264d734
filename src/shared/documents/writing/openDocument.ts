/**
 * The document that is open on this device. Its text stands twice in the store: in its entry among
 * the saved documents, and under the live key, to which other screens add. The live key follows the
 * account, so another device's text may lie there: two hashes that stay on this device tell which
 * text it wrote there last, and from which state of the entry that text was made.
 */
import { isPlainObject } from '@core/isPlainObject';
import { addedBlocks, conflictCopyId, docHash, mergeDocs, withBlocks } from '@/store/documentMerge';
import { kvStore } from '@/store/kvStore';
import { type StoredValue, storedValue } from '@/store/storedValue';
import { randomLetters } from '@/utils/ids';
import { parseJSON } from '@/utils/parseJSON';
import { safeBlock } from './blockText';
import { newWritingDoc, normalizeWritingDoc, type WritingDoc } from './document';
import {
  adoptLiveWritingDoc,
  currentWritingDocId,
  getWritingDoc,
  newWritingDocId,
  WRITING_DOC_PREFIX,
  type WritingDocEntry,
} from './entries';

export const LIVE_KEY = 'qm_writing_doc';
export const BASE_TIME_KEY = 'qm_writing_live_base';

export interface OpenWriting {
  id: string;
  doc: WritingDoc;
  base: WritingBase;
  live: LiveText;
  /** While the user must choose between two versions, this one is kept there. */
  conflictCopy: ConflictCopy | null;
  /** What the latest save writes. The store may hold it before the save has ended. */
  sent?: SentState;
}

export type SentState = Pick<OpenWriting, 'base' | 'live' | 'conflictCopy'>;

export interface ConflictCopy {
  id: string;
  /** Its record as this screen last saw or wrote it, and the hash of the document in it. */
  text: string | null;
  hash: string;
}

/** The entry as this device last read or wrote it. */
export interface WritingBase {
  /** Its record in the store; null before the first save. */
  text: string | null;
  /** Elsewhere, while it stood open here: that record holds no document. */
  isDeleted?: boolean;
  hash: string;
  /** Absent when a restart has left only its hash. */
  doc?: WritingDoc;
  createdAt?: string;
  updatedAt: string;
}

/** What this screen last had under the live key; no text before it has written there. */
interface LiveText {
  text: string | null;
  doc: WritingDoc;
}

/** Of the text that this device wrote last, and of its base. */
export const writtenHashes: StoredValue<{ live: string; base: string } | null> = storedValue(
  'qm_writing_hashes',
  { fallback: null },
);

/** What Start Writing shows when it opens, and what other screens add to. Null for none. */
export function openLastWriting(): OpenWriting | null {
  const live = readLive();
  const id = currentWritingDocId();
  const entry = getWritingDoc(id);
  const written = writtenHashes.get();
  const isOurs = live && (written ? written.live === docHash(live.doc) : entry !== null);
  if (isOurs) return reopen(id, live, entry);
  if (entry) return openWriting(id);
  return live && openWriting(adoptLiveWritingDoc(live.doc) ?? '');
}

function readLive(): LiveText | null {
  const text = kvStore.getItem(LIVE_KEY);
  const stored = parseJSON(text);
  if (!isPlainObject(stored) || !Array.isArray(stored.blocks ?? [])) return null;
  return { text, doc: normalizeWritingDoc(stored) };
}

/** A text that is no document may be all that is left of the user's work. */
export function isLiveTextDamaged(): boolean {
  return kvStore.getItem(LIVE_KEY) !== null && readLive() === null;
}

/** Goes on where the last page ended, perhaps before it could save or ask. */
function reopen(id: string, live: LiveText, entry: WritingDocEntry | null): OpenWriting | null {
  const doc = withSafeBlocks(live.doc);
  const stored = entry && toBase(entry);
  const hash = writtenHashes.get()?.base ?? hashByTime(doc, stored);
  const isUnchanged = hash === docHash(doc);
  const wasDeleted = !entry && recordOf(id) !== null;
  if (wasDeleted && isUnchanged) return null;
  const seen = { text: null, hash, doc: isUnchanged ? doc : undefined, updatedAt: '' };
  const base = stored?.hash === hash ? stored : seen;
  return takeInChanges({ id, doc, base, live, conflictCopy: null });
}

/** Without hashes only the entry's time tells whether that has changed since the text was made. */
function hashByTime(doc: WritingDoc, stored: WritingBase | null): string {
  const time = kvStore.getItem(BASE_TIME_KEY);
  return stored && (!time || time === stored.updatedAt) ? stored.hash : docHash(doc);
}

/** Null when there is no such document. */
export function openWriting(id: string): OpenWriting | null {
  const entry = getWritingDoc(id);
  if (!entry) return null;
  const base = toBase(entry);
  return { id, doc: base.doc, base, live: { text: null, doc: base.doc }, conflictCopy: null };
}

/** It is saved once it holds something. */
export function openNewWriting(doc = newWritingDoc()): OpenWriting {
  const base = { text: null, hash: docHash(doc), doc, updatedAt: '' };
  return { id: newWritingDocId(), doc, base, live: { text: null, doc }, conflictCopy: null };
}

function toBase({ id, doc, createdAt, updatedAt }: WritingDocEntry) {
  const clean = withSafeBlocks(doc);
  return { text: recordOf(id), hash: docHash(clean), doc: clean, createdAt, updatedAt };
}

export function recordOf(id: string): string | null {
  return kvStore.getItem(WRITING_DOC_PREFIX + id);
}

function withSafeBlocks(doc: WritingDoc): WritingDoc {
  const blocks = doc.blocks.map(safeBlock);
  return blocks.every((block, i) => block === doc.blocks[i]) ? doc : { ...doc, blocks };
}

/** The same document, with what others have done to it since it was last read or written. */
export function takeInChanges(open: OpenWriting): OpenWriting {
  return takeInEntry(takeInLive(takeInSent(open)));
}

function takeInSent(open: OpenWriting): OpenWriting {
  const { id, sent } = open;
  if (!sent) return open;
  const { base, live, conflictCopy: copy } = sent;
  const next = { ...open };
  if (recordOf(id) === base.text) next.base = base;
  if (kvStore.getItem(LIVE_KEY) === live.text) next.live = live;
  if (open.conflictCopy && copy && recordOf(copy.id) === copy.text) next.conflictCopy = copy;
  const isKnown =
    next.base === open.base && next.live === open.live && next.conflictCopy === open.conflictCopy;
  return isKnown ? open : next;
}

/** The live text is this document's only when it is the one written last, with blocks added. */
function takeInLive(open: OpenWriting): OpenWriting {
  const { id, live, doc } = open;
  if (live.text === null || live.text === kvStore.getItem(LIVE_KEY)) return open;
  // Another window may have a copy open that reads the same.
  if (currentWritingDocId() !== id) return open;
  const found = readLive();
  const added = found && addedBlocks(live.doc, found.doc);
  return added ? { ...open, doc: withBlocks(doc, added.map(safeBlock)), live: found } : open;
}

function takeInEntry(open: OpenWriting): OpenWriting {
  const { id, doc, base } = open;
  const text = recordOf(id);
  if (text === base.text) return open;
  const entry = getWritingDoc(id);
  // Deleted elsewhere: it stays on the screen, and is saved again only when it is changed.
  if (!entry) return { ...open, base: { ...base, text, isDeleted: true }, conflictCopy: null };
  const theirs = toBase(entry);
  const copyId = conflictCopyId(id, base.hash);
  const isSame = docHash(doc) === theirs.hash;
  // When the sync has made a copy, what was written here has already lost to the entry.
  const merged = isSame ? doc : !getWritingDoc(copyId) && mergeDocs(doc, theirs.doc, base.doc);
  if (!merged) return { ...open, conflictCopy: open.conflictCopy ?? findCopy(open, copyId) };
  return { ...open, doc: merged, base: theirs, conflictCopy: null };
}

/** The copy that the sync has made, or a window that was killed; never one with other words in it. */
function findCopy({ id, doc, base }: OpenWriting, copyId: string): ConflictCopy {
  const stored = getWritingDoc(copyId)?.doc;
  const kept = [doc, base.doc].find(
    (own) => own && stored && docHash({ ...stored, title: own.title }) === docHash(own),
  );
  if (stored && !kept) return { id: conflictCopyId(id, randomLetters(7)), text: null, hash: '' };
  return { id: copyId, text: recordOf(copyId), hash: kept ? docHash(kept) : '' };
}
