/*
 * Builds the commentaries by two routes. Each module has a reader of its own that returns finished
 * sections, while the JSON commentaries share `writeEntries` and differ in the `Reading` they hand
 * it. Both routes end with `withAuthors` and the book writer, and a missing source only skips its
 * own books. The King James text is loaded first, because it decides how far many comments reach.
 */
import { bookCode, books } from '@core/bible/books';
import { type ChapterMap, VERSE_COUNTS_PATH } from '@core/bible/text';
import type { StepContext } from '../../step';
import { createBookWriter } from '../writeBook';
import { withAuthors } from './authors';
import { withoutLostEnd } from './brokenOff';
import { type Chapter, sectionsOf, withVersesTreated } from './comments';
import { conciseSections } from './concise';
import {
  clarkeBlocks,
  type Entry,
  henryBlocks,
  jamiesonBlocks,
  quotesVerse,
  type Reading,
  readChapters,
  upToLastQuoted,
} from './entries';
import { withComparedVerses, withReferences } from './lostReferences';
import { refile, refilePedigree } from './misfiled';
import { ROWS } from './rows';
import { barnesBlocks, wesleyBlocks } from './runOn';
import { scofieldSections } from './scofield';
import type { commentaries } from './step';
import { treasurySections } from './treasury';

/**
 * `as const` keeps the ids literal, so that `sources[id]` and `ROWS[id]` are checked by name.
 */
const MODULES = [
  ['mhcc', conciseSections],
  ['scofield', scofieldSections],
  ['tdavid', treasurySections],
] as const;

export function build(context: StepContext<typeof commentaries>): void {
  const { sources, outputOf } = context;
  const writeBook = createBookWriter(context);
  const readBible = (path: string) => JSON.parse(outputOf('bibles').text(path));

  const kjv = books.map((book): ChapterMap => readBible(`/data/bibles/KJV/${bookCode(book)}.json`));
  // Verses 3 to 5 are positions 2 to 4, hence `slice(2, 5)`. This relies on `kjv` standing in the
  // order of the book ids, which count from 1. A chapter that is not there gives an empty string.
  const versesOf = ({ book, chapter, first, last }: Omit<Entry, 'text'>) =>
    (kjv[book.id - 1]?.[chapter]?.verses.slice(first - 1, last) ?? [])
      .map(({ text }) => text)
      .join(' ');
  // Past the end of a chapter the verse is empty and nothing can be quoted from it, which stops
  // the heading from growing further.
  const withVersesQuoted = (chapter: Chapter) =>
    withVersesTreated(chapter, (comment, verse) => {
      const textOf = (num: number) =>
        versesOf({ book: chapter.book, chapter: chapter.number, first: num, last: num });
      return quotesVerse(comment, textOf(verse), textOf(verse - 1));
    });

  for (const [id, sectionsIn] of MODULES) {
    const module = sources[id];
    if (!module) continue;
    const found = sectionsIn(module, readBible(VERSE_COUNTS_PATH), {
      withVersesQuoted,
      versesOf,
    });
    const sections = withAuthors(ROWS[id].slug, found);
    writeBook({ row: ROWS[id], sections, source: { type: 'sword', id } });
  }

  function writeEntries(id: keyof typeof ROWS, reading: Reading): void {
    if (!sources.verseCommentaries) return;
    const chapters = readChapters(sources.verseCommentaries, id, reading);
    // Authors come after `sectionsOf`, since they are found by the section's title, such as
    // "Romans 5".
    const sections = withAuthors(ROWS[id].slug, sectionsOf(chapters.map(withVersesQuoted)));
    writeBook({ row: ROWS[id], sections, source: { type: 'json', id } });
  }
  writeEntries('jamieson-fausset-brown', {
    blocksOf: jamiesonBlocks,
    // `upToLastQuoted` comes last and looks verses up by the place that `entry` has after
    // `refile`, not by that of `found`.
    refile(found) {
      const entry = refile(withComparedVerses(withReferences(found)));
      return upToLastQuoted(entry, (verse) => versesOf({ ...entry, first: verse, last: verse }));
    },
  });
  // `readChapters` refiles entries before it sorts them, so one that is moved still lands in its
  // right order.
  writeEntries('barnes', {
    blocksOf: (entry) => barnesBlocks(entry, versesOf),
    refile: refilePedigree,
  });
  writeEntries('adam-clarke', { blocksOf: (entry) => withoutLostEnd(entry, clarkeBlocks) });
  writeEntries('wesley', { blocksOf: wesleyBlocks });
  // "John 3:1", if its end is lost, is headed 3:1-13 from the table of reaches before
  // `withVersesQuoted` looks for more.
  writeEntries('matthew-henry', { blocksOf: (entry) => withoutLostEnd(entry, henryBlocks) });
}
