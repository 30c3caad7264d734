/** What finds a library paragraph again in a new version of its book. */
export interface LibraryAnchor {
  /** The book's version. */
  bv?: string;
  /** The paragraph's beginning, and the hash of all of it. */
  snip?: string;
  ph?: string;
  /** Its number, or that of a heading. */
  pn?: number;
  hp?: number;
}

/** A search hit in a book: a paragraph, or with only `term` a whole section. */
export interface LibraryHit {
  sectionIdx: number | null;
  paraIdx: number | null;
  pn: number | null;
  quote: string | null;
  term?: string | null;
}
