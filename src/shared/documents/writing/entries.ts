import type { SavedItem } from '@contract/savedItem';
import { isPlainObject } from '@core/isPlainObject';
import { freeName } from '@core/text/freeName';
import { docHash } from '@/store/documentMerge';
import { withFields } from '@/store/fields';
import { kvStore } from '@/store/kvStore';
import { versionsKey } from '@/store/study/earlierVersions';
import { clip, htmlToLine } from '@/store/study/plainText';
import { knownDeviceName } from '@/store/sync/syncMarkers';
import { createSyncedCollection } from '@/store/syncedCollection';
import { randomLetters } from '@/utils/ids';
import { parseJSON } from '@/utils/parseJSON';
import { textHash } from '@/utils/textHash';
import { hasPicture } from './blockText';
import { normalizeWritingDoc, type WritingDoc } from './document';

/** A saved document. */
export interface WritingDocEntry {
  id: string;
  /** Made from the document whenever it is saved. */
  title: string;
  createdAt: string;
  updatedAt: string;
  /** That wrote it last. */
  deviceId?: string;
  doc: WritingDoc;
}

/** What a list shows of it. */
export type WritingDocSummary = Pick<WritingDocEntry, 'id' | 'title' | 'updatedAt'>;

type Time = number | string | Date;

export const WRITING_DOC_PREFIX = 'qm_writing_doc:';
export const CURRENT_KEY = 'qm_writing_current';
/** It comes last in a record. */
const DOC_FIELD = ',"doc":';
const TITLE_LENGTH = 60;
const SNIPPET_LENGTH = 160;

const documents = createSyncedCollection<WritingDocEntry>(WRITING_DOC_PREFIX);

export const {
  put: putWritingDoc,
  remove: removeWritingDoc,
  update: updateWritingDocs,
  updateLater: updateWritingDocsLater,
  subscribe: subscribeWritingDocs,
} = documents;

export function getWritingDoc(id: string): WritingDocEntry | null {
  const entry = documents.get(id);
  return entry && normalize(entry);
}

/** Where it was written last: on another device, or in a window of this one. */
export function lastWrittenIn(id: string): 'window' | 'device' {
  return getWritingDoc(id)?.deviceId === knownDeviceName() ? 'window' : 'device';
}

/** The one that was changed last comes first. */
export function listWritingDocs(): WritingDocEntry[] {
  return documents.list().map(normalize).sort(byTime);
}

function normalize(entry: WritingDocEntry): WritingDocEntry {
  return { ...entry, doc: normalizeWritingDoc(entry.doc) };
}

/** The records as they are stored, to notice a change without reading the documents. */
export function* eachWritingDocText(): Generator<[id: string, text: string]> {
  for (const id of documents.ids()) yield [id, kvStore.getItem(WRITING_DOC_PREFIX + id) ?? ''];
}

/** As listWritingDocs, but without reading the documents themselves: each save asks for it. */
export function listWritingDocSummaries(): WritingDocSummary[] {
  const heads = [...eachWritingDocText()].flatMap(([, text]) => {
    const head = parseJSON(`${text.split(DOC_FIELD, 1)}}`) ?? parseJSON(text);
    if (!isPlainObject(head) || head.deleted) return [];
    return withFields(head as unknown as WritingDocSummary, { title: '', updatedAt: '' });
  });
  return heads.sort(byTime);
}

/** A document with pictures is long, so the caller gives the text that it has of it. */
export function recordText(entry: WritingDocEntry, docText: string): string {
  const fields = JSON.stringify({ ...entry, doc: undefined });
  return `${fields.slice(0, -1)}${DOC_FIELD}${docText}}`;
}

function byTime(one: WritingDocSummary, other: WritingDocSummary): number {
  return (Date.parse(other.updatedAt) || 0) - (Date.parse(one.updatedAt) || 0);
}

export function newWritingDocId(): string {
  return `wd${Date.now().toString(36)}${randomLetters(4)}`;
}

/** The document that Start Writing has open; "" for none. */
export function currentWritingDocId(): string {
  return kvStore.getItem(CURRENT_KEY) ?? '';
}

export function setCurrentWritingDocId(id: string | null): void {
  kvStore.setItem(CURRENT_KEY, id ?? '');
}

export function writingDocTitle({ title, blocks }: WritingDoc, when: Time = Date.now()): string {
  if (title.trim()) return title.trim();
  for (const { html } of blocks) {
    const line = htmlToLine(html);
    if (line.length > TITLE_LENGTH) return `${line.slice(0, TITLE_LENGTH - 1).trim()}…`;
    if (line) return line;
  }
  const date = new Date(when).toLocaleDateString('en-US', { dateStyle: 'medium' });
  return `Untitled document (${date})`;
}

export function isEmptyWritingDoc(doc: WritingDoc | null | undefined): boolean {
  if (!doc) return true;
  const { title, blocks, sheet, strokes } = doc;
  const hasContent = blocks.some((block) => hasPicture(block) || htmlToLine(block.html));
  return !title.trim() && !hasContent && !sheet?.length && !strokes?.length;
}

/** Saves when there is a change, and gives what is stored now. */
export function saveWritingDoc(
  id: string,
  doc: WritingDoc,
  when: Time = Date.now(),
): WritingDocEntry | null {
  return changeWritingDoc(id, () => doc, when);
}

/** Changes the document as it is stored, whatever another window has just written in it. */
export function changeWritingDoc(
  id: string,
  change: (stored: WritingDoc | undefined) => WritingDoc | undefined,
  when: Time = Date.now(),
): WritingDocEntry | null {
  updateWritingDocs(() => {
    const stored = getWritingDoc(id);
    const doc = change(stored?.doc);
    if (!doc) return { records: [], others: [] };
    const entry = toEntry(id, doc, stored?.createdAt, when);
    const isSame = stored?.title === entry.title && docHash(stored.doc) === docHash(doc);
    return { records: isSame ? [] : [[id, JSON.stringify(entry)]], others: [] };
  });
  return getWritingDoc(id);
}

export function toEntry(
  id: string,
  doc: WritingDoc,
  createdAt: string | undefined,
  when: Time = Date.now(),
): WritingDocEntry {
  const updatedAt = new Date(when).toISOString();
  const title = writingDocTitle(doc, when);
  const deviceId = knownDeviceName();
  return { id, title, createdAt: createdAt ?? updatedAt, updatedAt, deviceId, doc };
}

/** Gives the copy's id, or null when there is no such document. */
export function duplicateWritingDoc(id: string, when: Time = Date.now()): string | null {
  const entry = getWritingDoc(id);
  if (!entry) return null;
  const copyId = newWritingDocId();
  const titles = listWritingDocs().map(({ title }) => title);
  const title = freeName(`${writingDocTitle(entry.doc, when)} (copy)`, titles);
  return saveWritingDoc(copyId, { ...entry.doc, title }, when) && copyId;
}

/**
 * The id of the document that stands open without being saved under a known one: it may have come
 * from another device. An entry that holds its text, or a later state of it, is that document.
 */
export function adoptLiveWritingDoc(doc: WritingDoc, when: Time = Date.now()): string | null {
  const current = currentWritingDocId();
  if (current && getWritingDoc(current)) return current;
  if (isEmptyWritingDoc(doc)) return null;
  const id = findSavedAs(doc) ?? `wd_m${textHash(JSON.stringify(doc))}`;
  if (!getWritingDoc(id)) saveWritingDoc(id, doc, when);
  setCurrentWritingDocId(id);
  return id;
}

function findSavedAs(doc: WritingDoc): string | undefined {
  const entries = listWritingDocs();
  const hash = docHash(doc);
  const blockIds = new Set(doc.blocks.map(({ id }) => id));
  const saved =
    entries.find((entry) => docHash(entry.doc) === hash) ??
    entries.find((entry) => entry.doc.blocks.some(({ id }) => blockIds.has(id)));
  return saved?.id;
}

/** For My Study, which leaves out what was always empty. */
export function writingDocSavedItems(entries = listWritingDocs()): SavedItem[] {
  return entries
    .filter(({ id, doc }) => id && (!isEmptyWritingDoc(doc) || hasVersions(id)))
    .map(({ id, title, updatedAt, doc }) => {
      const text = textOf(doc.blocks);
      return {
        id: `wd:${id}`,
        module: 'documents',
        kind: 'Start Writing document',
        title: title || 'Untitled document',
        snippet: clip(text, SNIPPET_LENGTH),
        text: `${text} ${textOf(doc.sheet ?? [])}`,
        updatedAt: Date.parse(updatedAt) || 0,
        open: { module: 'START_WRITING', data: { openDocId: id } },
      };
    });
}

const hasVersions = (id: string) => kvStore.getItem(versionsKey(WRITING_DOC_PREFIX + id)) !== null;

function textOf(parts: readonly { html: string }[]): string {
  const lines = parts.map(({ html }) => htmlToLine(html));
  return lines.filter(Boolean).join(' ');
}
