import type { CatalogBook } from '@contract/libraryCatalog';
import type { PersonLinker } from '@core/books/people/personLinker';
import type { PageMap } from '@core/books/text/printedPages';
import type {
  BookId,
  ParagraphPlace,
  ReaderBook,
  ReaderBookMeta,
  ReaderParagraph,
  ReaderSection,
  ReaderSectionIndex,
  SourceSection,
} from '@core/books/types';
import { createContext, type RefObject, use } from 'react';
import type { openScreen } from '@/kit/openScreen';
import type { TitlePageData } from '@/shared/library/titlePage/titlePageData';
import type { ReaderTheme } from './theme';

/** The book as the reader shows it. A new object only when its text has changed. */
export interface OpenedBook {
  /** What its progress, bookmarks, hashtags and notes are stored under. */
  key: BookId;
  slug: string;
  /** Its version. */
  bv: string | null;
  meta: ReaderBookMeta;
  record: CatalogBook | null;
  title: string;
  shortTitle: string;
  sections: ReaderSection[];
  /** As they were loaded, before any was folded into another. */
  fileSections: SourceSection[];
  divisions: NonNullable<ReaderBook['divisions']>;
}

/**
 * What the parts of one reader share. Scrolling does not change it. Colours, fonts and the text
 * size are also CSS variables (see theme.ts).
 */
export interface Reader {
  book: OpenedBook;
  sectionIdx: ReaderSectionIndex;
  section: ReaderSection;
  /** The section's paragraphs without running heads, at the same indexes. */
  paragraphs: ReaderParagraph[];
  pageMap: PageMap | null;
  titlePage: TitlePageData | null;
  linker: PersonLinker | null;
  theme: ReaderTheme;
  fontSize: number;
  /** The scrolling text. Look ids up inside it: another reader may carry the same ones. */
  viewRef: RefObject<HTMLDivElement | null>;

  /** The element id of the paragraph that is the current hit. */
  currentHitId: string | null;
  /** The paragraph that was just scrolled to. */
  flash: ParagraphPlace | null;
  areNotesOn: boolean;
  /** Whether the scanned text of the title page shows. */
  isFoldOpen: boolean;

  setFoldOpen(isOpen: boolean): void;
  showSection(sectionIdx: ReaderSectionIndex): void;
  /** Shows the section and brings the paragraph to the middle of the view. */
  showParagraph(place: ParagraphPlace): void;
  /** Does the same with the element of this id, if the section has one. */
  showElement(sectionIdx: ReaderSectionIndex, id: string, align?: 'top' | 'middle'): void;
  openPerson(personId: string): void;
  openTagOutline(tag: string): void;
  openScreen: typeof openScreen;
}

export const ReaderContext = createContext<Reader | null>(null);

/** The words to mark in the text. Apart from the rest, because they change with every letter typed. */
export const HighlightContext = createContext('');

export function useReader(): Reader {
  const reader = use(ReaderContext);
  if (!reader) throw new Error('This component belongs inside a LibraryReader.');
  return reader;
}
