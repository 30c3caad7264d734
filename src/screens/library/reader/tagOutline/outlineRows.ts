/** The passages that carry one hashtag, in the order that the user has given them. */
import { indexParagraphs, paragraphAtAnchor } from '@core/books/findParagraph';
import { plainParagraphText } from '@core/books/paragraphText';
import { toReaderBook } from '@core/books/readerBook';
import type { BookId } from '@core/books/types';
import { resolveBook } from '@/shared/library/catalog';
import { libraryTags, type TagEntry } from '@/shared/library/libraryTags';
import { loadBookFromXML } from '@/shared/library/xmlLoader';
import { type StoredValue, storedValue } from '@/store/storedValue';
import { failedTo } from '@/utils/errorReports';
import { openBook } from '../model/openBook';
import { pieceAt } from '../paragraphs/citePosition';

/**
 * A tag entry with what sorting and indenting need. The stored quote and author stand until a
 * caller takes newer ones from loadFreshQuotes, which returns them by row id and leaves the rows
 * as they are.
 */
export interface OutlineRow extends TagEntry {
  year: number | null;
  authorName: string;
  level: number;
}

// Both by the normalised tag
const orders = storedValue('qm_tag_outline_order', { fallback: {} });
/**
 * By tag, then by row id. Level 0 is not stored, so a missing id reads as 0.
 */
const levels: StoredValue<Record<string, Record<string, number>>> = storedValue(
  'qm_tag_outline_levels',
  { fallback: {} },
);

type Comparison = (a: OutlineRow, b: OutlineRow) => number;

export const ROW_ORDERS = {
  // A row without a year counts as 9999 and so comes after the dated ones: 1850 against null gives
  // -8149.
  Year: (a, b) => (a.year ?? 9999) - (b.year ?? 9999),
  Author: (a, b) => a.authorName.localeCompare(b.authorName),
  Book: (a, b) => (a.bookTitle ?? '').localeCompare(b.bookTitle ?? ''),
} satisfies Record<string, Comparison>;

/**
 * A missing book or year becomes the text "undefined", which parses to NaN, fails the comparison
 * and gives null. "1859-60" gives 1859.
 */
export function catalogYear(bookId: BookId): number | null {
  const year = Number.parseInt(String(resolveBook(bookId)?.year), 10);
  return year > 1000 ? year : null;
}

/**
 * Each entry is copied into a new row, so sorting in place does not disturb the list that
 * libraryTags returned.
 */
export function loadRows(tag: string): OutlineRow[] {
  const name = libraryTags.normalizeTag(tag);
  const rows = libraryTags.entriesForTag(tag).map((entry) => ({
    ...entry,
    year: catalogYear(entry.bookId),
    authorName: entry.author,
    level: levels.get()[name]?.[entry.id] ?? 0,
  }));
  const order = orders.get()[name];
  if (!Array.isArray(order)) return rows.sort(ROW_ORDERS.Year);
  // Rows tagged since the order was saved share the place after its end. With a saved order of b,
  // a, the rows a, b, c get 1, 0, 2 and come out as b, a, c.
  const placeOf = ({ id }: OutlineRow) => (order.includes(id) ? order.indexOf(id) : order.length);
  return rows.sort((a, b) => placeOf(a) - placeOf(b));
}

/**
 * Replaces the tag's whole order and all its levels, so the rows must be the full list: a row left
 * out loses its place and its level.
 */
export function saveOrder(tag: string, rows: OutlineRow[]): void {
  const name = libraryTags.normalizeTag(tag);
  const raised = rows.filter(({ level }) => level !== 0).map(({ id, level }) => [id, level]);
  orders.update((all) => ({ ...all, [name]: rows.map(({ id }) => id) }));
  levels.update((all) => ({ ...all, [name]: Object.fromEntries(raised) }));
}

/**
 * What the rows' paragraphs say now, and who wrote them, by row id: a stored quote may be short or old. That of
 * a tagged sentence is the sentence.
 */
export async function loadFreshQuotes(rows: OutlineRow[], isCancelled: () => boolean) {
  const quotes = new Map<string, Pick<OutlineRow, 'quote' | 'authorName'>>();
  const placed = rows.filter(({ paraIdx, scope }) => paraIdx != null && scope !== 'sentence');
  // Each book is loaded once for all its rows. Cancelling is noticed between books, and the quotes
  // found until then are still returned.
  for (const bookId of new Set(placed.map((row) => row.bookId))) {
    if (isCancelled()) break;
    const record = resolveBook(bookId);
    const loaded = await loadBookFromXML(bookId, record?.xmlUrl).catch(
      failedTo('load the book', null),
    );
    if (!loaded) continue;
    const book = openBook(toReaderBook(loaded, record ?? {}));
    const { sections, bv } = book;
    for (const row of placed.filter((other) => other.bookId === bookId)) {
      // An anchor is looked up only if the row was made on the same version of the text.
      // Otherwise, or if the anchor is not found, the stored indexes serve, and the word check
      // below decides whether they still fit.
      const numbered = row.bv === bv ? paragraphAtAnchor(row, indexParagraphs(sections)) : null;
      const [s, p] = numbered ?? [row.sectionIdx ?? 0, row.paraIdx ?? 0];
      const section = sections[s];
      const paragraph = section?.paragraphs[p];
      const quote = plainParagraphText(paragraph);
      if (!section || !quote || !isQuotedFrom(row.quote ?? '', quote)) continue;
      quotes.set(row.id, { quote, authorName: pieceAt({ book, section }, paragraph).author });
    }
  }
  return quotes;
}

/** Keeps the text of a wrong paragraph out of the outline. */
export function isQuotedFrom(quote: string, paragraph: string): boolean {
  const wordsOf = (text: string): string[] => text.toLowerCase().match(/[a-z]{4,}/g) ?? [];
  const quoted = new Set(wordsOf(quote));
  // Compares words of four or more letters. A quote with 5 different ones needs 2 hits in the
  // paragraph, where repeats count; a quote with none accepts any paragraph.
  return wordsOf(paragraph).filter((word) => quoted.has(word)).length >= 0.4 * quoted.size;
}
