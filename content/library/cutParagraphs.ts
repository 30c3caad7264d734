import { type Block, plainText, type Run, runsOf, type Section } from './book';

/** A shorter line may be one of a list, an address or a title page. */
const SHORTEST_START = 60;
const SHORTEST_END = 20;
const BREAKS_OFF = /[a-z,]$/;
/** But not a point of a list, "a. The first", or an abbreviation that begins an entry. */
const GOES_ON = /^(?![a-z][.)]|i\.e\.|ver\.)[a-z]/;

/** Some electronic texts begin a paragraph in the middle of a sentence. */
export function withCutParagraphsJoined(section: Section): Section {
  const blocks: Block[] = [];
  for (const block of section.blocks) {
    const last = blocks.at(-1);
    if (last?.type === 'p' && block.type === 'p') {
      const [start, end] = [runsOf(last.text), runsOf(block.text)];
      if (isCut(start, end)) {
        const text = [...start, { text: ' ' }, ...end];
        blocks[blocks.length - 1] = { ...last, text, lastPage: block.lastPage };
        continue;
      }
    }
    blocks.push(block);
  }
  return { ...section, blocks };
}

function isCut(start: Run[], end: Run[]): boolean {
  const [first, second] = [plainText(start), plainText(end)];
  if (first.length < SHORTEST_START || second.length < SHORTEST_END) return false;
  const isPoem = first.includes('\n') || second.includes('\n');
  // A line in italics is a note from the margin.
  const isAside = end.every(({ em }) => em);
  return BREAKS_OFF.test(first) && GOES_ON.test(second) && !isPoem && !isAside;
}
