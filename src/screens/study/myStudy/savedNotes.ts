/** The notes that the user has written beside verses, paragraphs and debates, and note files. */
import type { ScreenTarget } from '@contract/navigation';
import { bookTitleById } from '@/shared/library/catalog';
import { marginDocuments, paragraphDocuments, stripHtml } from '@/shared/search/tags/sources';
import { allDialecticalNotes, getDialecticalNotes } from '@/store/dialecticalNotes';
import { type NoteFile, toSyncPath } from '@/store/notes/noteNames';
import { notesFolderPath } from '@/store/notes/notesStore';
import { timeOf } from '@/utils/dates';
import { tryTo } from '@/utils/errorReports';

export interface SavedNote {
  /** Of its store; unique among the notes of one kind. */
  key: string;
  /** The place that it was written at, as the user knows it. */
  where: string;
  text: string;
  /** Epoch milliseconds; 0 when no time is known. */
  time: number;
  open: ScreenTarget;
}

export function marginNotes(): SavedNote[] {
  return marginDocuments().map(({ book, chapter, id, ref, text, dateMs, nav }) => ({
    key: `${book}:${chapter}:${id}`,
    where: ref,
    text,
    time: dateMs ?? 0,
    open: nav,
  }));
}

/** The library's catalogue must have been loaded, for the titles. */
export function paragraphNotes(): SavedNote[] {
  return paragraphDocuments().flatMap((note) => {
    const { bookId, sectionIdx, paraIdx, id, text, dateMs, nav } = note;
    if (!bookId) return [];
    return {
      key: `${bookId}::${sectionIdx}::${paraIdx}:${id}`,
      where: paragraphPlace(bookId, Number(sectionIdx)),
      text,
      time: dateMs ?? 0,
      open: nav,
    };
  });
}

function paragraphPlace(bookId: string, sectionIdx: number): string {
  return `${bookTitleById(bookId, bookId)}  §${sectionIdx + 1}`;
}

export function debateNotes(): SavedNote[] {
  return Object.keys(allDialecticalNotes()).flatMap((ref) =>
    getDialecticalNotes(ref).map(({ id, text, created }) => ({
      key: `${ref}:${id}`,
      where: ref,
      text: stripHtml(text),
      time: timeOf(created),
      open: {
        module: 'DIALECTICAL VIEW',
        data: { dialecticalFilter: { type: 'verse', value: ref } },
      },
    })),
  );
}

/** The relative path finds the note on the user's other devices. */
export function noteFileTarget({ fullPath }: Pick<NoteFile, 'fullPath'>): ScreenTarget {
  const relativePath = toSyncPath(fullPath, notesFolderPath());
  return { module: 'NOTES', data: { openNotePath: fullPath, relativePath } };
}

/** A source that can't be read must not hide the others. */
export function readNotes(...sources: (() => SavedNote[])[]): SavedNote[] {
  return sources.flatMap((read) => tryTo('read a source of notes', read) ?? []);
}
