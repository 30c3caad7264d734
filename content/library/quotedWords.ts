import { createHash } from 'node:crypto';
import { CATALOG_FILE, type CatalogBook } from '@contract/libraryCatalog';
import type { Printed } from '@contract/printed';
import { bookPath } from '@core/books/catalog';
import { parseSectionsSync } from '@core/books/parse/parseBook';
import { withoutTags } from '@core/books/searchText';
import { bookCitation, writersOf } from '@core/citations/model';
import { asPrinted } from '@core/printed';
import { writerOf } from '@core/text/quotations';
import type { Folder } from '../step';

/**
 * Words of a library book. Only their place is kept here; the build copies them from the book, and
 * the hash tells whether they have moved.
 */
export interface PlaceInBook {
  /** The book's slug. */
  book: string;
  /** The paragraph's number, and characters of its text without markup. */
  pn: number;
  start: number;
  end: number;
  hash: string;
}

export interface QuotableBook {
  record: CatalogBook;
  /** Throws when the words have moved. `mark` names what rests on them. */
  quote(place: PlaceInBook, mark: string): { words: Printed; sectionTitle: string; author: string };
  /** Where words stand within one paragraph, or all between the first and the last of them. */
  find(first: string, last?: string): PlaceInBook | undefined;
}

/** Nothing when the book was not built. */
export function openQuotableBook(
  library: Pick<Folder, 'text'>,
  slug: string,
): QuotableBook | undefined {
  const catalog: CatalogBook[] = JSON.parse(library.text(CATALOG_FILE));
  const record = catalog.find(({ xmlUrl }) => xmlUrl === bookPath(slug));
  if (!record) return undefined;
  const sections = parseSectionsSync(library.text(bookPath(slug)), null, null, { windowed: true });
  const paragraphs = new Map(
    sections.flatMap((section) =>
      section.paragraphs.map((paragraph) => [paragraph.pn, { section, paragraph }]),
    ),
  );
  return {
    record,
    quote({ pn, start, end, hash }, mark) {
      const place = paragraphs.get(pn);
      const text = withoutTags(place?.paragraph.text ?? '');
      const words = asPrinted(text.slice(start, end));
      if (hashWords(words) !== hash) {
        throw new Error(`“${mark}” has lost its words in paragraph ${pn} of ${slug}`);
      }
      const cited = { book: record, ...place };
      const { section } = bookCitation(cited);
      const isOthers = writerOf([{ text, index: start, length: end - start }]) === '';
      return { words, sectionTitle: section ?? '', author: isOthers ? '' : writersOf(cited) };
    },
    find(first, last = '') {
      for (const [pn, { paragraph }] of paragraphs) {
        const text = withoutTags(paragraph.text);
        const start = text.indexOf(first);
        const lastAt = start < 0 ? -1 : text.indexOf(last, start + first.length);
        if (pn === undefined || lastAt < 0) continue;
        const end = lastAt + last.length;
        return { book: slug, pn, start, end, hash: hashWords(text.slice(start, end)) };
      }
      return undefined;
    },
  };
}

export function hashWords(words: string): string {
  return createHash('sha256').update(words).digest('hex').slice(0, 8);
}
