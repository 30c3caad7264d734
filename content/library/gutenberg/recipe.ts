import { compile } from 'css-select';
import type { AnyNode, Element } from 'domhandler';
import type { SourceBlock } from './blocks';

/** Picks blocks by their element (a CSS selector), by their text, or by both. */
export type Pick = string | RegExp | [selector: string, text: RegExp];

/** What cannot be told from a file's markup alone. Many books need none of it. */
export interface Recipe {
  /** What opens a chapter: `h2`, unless said here. A preface or an index always does. */
  chapters?: Pick[];
  /** What opens a group of chapters: a heading such as "Part II", unless said here. */
  parts?: Pick[];
  /** What opens a section of a chapter, with its own row in the contents. */
  sections?: Pick[];
  /** Where the book prints no usable heading: the blocks that open chapters, in order, and titles. */
  titles?: [opening: Pick, title: string][];
  /** The headings of short pieces, such as hymns. Each opens a chapter, and stays in its text. */
  pieces?: Pick;
  /** Paragraphs that give the name of a chapter whose heading is only its number. */
  names?: Pick[];
  rename?(title: string): string;
  /** Paragraphs that are headings. */
  headings?: Pick[];
  /** Blocks with the words of others: poems, and what is set apart and introduced, unless said here. */
  others?: Pick[];
  /** The first block after the front matter. */
  start?: Pick;
  /** The first block of the advertisements at the end. */
  ads?: Pick;
  /** The first block of a run of advertisements elsewhere, and the first block after it. */
  adRuns?: [from: Pick, until: Pick][];
  /** A selector for what the transcriber added. */
  drop?: string;
  /** The transcriber's own words stand before the first of these, or from the second on. */
  after?: string;
  before?: string;
  /** Corrects a slip in the file's HTML. */
  mend?(html: string): string;
}

export function picks(...list: Pick[]): (block: SourceBlock) => boolean {
  const tests = list.map((pick): ((block: SourceBlock) => boolean) => {
    if (pick instanceof RegExp) return ({ text }) => pick.test(text);
    const [selector, words] = typeof pick === 'string' ? [pick] : pick;
    const matches = compile<AnyNode, Element>(selector);
    return ({ element, text }) => !!element && matches(element) && (words?.test(text) ?? true);
  });
  return (block) => tests.some((test) => test(block));
}
