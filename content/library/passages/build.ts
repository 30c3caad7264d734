/*
 * Puts the passages of the library's books, lexicons excepted, into one database file, using what
 * the steps `bibles` and `library` have put out. `finish` is called once, after the last book.
 */
import { LIBRARY_PASSAGES_FILE } from '@contract/libraryPassages';
import { scriptureTestOf } from '../../formats/scriptureWords';
import type { StepContext } from '../../step';
import { readBookFiles } from '../bookFiles';
import { isLexicon } from '../lexicons/rows';
import { createPassageDatabase } from './passageDatabase';
import { passagesOf } from './passagesOf';

export function build({ outputOf, output }: StepContext): void {
  const database = createPassageDatabase(output.file(LIBRARY_PASSAGES_FILE));
  // Made once, before the loop, and shared by its books.
  const isScripture = scriptureTestOf(outputOf('bibles'));
  for (const { book, file, ads, pageMap } of readBookFiles(outputOf('library'))) {
    // Their entries answer to a word, not to a question.
    if (isLexicon(book)) continue;
    database.addBook(book, passagesOf(book, file.toString(), ads, pageMap, isScripture));
  }
  database.finish();
}
