import { CATALOG_FILE, type CatalogBook } from '@contract/libraryCatalog';
import { LIBRARY_PASSAGES_FILE } from '@contract/libraryPassages';
import { slugOfBookPath } from '@core/books/catalog';
import type { StepContext } from '../../step';
import { isLexicon } from '../lexicons/rows';
import { createPassageDatabase } from './passageDatabase';
import { passagesOf } from './passagesOf';

export function build({ outputOf, output }: StepContext): void {
  const library = outputOf('library');
  const files = new Set(library.list());
  const read = (path: string) => library.text(path.slice(1));
  const database = createPassageDatabase(output.file(LIBRARY_PASSAGES_FILE));
  for (const book of JSON.parse(read(CATALOG_FILE)) as CatalogBook[]) {
    // Their entries answer to a word, not to a question.
    if (isLexicon(book)) continue;
    const adsFile = `/data/ads/${slugOfBookPath(book.xmlUrl)}.json`;
    const ads: number[] = files.has(adsFile.slice(1)) ? JSON.parse(read(adsFile)).hide : [];
    const pagesFile = `/data/pageMaps/${slugOfBookPath(book.xmlUrl)}.json`;
    const pageMap = files.has(pagesFile.slice(1)) ? JSON.parse(read(pagesFile)) : null;
    database.addBook(book, passagesOf(book, read(book.xmlUrl), new Set(ads), pageMap));
  }
  database.finish();
}
