import { oncePer } from '@core/oncePer';
import { oneLine } from '@core/text/oneLine';
import { sanitizeDocumentHtml } from '@/utils/sanitizeHtml';
import type { WritingBlock, WritingDoc } from './document';

const reader = document.createElement('template');

/** Most blocks hold no others. */
const PLAIN_TAG = /<\/?(?:b|em|i|s|span|strong|sub|sup|u)>/g;
/** To parse the data of a picture takes longer than all else in a document. */
const PICTURE = /<img\b(?:"[^"]*"|'[^']*'|[^"'>])*>/gi;
const LINE_END = /<br\b[^>]*>|<\/?(?:div|p|li|ol|ul|table|tr)\b[^>]*>/gi;
const CELL_END = /<\/t[dh]>(?=<t[dh]\b)/gi;

/** The words of a block's HTML as they stand, on as many lines as it shows. */
export function blockText(html: string): string {
  const plain = html.replace(PLAIN_TAG, '');
  if (!/[<&]/.test(plain)) return plain;
  // What stands in a template neither runs nor loads.
  reader.innerHTML = html.replace(PICTURE, '').replace(CELL_END, '\t').replace(LINE_END, '\n');
  return (reader.content.textContent ?? '').replace(/\n+/g, '\n').replace(/^\n|\n$/g, '');
}

const STRUCK = 's, strike, del, [style*="line-through"]';

/** For what can't show a word as struck: there it would come back. */
export function withoutStruck(html: string): string {
  if (!/<(?:s|strike|del)\b|line-through/.test(html)) return html;
  reader.innerHTML = html;
  for (const struck of reader.content.querySelectorAll(STRUCK)) {
    const [before, after] = [struck.previousSibling, struck.nextSibling];
    // One space is enough where it stood.
    if (after instanceof Text && !/\S$/.test(before?.textContent ?? ''))
      after.data = after.data.trimStart();
    struck.remove();
  }
  return reader.innerHTML;
}

export const textOfBlock = oncePer((block: WritingBlock) => blockText(block.html));

const safe = new WeakMap<WritingBlock, WritingBlock>();

/** The same block when its HTML holds nothing but what the editor makes. */
export function safeBlock(block: WritingBlock): WritingBlock {
  const known = safe.get(block);
  if (known) return known;
  const html = sanitizeDocumentHtml(block.html);
  const clean = html === block.html ? block : { ...block, html };
  safe.set(block, clean);
  safe.set(clean, clean);
  return clean;
}

export function hasPicture(block: WritingBlock): boolean {
  return /<img/i.test(block.html);
}

/** Of an empty block only its label or its coloured line would go out. */
export function isFilled(block: WritingBlock): boolean {
  return hasPicture(block) || textOfBlock(block).trim() !== '';
}

/** As it goes out: a document that was given no title has its first heading for one. */
export function titledDoc(doc: WritingDoc): WritingDoc {
  const at = doc.blocks.findIndex(isFilled);
  const first = doc.blocks[at];
  if (doc.title.trim() || first?.kind !== 'heading' || hasPicture(first)) return doc;
  return {
    ...doc,
    title: oneLine(blockText(withoutStruck(first.html))),
    blocks: doc.blocks.slice(at + 1),
  };
}

/** The blocks to print and export: without a first heading that only repeats the title. */
export function exportBlocks({ title, blocks }: WritingDoc): WritingBlock[] {
  const [first, ...rest] = blocks;
  const isRepeated = first?.kind === 'heading' && isSameHeading(blockText(first.html), title);
  return isRepeated ? rest : blocks;
}

export function isSameHeading(heading: string, title: string): boolean {
  return title !== '' && plainHeading(heading) === plainHeading(title);
}

/** Imported headings may still have the marks of Markdown. */
function plainHeading(text: string): string {
  return oneLine(text.replace(/[*_]/g, '')).toLowerCase();
}
