import { conflictCopy, conflictCopyId, docHash, docToJson } from '@/store/documentMerge';
import { kvStore } from '@/store/kvStore';
import { randomLetters } from '@/utils/ids';
import type { WritingDoc } from './document';
import {
  CURRENT_KEY,
  currentWritingDocId,
  getWritingDoc,
  isEmptyWritingDoc,
  lastWrittenIn,
  recordText,
  removeWritingDoc,
  toEntry,
  updateWritingDocs,
  updateWritingDocsLater,
  WRITING_DOC_PREFIX,
  type WritingDocEntry,
} from './entries';
import {
  BASE_TIME_KEY,
  type ConflictCopy,
  LIVE_KEY,
  type OpenWriting,
  openWriting,
  recordOf,
  type SentState,
  takeInChanges,
  type WritingBase,
  writtenHashes,
} from './openDocument';

/** A document with pictures goes under the live key only when the user leaves the editor. */
const LONG_TEXT = 200_000;

/**
 * Saves what has changed here. Where the entry has changed elsewhere too, the text goes into a copy
 * until the user has chosen. Throws when it was not stored.
 */
export function saveWritingDocChecked(given: OpenWriting): OpenWriting {
  let save: Save | undefined;
  updateWritingDocs(() => {
    save = planSave(takeInChanges(given), true);
    return save;
  });
  checkStored(save);
  return takeInChanges({ ...save.open, sent: save.sent });
}

/**
 * As saveWritingDocChecked, while the user writes on. Each time that it must be made anew, it begins
 * with what is open then, and hands back what the store may hold from now on.
 */
export async function saveWritingDocLater(
  current: () => OpenWriting,
  onSent: (open: OpenWriting) => void,
  isLeaving: boolean,
): Promise<void> {
  let save: Save | undefined;
  await updateWritingDocsLater(() => {
    save = planSave(takeInChanges(current()), isLeaving);
    onSent({ ...save.open, sent: save.sent });
    return save;
  });
  checkStored(save);
}

interface Save {
  open: OpenWriting;
  sent: SentState;
  records: RecordText[];
  others: [key: string, text: string][];
}

type RecordText = [id: string, text: string];

function planSave(open: OpenWriting, isLeaving: boolean): Save {
  const { id, doc, base, conflictCopy: copy } = open;
  const text = (doc === open.live.doc && open.live.text) || docToJson(doc);
  const entry = toEntry(id, doc, base.createdAt);
  const record = copy ? copyToWrite(copy, entry) : entryToWrite(base, entry, text);
  const isLiveDue = isLeaving || copy !== null || text.length < LONG_TEXT;
  const live = isLiveDue ? { text, doc } : open.live;
  const sent: SentState = { base, conflictCopy: copy, live };
  if (record) {
    const [writtenId, written] = record;
    const { createdAt, updatedAt } = entry;
    const now = { text: written, hash: docHash(doc) };
    if (copy) sent.conflictCopy = { ...now, id: writtenId };
    else sent.base = { ...now, doc, createdAt, updatedAt };
  }
  const others = claimOf(id, sent.base, doc);
  if (isLiveDue) others.push([LIVE_KEY, text]);
  return {
    open,
    sent,
    records: record ? [record] : [],
    others: others.filter(([key, value]) => kvStore.getItem(key) !== value),
  };
}

function checkStored(save: Save | undefined): asserts save is Save {
  if (!save?.records.every(([id]) => kvStore.isKept(WRITING_DOC_PREFIX + id)))
    throw new Error('The document could not be stored');
}

function entryToWrite(base: WritingBase, entry: WritingDocEntry, text: string): RecordText | null {
  const { id, doc } = entry;
  const isSaved = base.text === null ? isEmptyWritingDoc(doc) : docHash(doc) === base.hash;
  if (isSaved && kvStore.isKept(WRITING_DOC_PREFIX + id)) return null;
  return [id, recordText(entry, text)];
}

/** Another window may write in the copy too, or keep its own text there: then a new one is made. */
function copyToWrite(copy: ConflictCopy, entry: WritingDocEntry): RecordText | null {
  if (docHash(entry.doc) === copy.hash && getWritingDoc(copy.id)) return null;
  const isOurs = recordOf(copy.id) === copy.text;
  const id = isOurs ? copy.id : conflictCopyId(entry.id, randomLetters(7));
  return [id, JSON.stringify(conflictCopy(entry, id, `this ${lastWrittenIn(entry.id)}`))];
}

/** Tells which document is open. A text under the live key that is not this one counts as another's. */
function claimOf(id: string, base: WritingBase, doc: WritingDoc): [key: string, text: string][] {
  const hashes = { live: docHash(doc), base: base.hash };
  return [
    [CURRENT_KEY, id],
    [BASE_TIME_KEY, base.updatedAt],
    [writtenHashes.key, JSON.stringify(hashes)],
  ];
}

/** From now on other screens add to this document, and not to that of another window. */
export function claimLiveKey(open: OpenWriting): OpenWriting {
  if (currentWritingDocId() === open.id) return open;
  if (open.base.text === null) return saveWritingDocChecked(open);
  kvStore.setItems(claimOf(open.id, open.base, open.doc));
  return open;
}

export type ConflictChoice = 'mine' | 'theirs' | 'both';

/** Until then the text of this device stands in the conflict copy; "both" lets it stay there. */
export function resolveWritingConflict(open: OpenWriting, choice: ConflictChoice): OpenWriting {
  const theirs = openWriting(open.id);
  const doc = choice === 'mine' || !theirs ? open.doc : theirs.doc;
  const base = theirs?.base ?? { ...open.base, text: recordOf(open.id) };
  const saved = saveWritingDocChecked({ ...open, doc, base, conflictCopy: null, sent: undefined });
  const copy = open.conflictCopy;
  if (copy && choice !== 'both' && recordOf(copy.id) === copy.text) removeWritingDoc(copy.id);
  return saved;
}
