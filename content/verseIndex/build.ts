/** Reads the library's books as the page does, and writes what they say on each verse. */
import { CATALOG_FILE, type CatalogBook } from '@contract/libraryCatalog';
import { VERSE_COUNTS_PATH } from '@core/bible/text';
import { createVerseExists } from '@core/bible/verseCounts';
import { slugOfBookPath } from '@core/books/catalog';
import { parseSectionsSync } from '@core/books/parse/parseBook';
import { ROWS } from '../library/commentaries/rows';
import { isLexicon } from '../library/lexicons/rows';
import type { StepContext } from '../step';
import { citationsOf, commentsOf } from './citations';
import { createPopupFiles } from './popupFiles';
import { createShards } from './shards';

const COMMENTARIES: string[] = Object.values(ROWS).map(({ slug }) => slug);

export function build({ outputOf, output }: StepContext): void {
  const library = outputOf('library');
  const read = (path: string) => JSON.parse(library.text(path));
  const counts = JSON.parse(outputOf('bibles').text(VERSE_COUNTS_PATH));
  const verseExists = createVerseExists(() => counts);
  const withAds = read('/data/ads/index.json').volumes;
  const [shards, popupFiles] = [createShards(), createPopupFiles()];

  for (const book of read(CATALOG_FILE) as CatalogBook[]) {
    if (isLexicon(book)) continue;
    const slug = slugOfBookPath(book.xmlUrl) as string;
    const ads = withAds[slug] ? new Set<number>(read(`/data/ads/${slug}.json`).hide) : null;
    // As a window is parsed, so that the sections stay those of the file.
    const sections = parseSectionsSync(library.text(book.xmlUrl), null, ads, {
      windowed: true,
    });
    const comments = COMMENTARIES.includes(slug)
      ? sections.flatMap((section) => commentsOf(section, verseExists))
      : [];
    popupFiles.add(slug, book, comments);
    shards.add(slug, book, citationsOf(sections, comments, verseExists));
  }
  shards.write(output);
  popupFiles.write(output);
}
