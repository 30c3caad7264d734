import { randomLetters } from '@/utils/ids';
import { type AnchoredNotes, createAnchoredNotes } from './anchoredNotes';

const KEY = 'qm_margin_notes';

/** A short note beside one verse: text, the scan of a handwritten note, or both. */
export interface MarginNote {
  id: string;
  verse: number;
  text: string;
  createdAt: string;
  updatedAt: string;
  /** The full path of the scan. */
  image?: string;
}

const marginNotes = createAnchoredNotes<MarginNote>(KEY, 'qm-margin-notes-changed');

/** By book and chapter: "John:3". */
export function getAllMarginNotes(): AnchoredNotes<MarginNote> {
  return marginNotes.all();
}

export function getMarginNotes(book: string, chapter: number, verse: number): MarginNote[] {
  return notesOf(book, chapter).filter((note) => note.verse === verse);
}

export function addMarginNote(
  book: string,
  chapter: number,
  verse: number,
  text = '',
  image?: string,
): MarginNote {
  const now = new Date();
  const id = `mn_${now.getTime().toString(36)}_${randomLetters(5)}`;
  const times = { createdAt: now.toISOString(), updatedAt: now.toISOString() };
  const note = { id, verse, text, ...times, ...(image ? { image } : {}) };
  changeChapter(book, chapter, (notes) => [...notes, note]);
  return note;
}

/** Without an image argument the scan stays; an empty one drops it. */
export function updateMarginNote(
  book: string,
  chapter: number,
  id: string,
  text: string,
  image?: string | null,
): boolean {
  if (!notesOf(book, chapter).some((note) => note.id === id)) return false;
  const scan = image === undefined ? {} : { image: image || undefined };
  const changes = { text, ...scan, updatedAt: new Date().toISOString() };
  changeChapter(book, chapter, (notes) =>
    notes.map((note) => (note.id === id ? { ...note, ...changes } : note)),
  );
  return true;
}

/** Tells whether the chapter had notes. */
export function deleteMarginNote(book: string, chapter: number, id: string): boolean {
  if (notesOf(book, chapter).length === 0) return false;
  changeChapter(book, chapter, (notes) => notes.filter((note) => note.id !== id));
  return true;
}

/** Takes the notes of an export that are not here yet. */
export function mergeMarginNotes(incoming: unknown): { added: number; skipped: number } {
  return marginNotes.addMissing(incoming);
}

function notesOf(book: string, chapter: number): MarginNote[] {
  return marginNotes.all()[`${book}:${chapter}`] ?? [];
}

function changeChapter(
  book: string,
  chapter: number,
  change: (notes: MarginNote[]) => MarginNote[],
): void {
  const anchor = `${book}:${chapter}`;
  marginNotes.update((all) => ({ ...all, [anchor]: change(all[anchor] ?? []) }));
}
