import { CATALOG_FILE, type CatalogBook } from '@contract/libraryCatalog';
import {
  LIBRARY_SEARCH_FILE,
  LIBRARY_SECTIONS_FILE,
  type LibrarySections,
} from '@contract/librarySearch';
import { slugOfBookPath } from '@core/books/catalog';
import type { StepContext } from '../../step';
import { findSections } from './findSections';
import { type HostCatalogRecord, hostCatalogModule, hostCatalogRecord } from './hostCatalog';
import { chaptersOf, createSearchDatabase } from './searchDatabase';
import { HOST_CATALOG_FILE } from './step';

export function build({ outputOf, output }: StepContext): void {
  const library = outputOf('library');
  const files = new Set(library.list());
  const read = (path: string) => library.text(path.slice(1));
  const database = createSearchDatabase(output.file(LIBRARY_SEARCH_FILE));
  const records: HostCatalogRecord[] = [];
  const sections: LibrarySections = {};

  for (const book of JSON.parse(read(CATALOG_FILE)) as CatalogBook[]) {
    const xml = read(book.xmlUrl);
    const adsFile = `/data/ads/${slugOfBookPath(book.xmlUrl)}.json`;
    const ads: number[] = files.has(adsFile.slice(1)) ? JSON.parse(read(adsFile)).hide : [];
    const chapters = chaptersOf(xml, new Set(ads));
    if (chapters.length === 0) throw new Error(`${book.xmlUrl} has no section to index`);
    database.addBook(book, chapters);
    sections[book.xmlUrl] = findSections(library.bytes(book.xmlUrl.slice(1)));
    records.push(hostCatalogRecord(book, xml, chapters));
  }
  database.finish();
  output.json(LIBRARY_SECTIONS_FILE, sections);
  output.write(HOST_CATALOG_FILE, hostCatalogModule(records));
}
