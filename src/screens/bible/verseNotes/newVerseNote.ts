import { dateKey } from '@core/calendar';
import type { NotesStore } from '@/store/notes/createNotesStore';
import { notesFolderPath, notesStore } from '@/store/notes/notesStore';

interface QuotedVerse {
  book: string;
  chapter: number;
  verse: number;
  text: string;
  /** A version's id. */
  version?: string;
}

/** Makes a note that cites the verse and quotes it. */
export async function createVerseNote(quoted: QuotedVerse): ReturnType<NotesStore['createNote']> {
  const { book, chapter, verse, text, version } = quoted;
  const folder = notesFolderPath();
  // It may be the user's first note.
  await notesStore.ensureFolderExists(folder);
  return notesStore.createNote(
    folder,
    verseNoteTitle(book, chapter, verse),
    '',
    verseNoteBody(book, chapter, verse, text, version),
  );
}

/** With the ratio sign, since no file name may hold a colon. */
export function verseNoteTitle(
  book: string,
  chapter: number,
  verse: number,
  date = new Date(),
): string {
  return `${book} ${chapter}∶${verse} — ${dateKey(date)}`;
}

export function verseNoteBody(
  book: string,
  chapter: number,
  verse: number,
  text: string,
  version?: string,
): string {
  const quotation = text.replace(/[{}`]/g, '').replace(/\s+/g, ' ').trim();
  const source = version ? ` (${version.toUpperCase()})` : '';
  const link = `[[${book} ${chapter}:${verse}]]\n\n`;
  return quotation ? `${link}> ${quotation}${source}\n\n` : link;
}
