import { bookCode, books } from '@core/bible/books';
import { type ChapterMap, VERSE_COUNTS_PATH } from '@core/bible/text';
import type { StepContext } from '../../step';
import type { Block } from '../book';
import { createBookWriter } from '../writeBook';
import { sectionsOf } from './comments';
import { clarkeBlocks, type Entry, henryBlocks, jamiesonBlocks, readChapters } from './entries';
import { conciseSections, scofieldSections, treasurySections } from './modules';
import { ROWS } from './rows';
import { barnesBlocks, wesleyBlocks } from './runOn';
import type { commentaries } from './step';

const MODULES = [
  ['mhcc', conciseSections],
  ['scofield', scofieldSections],
  ['tdavid', treasurySections],
] as const;

export function build(context: StepContext<typeof commentaries>): void {
  const { sources, outputOf } = context;
  const writeBook = createBookWriter(context);
  const readBible = (path: string) => JSON.parse(outputOf('bibles').text(path));

  for (const [id, sectionsIn] of MODULES) {
    const module = sources[id];
    if (!module) continue;
    const sections = sectionsIn(module, readBible(VERSE_COUNTS_PATH));
    writeBook({ row: ROWS[id], sections, source: { type: 'sword', id } });
  }

  const kjv = books.map((book): ChapterMap => readBible(`/data/bibles/KJV/${bookCode(book)}.json`));
  const versesOf = ({ book, chapter, first, last }: Entry) =>
    (kjv[book.id - 1]?.[chapter]?.verses.slice(first - 1, last) ?? [])
      .map(({ text }) => text)
      .join(' ');

  function writeEntries(id: keyof typeof ROWS, blocksOf: (entry: Entry) => Block[], group = 1) {
    if (!sources.verseCommentaries) return;
    const sections = sectionsOf(readChapters(sources.verseCommentaries, id, blocksOf), group);
    writeBook({ row: ROWS[id], sections, source: { type: 'json', id } });
  }
  writeEntries('jamieson-fausset-brown', jamiesonBlocks, 4);
  writeEntries('barnes', (entry) => barnesBlocks(entry, versesOf));
  writeEntries('adam-clarke', clarkeBlocks);
  writeEntries('wesley', wesleyBlocks);
  writeEntries('matthew-henry', henryBlocks);
}
