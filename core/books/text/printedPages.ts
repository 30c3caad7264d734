import { isVerseBlock } from './patterns';

/** A page number, or a label such as "xiv". */
export type PrintedPage = number | string;

export interface PageMap {
  /** By the `pn` of each paragraph that is the first to begin on its page. */
  byParagraph: Record<number, PrintedPage>;
  /** Where a paragraph ends that began on an earlier page. */
  lastPages?: Record<number, PrintedPage>;
  /** By `hp`, for headings on pages such as "xiv". On others a heading has its own number. */
  byHeading?: Record<number, PrintedPage>;
}

interface Numbered {
  pn?: number;
  hp?: number;
  page?: number | null;
}

const sortedKeys = new WeakMap<PageMap, number[]>();

export function printedPageFor(map: PageMap | null | undefined, pn: number): PrintedPage | null {
  if (!map?.byParagraph) return null;
  const keys =
    sortedKeys.get(map) ??
    Object.keys(map.byParagraph)
      .map(Number)
      .sort((a, b) => a - b);
  sortedKeys.set(map, keys);

  let [low, high] = [0, keys.length];
  while (low < high) {
    const middle = (low + high) >> 1;
    if ((keys[middle] ?? 0) <= pn) low = middle + 1;
    else high = middle;
  }
  const key = keys[low - 1];
  return key === undefined ? null : (map.byParagraph[key] ?? null);
}

/** "8–9" for a paragraph that runs over to another page: nobody knows on which one its words stand. */
export function pagesAcross(map: PageMap | null | undefined, pn = -1): string | undefined {
  const [first, last] = [printedPageFor(map, pn), map?.lastPages?.[pn]];
  return first !== null && last !== undefined ? `${first}–${last}` : undefined;
}

/** "p. 8", or "pp. 8–9" */
export function pageLabel(page: PrintedPage): string {
  return `${String(page).includes('–') ? 'pp.' : 'p.'} ${page}`;
}

/** Of a paragraph or a heading. A heading of which no page is known stands on the next paragraph's. */
export function printedPageOf(
  map: PageMap | null | undefined,
  { pn, hp, page }: Numbered,
): PrintedPage | null {
  if (pn !== undefined) return map ? printedPageFor(map, pn) : null;
  if (hp === undefined || !map) return null;
  return page ?? map.byHeading?.[hp] ?? printedPageFor(map, hp);
}

/** The page of the nearest paragraph at or before `index` that has one. */
export function printedPageBefore(
  paragraphs: readonly Numbered[] | null | undefined,
  index: number,
  map: PageMap | null | undefined,
): PrintedPage | null {
  if (!map || !paragraphs) return null;
  for (let i = Math.min(index, paragraphs.length - 1); i >= 0; i--) {
    const page = printedPageOf(map, paragraphs[i] ?? {});
    if (page !== null) return page;
  }
  return null;
}

const NUMBERED_BOOK =
  /^[1-3]\s+(?:Sam(?:uel)?|Kings|Kgs|Chr(?:on|onicles)?|Cor(?:inthians)?|Thes(?:s|salonians)?|Tim(?:othy)?|Pet(?:er)?|John|Jn)\b/i;

/** The page number that a scan left at the start of a paragraph. Before verse it counts stanzas. */
export function leadingPageNumber(text?: string | null): number | null {
  const digits = /^(\d{1,4})\s+[A-Z]/.exec(text ?? '')?.[1];
  return text && digits && !NUMBERED_BOOK.test(text) && !isVerseBlock(text) ? Number(digits) : null;
}

export function stripLeadingPageNumber(text: string): string {
  return leadingPageNumber(text) === null ? text : text.replace(/^\d+\s+/, '');
}
