import { compile } from 'css-select';
import type { AnyNode, Element } from 'domhandler';
import { type Block, plainText, type Run, type Section } from '../book';
import type { SourceBlock } from './blocks';
import type { Pick, Recipe } from './recipe';
import { isOnlyLabel, titleOf } from './titles';

type Test = (block: SourceBlock) => boolean;

export function cutIntoSections(blocks: SourceBlock[], recipe: Recipe): Section[] {
  const isChapter = picks(recipe.chapters ?? ['h2']);
  const sections: Section[] = [{ title: 'Front Matter', blocks: [] }];
  for (let at = 0; at < blocks.length; at += 1) {
    const block = blocks[at] as SourceBlock;
    if (isChapter(block)) {
      const lines = plainText(block.runs).split('\n');
      const next = blocks[at + 1];
      if (isOnlyLabel(block.text) && next && next.text.length < 120 && !next.rows) {
        lines.push(next.text);
        at += 1;
      }
      sections.push({ title: titleOf(lines), blocks: [] });
    } else sections.at(-1)?.blocks.push(toBlock(block));
  }
  return sections;
}

function toBlock({ element, runs, rows, text, page }: SourceBlock): Block {
  if (rows) return { type: 'table', rows, page };
  if (/^h\d$/.test(element?.name ?? '')) return { type: 'h2', text, page };
  return { type: 'p', text: runs as Run[], page };
}

function picks(list: Pick[]): Test {
  const tests = list.map((pick): Test => {
    if (pick instanceof RegExp) return ({ text }) => pick.test(text);
    const [selector, words] = typeof pick === 'string' ? [pick] : pick;
    const matches = compile<AnyNode, Element>(selector);
    return ({ element, text }) => !!element && matches(element) && (words?.test(text) ?? true);
  });
  return (block) => !block.rows && tests.some((test) => test(block));
}
