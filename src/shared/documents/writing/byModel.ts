import { BY_MODEL } from '@contract/assistantService';
import { namesPrint } from '@core/citations/namesPrint';
import { escapeHtml } from '@core/text/escapeHtml';
import { blockText } from './blockText';
import type { WritingBlock } from './document';

/** "Job 5:12 KJV: “He disappointeth …”", as it stands below what names the verse */
const IS_PRINT = /^[^“”\n]+: “[^“”]*”$/;

/**
 * A block of an answer may be taken elsewhere by itself. So the trail of each that stands above the line
 * on its writer has that line, and the printed verses that belong to the block.
 */
export function withModelTrails<B extends WritingBlock>(blocks: B[]): B[] {
  const texts = blocks.map(({ html }) => blockText(html).trim());
  const end = texts.findLastIndex((text) => text.includes(BY_MODEL));
  return blocks.map((block, at) => {
    const text = texts[at] ?? '';
    if (at >= end || IS_PRINT.test(text)) return block;
    const below = texts.slice(at + 1, end);
    const start = below.findIndex((it) => IS_PRINT.test(it));
    const prints = start < 0 ? [] : below.slice(start);
    const next = prints.findIndex((it) => !IS_PRINT.test(it));
    const own = prints
      .slice(0, next < 0 ? prints.length : next)
      .filter((it) => start === 0 || namesPrint(text, it));
    const note = [block.trail.note, ...own, BY_MODEL].filter(Boolean).join('\n');
    return { ...block, trail: { ...block.trail, note } };
  });
}

/** A block as it leaves its document. What the user has added to its trail is his own. */
export function htmlWithWriter({ html, trail }: WritingBlock): string {
  const lines = trail?.note?.split('\n') ?? [];
  if (!lines.includes(BY_MODEL)) return html;
  const own = lines.filter((line) => line === BY_MODEL || IS_PRINT.test(line));
  return [html, ...own.map(escapeHtml)].join('<br>');
}
