/**
 * The study tour writes in a document of its own. The user's stays as it is, in its entry and on
 * every device; here stands which one it was, so that it is open again after the tour, or at the
 * next start when the window was closed in the middle of one.
 */
import { emit } from '@contract/events';
import { runningTour } from '@/kit/tours/runningTour';
import { isMainWindow } from '@/store/platform';
import { type StoredValue, storedValue } from '@/store/storedValue';
import { htmlToLine } from '@/store/study/plainText';
import type { WritingDoc } from './document';
import {
  currentWritingDocId,
  getWritingDoc,
  isEmptyWritingDoc,
  newWritingDocId,
  removeWritingDoc,
  saveWritingDoc,
} from './entries';
import { openLastWriting, openWriting } from './openDocument';
import { saveWritingDocChecked } from './saveDocument';

interface TourDocument {
  id: string;
  /** The document that was open before. */
  ownId: string;
  /** The texts that the tour puts in. Whatever else is in it are the user's own words. */
  texts: string[];
}

const tourDocument: StoredValue<TourDocument | null> = storedValue('qm_tour_writing', {
  fallback: null,
});

export function willOwnDocumentReturn(): boolean {
  return tourDocument.get() !== null;
}

/** Gives the id of the new document. Where the user had written nothing, it simply stays. */
export function makeTourDocument(doc: WritingDoc, insertedTexts: string[]): string {
  const ownId = tourDocument.get()?.ownId ?? saveOwnDocument();
  dropTourDocument();
  const id = newWritingDocId();
  const texts = [doc.title, ...doc.blocks.map(({ html }) => html), ...insertedTexts];
  if (ownId) tourDocument.set({ id, ownId, texts: texts.map(htmlToLine) });
  saveWritingDoc(id, doc);
  return id;
}

function saveOwnDocument(): string | null {
  const open = openLastWriting();
  return open && !isEmptyWritingDoc(open.doc) ? saveWritingDocChecked(open).id : null;
}

/** Opens the user's own document again, unless they have gone on to another by themselves. */
export function returnFromTour(): void {
  const { id, ownId } = tourDocument.get() ?? {};
  const own = openWriting(ownId ?? '');
  // Deleted meanwhile, on another device: then the tour's stays.
  if (!id || !own) tourDocument.remove();
  else {
    if (currentWritingDocId() === id) saveWritingDocChecked(own);
    emit('qm-writing-load', { id: own.id, insteadOf: id });
    dropTourDocument();
  }
}

/** After a start in which no tour goes on. Another window's tour is none of ours. */
export function returnFromBrokenTour(): void {
  if (!runningTour.get().tour && isMainWindow()) returnFromTour();
}

/** With words of the user's own in it, it stays among their documents. */
function dropTourDocument(): void {
  const tour = tourDocument.get();
  if (!tour) return;
  const doc = getWritingDoc(tour.id)?.doc;
  const texts = doc && [doc.title, ...doc.blocks.map(({ html }) => html)].map(htmlToLine);
  const isDrawnOn = doc?.sheet?.length || doc?.sheetStrokes?.length || doc?.strokes?.length;
  if (!isDrawnOn && texts?.every((text) => !text || tour.texts.includes(text)))
    removeWritingDoc(tour.id);
  tourDocument.remove();
}
