import type { LibraryHit } from '../library';
import type { NoFields } from './noFields';

/** A book, and a passage in it. */
export interface LibraryTarget {
  /** A catalogue id or a slug, also of a retired book. */
  openBookId?: string | number;
  /** In the reader's section list. */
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
  /** A verse, such as "John 3:16", whose citing paragraphs become hits in compact mode. */
  verseRef?: string;
  reference?: string;
  hits?: Partial<LibraryHit>[];
  hitIdx?: number;
  /** Carried by some senders, and not read. */
  highlight?: unknown;
  bookId?: string | number;
  fromNotes?: boolean;
}

export interface ActiveDoc {
  id?: string | number;
  title?: string;
}

export interface LibraryScreens {
  LIBRARY: LibraryTarget & { search?: string };
  'LIBRARY TAGS': NoFields;
  PEOPLE: { openPersonId?: string };
  TEXT_VIEWER: { activeDoc: ActiveDoc; scrollTarget?: { text?: string; matchedTerms?: string[] } };
  DOCUMENT_VIEWER: { activeDoc?: ActiveDoc };
}
