import { LIBRARY_PASSAGES_FILE } from '@contract/libraryPassages';
import type { StepContext } from '../../step';
import { readBookFiles } from '../bookFiles';
import { isLexicon } from '../lexicons/rows';
import { createPassageDatabase } from './passageDatabase';
import { passagesOf } from './passagesOf';

export function build({ outputOf, output }: StepContext): void {
  const database = createPassageDatabase(output.file(LIBRARY_PASSAGES_FILE));
  for (const { book, file, ads, pageMap } of readBookFiles(outputOf('library'))) {
    // Their entries answer to a word, not to a question.
    if (!isLexicon(book)) database.addBook(book, passagesOf(book, file.toString(), ads, pageMap));
  }
  database.finish();
}
