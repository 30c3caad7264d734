/*
 * Goes through the library's books once and makes three files from them: the search database, the
 * places of the sections in each book file, and the host's catalogue. The database is filled book
 * by book, while the other two are gathered in memory and written after it is finished.
 */
import {
  LIBRARY_SEARCH_FILE,
  LIBRARY_SECTIONS_FILE,
  type LibrarySections,
} from '@contract/librarySearch';
import type { StepContext } from '../../step';
import { readBookFiles } from '../bookFiles';
import { findSections } from './findSections';
import { type HostCatalogRecord, hostCatalogModule, hostCatalogRecord } from './hostCatalog';
import { chaptersOf, createSearchDatabase } from './searchDatabase';
import { HOST_CATALOG_FILE } from './step';

export function build({ outputOf, output }: StepContext): void {
  const database = createSearchDatabase(output.file(LIBRARY_SEARCH_FILE));
  const records: HostCatalogRecord[] = [];
  const sections: LibrarySections = {};

  for (const { book, file, ads } of readBookFiles(outputOf('library'))) {
    const xml = file.toString();
    const chapters = chaptersOf(xml, ads);
    // One book without chapters stops the whole build, before anything is written for that book.
    if (chapters.length === 0) throw new Error(`${book.xmlUrl} has no section to index`);
    database.addBook(book, chapters);
    sections[book.xmlUrl] = findSections(file);
    records.push(hostCatalogRecord(book, xml, chapters));
  }
  database.finish();
  output.json(LIBRARY_SECTIONS_FILE, sections);
  output.write(HOST_CATALOG_FILE, hostCatalogModule(records));
}
