import type { Document, Element } from 'domhandler';
import { allElements, hasClass, textOf } from './elements';

const MARK_CLASS = /^(?:pagenum|pageno|pb|tei-pb|pgmark)$/;
const PAGE_ID = /^(?:page|pg|p)_?(\d+|[ivxlc]+)$/i;
const LABEL = /^\W*(?:(?:page|pg|p)\W*)?(\d+|[ivxlc]+)\W*$/i;
/** Fewer anchors than this are the targets of a few links, not the pages of the book. */
const FEWEST_PAGES = 15;

/** The elements at which a printed page begins, with its number. Printed marks are emptied. */
export function findPageMarks(book: Document): Map<Element, string> {
  const elements = allElements(book);
  const printed = new Map<Element, string>();
  for (const mark of elements.filter((element) => hasClass(element, MARK_CLASS))) {
    const anchored = [mark, ...allElements(mark)].map(pageOfId).findLast(Boolean);
    const page = LABEL.exec(textOf(mark))?.[1] ?? anchored;
    if (page) printed.set(mark, normalize(page));
    mark.children = [];
  }
  if (printed.size >= FEWEST_PAGES) return printed;

  const anchors = elements.flatMap((element) => {
    const page = pageOfId(element);
    return page ? [[element, normalize(page)] as const] : [];
  });
  return anchors.length >= FEWEST_PAGES ? new Map(anchors) : printed;
}

function pageOfId({ attribs }: Element): string | undefined {
  return PAGE_ID.exec(attribs.id ?? attribs.name ?? '')?.[1];
}

function normalize(page: string): string {
  return page.toLowerCase().replace(/^0+(?=\d)/, '');
}
