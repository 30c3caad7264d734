/*
 * Finds and takes out what a document says twice: a run of blocks that directly follows the same
 * run, and a first heading that equals the title. Blocks are compared as plain lines in lower
 * case, and empty ones are passed over. Removal takes the run out first and looks for the heading
 * in what is left.
 */
import { htmlToLine } from '@/store/study/plainText';
import { isSameHeading } from './blockText';
import { newWritingBlock, type WritingDoc, withRemoved } from './document';

type Blocks = WritingDoc['blocks'];

const SHORTEST_RUN = 3;

export const repeatedBlockRun = (blocks: Blocks) =>
  findRepeatedRun(blocks.map(({ html }) => htmlToLine(html)));

/** The positions of lines that say again, in one run, what those before them have said. */
export function findRepeatedRun(lines: string[], latestStart = lines.length): number[] {
  // Equal texts share a number, so runs are compared by number and not by string.
  const numbers = new Map<string, number>();
  const texts = lines
    .map((line, position) => ({ position, text: line.toLowerCase() }))
    .filter(({ text }) => text)
    .map(({ position, text }) => {
      if (!numbers.has(text)) numbers.set(text, numbers.size);
      return { position, number: numbers.get(text) };
    });
  const isRepeated = (start: number, length: number) => {
    for (let i = start; i < start + length; i += 1)
      if (texts[i]?.number !== texts[i + length]?.number) return false;
    return true;
  };
  for (let start = 0; start <= Math.min(latestStart, texts.length); start += 1) {
    // Both copies must fit in what remains: eight lines from the first allow a length of four at
    // most. Longer runs are tried first, so "abcdabcd" loses four lines and not three.
    const longest = Math.floor((texts.length - start) / 2);
    for (let length = longest; length >= SHORTEST_RUN; length -= 1)
      if (isRepeated(start, length))
        return texts.slice(start + length, start + 2 * length).map(({ position }) => position);
  }
  return [];
}

/** Where a heading repeats the title before any other text; -1 when none does. */
export function titleHeadingIndex({ title, blocks }: Pick<WritingDoc, 'title' | 'blocks'>): number {
  const first = blocks.findIndex(({ html }) => htmlToLine(html));
  const block = blocks[first];
  return block?.kind === 'heading' && isSameHeading(htmlToLine(block.html), title) ? first : -1;
}

export function hasRepeatedText(doc: WritingDoc): boolean {
  return titleHeadingIndex(doc) >= 0 || repeatedBlockRun(doc.blocks).length > 0;
}

export function removeRepeatedText(doc: WritingDoc): WritingDoc {
  const run = new Set(repeatedBlockRun(doc.blocks));
  // Without a run this is Infinity, where no block stands, so the loop below does not start.
  let before = Math.min(...run) - 1;
  // Empty blocks just above the run go with it; otherwise a gap would be left.
  while (doc.blocks[before] && !htmlToLine(doc.blocks[before]?.html ?? '')) run.add(before--);
  const once = doc.blocks.filter((_, position) => !run.has(position));
  const heading = titleHeadingIndex({ title: doc.title, blocks: once });
  const left = once.filter((_, position) => position !== heading);
  const removed = doc.blocks.filter((block) => !left.includes(block)).map(({ id }) => id);
  // A document keeps at least one block, even when its only text was the title.
  return { ...withRemoved(doc, removed), blocks: left.length > 0 ? left : [newWritingBlock()] };
}
