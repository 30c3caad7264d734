/*
 * Builds the page that is printed for a writing document, with its styles, and holds the title,
 * table and style helpers that other output of such documents shares. writingDocHtml prints the
 * filled blocks one after another and hands each the same list of notes. A block adds the sources
 * that its text does not name, and the list becomes the numbered section at the end, so the notes
 * can be printed only after all blocks.
 */
import { escapeHtml } from '@core/text/escapeHtml';
import { fileNameOf } from '@core/text/fileName';
import { PAGE_NUMBERS } from '@/kit/printing/pageNumbers';
import { htmlToLine } from '@/store/study/plainText';
import { isFilled, safeBlock, titledDoc } from './blockText';
import { type BlockKind, WRITING_BLOCK_KINDS } from './choices';
import { FLOAT_WIDTH, headingSizes, type WritingBlock, type WritingDoc } from './document';
import { writingDocTitle } from './entries';

/** The whole document as a page to print. Sources that a block does not name become its notes. */
export function writingDocHtml(given: WritingDoc, { blocks = given.blocks } = {}): string {
  const doc = titledDoc({ ...given, blocks });
  const notes: string[] = [];
  const printed = doc.blocks
    .filter(isFilled)
    .map((block) => printBlock(block, notes))
    .join('\n');
  return `<!doctype html>
<html><head><meta charset="utf-8"><title>${escapeHtml(writingDocTitle(doc))}</title>
<style>${pageStyle(doc)}</style></head>
<body>${titleHtml(doc)}
${printed}
${printNotes(notes)}</body></html>`;
}

/** A document that begins with a paragraph has a name in lists, and no title of its own. */
export function titleHtml({ title }: WritingDoc): string {
  return title.trim() && `<h1 class="title">${escapeHtml(title.trim())}</h1>`;
}

export function writingDocPdfName(doc: WritingDoc): string {
  return `${fileNameOf(writingDocTitle(doc), 'Document')}.pdf`;
}

/** On paper and in files, where nothing else draws a table. */
export const TABLE_STYLES = `table { border-collapse: collapse; }
td, th { padding: 4px 8px; border: 1px solid #bbb; text-align: start; vertical-align: top; }`;

/** A value from a document that becomes part of a style rule. */
export function styleValue(value: string | number): string {
  // Without these signs a value cannot end its declaration or rule, nor the style element: "serif;
  // color:red" becomes "serif color:red".
  return String(value).replace(/[;{}<>]/g, '');
}

/** As an attribute, with the space before it; empty without any rule. */
export function styleAttribute(rules: (string | false | undefined | '')[]): string {
  // Conditions that did not hold arrive as false, undefined or an empty string and drop out, so a
  // caller can write a condition and its rule in one expression.
  const given = rules.filter(Boolean).join(';');
  return given && ` style="${escapeHtml(given)}"`;
}

function printBlock(block: WritingBlock, notes: string[]): string {
  // The kind becomes part of a class name, so one that is not listed prints as a paragraph.
  const kind = block.kind in WRITING_BLOCK_KINDS ? block.kind : 'paragraph';
  const isFloating = kind === 'illustration' && block.float && block.float !== 'none';
  // Left is the fallback for every value but right; the side matters only for an illustration that
  // floats.
  const side = block.float === 'right' ? 'right' : 'left';
  const { font, size, color } = block.style ?? {};
  const style = styleAttribute([
    block.align && block.align !== 'left' && `text-align:${styleValue(block.align)}`,
    font && `font-family:${styleValue(font)}`,
    !!size && `font-size:${styleValue(size)}px`,
    color && `color:${styleValue(color)}`,
    isFloating && `float:${side};width:${Number(block.width) || FLOAT_WIDTH}%`,
  ]);
  const floating = isFloating ? ` illf${side === 'right' ? ' r' : ''}` : '';
  const element = kind === 'heading' ? 'h2' : 'div';
  const content = safeBlock(block).html + footnotes(block, notes);
  return `<${element} class="blk k-${kind}${floating}"${style}>${content}</${element}>`;
}

function footnotes({ html, trail }: WritingBlock, notes: string[]): string {
  // Both sides are compared in lower case, so a source that the text names in other capitals gets
  // no note.
  const text = htmlToLine(html).toLowerCase();
  // push returns the new length, which is the note's number: after two notes the next source gets
  // 3, its place in the ordered list too. A source left unnamed in two blocks gets a number in
  // each.
  return (trail?.sources ?? [])
    .map((source) => String(source).trim())
    .filter((source) => source && !text.includes(source.toLowerCase()))
    .map((source) => `<sup class="fn">${notes.push(source)}</sup>`)
    .join('');
}

function printNotes(notes: string[]): string {
  if (notes.length === 0) return '';
  const items = notes.map((note) => `<li>${escapeHtml(note)}</li>`).join('');
  return `<section class="notes"><h2>Notes</h2><ol>${items}</ol></section>\n`;
}

/**
 * Paragraphs have no border at the left, so they need no colour for it.
 */
const RULED = Object.entries(WRITING_BLOCK_KINDS).filter(([kind]) => kind !== 'paragraph') as [
  BlockKind,
  { color: string },
][];

function pageStyle(doc: WritingDoc): string {
  const { font, size } = doc;
  const { title, heading } = headingSizes(doc);
  // These must follow the .blk:not(.k-paragraph) rule in the sheet: both selectors weigh the same,
  // and the border-left shorthand there resets the colour, so in the other order the borders would
  // take the text's colour.
  const rules = RULED.map(([kind, { color }]) => `.blk.k-${kind} { border-left-color: ${color}; }`);
  // The body's size falls back to 16px when the document's is missing, 0 or no number.
  return `${PAGE_NUMBERS}
@page { margin: 0.75in; }
html { print-color-adjust: exact; }
body { margin: 0; background: white; color: #222; font: ${Number(size) || 16}px/1.65 ${styleValue(font)}; }
.title { margin: 0 0 16px; color: #4B0082; font-size: ${title}px;
  font-weight: 700; line-height: 1.25; overflow-wrap: anywhere; break-after: avoid; }
.blk { margin: 0 0 12px; overflow-wrap: anywhere; orphans: 3; widows: 3; }
.blk::after { content: ''; display: block; clear: both; }
.blk:not(.k-paragraph) { padding-left: 12px; border-left: 3px solid; }
${rules.join('\n')}
.k-heading { color: #4B0082; font-size: ${heading}px; font-weight: 700; break-after: avoid; }
.k-quote { font-style: italic; }
.blk:not(.k-paragraph) { break-inside: avoid; }
.blk ul, .blk ol { margin: 0; padding-left: 24px; }
.blk img { max-width: 100%; break-inside: avoid; }
${TABLE_STYLES}
tr { break-inside: avoid; }
.illf { box-sizing: border-box; margin: 0 16px 8px 0; }
.illf.r { margin: 0 0 8px 16px; }
.fn { margin-left: 2px; color: #4B0082; font-size: 0.7em; font-style: normal; font-weight: 700; }
.fn + .fn::before { content: ', '; }
.notes { clear: both; margin-top: 28px; padding-top: 8px; border-top: 1px solid #bbb;
  font-size: 0.8em; line-height: 1.45; }
.notes h2 { margin: 0; color: #4B0082; font-size: 1em; break-after: avoid; }
.notes ol { margin: 0; padding-left: 22px; }
.notes li { break-inside: avoid; overflow-wrap: anywhere; }`;
}
