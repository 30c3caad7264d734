/**
 * A book file, the book parsed from it, and the sections that the reader shows.
 *
 * Sections are counted in three ways, which differ for most books. Each has a type that takes a
 * plain number but not one of the other two; `pn` is the only number that holds everywhere.
 */
import type { CatalogBook } from '@contract/libraryCatalog';

/** Position among the file's `<section>` elements. */
export type FileSectionIndex = number & { readonly countedIn?: 'file' };
/** Position in the list that `buildReaderSections` makes. */
export type ReaderSectionIndex = number & { readonly countedIn?: 'reader' };
/** Position in a layout of a migration table. */
export type LayoutSectionIndex = number & { readonly countedIn?: 'layout' };

export type BlockType = 'p' | 'h1' | 'h2' | 'h3' | 'h4' | 'h5' | 'h6' | 'verse';

export interface BookParagraph {
  /** With its inline markup, and with character references decoded. */
  text: string;
  type: BlockType;
  page: number | null;
  /** Only where it is not the section's, or is known to be by no one that the book names (""). */
  author?: string;
  speaker: string | null;
  speakerPosition: string | null;
  notes?: string[];
  /** The printed number of each note. */
  noteNums?: (string | null)[];
  /** Of a "p" block: its position among all `<p>` elements of the file. */
  pn?: number;
  /** Of any other block: the `pn` of the next `<p>`. */
  hp?: number;
  /** The numbers of the empty paragraphs before it, which it stands for. */
  pnLead?: number[];
  /** Not from a raw scan: nothing in it is a page's head, number or foot, whatever it looks like. */
  proofread?: boolean;
  /** A line of the program, such as "Loading this section…". */
  ui?: boolean;
  /** The section that this line stands for until it is loaded. */
  _raw?: FileSectionIndex;
}

export interface BookSection {
  number: number;
  title: string;
  type: string;
  /** 1 is a part, 2 a chapter, 3 a section. */
  level: number;
  /** Only where the print names one who is not the book's author, or is known to name none (""). */
  author?: string | null;
  /** Only of a work in a volume with works of several years; null where its own is unknown. */
  year?: number | null;
  paragraphs: BookParagraph[];
  /** The `pn` of its first `<p>`, even a hidden or empty one. */
  pn0?: number;
  xmlIdx?: FileSectionIndex;

  // In a book of which only a window is loaded
  stub?: boolean;
  rawIdx?: FileSectionIndex;
  /** Only a part of its paragraphs is here. */
  windowed?: boolean;
  hitPn?: number | null;
}

export interface TocEntry {
  number: number;
  title: string;
  type: string;
  level: number;
  author?: string;
  year?: number | null;
  /** Where the heading stands in a book of one section. */
  paragraphIndex?: number;
}

export interface BookMeta {
  title: string;
  author: string;
  year: number | null;
  category: string;
  description: string;
  scriptureCount: number;
  greekCount: number;
  sectionCount: number;
  enhanced: string | null;
  enhancedDate: string | null;
}

export interface DebateInfo {
  type?: string;
  speakers?: Record<string, { position?: string }>;
}

export interface DebateConfig {
  debates: Record<string, DebateInfo>;
}

/** A catalogue id or a slug. */
export type BookId = string | number;

export interface LoadedBook {
  id: BookId;
  meta: BookMeta & { contentHash?: string | null; windowed?: boolean; interim?: boolean };
  tableOfContents: TocEntry[];
  sections: BookSection[];
  debateInfo: DebateInfo | null;
  isDebate: boolean;
  isInternalDebate: boolean;
  /** The content path that was read. */
  sourceUrl: string;
  /** The book's version, `bv` in anchors. */
  contentHash?: string | null;
  adParagraphs?: number;
  adsHidden?: boolean;

  // Of a book that is loaded in part
  windowed?: boolean;
  /** Only the first section, shown while the whole book loads. */
  interim?: boolean;
  windowTarget?: { pn: number } | null;
  loadSection?(index: FileSectionIndex): Promise<BookSection | null>;
  loadHitSection?(index: FileSectionIndex, hit: WindowHit): Promise<BookSection | null>;
}

/** The place around which a window is loaded. A section index wins over `pn`. */
export interface WindowTarget {
  sectionIdx?: FileSectionIndex | null;
  paraIdx?: number | null;
  pn?: number | null;
  bv?: string | null;
  snippet?: string | null;
  term?: string | null;
}

export interface WindowHit {
  paraIdx?: number | null;
  quote?: string | null;
  term?: string | null;
}

export interface ReaderParagraph extends Partial<BookParagraph> {
  text: string;
  indent?: number;
  /** The title of a section that was folded into this one. */
  _isSubHeader?: boolean;
  /** What a line of the title page says. */
  titleMark?: 'title' | 'author' | 'year' | 'publisher' | 'place' | 'publicationDate' | 'fragment';
}

export interface ReaderSection extends Partial<Omit<BookSection, 'number' | 'paragraphs'>> {
  id?: string;
  number?: number | string;
  title: string;
  paragraphs: ReaderParagraph[];
  startPage?: number | string | null;
  pageNumber?: number | string | null;
  /** The whole text, in books that are not made from a book file. */
  content?: string;
  text?: string;
  body?: string;
  /** Numbered like a sub-heading, but a chapter of its own. */
  _isChapter?: boolean;
  /** Only a label, such as "PART III.". */
  _isDivider?: boolean;
}

/** A paragraph or section as a book may give it: the older JSON books are less regular. */
export type SourceParagraph = string | (Partial<ReaderParagraph> & { content?: string });
export type SourceSection = Partial<Omit<ReaderSection, 'paragraphs'>> & {
  paragraphs?: SourceParagraph[];
};

export interface ReaderBookMeta extends Partial<Omit<LoadedBook, 'meta' | 'sections'>> {
  /** The head of the book file. */
  meta?: { title?: string; author?: string; year?: number | string | null; category?: string };
  title?: string;
  author?: string;
  year?: number | string | null;
  description?: string;
  publisher?: string;
  publicationPlace?: string;
  place?: string;
  city?: string;
  publicationDate?: string;
}

/** What the reader is given: `meta` and `sections`, or a bare catalogue record when loading failed. */
export interface ReaderBook extends Partial<CatalogBook> {
  meta?: ReaderBookMeta;
  sections?: SourceSection[];
  chapters?: SourceSection[];
  pages?: SourceSection[];
  divisions?: { name: string; startSection: number; endSection: number }[];
  contentHash?: string | null;
  notOnServer?: boolean;
}

/** A paragraph's place in the reader's section list. */
export type ParagraphPlace = [sectionIdx: ReaderSectionIndex, paraIdx: number];

/** The paragraph at which the reader opens. */
export interface ReaderTarget {
  sectionIdx?: number | null;
  paraIdx?: number | null;
  pn?: number | null;
  bv?: string | null;
  snippet?: string | null;
  /** A paragraph note that stands there. */
  noteId?: string | null;
}
