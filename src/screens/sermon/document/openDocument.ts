import { type StoredValue, storedValue } from '@/store/storedValue';
import { textHash } from '@/utils/textHash';
import type { SermonDraft } from './sermon';

/**
 * Which My Study document holds the sermon that is being written. The sermon follows the account and
 * this does not: the sermon may have come from another device, and the document may have changed there.
 */
const openId: StoredValue<string | null> = storedValue('qm_sermon_doc_id', { fallback: null });

interface OpenDocument {
  id: string;
  /** Fingerprint of the document's sermon, as this device last loaded or saved it. */
  saved: string;
  /** Fingerprint of the sermon being written, as this device last left it. */
  sermon: string;
}

const openDocument: StoredValue<OpenDocument | null> = storedValue('qm_sermon_doc_state', {
  fallback: null,
});

export function fingerprint(value: unknown): string {
  return textHash(JSON.stringify(value ?? null));
}

/** Null for a sermon that has no document yet, or that another device has written. */
export function documentOf(sermon: SermonDraft): OpenDocument | null {
  const open = openDocument.get();
  const isOpen = open?.id === openId.get() && open?.sermon === fingerprint(sermon);
  return isOpen ? open : null;
}

export function setOpenDocument(id: string, data: unknown, sermon: SermonDraft): void {
  openDocument.set({ id, saved: fingerprint(data), sermon: fingerprint(sermon) });
  openId.set(id);
}

/** The user went on writing: the document is still the sermon's own. */
export function keepOpenDocument(before: SermonDraft, now: SermonDraft): void {
  const open = documentOf(before);
  if (open) openDocument.set({ ...open, sermon: fingerprint(now) });
}

/** The next save makes a new document. */
export function closeOpenDocument(): void {
  openId.remove();
  openDocument.remove();
}
