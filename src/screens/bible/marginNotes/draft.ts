import type { ChapterRef } from '@core/bible/chapters';
import { withUndo } from '@/kit/withUndo';
import { hasText } from '@/shared/editor/richTextEditing';
import { withEdit } from '@/store/edits';
import {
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
  /** For what is typed: a note that is emptied keeps its last words until "Save". */
  keep(html: string): void;
  /** An emptied note goes, unless it holds a picture. */
  store(html: string): void;
  /** Puts the note back as it was, but for what was written elsewhere meanwhile. */
  cancel(): void;
  remove(): void;
}

export function createMarginDraft(
  { book, chapter }: ChapterRef,
  verse: number,
  original?: MarginNote,
): MarginDraft {
  const id = original?.id ?? newMarginNoteId();
  const before = original?.text ?? '';
  /** The text that this draft last stored. */
  let written = before;

  const stored = () => chapterMarginNotes(book, chapter).find((note) => note.id === id);
  const remove = () => void (stored() && deleteMarginNote(book, chapter, id));

  function store(html: string): void {
    const text = hasText(html) ? html.trim() : '';
    const note = stored();
    if (text === written && (note || !text)) return;
    const edit = { typed: { text }, read: { text: written } };
    const edited = note
      ? withEdit('qm_margin_notes', note, edit)
      : { ...original, id, verse, text };
    written = text;
    if (edited.text || edited.image) putMarginNote(book, chapter, edited);
    else remove();
  }

  return {
    book,
    chapter,
    verse,
    id,
    isNew: !original,
    keep: (html) => (!original || hasText(html)) && store(html),
    store,
    cancel: () =>
      written !== before && withUndo('What you wrote was discarded', () => store(before)),
    remove,
  };
}

export function plainText(html: string): string {
  return html
    .replace(/<[^>]*>|&nbsp;/g, ' ')
    .replace(/\s+/g, ' ')
    .trim();
}
