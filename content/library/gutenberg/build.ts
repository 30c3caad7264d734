/*
 * Takes each row through the steps in order: find its file, read the bytes, convert them to
 * sections, name the authors, write the book.
 */
import type { StepContext } from '../../step';
import { createBookWriter } from '../writeBook';
import { withAuthors } from './authors';
import { convert } from './convert';
import { FILES } from './files';
import { RECIPES } from './recipes';
import { ROWS } from './rows/all';
import type { gutenberg } from './step';

export function build(context: StepContext<typeof gutenberg>): void {
  const writeBook = createBookWriter(context);
  for (const gutenbergRow of ROWS) {
    const { file, ...row } = gutenbergRow;
    const path = FILES.find(({ number }) => number === file)?.path as string;
    const bytes = context.sources[file]?.bytes(path);
    // A row whose source gives no bytes is passed over, and the build goes on.
    if (!bytes) continue;
    const sections = withAuthors(convert(bytes, RECIPES[file]), gutenbergRow);
    writeBook({ row, sections, source: { type: 'html', id: String(file) } });
  }
}
