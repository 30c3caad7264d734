import type { VerseCounts } from '@core/bible/text';
import type { Folder } from '../../step';
import { type Block, cutRuns, runsOf, type Section } from '../book';
import { sectionsOf, verseHeading, withVersesTreated } from './comments';
import { chaptersOf, readModule, textOf, withVerseHeading } from './moduleEntries';

/** Matthew Henry's Concise Commentary. */
export function conciseSections(module: Folder, counts: VerseCounts): Section[] {
  const chapters = chaptersOf(readModule(module, counts), (entry) =>
    entry.blocks.flatMap((block) => {
      // The other headings name the book and the chapter, as the section does.
      if (block.type === 'h2')
        return block.text === 'Chapter Outline'
          ? [{ type: 'p', text: [{ text: block.text, em: true }] }]
          : [];
      return withVerseHeading(block, entry).map(withoutDash);
    }),
  );
  return sectionsOf(
    chapters.map((chapter) => {
      const { book, number } = chapter;
      const blocks = joinTables(chapter.blocks);
      const verses = counts[book.id - 1]?.[number - 1] ?? 1;
      // Without any "Verses", the last paragraph treats the whole chapter.
      if (!blocks.some(({ type }) => type === 'h3'))
        blocks.splice(-1, 0, verseHeading(book, number, 1, verses));
      // Henry passes over no verse.
      return withVersesTreated({ ...chapter, blocks }, (_, verse) => verse <= verses);
    }),
  );
}

function withoutDash(block: Block): Block {
  if (block.type !== 'p' || !/^(?:--|\. )/.test(textOf(block))) return block;
  return { ...block, text: cutRuns(runsOf(block.text), 2)[1] };
}

/** Each row of a chapter's outline is a table in the source. */
function joinTables(blocks: Block[]): Block[] {
  const joined: Block[] = [];
  for (const block of blocks) {
    const last = joined.at(-1);
    if (last?.type === 'table' && block.type === 'table') last.rows.push(...block.rows);
    else joined.push(block);
  }
  return joined;
}
