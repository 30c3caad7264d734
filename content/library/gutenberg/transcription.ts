/** Reads a file, and leaves out all that is not the printed book. */
import { selectAll } from 'css-select';
import { type AnyNode, type Document, type Element, isTag, isText, Text } from 'domhandler';
import { filter, nextElementSibling, prependChild, removeElement } from 'domutils';
import { parseDocument } from 'htmlparser2';
import { decodeText } from '../../formats/decodeText';
import { ancestorsOf, hasClass, textOf } from './elements';
import type { Recipe } from './recipe';

/** With the producers' credit, where that stands in the same `pre`. */
const HEADER = /\*\*\* ?START\s+OF[^*]*\*\*\*(?:[^<]*<\/pre>)?/;
const FOOTER = /End\s+of\s+(?:the\s+|this\s+)?Project\s+Gutenberg|\*\*\* ?END\s+OF/i;

const ADDITIONS = `
  .tn, .tnote, #tnote, .tnotes, .transnote, .trans_notes, .blk_tn, .blk_tntop, .covernote,
  .corrections, .totoc, .toclink, .returnFN, .hidev, .epubonly, .png, .tei-index-toc, style, script`;
const PICTURES = `
  .figcenter, .figcenter2em, .figleft, .figright, .caption, .imgcaption, .illo_cap, .blk_img,
  .tei-figure`;
/** A shorter caption says nothing without its picture. */
const SHORTEST_CAPTION = 80;

const TRANSCRIBERS_NOTE = /^\W*Transcriber(?:['’]?s['’]?)?\s+(?:Note|Comment|Correction)/i;
const CREDIT =
  /Project\s+Gutenberg|electronic\s+edition|pgdp\.net|Proofreading\s+Team|^\s*(?:E-?text\s+prepared|Transcribed\s+from|Produced\s+by)\s/;
const BLOCK = /^(?:p|div|h\d|pre|center|blockquote|table|li)$/;
/** A box that is longer than this is no note, but holds the book too. */
const LONGEST_NOTE = 20_000;

export function parseBook(bytes: Uint8Array, { drop, after, before, mend }: Recipe): Document {
  const html = decodeText(bytes);
  const header = HEADER.exec(html);
  if (!header) throw new Error('the mark at the start of the book is missing');
  const rest = html.slice(header.index + header[0].length);
  const start = after ? rest.indexOf(after) + after.length : 0;
  const body = rest.slice(start, before ? rest.lastIndexOf(before) : rest.search(FOOTER));
  const book = parseDocument(withoutBrackets(mend?.(body) ?? body), { recognizeSelfClosing: true });

  for (const picture of select('img', book)) restoreInitial(picture);
  const additions = drop ? `${ADDITIONS}, ${drop}` : ADDITIONS;
  for (const element of select(additions, book)) removeElement(element);
  for (const picture of select(PICTURES, book)) {
    const hasLink = select('a[href^="#"]', picture).length > 0;
    if (!hasLink && textOf(picture).length < SHORTEST_CAPTION) removeElement(picture);
  }
  for (const block of blocksSaying(TRANSCRIBERS_NOTE, book)) removeNote(block);
  for (const block of blocksSaying(CREDIT, book)) removeElement(block);
  return book;
}

/** Where a transcriber had no markup for a thing, it stands in brackets under its name. */
function withoutBrackets(html: string): string {
  return html
    .replace(/\[(?:Transcriber|PG Editor)\S+\s+note[^\]]*\]/gi, '')
    .replace(/\[Sidenote:([^\]]*)\]/g, '<span class="sidenote">$1</span>')
    .replace(/\[Greek:(?:[^\]:]*:)?\s*([^\]]*)\]/g, '$1')
    .replaceAll('{illegible}', '[illegible]')
    .replace(/(?<=[>\s])_([^_<>]{2,60})_(?=[<\s,.])/g, '<i>$1</i>')
    .replace(/(?<=\bM)\^c(?=[A-Z])/g, 'c')
    .replace(/\^\{(\w+)\}/g, '<sup>$1</sup>')
    .replace(/\^(?=\d{3})/g, ' ');
}

function select(selector: string, root: AnyNode): Element[] {
  return selectAll<AnyNode, Element>(selector, root);
}

const INITIAL = /^(?:Capital )?([A-Z])\.?$/;

/** The first letter of a chapter, where that was a picture, and is lacking in the text. */
function restoreInitial(picture: Element): void {
  const letter = INITIAL.exec(picture.attribs.alt ?? '')?.[1];
  const box = letter && ancestorsOf(picture).find((element) => nextElementSibling(element));
  const paragraph = box && nextElementSibling(box);
  if (!paragraph) return;
  const lacksLetter = /^\p{Ll}/u.test(textOf(paragraph)) || hasClass(box, /^initial$/);
  if (lacksLetter) prependChild(paragraph, new Text(letter));
}

function blocksSaying(words: RegExp, book: Document): AnyNode[] {
  return filter((node) => isText(node) && words.test(node.data), book).map((text) => {
    const around = text.parent && isTag(text.parent) ? ancestorsOf(text.parent) : [];
    return around.find(({ name }) => BLOCK.test(name)) ?? text;
  });
}

/** Such a note stands in a box of its own, or else runs to the end of the file, or is one block. */
function removeNote(start: AnyNode): void {
  const { parent } = start;
  if (!parent) return;
  const following = parent.children.slice(parent.children.indexOf(start));
  const note = textOf(following).length < LONGEST_NOTE ? following : [start];
  for (const node of note) removeElement(node);
}
