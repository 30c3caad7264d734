/** Picks blocks by their element (a CSS selector), by their text, or by both. */
export type Pick = string | RegExp | [selector: string, text: RegExp];

/** What cannot be told from a file's markup alone. Most books need little or none of it. */
export interface Recipe {
  /** What opens a chapter: `h2`, unless said here. */
  chapters?: Pick[];
  /** What opens a group of chapters. A chapter heading "Part II" or "Book II" does so anyway. */
  parts?: Pick[];
  /** What opens a section of a chapter that has its own row in the contents. */
  sections?: Pick[];
  /** Paragraphs that are headings within a section. */
  headings?: Pick[];
  /** The first block after the front matter. */
  start?: Pick;
  /** The first block of the advertisements at the end. */
  ads?: Pick;
  /** The first block of a run of advertisements elsewhere, and the first block after it. */
  adRuns?: [from: Pick, until: Pick][];
  /** A selector for what the transcriber added. */
  drop?: string;
  /** The transcriber's words end where this begins. */
  skipUntil?: string;
}
