import type { LibraryHit } from '../library';
import type { NoFields } from './noFields';

/** A book, and a passage in it. */
export interface LibraryTarget {
  /** A catalogue id or a slug, also of a retired book. */
  openBookId?: string | number;
  /** Finds the book when `openBookId` names none. */
  bookTitle?: string;
  /** In the reader's section list. */
  sectionIdx?: number;
  /** In the book's file, as the library's search counts its chapters. */
  chapterIndex?: number;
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

/** A document for the PDF Reader: a content path or a web address. */
export interface PdfDoc extends ActiveDoc {
  pdfPath?: string;
  pdfUrl?: string;
}

/** A book for the Commentary Reader: where its text lies, or the text itself. */
export interface CommentaryDoc extends ActiveDoc {
  author?: string;
  year?: number | string | null;
  xmlUrl?: string;
  xmlPathV3?: string;
  jsonPath?: string;
  /** Carried by some senders, and not read. */
  category?: string;
  pdfUrl?: string;
  pages?: CommentaryPage[];
  sections?: CommentaryPage[];
}

/** Older books name a page's id, number and text in several ways. */
export interface CommentaryPage {
  title?: string;
  level?: number | string;
  id?: string | number;
  sectionId?: string | number;
  section_id?: string | number;
  number?: number | string;
  section_number?: number | string;
  chapterNumber?: number | string;
  paragraphs?: (string | { text?: string; content?: string })[];
  text?: string;
  content?: string;
}

/** A cited passage. */
export interface ScrollTarget {
  text?: string;
  chapter?: string;
  /** As printed; not read. */
  page?: string | number;
  /** Parts between colons, of which the second names the section. */
  chunkId?: string;
  matchedTerms?: string[];
}

export interface LibraryScreens {
  LIBRARY: LibraryTarget & { search?: string };
  'LIBRARY TAGS': NoFields;
  PEOPLE: { openPersonId?: string };
  TEXT_VIEWER: { activeDoc: CommentaryDoc; scrollTarget?: ScrollTarget | null };
  DOCUMENT_VIEWER: { activeDoc?: PdfDoc };
}
