/** Reads the library's books as the page does, and writes what they say on each verse. */
import { VERSE_COUNTS_PATH } from '@core/bible/text';
import { createVerseExists } from '@core/bible/verseCounts';
import { parseSectionsSync } from '@core/books/parse/parseBook';
import { readBookFiles } from '../library/bookFiles';
import { ROWS } from '../library/commentaries/rows';
import { isLexicon } from '../library/lexicons/rows';
import type { StepContext } from '../step';
import { citationsOf, commentsOf } from './citations';
import { createPopupFiles } from './popupFiles';
import { createShards } from './shards';

const COMMENTARIES: string[] = Object.values(ROWS).map(({ slug }) => slug);

export function build({ outputOf, output }: StepContext): void {
  const counts = JSON.parse(outputOf('bibles').text(VERSE_COUNTS_PATH));
  const verseExists = createVerseExists(() => counts);
  const [shards, popupFiles] = [createShards(), createPopupFiles()];

  for (const { book, slug, file, ads } of readBookFiles(outputOf('library'))) {
    if (isLexicon(book)) continue;
    // As a window is parsed, so that the sections stay those of the file.
    const sections = parseSectionsSync(file.toString(), null, ads, { windowed: true });
    const comments = COMMENTARIES.includes(slug)
      ? sections.flatMap((section) => commentsOf(section, verseExists))
      : [];
    popupFiles.add(slug, book, comments);
    shards.add(slug, book, citationsOf(sections, comments, verseExists));
  }
  shards.write(output);
  popupFiles.write(output);
}
