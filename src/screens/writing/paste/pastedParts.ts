import { escapeHtml } from '@core/text/escapeHtml';
import type { BlockKind } from '@/shared/documents/writing/choices';
import type { WritingBlock } from '@/shared/documents/writing/document';
import { sanitizeDocumentHtml } from '@/utils/sanitizeHtml';
import { type Format, formatOf, type Run, runsToHtml, tagsOf } from './formats';
import { picturesInRtf, readOfficeHtml } from './officeHtml';

/** What becomes a block of its own: a paragraph, a heading, a list, a table or a picture. */
export interface PastedPart {
  kind: Extract<BlockKind, 'paragraph' | 'heading' | 'quote'>;
  html: string;
  align: WritingBlock['align'];
  /** A list or a table, which can't stand in a line. */
  isWhole?: boolean;
}

/** What an element tells all that stands in it. */
interface Place {
  kind: PastedPart['kind'];
  align: PastedPart['align'];
  keepsLines: boolean;
  /** Else a line break may end a paragraph. */
  isParagraph: boolean;
  format: Format;
  /** The elements that say so in the result. */
  tags: string[];
  isOwn: boolean;
  pictures: Pictures;
}

interface Pictures {
  /** Those that a word processor names as files of its own, as addresses that hold them. */
  local: string[];
  web: Set<string>;
  missing: number;
}

/** More letters than that stand in no cell of a table, but in the columns of a page. */
const LONGEST_CELL = 1500;
/** A longer list goes on in another block: each letter lays out the block that it is typed in. */
const LONGEST_LIST = 4000;
/** Longer lines were not broken to fit a window, but each is a paragraph. */
const LONGEST_BROKEN_LINE = 100;
const MOST_LINES = 60;

const LINE_BREAK: Run = { html: '<br>', tags: [] };

const BLOCK =
  /^(?:address|article|aside|blockquote|body|center|d[dlt]|details|dialog|div|fieldset|fig(?:caption|ure)|footer|form|h[1-6]|header|hr|li|main|nav|[ou]l|p|pre|section|summary|t(?:able|body|d|foot|h|head|r)|caption)$/;

export interface Pasted {
  parts: PastedPart[];
  /** Their addresses stand as links in the parts until they have been fetched. */
  webPictures: Set<string>;
  /** Those that the other program has kept to itself. */
  missingPictures: number;
}

/**
 * The paragraphs of what was copied in another program, cleaned. Text of our `own` keeps all its
 * looks.
 */
export function readPaste(data: Pick<DataTransfer, 'getData'>, own?: string): Pasted {
  const html = own ?? data.getData('text/html');
  const pictures: Pictures = { local: [], web: new Set(), missing: 0 };
  if (/<img\b[^>]*\bfile:/i.test(html)) pictures.local = picturesInRtf(data.getData('text/rtf'));
  const read = html
    ? readParts(readOfficeHtml(html), { ...TOP, isOwn: own !== undefined, pictures })
    : [];
  const parts = read.length > 0 ? read : partsOfText(data.getData('text/plain'));
  return {
    parts: parts.map((part) => ({ ...part, html: sanitizeDocumentHtml(part.html) })),
    webPictures: pictures.web,
    missingPictures: pictures.missing,
  };
}

/** Paragraphs are parted by empty lines, or are long lines. */
function partsOfText(text: string): PastedPart[] {
  return text
    .replace(/\r\n?|[\v\u2028]/g, '\n')
    .replace(/[\f\u2029]/g, '\n\n')
    .split(/\n\s*\n/)
    .flatMap((paragraph) => {
      const lines = paragraph.split('\n').filter((line) => line.trim());
      return areBroken(lines) ? [lines] : lines.map((line) => [line]);
    })
    .filter((lines) => lines.length > 0)
    .map((lines) => ({
      kind: 'paragraph',
      align: 'left',
      html: lines.map((line) => escapeHtml(line.trimEnd())).join('<br>'),
    }));
}

function areBroken(lines: string[]): boolean {
  return lines.length <= MOST_LINES && lines.every((line) => line.length <= LONGEST_BROKEN_LINE);
}

const TOP: Omit<Place, 'pictures'> = {
  kind: 'paragraph',
  align: 'left',
  keepsLines: false,
  isParagraph: false,
  format: {},
  tags: [],
  isOwn: false,
};

function readParts(root: HTMLElement, top: Place): PastedPart[] {
  const parts: PastedPart[] = [];
  let runs: Run[] = [];
  /** The line breaks since the last text. */
  let breaks = 0;
  let lastPlace = top;

  function end(): void {
    const { kind, align, isParagraph } = lastPlace;
    const lines = linesOf(runs);
    const isOne = isParagraph ? lines.length <= MOST_LINES : areBroken(lines.map(textOfRuns));
    for (const line of isOne ? [runs] : lines) {
      trimEnd(line);
      if (line.length > 0) parts.push({ kind, align, html: runsToHtml(line) });
    }
    runs = [];
    breaks = 0;
  }

  function add(html: string, place: Place): void {
    // Two breaks are what a web page has between its paragraphs.
    if (breaks > 1) end();
    if (breaks === 1 && runs.length > 0) runs.push(LINE_BREAK);
    breaks = 0;
    if (runs.length === 0) lastPlace = place;
    runs.push({ html, tags: place.tags });
  }

  function addText(text: string, place: Place): void {
    for (const [at, line] of (place.keepsLines ? text.split('\n') : [text]).entries()) {
      if (at > 0) breaks += 1;
      const words = line.replace(/\s+/g, (space) => (space === '\u00a0' ? space : ' '));
      const startsLine = runs.length === 0 || breaks > 0 || runs.at(-1)?.html.endsWith(' ');
      const shown = startsLine && !place.keepsLines ? words.trimStart() : words;
      if (shown.trim() || (shown && !startsLine)) add(escapeHtml(shown), place);
    }
  }

  function read(parent: Node, place: Place): void {
    for (const node of parent.childNodes) {
      if (node instanceof Text) addText(node.data, place);
      else if (node instanceof HTMLElement) readElement(node, place);
    }
  }

  function readElement(element: HTMLElement, outer: Place): void {
    const { localName: name } = element;
    const place = placeOf(element, outer);
    if (name === 'br') breaks += 1;
    else if (name === 'img') addPicture(element, outer);
    else if (/^[uo]l$/.test(name)) addWhole(listsOf(element, place), place);
    else if (element instanceof HTMLTableElement && !isLayout(element)) {
      if (element.caption) readElement(element.caption, place);
      addWhole([tableHtml(element, place)], place);
    } else if (isBlock(element)) {
      end();
      read(element, place);
      end();
    } else read(element, place);
  }

  function addPicture(picture: HTMLElement, place: Place): void {
    const html = pictureHtml(picture, place.pictures);
    if (html) add(html, { ...place, tags: [] });
  }

  function addWhole(found: string[], { kind, align }: Place): void {
    end();
    for (const html of found) if (html) parts.push({ kind, align, html, isWhole: true });
  }

  read(root, top);
  end();
  return parts;
}

function linesOf(runs: Run[]): Run[][] {
  const lines: Run[][] = [[]];
  for (const run of runs) {
    if (run === LINE_BREAK) lines.push([]);
    else lines.at(-1)?.push(run);
  }
  return lines;
}

function textOfRuns(runs: Run[]): string {
  return runs.map(({ html }) => html.replace(/<[^>]*>/g, '')).join('');
}

function trimEnd(runs: Run[]): void {
  for (let last = runs.at(-1); last; last = runs.at(-1)) {
    last.html = last.html.trimEnd();
    if (last.html) return;
    runs.pop();
  }
}

function placeOf(element: HTMLElement, outer: Place): Place {
  const { localName: name, className } = element;
  const style = element.getAttribute('style') ?? '';
  const place = { ...outer, format: formatOf(element, outer.format) };
  const isHeading = /^h[1-6]$/.test(name) || /mso-outline-level:\s*\d/.test(style);
  if (isHeading || /^(?:MsoT|t)itle\b/.test(className)) place.kind = 'heading';
  else if (name === 'blockquote' || /^(?:Mso(?:Intense)?Quote|quotations)\b/.test(className))
    place.kind = 'quote';
  // A heading is bold and has its colour by itself.
  if (place.kind === 'heading') Object.assign(place.format, { bold: undefined, color: undefined });
  if (isBlock(element)) {
    const [, align] =
      /(center|right)|$/.exec(
        element.style.textAlign || element.getAttribute('align') || outer.align,
      ) ?? [];
    place.align = (align as PastedPart['align'] | undefined) ?? 'left';
    place.isParagraph = /^(?:p|h[1-6]|li|d[dt]|t[dh])$/.test(name);
    place.format.highlight = outer.format.highlight;
  }
  if (name === 'center') place.align = 'center';
  const [, lines] = /white-space(?:-collapse)?:\s*([\w-]+)/.exec(style) ?? [];
  if (lines || name === 'pre') place.keepsLines = /^(?:pre|break)/.test(lines ?? 'pre');
  if (!place.isOwn) place.tags = tagsOf(place.format);
  else if (!isBlock(element)) place.tags = [...outer.tags, startTagOf(element)];
  return place;
}

function startTagOf(element: HTMLElement): string {
  const { outerHTML } = element.cloneNode() as HTMLElement;
  return outerHTML.slice(1, outerHTML.lastIndexOf('></'));
}

function isBlock({ localName, style }: HTMLElement): boolean {
  const { display } = style;
  if (BLOCK.test(localName)) return !display.startsWith('inline');
  return /^(?:block|flex|grid|list-item|table)/.test(display);
}

function innerHtml(element: HTMLElement, place: Place): string {
  return joinParts(readParts(element, { ...place, align: 'left' }));
}

/** For a place that is no block of its own: an item of a list, a cell of a table. */
export function joinParts(parts: PastedPart[]): string {
  return parts.reduce((html, part, at) => {
    const isBeside = part.isWhole || parts[at - 1]?.isWhole;
    return html + (at > 0 && !isBeside ? '<br>' : '') + part.html;
  }, '');
}

const LIST_TYPES: Record<string, string> = {
  'lower-alpha': 'a',
  'lower-latin': 'a',
  'upper-alpha': 'A',
  'upper-latin': 'A',
  'lower-roman': 'i',
  'upper-roman': 'I',
};

function listsOf(list: HTMLElement, place: Place): string[] {
  const { localName: name } = list;
  const style = list.style.listStyleType || (list.querySelector('li')?.style.listStyleType ?? '');
  const type = name === 'ol' && (LIST_TYPES[style] ?? list.getAttribute('type'));
  const typed = type && type !== '1' ? ` type="${escapeHtml(type)}"` : '';
  let count = Number(list.getAttribute('start')) || 1;
  const lists = [{ start: count, items: '' }];
  for (const child of list.children) {
    const html = readItem(child as HTMLElement, place);
    if (!html) continue;
    const last = lists.at(-1);
    if (last && last.items.length < LONGEST_LIST) last.items += html;
    else lists.push({ start: count, items: html });
    if (child.localName === 'li') count += 1;
  }
  return lists
    .filter(({ items }) => items)
    .map(({ start, items }) => {
      const started = name === 'ol' && start !== 1 ? ` start="${start}"` : '';
      return `<${name}${started}${typed}>${items}</${name}>`;
    });
}

/** Some programs put an inner list beside the items, and not into one. */
function readItem(item: HTMLElement, place: Place): string {
  if (/^[uo]l$/.test(item.localName)) return listsOf(item, place).join('');
  const html = innerHtml(item, placeOf(item, place));
  return html && `<li>${html}</li>`;
}

/** Web pages and letters also stand in tables. */
function isLayout(table: HTMLTableElement): boolean {
  const rows = [...table.rows];
  return (
    rows.every(({ cells }) => cells.length < 2) ||
    table.querySelector('table, h1, h2, h3, h4, h5, h6') !== null ||
    rows.some(({ cells }) =>
      [...cells].some((cell) => (cell.textContent ?? '').length > LONGEST_CELL),
    )
  );
}

function tableHtml(table: HTMLTableElement, place: Place): string {
  const rows = [...table.rows].map((row) => {
    const cells = [...row.cells].map((cell) => {
      const spans = ['colspan', 'rowspan']
        .filter((name) => Number(cell.getAttribute(name)) > 1)
        .map((name) => ` ${name}="${Number(cell.getAttribute(name))}"`);
      const name = cell.localName;
      return `<${name}${spans.join('')}>${innerHtml(cell, place)}</${name}>`;
    });
    return `<tr>${cells.join('')}</tr>`;
  });
  return `<table><tbody>${rows.join('')}</tbody></table>`;
}

/** One that has to be fetched stands there as a link until it has come. */
function pictureHtml(picture: HTMLElement, pictures: Pictures): string {
  // Pages count their readers with pictures that nobody sees.
  if (['width', 'height'].some((side) => /^[01]$/.test(picture.getAttribute(side) ?? '')))
    return '';
  const named = picture.getAttribute('src') ?? '';
  const source = /^file:/i.test(named) ? (pictures.local.shift() ?? named) : named;
  const alt = escapeHtml(picture.getAttribute('alt')?.trim() ?? '');
  const width = Number(picture.getAttribute('width'));
  if (/^data:image\//i.test(source))
    return `<img src="${escapeHtml(source)}" alt="${alt}"${width ? ` width="${width}"` : ''}>`;
  if (/^https?:/i.test(source)) {
    pictures.web.add(source);
    return `<a href="${escapeHtml(source)}">${alt || 'Picture'}</a>`;
  }
  if (!/^(?:file|cid|blob):/i.test(source)) return alt;
  pictures.missing += 1;
  return `[${alt ? `Picture: ${alt}` : 'Picture'}]`;
}
