/** Notes on the paragraphs of library books. */
import type { LibraryAnchor, LibraryParagraphNote } from '@contract/library';
import { paragraphKey, withMoveAcknowledged } from '@core/books/anchors';
import type { BookId } from '@core/books/types';
import { randomLetters } from '@/utils/ids';
import { withEdit } from '../edits';
import { type AnchoredNotes, createAnchoredNotes } from './anchoredNotes';

export const PARAGRAPH_NOTES_KEY = 'qm_library_notes';

/** By `paragraphKey`. */
export type ParagraphNotes = AnchoredNotes<LibraryParagraphNote>;

const stored = createAnchoredNotes<LibraryParagraphNote>(PARAGRAPH_NOTES_KEY, {
  defaults: { text: '' },
});

/** The same object until a note changes. */
export const getAllParagraphNotes = stored.all;
export const subscribeParagraphNotes = stored.subscribe;

/**
 * The three arguments must be those the note was added with, since together they make the key it
 * is found by.
 */
export function listParagraphNotes(bookId: BookId, sectionIdx: number, paraIdx: number) {
  return stored.at(paragraphKey(bookId, sectionIdx, paraIdx));
}

/**
 * Two notes made within the same millisecond still differ by their letters.
 */
function newParagraphNoteId(): string {
  return `ln_${Date.now()}_${randomLetters(5)}`;
}

/**
 * An `id` handed in is not checked against those already there. It must be new at its paragraph,
 * because editing and deleting act on every note that bears it.
 */
export function addParagraphNote(
  bookId: BookId,
  sectionIdx: number,
  paraIdx: number,
  text: string,
  extra: LibraryAnchor = {},
  id = newParagraphNoteId(),
): LibraryParagraphNote {
  // `extra` is spread last, so a field it shares with the ones before it would win.
  const note = { id, text, sectionIdx, paraIdx, created: Date.now(), ...extra };
  stored.updateAt(paragraphKey(bookId, sectionIdx, paraIdx), (notes) => [...notes, note]);
  return note;
}

/** `known` is the text that this one was made from. A note goes with its last word, whoever wrote it. */
export function editParagraphNote(
  bookId: BookId,
  sectionIdx: number,
  paraIdx: number,
  id: string,
  text: string,
  known: string,
): void {
  const edit = { typed: { text }, read: { text: known } };
  changeNote(paragraphKey(bookId, sectionIdx, paraIdx), id, (note) => {
    const changed = withEdit(PARAGRAPH_NOTES_KEY, note, edit);
    // The merged text decides, not the typed one: an emptied editor removes the note only if
    // `withEdit` leaves nothing either. A text of mere spaces counts as words and stays.
    return changed.text ? { ...changed, edited: Date.now() } : [];
  });
}

export function deleteParagraphNote(
  bookId: BookId,
  sectionIdx: number,
  paraIdx: number,
  id: string,
): void {
  const key = paragraphKey(bookId, sectionIdx, paraIdx);
  stored.updateAt(key, (notes) => notes.filter((note) => note.id !== id));
}

export function acknowledgeNoteMove(
  bookId: BookId,
  sectionIdx: number,
  paraIdx: number,
  id: string,
): void {
  changeNote(paragraphKey(bookId, sectionIdx, paraIdx), id, withMoveAcknowledged);
}

/**
 * Nothing is merged: a paragraph missing from `notes` loses its own, and a call without an
 * argument empties them all.
 */
export function replaceAllParagraphNotes(notes: ParagraphNotes = {}): void {
  stored.update(() => notes);
}

function changeNote(
  key: string,
  id: string,
  change: (note: LibraryParagraphNote) => LibraryParagraphNote | [],
): void {
  // `flatMap` lets one callback replace or remove: of notes a, b and c, a change of b that gives
  // [] leaves a and c. An unknown id changes no note.
  stored.updateAt(key, (notes) => notes.flatMap((note) => (note.id === id ? change(note) : note)));
}
