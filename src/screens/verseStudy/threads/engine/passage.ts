import type { CitedSection } from '@core/citations/types';

/** A paragraph of the library. */
export interface ThreadsPassage {
  /** The catalogue id. */
  bookId: number;
  slug: string | null;
  title: string;
  /** Who wrote it; empty where the book names nobody. */
  author: string;
  year: number | null;
  text: string;
  /** Among all paragraphs of the book's file. */
  paraIdx?: number;
  /** The piece that it stands in. */
  section?: CitedSection;

  // Of one that cites verses
  sectionIdx?: number;
  paraInSection?: number;
  verses?: string[];
  explicit?: boolean;
  /** The words around the first of its citations. */
  extract?: string;
}
