import type { ChapterRef } from '@core/bible/chapters';
import {
  addMarginNote,
  chapterMarginNotes,
  deleteMarginNote,
  type MarginNote,
  newMarginNoteId,
  putMarginNote,
} from '@/store/notes/marginNotes';

/**
 * A margin note while it is edited. It is stored as it is typed, always at the verse where it was
 * begun, whatever chapter is on view by then.
 */
export interface MarginDraft extends ChapterRef {
  verse: number;
  /** A new note has its id before it is stored. */
  id: string;
  isNew: boolean;
  /** An emptied note goes, unless it holds a picture. */
  store(html: string): void;
  /** Puts the note back as it was, unless another device has changed it meanwhile. */
  cancel(): void;
  remove(): void;
}

export function createMarginDraft(
  { book, chapter }: ChapterRef,
  verse: number,
  original?: MarginNote,
): MarginDraft {
  const id = original?.id ?? newMarginNoteId();
  /** The text that this draft last stored. */
  let written: string | undefined;

  const stored = () => chapterMarginNotes(book, chapter).find((note) => note.id === id);
  const remove = () => void (stored() && deleteMarginNote(book, chapter, id));

  return {
    book,
    chapter,
    verse,
    id,
    isNew: !original,
    store(html) {
      const text = hasText(html) ? html.trim() : '';
      const note = stored();
      if (text === (note?.text ?? '')) return;
      // Written meanwhile in another window or on another device: it stays, as a note of its own.
      if (note?.text && note.text !== (written ?? original?.text))
        addMarginNote(book, chapter, verse, note.text);
      written = text;
      const before = note ?? original;
      if (text || before?.image) putMarginNote(book, chapter, { ...before, id, verse, text });
      else remove();
    },
    cancel() {
      if (written === undefined || (stored()?.text ?? '') !== written) return;
      if (original) putMarginNote(book, chapter, original);
      else remove();
    },
    remove,
  };
}

/** An emptied editor still holds a line break. */
function hasText(html: string): boolean {
  return plainText(html) !== '';
}

export function plainText(html: string): string {
  return html
    .replace(/<[^>]*>|&nbsp;/g, ' ')
    .replace(/\s+/g, ' ')
    .trim();
}
