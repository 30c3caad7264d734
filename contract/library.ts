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

/** How sure a move into a new version is, from the best to the worst. */
export const MIGRATION_KINDS = ['exact', 'merged', 'text', 'approx'] as const;
export type MigrationKind = (typeof MIGRATION_KINDS)[number];

/** On a record that was moved into a new version of its book. */
export type AnchorMigration = {
  /** The version it came from, or "unstamped". */
  from: string;
  kind: MigrationKind;
  /** The user should look at where it stands now. */
  check: boolean;
  /** The user has. */
  ack?: boolean;
  /** The reader has looked for a hashtag's quote near the new place. */
  quoteChecked?: boolean;
};

export interface LibraryBookmark extends LibraryAnchor {
  id: string;
  sectionIdx: number;
  paraIdx: number;
  createdAt: string;
  mig?: AnchorMigration;
}

export type TagScope = 'sentence' | 'paragraph' | 'chapter' | 'book';

export interface LibraryTag extends Pick<LibraryAnchor, 'bv' | 'pn' | 'hp'> {
  id: string;
  /** As typed, without its "#". */
  tag: string;
  scope: TagScope;
  /** Null for a whole book. */
  sectionIdx: number | null;
  /** Null for a whole book or chapter. */
  paraIdx: number | null;
  quote: string;
  /** The first words of the quote. */
  snippet: string;
  bookTitle: string;
  author: string;
  createdAt: string;
  mig?: AnchorMigration;
}

export interface LibraryParagraphNote extends LibraryAnchor {
  id: string;
  /** HTML, which may have come from anywhere: show it with `RichText`. */
  text: string;
  sectionIdx: number;
  paraIdx: number;
  created: number;
  edited?: number;
  mig?: AnchorMigration;
}
