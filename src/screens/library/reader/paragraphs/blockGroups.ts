/**
 * Blocks stand in groups, so that in a long section Chromium can pass over what is out of sight a
 * group at a time. Watching thousands of single paragraphs would cost it 50 ms in every frame.
 */
import type { DrawnBlock } from './blockHtml';

const PARAGRAPHS_IN_GROUP = 25;
const LETTERS_IN_A_LINE = 70;
const LINES_BETWEEN_BLOCKS = 0.5;

interface BlockGroup {
  number: number;
  blocks: DrawnBlock[];
  /** Stands for its height until it has been laid out once. */
  guessedLines: number;
}

/** By paragraph index, so that a block stays in its group when others appear. */
export function groupBlocks(blocks: readonly DrawnBlock[]): BlockGroup[] {
  const groups: BlockGroup[] = [];
  for (const drawn of blocks) {
    const number = Math.floor(drawn.block.index / PARAGRAPHS_IN_GROUP);
    let group = groups.at(-1);
    if (group?.number !== number) {
      group = { number, blocks: [], guessedLines: 0 };
      groups.push(group);
    }
    group.blocks.push(drawn);
    group.guessedLines += guessLines(drawn);
  }
  return groups;
}

function guessLines({ block: { text, joined } }: DrawnBlock): number {
  return `${text}${joined?.text ?? ''}`
    .split('\n')
    .reduce((sum, line) => sum + Math.ceil(line.length / LETTERS_IN_A_LINE), LINES_BETWEEN_BLOCKS);
}
