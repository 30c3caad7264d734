/*
 * Turns a writing document into plain text, Markdown, HTML for word processors and a landscape
 * chart page, and derives a file name without extension. The four writers pass the document
 * through titledDoc and read each block's HTML through safeBlock. Text, Markdown and word
 * processor HTML take their blocks from exportBlocks, while the chart picks by kind from the
 * document's own blocks. Everything here returns a string and stores nothing, but list marks and
 * Markdown need a DOM to parse in.
 */
import { toRomanNumeral } from '@core/bible/references/romanNumerals';
import { escapeHtml } from '@core/text/escapeHtml';
import { fileNameOf } from '@core/text/fileName';
import {
  blockText,
  exportBlocks,
  isFilled,
  safeBlock,
  titledDoc,
  withoutStruck,
} from './blockText';
import { WRITING_VIEWS } from './choices';
import { FLOAT_WIDTH, type WritingBlock, type WritingDoc } from './document';
import { writingDocTitle } from './entries';
import { escapeMarkdown, markdownLines } from './markdown';
import { styleAttribute, styleValue, TABLE_STYLES, titleHtml } from './printPage';
import { refsOfBlock } from './references';

/**
 * The marks must be in the HTML before blockText flattens it, because the numbers and bullets that
 * a browser draws for a list are no part of its text.
 */
export const exportedText = (block: WritingBlock) =>
  blockText(withListMarks(withoutStruck(safeBlock(block).html)));

/** "1." or a dash before each item, an inner list further in. */
function withListMarks(html: string): string {
  if (!html.includes('<li')) return html;
  const template = Object.assign(document.createElement('template'), { innerHTML: html });
  for (const list of template.content.querySelectorAll('ol, ul')) {
    const first = Number(list.getAttribute('start')) || 1;
    // Each item around the list adds three spaces: an outermost list gets none, a list inside an
    // item three, one level deeper six.
    const outer = [...template.content.querySelectorAll('li')].filter((it) => it.contains(list));
    const indent = '   '.repeat(outer.length);
    // Only the list's own children are marked, as an inner list has its own turn in the outer
    // loop. With a start of 3 the second item gets 3 + 1, so "4. ".
    for (const [at, item] of [...list.children].entries())
      item.prepend(indent + (list.localName === 'ol' ? `${countAs(list, first + at)}. ` : '- '));
  }
  return template.innerHTML;
}

/** The page shows "II." where the list counts so. */
function countAs(list: Element, number: number): string {
  const type = list.getAttribute('type') ?? '1';
  // Capitals and digits sort before 'a', so the types 'A', 'I' and '1' count as capital, which
  // leaves plain digits unchanged.
  const isCapital = type < 'a';
  // Letters end at 26: in type 'a' item 3 is 64 + 3, 'C', and then 'c', while item 27 is written
  // as 27.
  const counted = /i/i.test(type)
    ? toRomanNumeral(number)
    : /a/i.test(type) && number <= 26
      ? String.fromCharCode(64 + number)
      : String(number);
  return isCapital ? counted.toUpperCase() : counted.toLowerCase();
}

/** Without an extension. */
export function exportFileName(doc: WritingDoc): string {
  return fileNameOf(writingDocTitle(doc), 'document', '');
}

export function writingDocText(given: WritingDoc): string {
  const doc = titledDoc(given);
  // The empty entry widens the gap: four line breaks stand between title and first block, two
  // between blocks.
  return [doc.title, '', ...exportBlocks(doc).map(exportedText)].join('\n\n');
}

const MARKDOWN: Partial<Record<WritingBlock['kind'], string>> = {
  claim: '**Claim:** ',
  evidence: '*Evidence:* ',
};

export function writingDocMarkdown(given: WritingDoc): string {
  const doc = titledDoc(given);
  const blocks = exportBlocks(doc)
    .filter(isFilled)
    .map((block) => {
      const lines = markdownLines(safeBlock(block).html);
      if (block.kind === 'heading') return `## ${lines.join(' ')}`;
      // Two spaces at its end keep a line apart from the next one.
      const text = lines.join('  \n');
      // The flag m sets the sign before every line, also where one entry of lines itself holds a
      // line break, as the one after a list does.
      if (block.kind === 'quote') return text.replace(/^/gm, '> ');
      return (MARKDOWN[block.kind] ?? '') + text;
    });
  const title = doc.title.trim();
  return [...(title ? [`# ${escapeMarkdown(title)}`, ''] : []), ...blocks].join('\n\n');
}

const HTML_STYLES: Partial<Record<WritingBlock['kind'], string>> = {
  quote: 'font-style:italic;margin-left:24px',
  claim: 'border-left:3px solid #6A1FB0;padding-left:10px',
  evidence: 'border-left:3px solid #1B7F4B;padding-left:10px',
};

/** What a paragraph cannot hold. */
const HAS_BLOCKS = /<(?:blockquote|div|dl|h\d|hr|ol|p|pre|table|ul)\b/i;

/** Word processors know paragraphs and tables by their elements, and little of the styles. */
export function writingDocExportHtml(given: WritingDoc): string {
  const doc = titledDoc(given);
  const blocks = exportBlocks(doc)
    .filter(isFilled)
    .map((block) => {
      // Set right after the tag's name, these come before the table's own attributes; where a name
      // occurs twice, HTML keeps the first.
      const html = safeBlock(block).html.replace(/<table\b/gi, '$& border="1" cellspacing="0"');
      // A parser closes a p at the first block element inside it, which would leave a list or
      // table outside the styled element, so such content gets a div. Headings are h2 whatever
      // they hold.
      const element = block.kind === 'heading' ? 'h2' : HAS_BLOCKS.test(html) ? 'div' : 'p';
      const align = `text-align:${styleValue(block.align || 'left')}`;
      const style = styleAttribute([align, HTML_STYLES[block.kind]]);
      return `<${element}${style}>${html}</${element}>`;
    });
  const titleSize = doc.titleSize ? ` font-size: ${Number(doc.titleSize)}px;` : '';
  return `<!doctype html>
<html><head><meta charset="utf-8"><title>${escapeHtml(writingDocTitle(doc))}</title>
<style>
body { max-width: 42em; margin: 3em auto; padding: 0 1em; color: #222;
  font: ${Number(doc.size)}px/1.65 ${styleValue(doc.font)}; }
h1 { color: #4B0082;${titleSize} }
h2 { color: #4B0082; font-size: 1.3em; }
body > div, body > p { margin: 0 0 1em; }
img { max-width: 100%; }
${TABLE_STYLES}
</style></head>
<body>${titleHtml(doc)}
${blocks.join('\n')}
</body></html>`;
}

/** A sermon chart in two columns, on a sheet laid on its side. */
export function chartPrintHtml(given: WritingDoc): string {
  const doc = titledDoc(given);
  const { kinds = [] } = WRITING_VIEWS.chart;
  const shown = doc.blocks.filter((block) => kinds.includes(block.kind) && isFilled(block));
  return `<!doctype html>
<html><head><meta charset="utf-8"><title>${escapeHtml(writingDocTitle(doc))}</title>
<style>
@page { size: landscape; margin: 0.4in; }
html { print-color-adjust: exact; }
body { margin: 0; padding: 0.5in; color: #111; font-family: ${styleValue(doc.font)}; }
h1 { margin: 0 0 0.3in; padding-bottom: 0.1in; border-bottom: 4px double; font-size: 34pt;
  line-height: 1.15; text-align: center; }
.grid { columns: 2; column-gap: 0.5in; }
.grid > div { margin-bottom: 0.16in; break-inside: avoid; overflow-wrap: anywhere; }
.head { font-size: 19pt; font-weight: 700; text-transform: uppercase; }
.point { padding-left: 0.12in; border-left: 4px solid; font-size: 15pt; font-weight: 600; }
.sub { padding-left: 0.3in; font-size: 12pt; }
.refs { font-size: 15pt; font-weight: 700; text-transform: none; }
.ill img { max-width: 100%; max-height: 3.4in; }
</style></head>
<body>${titleHtml(doc)}
<div class="grid">
${shown.map(chartItem).join('\n')}
</div></body></html>`;
}

function chartItem(block: WritingBlock): string {
  const { html } = safeBlock(block);
  const { float, width = FLOAT_WIDTH, align, style: own = {} } = block;
  if (block.kind === 'illustration') {
    const side = float === 'left' || float === 'right' ? float : undefined;
    const inner = side === 'left' ? '0 .22in .12in 0' : '0 0 .12in .22in';
    // The default above covers only a missing width; 0, null or a value that is no number falls
    // back here. Without a side the picture is centred below earlier floats.
    const place = side
      ? `float:${side};width:${Number(width) || FLOAT_WIDTH}%;margin:${inner}`
      : 'clear:both;text-align:center';
    return `<div class="ill"${styleAttribute([place])}>${html}</div>`;
  }
  const kind = block.kind === 'heading' ? 'head' : block.kind === 'claim' ? 'point' : 'sub';
  const style = styleAttribute([
    own.font && `font-family:${styleValue(own.font)}`,
    !!own.size && `font-size:${styleValue(own.size)}pt`,
    own.color && `color:${styleValue(own.color)}`,
    align && align !== 'left' && `text-align:${styleValue(align)}`,
  ]);
  const refs = refsOfBlock(block).map(({ display }) => escapeHtml(display));
  // Inside the block's div the references inherit its font and colour, but .refs sets its own size
  // and keeps them out of a heading's capitals.
  const list = refs.length > 0 ? `<div class="refs">${refs.join(' &middot; ')}</div>` : '';
  return `<div class="${kind}"${style}>${html}${list}</div>`;
}
