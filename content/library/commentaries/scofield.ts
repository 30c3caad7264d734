import type { VerseCounts } from '@core/bible/text';
import type { Folder } from '../../step';
import { type Block, runsOf, type Section } from '../book';
import { sectionsOf, verseHeading } from './comments';
import { chaptersOf, readModule, textOf } from './moduleEntries';

export function scofieldSections(module: Folder, counts: VerseCounts): Section[] {
  const chapters = chaptersOf(readModule(module, counts), ({ book, chapter, verse, blocks }) => {
    const kept = blocks.filter((block) => !textOf(block).startsWith('Read first chapter of'));
    if (verse === 0) return kept;
    // The book's introduction shares the entry of its first verse, whose notes have a catchword.
    const start = kept[0]?.type === 'h2' ? kept.findIndex(isCatchword) : 0;
    if (start < 0) return kept;
    return [
      ...kept.slice(0, start),
      verseHeading(book, chapter, verse),
      ...joinCatchwords(kept.slice(start)),
    ];
  });
  return sectionsOf(chapters);
}

function isCatchword(block: Block): boolean {
  return (
    block.type === 'p' &&
    runsOf(block.text).every(({ em }) => em) &&
    !textOf(block).includes('See on ')
  );
}

function joinCatchwords(blocks: Block[]): Block[] {
  const joined: Block[] = [];
  for (const block of blocks) {
    const last = joined.at(-1);
    if (block.type === 'p' && last?.type === 'p' && isCatchword(last))
      last.text = [...runsOf(last.text), { text: '—' }, ...runsOf(block.text)];
    else joined.push(block);
  }
  return joined;
}
