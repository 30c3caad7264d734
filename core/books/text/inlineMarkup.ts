/** A book's own markup, in HTML whose text is already escaped. */
import { mapHtmlText } from '../../text/htmlText';

const QUOTE = '(?:&quot;|["“”])';
const ESCAPED_SCRIPTURE = new RegExp(
  String.raw`&lt;scripture\s+ref=${QUOTE}((?:<[^>]*>|[^<])*?)${QUOTE}\s*&gt;(.*?)&lt;/scripture&gt;`,
  'gis',
);
const PLAIN_SCRIPTURE = /<scripture\s+ref="([^"]*)">(.*?)<\/scripture>/gis;
const EDITORIAL_NOTE = /\[quotation is from ([^\]\n]{1,240})\]/g;
const EDITORIAL_TAG =
  '<span class="qm-editorial" data-qm-editorial="misreference" ' +
  'title="Editorial note (Quillmeridian): the printed reference is kept as printed" ' +
  'style="font-style:italic;color:#6b5b7b">';

export function linkScriptureElements(html: string): string {
  if (!html) return html;
  // References were linked before this, also inside the element and its attribute.
  const withoutTags = (piece: string) => piece.replace(/<[^>]*>/g, '');
  return html
    .replace(ESCAPED_SCRIPTURE, (_, ref, inner) =>
      link(withoutTags(ref).trim(), withoutTags(inner)),
    )
    .replace(PLAIN_SCRIPTURE, (_, ref, inner) => link(ref, inner))
    .replace(EDITORIAL_NOTE, `${EDITORIAL_TAG}$&</span>`);
}

function link(ref: string, inner: string): string {
  const value = ref.replaceAll('"', '&quot;');
  return `<a href="#" class="scripture-link" data-scripture-ref="${value}">${inner}</a>`;
}

/** Stars after a letter or digit name a manuscript's corrector: "D**". */
export const BOLD = /(?<![\w*])\*\*([^*\n]+)\*\*/g;

export function boldMarkup(html: string): string {
  if (!html?.includes('**')) return html;
  return mapHtmlText(html, (text) => text.replace(BOLD, '<strong>$1</strong>'));
}

/** "|word: other|" is a word with another reading. */
export function variantMarkup(html: string): string {
  if (!html?.includes('|')) return html;
  const variant = (_: string, word: string, other: string) =>
    `${word.trim()} <span class="txt-variant" style="font-size:0.92em;">[or: ${other.trim()}]</span>`;
  return mapHtmlText(html, (text) => text.replace(/\|([^|:\n]+):([^|\n]+)\|/g, variant));
}
