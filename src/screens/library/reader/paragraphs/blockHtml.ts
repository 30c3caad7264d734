/**
 * A block's HTML is made in stages, so that a change redoes only those after it:
 *
 *     text → references → persons → bold and variants → footnotes
 */
import type { RefScheme } from '@core/bible/references/lexicons/schemes';
import { boldMarkup, linkScriptureElements, variantMarkup } from '@core/books/text/inlineMarkup';
import { BROKEN_PAGE_MARKER } from '@core/books/text/patterns';
import { mapHtmlText } from '@core/text/htmlText';
import { linkScriptureHtml } from '@/scripture/links/linkScriptureHtml';
import { restoreMarkup } from './bookMarkup';
import { createFootnotePlacer, type FootnotePages } from './footnotes';
import type { Block, BlockForm } from './layOutSection';
import { sanitizeTableHtml } from './tables';

const PLAIN_FORMS: BlockForm[] = ['h2', 'h3', 'titleLine', 'caps'];

interface LinkedBlock {
  block: Block;
  /** Its own HTML, then that of the paragraph joined to it. None for plain text. */
  parts: string[];
}

export interface DrawnBlock {
  block: Block;
  html: string;
  /** Its notes that have no marker in the text. */
  looseNotes?: string[];
}

export function referenceLinker(book: string | null, scheme: RefScheme | null = null) {
  return (text: string) =>
    restoreMarkup(linkScriptureElements(linkScriptureHtml(text, book, { scheme })));
}

export function linkReferences(block: Block, toHtml: (text: string) => string): LinkedBlock {
  const { form, text, joined } = block;
  if (PLAIN_FORMS.includes(form)) return { block, parts: [] };
  if (isTable(block)) return { block, parts: [sanitizeTableHtml(text)] };
  return { block, parts: joined ? [toHtml(text), toHtml(joined.text)] : [toHtml(text)] };
}

export function linkPersons(
  linked: LinkedBlock,
  linker: { linkHTML(html: string): string },
): LinkedBlock {
  if (linked.block.form !== 'prose') return linked;
  return { ...linked, parts: linked.parts.map((html) => linker.linkHTML(html)) };
}

export function finishBlocks(
  blocks: readonly LinkedBlock[],
  footnotes: FootnotePages,
): DrawnBlock[] {
  const { placeFootnoteMarkers, unplacedNotes } = createFootnotePlacer(footnotes);
  return blocks.map(({ block, parts }) => {
    if (isTable(block)) return { block, html: parts.join('') };
    const indexes = indexesOf(block);
    const finished = parts.map((part, i) => {
      const marked = variantMarkup(boldMarkup(part));
      return placeFootnoteMarkers(withoutTex(marked), indexes[i] ?? block.index);
    });
    const html = finished
      .join(' ')
      .replace(BROKEN_PAGE_MARKER, '<span class="qm-pgmark">$&</span>');
    const looseNotes = indexes.flatMap(unplacedNotes);
    return { block, html, ...(looseNotes.length > 0 && { looseNotes }) };
  });
}

/** Of the paragraphs whose text the block shows. */
export function indexesOf({ index, joined }: Block): number[] {
  return joined ? [index, joined.index] : [index];
}

export function isTable({ form }: Block): boolean {
  return form === 'table' || form === 'pipeTable';
}

/** Two prices in one sentence are no formula. */
function withoutTex(html: string): string {
  if (!html.includes('$')) return html;
  return mapHtmlText(html, (text) => text.replace(/ *\$(?=[^$]*[\\^_{])[^$]*\$ */g, ' '));
}
