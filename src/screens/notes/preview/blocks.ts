import { FRONT_MATTER } from '@/store/noteText/noteFormat';

/**
 * Cuts Markdown into pieces that read the same by themselves as in the whole, so that typing in a
 * long note draws only one of them again. In doubt, it does not cut.
 */
const FENCE = /^\s*(`{3,}|~{3,})/;
const LIST_ITEM = /^(?:[-+*]|\d+[.)])(?:\s|$)/;
const LINK_DEFINITION = /^\[[^\]^][^\]]*\]:\s*\S.*$/gm;
const FOOTNOTE = /\[\^[^\]\s]+\]/;
const CONTAINERS = 'div|details|table|blockquote|pre|section|ul|ol|dl|span|mark|u|b|i';
const OPENING = new RegExp(`<(?:${CONTAINERS})[\\s>]|<!--`, 'gi');
const CLOSING = new RegExp(`</(?:${CONTAINERS})>|-->`, 'gi');

export function splitBlocks(markdown: string): string[] {
  const text = markdown.replace(FRONT_MATTER, (_, lines) => lines && `\`\`\`\n${lines}\`\`\`\n\n`);
  const blocks = cutAtBlankLines(text);
  // Footnotes are numbered in the order of their use, and gathered at the end.
  const firstFootnote = blocks.findIndex((block) => FOOTNOTE.test(block));
  if (firstFootnote >= 0) blocks.push(blocks.splice(firstFootnote).join('\n'));
  const definitions = text.match(LINK_DEFINITION)?.join('\n');
  if (!definitions) return blocks;
  return blocks.map((block) => (block.includes('[') ? `${definitions}\n\n${block}` : block));
}

function cutAtBlankLines(text: string): string[] {
  const blocks: string[][] = [];
  let fence = '';
  let openTags = 0;
  let hasList = false;
  let afterBlank = true;
  for (const line of text.split('\n')) {
    const isListItem = LIST_ITEM.test(line);
    const goesOn = fence || openTags > 0 || !/^\S/.test(line) || (hasList && isListItem);
    if (blocks.length === 0 || (afterBlank && !goesOn)) {
      blocks.push([]);
      hasList = false;
    }
    blocks.at(-1)?.push(line);
    hasList ||= isListItem;
    afterBlank = line.trim() === '';

    const mark = FENCE.exec(line)?.[1] ?? '';
    if (fence) fence = mark.startsWith(fence) && line.trim() === mark ? '' : fence;
    else if (mark) fence = mark;
    else if (/<|-->/.test(line)) {
      const change = (line.match(OPENING)?.length ?? 0) - (line.match(CLOSING)?.length ?? 0);
      openTags = Math.max(0, openTags + change);
    }
  }
  return blocks.map((lines) => lines.join('\n'));
}
