import { findBook } from '@core/bible/books';
import { type AnyNode, type Element, isTag, isText } from 'domhandler';
import { getElementsByTagName, textContent } from 'domutils';
import { parseDocument } from 'htmlparser2';
import type { Folder } from '../../step';
import { readAbbottSmithFile } from './abbottSmithMisprints';
import { namesOf } from './abbottSmithNames';
import { writeOut } from './abbreviations';

export interface AbbottSmithEntry {
  lemma: string;
  /** "G26" */
  strongs: string[];
  /** The first gloss. */
  gloss: string;
  /**
   * The senses for a reader: abbreviations and books written out, glosses in bold, each main sense
   * a paragraph, and no notes on the literature.
   */
  definition: string;
  /** The whole article as printed, each main sense on a line. */
  article: string;
}

interface Style {
  ref(printed: string, osisRef: string): string;
  gloss(text: string): string;
  newParagraph: string;
}

const SKIPPED = new Set(['note', 'pb', 'lb']);

const printed: Style = { ref: (text) => text, gloss: (text) => text, newParagraph: '\n' };

const readable: Style = {
  // After another reference only the verse is printed, or "ib." and the verse.
  ref(printedRef, osisRef) {
    // "16:[20]": a link needs the bare number.
    const text = printedRef.replace(/\[(\d+)\]/g, '$1');
    const [, printedBook = '', place = ''] = /^((?:[IV]+ )?\p{L}*)\.?\s*(.*)$/u.exec(text) ?? [];
    const [code = '', chapter] = osisRef.replace(/^LXX:/, '').split('.');
    if (!printedBook || !place) return text;
    const isWhole = /[:.]/.test(place) || findBook(code)?.chapters === 1;
    return `${code.replace(/^\d/, '$& ')} ${isWhole ? place : `${chapter}:${place}`}`;
  },
  gloss: (text) => (text ? `**${text}**` : ''),
  newParagraph: '\n\n',
};

export function readAbbottSmith(source: Folder): AbbottSmithEntry[] {
  const document = parseDocument(readAbbottSmithFile(source), { xmlMode: true });
  return getElementsByTagName('entry', document).flatMap((entry) => {
    const { lemmas, numbers } = namesOf(entry);
    const [lemma] = lemmas;
    if (!lemma) return [];
    const [gloss] = getElementsByTagName('gloss', entry);
    const senses = entry.children.filter((node) => isTag(node) && /^(sense|re)$/.test(node.name));
    return {
      lemma,
      strongs: numbers.flatMap((number) => /^G0*(\d+)/.exec(number)?.[1] ?? []).map((n) => `G${n}`),
      gloss: gloss ? oneLine(textContent(gloss)) : '',
      definition: endParagraphs(tidy(writeAnd(lemma, writeOut(write(senses, readable))))),
      article: tidy(write(entry.children, printed)),
    };
  });
}

/** "κ." is καί, where it does not stand for the word itself. */
function writeAnd(lemma: string, text: string): string {
  return /^κ/i.test(lemma) ? text : text.replace(/(?<!\p{L})κ\.(?= \p{L})/gu, 'καὶ');
}

function write(nodes: AnyNode[], style: Style): string {
  let text = '';
  let previous: AnyNode | undefined;
  for (const node of nodes) {
    if (isText(node)) {
      const isGapOfRefs = /^\s+$/.test(node.data) && isRef(previous) && isRef(node.next);
      // One letter is the end of the gloss's last word.
      if (isGloss(previous) && /^\p{L}{2}/u.test(node.data)) text += ' ';
      text += isGapOfRefs ? ', ' : node.data.replace(/\s+/g, ' ');
    } else if (isTag(node) && !SKIPPED.has(node.name)) {
      if (isGloss(node) && /(?:[,;:]|\ba|[\p{L}\p{M}]{2})$/u.test(text)) text += ' ';
      text += writeElement(node, style);
    }
    previous = node;
  }
  return text;
}

function isGloss(node: AnyNode | undefined): boolean {
  return !!node && isTag(node) && node.name === 'gloss';
}

function isRef(node: AnyNode | null | undefined): boolean {
  return !!node && isTag(node) && node.name === 'ref' && 'osisRef' in node.attribs;
}

function writeElement(element: Element, style: Style): string {
  const { name, attribs, children } = element;
  if (isRef(element)) return style.ref(oneLine(textContent(element)), attribs.osisRef ?? '');
  if (name === 'gloss') return style.gloss(oneLine(textContent(element)));
  const text = write(children, style);
  if (name === 're') return style.newParagraph + text;
  if (name !== 'sense' || !attribs.n) return text;
  const isMain = /^[IV\d]/.test(attribs.n);
  return `${isMain ? style.newParagraph : ' '}${attribs.n} ${text}`;
}

function oneLine(text: string): string {
  return text.replace(/\s+/g, ' ').trim();
}

/** A paragraph that ends in a comma leads to the numbered senses below it. */
function endParagraphs(text: string): string {
  return text.replace(/(?:, -ῶ)?,(?=\n\n)/g, ':').replace(/(?<=[\p{L}\d)*])(?=\n\n|$)/gu, '.');
}

/** One space between words, none before a stop or at the end of a line, and one stop at a time. */
function tidy(text: string): string {
  return text
    .replaceAll('\u00ad', '')
    .replace(/ +/g, ' ')
    .replace(/ +([,;:.)\]])/g, '$1')
    .replace(/([([]) +/g, '$1')
    .replace(/(\d)\(/g, '$1 (')
    .replace(/[,;](?=[,;.](?!\.))/g, '')
    .replace(/:[.:;]/g, ':')
    .replace(/(?<!\.)\.\.(?!\.)/g, '.')
    .replace(/([.,;:])(?=\p{Script=Greek}{2})/gu, '$1 ')
    .replaceAll('** **', ' ')
    .replace(/ *(\n+) */g, '$1')
    .replace(/[,;:]$/, '.')
    .trim();
}
