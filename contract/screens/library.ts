import type { NoFields } from './noFields';

/** A book, and a passage in it. */
export interface LibraryTarget {
  openBookId?: string | number;
  sectionIdx?: number;
  paraIdx?: number;
  /** The paragraph's number in the whole book, and the version of the book that it counts in. */
  pn?: number;
  bv?: string;
  quote?: string;
  snippet?: string;
  searchTerm?: string;
  openLibraryNote?: string;
  bibleBook?: string;
  chapter?: number;
  verse?: number;
}

export interface ActiveDoc {
  id?: string | number;
  title?: string;
}

export interface LibraryScreens {
  LIBRARY: LibraryTarget;
  'LIBRARY TAGS': NoFields;
  PEOPLE: { openPersonId?: string };
  TEXT_VIEWER: { activeDoc: ActiveDoc; scrollTarget?: { text?: string; matchedTerms?: string[] } };
  DOCUMENT_VIEWER: { activeDoc?: ActiveDoc };
}
