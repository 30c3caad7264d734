/** A book as every converter hands it to the writer: plain records, with no markup in any text. */
import type { CatalogBook } from '@contract/libraryCatalog';

export interface Book {
  row: CatalogRow;
  sections: Section[];
  /** Where the text comes from: a kind of source, and the book's name in it. */
  source: { type: string; id: string };
  /** That a bare number behind a semicolon is a chapter: "Acts 20:6-16; 21". */
  listsChapters?: boolean;
}

/** What is written by hand about a book. Its id and slug never change: users' notes name them. */
export interface CatalogRow extends Omit<CatalogBook, 'xmlUrl' | 'modules' | 'featured'> {
  slug: string;
  featured?: boolean;
  /** Why it lacks a place, a publisher, a year or an author. Readers see it under the title page. */
  lacks?: string;
  /** Of a collection: why some of its pieces have no author. */
  unsigned?: string;
}

export interface Section {
  title: string;
  /** 1 is a part, 2 a chapter (the default), 3 a section of a chapter. */
  level?: 1 | 2 | 3;
  /** Where it is not by the book's author: a name, several with "and", or "" for an unsigned piece. */
  author?: string;
  /** When it was written, where the book has works of several years. Null where nobody knows. */
  year?: number | null;
  blocks: Block[];
}

export type Block = Paragraph | Heading | Table;

interface BlockFields {
  /** The printed page on which the block begins: "12", "xiv". */
  page?: string;
  /** The one on which it ends. */
  lastPage?: string;
  /** A publisher's advertisement, which the reader hides unless asked. */
  isAd?: boolean;
  /** Of words that are not by the section's author: a name, or "" where the book gives none. */
  author?: string;
  /** Repeats the printed title page; the reader folds it under the typeset one. */
  isTitlePage?: boolean;
}

/** A line feed in its text is a line break, as in a poem. */
export interface Paragraph extends BlockFields {
  type: 'p';
  text: Text;
}

export interface Heading extends BlockFields {
  type: 'h2' | 'h3';
  text: string;
}

export interface Table extends BlockFields {
  type: 'table';
  rows: Cell[][];
}

export interface Cell {
  text: Text;
  isHeader?: boolean;
  colspan?: number;
  rowspan?: number;
}

export type Text = string | Run[];

export interface Run {
  text: string;
  em?: boolean;
  strong?: boolean;
  /** The verse that the source links these words to: "John 3:16". Other references are found. */
  ref?: string;
  /** A footnote, which is called for at the end of this run. The writer numbers it. */
  note?: Text;
}

export function runsOf(text: Text): Run[] {
  return typeof text === 'string' ? [{ text }] : text;
}

/** Without its footnotes. */
export function plainText(text: Text): string {
  return typeof text === 'string' ? text : text.map((run) => run.text).join('');
}

/** The runs before and after a place in their text. A note at that very place stays before it. */
export function cutRuns(runs: Run[], at: number): [Run[], Run[]] {
  let start = 0;
  for (const [index, run] of runs.entries()) {
    const offset = at - start;
    start += run.text.length;
    if (start <= at) continue;
    const head = offset > 0 ? [{ ...run, text: run.text.slice(0, offset), note: undefined }] : [];
    const tail = { ...run, text: run.text.slice(offset) };
    return [runs.slice(0, index).concat(head), [tail, ...runs.slice(index + 1)]];
  }
  return [runs, []];
}
