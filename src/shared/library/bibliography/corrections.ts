import { type BookPosition, bookCitation } from '@core/citations/model';
import type { BookCitation } from '@core/citations/types';
import { type BibliographyEntry, bibliography } from './entries';
import { bibliographyEntryId } from './visits';

/** A place in a book, with what the user has corrected of the book in the bibliography. */
export function citePlace(place: BookPosition): BookCitation {
  const entry = bibliography.get(bibliographyEntryId(place.book.id ?? '', place.book));
  return correctCitation(place, entry?.overrides);
}

/** Corrections are of the printing at hand; the year of the first one stays beside it. */
export function correctCitation(
  place: BookPosition,
  { year, ...corrections }: BibliographyEntry['overrides'] = {},
): BookCitation {
  const { editionYear, isUndated } = bookCitation(place);
  const model = bookCitation({ ...place, book: { ...place.book, ...corrections } });
  if (!year) return { ...model, editionYear, isUndated };
  const corrected = Number(year) || null;
  const isLater = (editionYear || isUndated) && corrected && corrected > (model.year ?? 0);
  return isLater
    ? { ...model, editionYear: corrected, isUndated: false }
    : { ...model, year: corrected, editionYear: null, isUndated: false };
}
