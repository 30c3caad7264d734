import { isPlainObject } from '@core/isPlainObject';
import { latestStudyDocuments } from '@/shared/documents/studyDocuments';
import { lostWords } from '@/store/lostWords';
import { type StoredValue, storedValue } from '@/store/storedValue';
import type { MyStudyItem } from '@/store/study/myStudy';
import { textHash } from '@/utils/textHash';
import { readSermon, type SermonDraft } from './sermon';

/**
 * Which My Study document holds the sermon that is being written. It follows the account beside the
 * sermon, and each of them, and the document, may have come without the others.
 */
export interface OpenDocument {
  id: string;
  /** Fingerprint of the document's sermon, as it was last loaded or saved. */
  saved: string;
  /** Fingerprint of the sermon being written, as it was last left. */
  sermon: string;
  /** The title that it had when it was opened. */
  openedAs?: string;
}

export const openDocument: StoredValue<OpenDocument | null> = storedValue(
  'qm_sermon_draft_document',
  { fallback: null },
);

export function fingerprint(value: unknown): string {
  return textHash(JSON.stringify(value ?? null));
}

/** Null for a sermon that has no document yet, or that came without its own. */
export function documentOf(sermon: SermonDraft): OpenDocument | null {
  const open = openDocument.get();
  return open?.sermon === fingerprint(sermon) ? open : null;
}

export function setOpenDocument(id: string, data: unknown, sermon: SermonDraft): void {
  const open = openDocument.get();
  const { openedAs } = open?.id === id ? open : {};
  openDocument.set({ id, saved: fingerprint(data), sermon: fingerprint(sermon), openedAs });
}

/** The latest sermon that was found to have no document. */
let withoutDocument = '';

/**
 * The user went on writing: the document is still the sermon's own. Gives one that another device has
 * made for the sermon, and that is its own from now on.
 */
export function keepOpenDocument(before: SermonDraft, now: SermonDraft): MyStudyItem | null {
  const open = documentOf(before);
  const item = open || withoutDocument === fingerprint(before) ? null : documentWithin(before);
  if (open) openDocument.set({ ...open, sermon: fingerprint(now) });
  else if (item) setOpenDocument(item.id, item.sermonData, now);
  else withoutDocument = fingerprint(now);
  return item;
}

/** A document of this sermon that it can replace without loss: all its words stand in the sermon. */
export function documentWithin(sermon: SermonDraft): MyStudyItem | null {
  const text = JSON.stringify(sermon);
  const isWithin = ({ sermonData, savedSermon }: MyStudyItem) => {
    const data = sermonData ?? savedSermon;
    const earlier = isPlainObject(data) && readSermon(data);
    return (
      earlier &&
      earlier.startedAt === sermon.startedAt &&
      earlier.sermonTitle === sermon.sermonTitle &&
      lostWords(JSON.stringify(earlier), text).length === 0
    );
  };
  return latestStudyDocuments('sermon', Infinity).find(isWithin) ?? null;
}

/** The next save makes a new document. */
export function closeOpenDocument(): void {
  openDocument.remove();
}
