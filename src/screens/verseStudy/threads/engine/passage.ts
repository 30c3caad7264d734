/** A paragraph of the library. */
export interface ThreadsPassage {
  /** The catalogue id. */
  bookId: number;
  slug: string | null;
  title: string;
  author: string;
  year: number | null;
  text: string;
  /** Among all paragraphs of the book's file. */
  paraIdx?: number;

  // Of one that cites verses
  sectionIdx?: number;
  paraInSection?: number;
  sectionTitle?: string;
  verses?: string[];
  explicit?: boolean;
  /** The words around the first of its citations. */
  extract?: string;
}
