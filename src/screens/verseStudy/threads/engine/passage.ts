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

  // Of one that cites a verse
  sectionIdx?: number;
  paraInSection?: number;
  sectionTitle?: string;
  verse?: string;
  explicit?: boolean;
}
