/** Reads plain markup into blocks: OSIS, and the HTML that Markdown gives. */

import { oneLine } from '@core/text/oneLine';
import { type ChildNode, type Element, isTag, isText } from 'domhandler';
import { getElementsByTagName, textContent } from 'domutils';
import type { Block, Run } from './book';
import { tidyRuns } from './runs';
import { expandShortForms } from './shortForms';

/** Control characters and escaped tags that some electronic texts carry. */
const DEBRIS = /[\x80-\x9f]|<\/ol>|\\/g;
const HEADING = /^(?:title|h\d)$/;
const EMPHASIS = /^(?:hi|em|strong)$/;
const PARAGRAPH = /^(?:p|li|item|l|lg|blockquote)$/;

/** `noteOf` gives the footnote that an element calls for; an empty one drops the call. */
export function markupBlocks(
  nodes: ChildNode[],
  noteOf: (element: Element) => Run[] | undefined = () => undefined,
): Block[] {
  // Finished blocks. The paragraph still being read is in runs, and goes over when endParagraph is
  // called.
  const blocks: Block[] = [];
  let runs: Run[] = [];

  // Harmless to call twice: without text nothing is added, so nested paragraph elements leave no
  // empty blocks.
  function endParagraph(): void {
    const text = tidyRuns(runs).map((run) => ({ ...run, text: expandShortForms(run.text) }));
    if (text.length > 0) blocks.push({ type: 'p', text });
    runs = [];
  }

  // Text read before a heading or table is closed first, which keeps the blocks in the order of
  // the source.
  function add(block: Block): void {
    endParagraph();
    blocks.push(block);
  }

  // Walks the tree depth first. Emphasis is handed down, so text deep inside an emphasised element
  // has it too. An element that noteOf answers for is replaced by the call, and its children are
  // not read as text.
  function read(node: ChildNode, em: boolean): void {
    if (isText(node)) runs.push({ text: node.data.replace(DEBRIS, ' ').replace(/\s+/g, ' '), em });
    if (!isTag(node)) return;
    const note = noteOf(node);
    if (note) runs.push({ text: '', note: note.length > 0 ? note : undefined });
    else if (node.name === 'br') runs.push({ text: '\n' });
    else if (node.name === 'table') add(tableOf(node));
    else if (HEADING.test(node.name)) {
      const text = oneLine(textContent(node));
      if (text) add({ type: 'h2', text });
    } else {
      const isParagraph = PARAGRAPH.test(node.name) || node.attribs.type === 'x-p';
      if (isParagraph) endParagraph();
      const position = numberInList(node);
      if (position) runs.push({ text: `${position}. ` });
      // The first paragraph of an item goes on after its number.
      const first = position && node.children.find((child) => textContent(child).trim());
      // Reading that p as an element would end the paragraph first and leave "1. " standing alone,
      // so its children take its place.
      const children = node.children.flatMap((child) =>
        child === first && isTag(child) && child.name === 'p' ? child.children : child,
      );
      for (const child of children) read(child, em || EMPHASIS.test(node.name));
      if (isParagraph) endParagraph();
    }
  }

  for (const node of nodes) read(node, false);
  endParagraph();
  return blocks;
}

/**
 * Counts element children only, as spaces between items are nodes too. In a list that starts at 3
 * the second item is 3 + 1 = 4.
 */
function numberInList(item: Element): number | undefined {
  const list = item.parent;
  if (!list || !isTag(list) || list.name !== 'ol') return undefined;
  return Number(list.attribs.start ?? 1) + list.children.filter(isTag).indexOf(item);
}

/**
 * Cells keep their plain text on one line. The role "label" marks a header.
 */
function tableOf(table: Element): Block {
  const rows = getElementsByTagName('row', table).map((row) =>
    getElementsByTagName('cell', row).map((cell) => ({
      text: oneLine(textContent(cell)),
      isHeader: cell.attribs.role === 'label',
    })),
  );
  return { type: 'table', rows };
}
