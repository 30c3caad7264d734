import type { ReaderSection } from '@core/books/types';

/** Long enough to count as a section's body. */
export const PROSE = 'The brethren met on the first day of the week, and talked long. '
  .repeat(7)
  .trim();

/** Sections of these titles and texts, with their paragraphs numbered through. */
export function sectionsOf(...given: [title: string, ...texts: string[]][]): ReaderSection[] {
  let pn = 0;
  return given.map(([title, ...texts], xmlIdx) => ({
    title,
    xmlIdx,
    number: xmlIdx + 1,
    pn0: pn,
    paragraphs: texts.map((text) => ({ text, pn: pn++ })),
  }));
}
