import { selectAll } from 'css-select';
import type { AnyNode, Document, Element } from 'domhandler';

const LONGEST_SLIP = 12;

/**
 * Old printers set wrong page numbers: 42, 25, 44. Where the count goes on after them as before,
 * the pages between get their places in it.
 */
export function mendPageNumbers(book: Document): void {
  const breaks = selectAll<AnyNode, Element>('pb', book, { xmlMode: true });
  const before = breaks.map(({ attribs: { n = '' } }, index) => Number.parseInt(n, 10) - index);
  let current = Number.NaN;
  breaks.forEach(({ attribs }, index) => {
    if (Number.isNaN(before[index])) return;
    const goesOn = before.slice(index, index + LONGEST_SLIP).indexOf(current);
    if (goesOn >= 0) attribs.n = String(current + index);
    else current = before[index] ?? current;
  });
}
