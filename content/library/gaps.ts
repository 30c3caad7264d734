/** What the library does not know of its books, in lines that the build prints with their reasons. */
import { namesPiece } from '@core/citations/model';
import { splitAuthors } from '@core/citations/names';
import { groupBy } from '@core/groupBy';
import type { Book, CatalogRow } from './book';
import type { BookFacts } from './writeBook';

/** Of a collection, the pieces without an author. */
export function unsignedPieces({ row, sections }: Book): string[] {
  const isPeriodical = row.categories.includes('Periodicals');
  if (!isPeriodical && splitAuthors(row).authors.length > 0) return [];
  // A part is a heading for the pieces that follow.
  const pieces = sections.filter(({ title, level }) => level !== 1 && namesPiece(title));
  return pieces.filter(({ author }) => !author).map(({ title }) => title);
}

export function gapsOf(books: Pick<BookFacts, 'row' | 'unsigned'>[]): string[] {
  return [
    ...linesOf(books, 'lacks', ({ row }) => missingFields(row)),
    ...linesOf(books, 'unsigned', ({ unsigned }) => (unsigned.length > 0 ? 'some authors' : '')),
  ];
}

function missingFields(row: CatalogRow): string {
  const { authors, editors } = splitAuthors(row);
  const fields = {
    author: authors[0] ?? editors[0],
    place: row.place,
    publisher: row.publisher,
    year: row.year,
  };
  return Object.entries(fields)
    .flatMap(([name, value]) => (value ? [] : name))
    .join(', ');
}

/** One for all books with the same gap and the same reason, such as the issues of a magazine. */
function linesOf<Facts extends { row: CatalogRow }>(
  books: Facts[],
  reason: 'lacks' | 'unsigned',
  gapIn: (book: Facts) => string,
): string[] {
  const withGaps = books.filter(gapIn);
  for (const { row } of withGaps) {
    if (!row[reason]) throw new Error(`${row.slug} needs a reason in "${reason}"`);
  }
  const groups = groupBy(withGaps, (book) => `without ${gapIn(book)}: ${book.row[reason]}`);
  return [...groups].map(([gap, group]) => {
    const titles = group.map(({ row }) => row.shortTitle ?? row.title);
    return `${titles.join('; ')} ${gap}`;
  });
}
