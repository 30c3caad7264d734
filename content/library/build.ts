/** Gathers the converters' books, and writes the catalogue and each book's side files. */
import { copyFileSync } from 'node:fs';
import { CATALOG_FILE, type CatalogBook } from '@contract/libraryCatalog';
import type { Output, StepContext } from '../step';
import type { CatalogRow } from './book';
import { CONVERTERS } from './converters';
import { gapsOf } from './gaps';
import { leftoversIn } from './leftovers';
import { writeMigrations } from './migrations/writeMigrations';
import { typesetTitlePage } from './titlePage';
import { BOOKS_FOLDER, type BookFacts } from './writeBook';

/**
 * Each converter leaves two files for a book: its facts as JSON and its text as XML, with the same
 * name but for the ending. The XML is copied as it is, and the facts are collected for all that is
 * written afterwards.
 */
export function build({ outputOf, output }: StepContext): void {
  const books = CONVERTERS.map(outputOf).flatMap((folder) =>
    folder
      .list()
      .filter((path) => `/${path}`.startsWith(BOOKS_FOLDER) && path.endsWith('.json'))
      .map((path) => {
        const facts: BookFacts = JSON.parse(folder.text(path));
        const file = path.replace(/json$/, 'xml');
        // The copy is named by the slug, whatever the converter called its file, so slugs must be
        // unique across converters: a second copy would replace the first.
        copyFileSync(folder.file(file), output.file(bookPath(facts.row)));
        for (const { kind, section, words } of leftoversIn(folder.text(file)))
          console.log(`${facts.row.slug}, "${section}": ${kind}: ${words}`);
        return facts;
      }),
  );
  // Puts the catalogue in the order of the ids, whichever converter a book comes from.
  books.sort((a, b) => a.row.id - b.row.id);
  for (const book of books) writeSideFiles(book, output);
  for (const line of gapsOf(books)) console.log(line);

  writeMigrations(output);

  const withAds = books.filter(({ ads }) => ads.length > 0).map(({ row }) => [row.slug, true]);
  output.json('/data/ads/index.json', { volumes: Object.fromEntries(withAds) });
  output.json(
    CATALOG_FILE,
    books.map(({ row }) => catalogBook(row)),
  );
}

function bookPath({ slug }: CatalogRow): string {
  return `/xml-v3/${slug}.xml`;
}

function catalogBook(row: CatalogRow): CatalogBook {
  // Keeps the hand-written remarks out of the catalogue. The slug goes too, but lives on in
  // `xmlUrl`, from which readBookFiles gets it back.
  const { slug, featured = false, lacks: _, unsigned: __, ...facts } = row;
  return { ...facts, modules: ['LIBRARY'], xmlUrl: bookPath(row), featured };
}

function writeSideFiles(book: BookFacts, output: Output): void {
  const { row, pages, lastPages, headingPages, ads } = book;
  output.json(`/data/titlepages/${row.slug}.json`, typesetTitlePage(book));
  // Books without page numbers get no file, and readBookFiles then gives null for their page map.
  if (Object.keys(pages).length > 0) {
    output.json(`/data/pageMaps/${row.slug}.json`, {
      byParagraph: pages,
      lastPages,
      byHeading: headingPages,
    });
  }
  if (ads.length > 0) output.json(`/data/ads/${row.slug}.json`, { hide: ads });
}
