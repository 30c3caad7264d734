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

const marginNotes = createAnchoredNotes<MarginNote>(KEY, {
  event: 'qm-margin-notes-changed',
  defaults: { text: '' },
});

/** By book and chapter: "John:3". The same object until a note changes. */
export function getAllMarginNotes(): AnchoredNotes<MarginNote> {
  return marginNotes.all();
}

export const subscribeMarginNotes = marginNotes.subscribe;

export function chapterMarginNotes(book: string, chapter: number): MarginNote[] {
  return marginNotes.at(anchorOf(book, chapter));
}

export function getMarginNotes(book: string, chapter: number, verse: number): MarginNote[] {
  return chapterMarginNotes(book, chapter).filter((note) => note.verse === verse);
}

export function newMarginNoteId(): string {
  return `mn_${Date.now().toString(36)}_${randomLetters(5)}`;
}

export function addMarginNote(
  book: string,
  chapter: number,
  verse: number,
  text = '',
  image?: string,
): MarginNote {
  const note = { id: newMarginNoteId(), verse, text, ...(image ? { image } : {}) };
  return putMarginNote(book, chapter, note);
}

/** Stores the note under its id, in place of the one that has it. */
export function putMarginNote(
  book: string,
  chapter: number,
  note: Pick<MarginNote, 'id' | 'verse' | 'text'> & Partial<MarginNote>,
): MarginNote {
  const now = new Date().toISOString();
  const stored = { createdAt: now, ...note, updatedAt: now };
  marginNotes.updateAt(anchorOf(book, chapter), (notes) =>
    notes.some(({ id }) => id === note.id)
      ? notes.map((other) => (other.id === note.id ? stored : other))
      : [...notes, stored],
  );
  return stored;
}

/** Without an image argument the scan stays; an empty one drops it. */
export function updateMarginNote(
  book: string,
  chapter: number,
  id: string,
  text: string,
  image?: string | null,
): boolean {
  if (!chapterMarginNotes(book, chapter).some((note) => note.id === id)) return false;
  const scan = image === undefined ? {} : { image: image || undefined };
  const changes = { text, ...scan, updatedAt: new Date().toISOString() };
  marginNotes.updateAt(anchorOf(book, chapter), (notes) =>
    notes.map((note) => (note.id === id ? { ...note, ...changes } : note)),
  );
  return true;
}

export function changeMarginNoteTexts(change: (text: string) => string): void {
  const changed = (notes: MarginNote[]) =>
    notes.map((note) => {
      const text = change(note.text);
      return text === note.text ? note : { ...note, text, updatedAt: new Date().toISOString() };
    });
  for (const [anchor, notes] of Object.entries(marginNotes.all())) {
    if (notes.some(({ text }) => change(text) !== text)) marginNotes.updateAt(anchor, changed);
  }
}

/** Tells whether the chapter had notes. */
export function deleteMarginNote(book: string, chapter: number, id: string): boolean {
  if (chapterMarginNotes(book, chapter).length === 0) return false;
  marginNotes.updateAt(anchorOf(book, chapter), (notes) => notes.filter((note) => note.id !== id));
  return true;
}

function anchorOf(book: string, chapter: number): string {
  return `${book}:${chapter}`;
}
