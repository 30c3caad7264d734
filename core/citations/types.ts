/** A catalogue record, or as much of one as is known. */
export interface CitedBook {
  id?: number | string | null;
  title?: string | null;
  author?: string | null;
  editors?: string | null;
  translators?: string | null;
  year?: number | string | null;
  volume?: number | string | null;
  publisher?: string | null;
  place?: string | null;
  categories?: string[];
  edition?: string | null;
  editionNote?: string | null;
}

export interface CitedSection {
  title?: string | null;
  /** Of an article, a sermon or a preface. Empty where it is known to be by no author of the book. */
  author?: string | null;
  /** Of a work in a volume with works of several years; null where its own is unknown. */
  year?: number | null;
  month?: number | null;
  day?: number | null;
}

export interface PeriodicalIssue {
  vol: number | string | null;
  no: number | null;
  date: string | null;
}

export interface BookCitation {
  kind: 'book' | 'periodical';
  /** The section's own author, or else the book's. */
  authors: string[];
  bookAuthors: string[];
  editors: string[];
  translators: string[];
  title: string;
  volume: number | string | null;
  place: string | null;
  publisher: string | null;
  year: number | null;
  /** When the cited piece was written, in a volume with works of several years. */
  pieceYear?: number | null;
  /** Of the printing that the text follows, when that is later. */
  editionYear: number | null;
  /** That printing bears no year, and its publisher may not have existed in `year`. */
  isUndated?: boolean;
  section: string | null;
  issue: PeriodicalIssue | null;
  page: number | string | null;
  /** "2nd ed."; only the reading bibliography gives it. */
  edition?: string | null;
}

export interface WebCitation {
  kind: 'web';
  authors: string[];
  editors: string[];
  title: string;
  site: string;
  publisher: string | null;
  published: string | null;
  url: string;
  accessed: Date | string;
  year: number | null;
}

export type CitationModel = BookCitation | WebCitation;

/** The same words twice; in `html` the title is in italics. */
export interface FormattedCitation {
  text: string;
  html: string;
}
