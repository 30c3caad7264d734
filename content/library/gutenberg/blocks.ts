/** Reads a tree as a flat list of paragraphs, headings and tables. */
import { type AnyNode, type Element, isTag, isText } from 'domhandler';
import { type Cell, plainText, type Run } from '../book';
import { tidyRuns, typeset, unwrapped, withoutPrefix } from '../runs';
import { allElements, hasClass, textOf } from './elements';
import { labelOf } from './footnotes';

/**
 * One paragraph, heading or table. A table keeps its words in `rows` and, joined by blanks, in
 * `text`; its `runs` are empty.
 */
export interface SourceBlock {
  /** The innermost block element around it. */
  element?: Element;
  runs: Run[];
  /** Its words on one line. */
  text: string;
  rows?: Cell[][];
  /**
   * Where its first words stand; for a table, the page that was reached before its rows.
   * `lastPage` is not set for tables.
   */
  page?: string;
  lastPage?: string;
}

/**
 * Looked up by the element itself, so both maps must come from the same tree that is read. An
 * element in `notes` is the call, and its value holds the nodes of the note.
 */
export interface Marks {
  pages: Map<Element, string>;
  notes: Map<Element, AnyNode[]>;
}

/**
 * What an element hands down to its children while the tree is read.
 */
interface Place {
  element?: Element;
  em?: boolean;
  /** In a stanza or a heading, an inner block is only a new line. */
  isInLines?: boolean;
  isPre?: boolean;
}

const BLOCK =
  /^(?:p|div|h[1-6]|hr|blockquote|center|pre|[uod]l|li|d[td]|table|caption|tr|t[dh]|section)$/;
const ITALIC = /^(?:i|em|cite|dfn)$/;
const STANZA = /^(?:stanza|verse|group|linegroup|tei-lg|poem|poetry|refrain|nf-center|hymn-verse)$/;
const LINE = /^i\d+$/;
const ASIDE = /^(?:sidenote|caption|illo_cap)$/;
const SIDE_NOTE = /^(?:sidenote|sni)$/;
/**
 * The group is the bare mark: "1" in "[1] See" and "3" in "Footnote 3: See". It also fits a first
 * word such as "De", so `readNote` compares it with the label before it cuts anything.
 */
const NOTE_LABEL = /^(?:Footnote )?[[({]?([\p{L}\p{N}]+|[*†‡§]+)[\])}]?\.?\s*(?:[:–‒]\s*)?/u;
/**
 * The two strings are paired by position and must keep the same order. The letter q is in neither,
 * and `isPlainMark` does not let it through.
 */
const SUPERSCRIPTS = new Map(
  [...'0123456789abcdefghijklmnoprstuvwxyz'].map((plain, at) => [
    plain,
    '⁰¹²³⁴⁵⁶⁷⁸⁹ᵃᵇᶜᵈᵉᶠᵍʰⁱʲᵏˡᵐⁿᵒᵖʳˢᵗᵘᵛʷˣʸᶻ'[at],
  ]),
);

/**
 * Walks the tree and gathers runs until a block ends. The state below belongs to one call: notes
 * and cells are read by calls of their own, so their words and pages do not mix with those of the
 * text around them.
 */
export function readBlocks(nodes: AnyNode[], marks: Marks): SourceBlock[] {
  const blocks: SourceBlock[] = [];
  let runs: Run[] = [];
  let hasWords = false;
  let breaks = 0;
  let page: string | undefined;
  let firstPage: string | undefined;
  let lastPage: string | undefined;

  // Blanks are kept as runs, but they neither begin a block nor reset the count of breaks, so
  // "<br> <br>" is still two breaks in a row. A page mark after the last words does not change
  // `lastPage`.
  function addText(text: string, em?: boolean): void {
    if (/\S/.test(text)) {
      if (!hasWords) firstPage = page;
      lastPage = page;
      hasWords = true;
      breaks = 0;
    }
    runs.push({ text, em });
  }

  /** A note without words before it waits for the next block. */
  function endBlock({ element, isInLines }: Place): void {
    if (!hasWords) return;
    const tidy = isInLines ? tidyRuns(runs) : unwrapped(tidyRuns(runs));
    const text = plainText(tidy).replaceAll('\n', ' ');
    blocks.push({ element, runs: tidy, text, page: firstPage, lastPage });
    [runs, hasWords] = [[], false];
  }

  function readNodes(children: AnyNode[], place: Place): void {
    for (const node of children) {
      if (isTag(node)) readElement(node, place);
      else if (isText(node) && place.isPre) readLines(node.data, place);
      else if (isText(node)) addText(typeset(node.data), place.em);
    }
  }

  // A blank line ends the paragraph, because its two line ends count as two breaks without words
  // between them.
  function readLines(text: string, place: Place): void {
    for (const [index, line] of text.split('\n').entries()) {
      if (index > 0) breakLine(place);
      addText(typeset(line), place.em);
    }
  }

  function breakLine(place: Place): void {
    breaks += 1;
    // A heading may have several breaks in a row and still remains one block.
    if (breaks > 1 && !/^h\d$/.test(place.element?.name ?? '')) endBlock(place);
    else addText('\n');
  }

  function readElement(element: Element, place: Place): void {
    const { name, children } = element;
    // Holds for what follows, also beyond the end of this element and of the block.
    page = marks.pages.get(element) ?? page;
    const note = marks.notes.get(element);
    // The note takes the place of its call, whose own children, such as the "1" in "[1]", are not
    // read.
    if (note) {
      runs.push({ text: '', note: readNote(note, labelOf(element), marks) });
    } else if (name === 'span' && hasClass(element, SIDE_NOTE)) {
      if (textOf(element)) runs.push({ text: '', note: readText(children, marks) });
    } else if (name === 'br') {
      breakLine(place);
    } else if (name === 'sup' && isPlainMark(element)) {
      addText([...textOf(element)].map((letter) => SUPERSCRIPTS.get(letter)).join(''), place.em);
    } else if (name === 'table' && isGrid(element)) {
      // What came before the table must be closed first, or it would end up behind the table.
      endBlock(place);
      readTable(element);
    } else if (BLOCK.test(name)) {
      readBlock(element, place);
    } else {
      if (hasClass(element, LINE)) addText('\n');
      readNodes(children, isItalic(element) ? { ...place, em: true } : place);
    }
  }

  function readBlock(element: Element, outer: Place): void {
    // Inside a poem, an element with such a class is a stanza of its own if it holds block
    // elements. Otherwise it is read as lines of the block around it.
    const isStanza = hasClass(element, STANZA) && (!outer.isInLines || hasLines(element));
    const em = outer.em || isItalic(element) || hasClass(element, ASIDE);
    if (outer.isInLines && !isStanza && !/^h\d$/.test(element.name)) {
      addText('\n');
      readNodes(element.children, { ...outer, em });
      addText('\n');
      return;
    }
    const place = { element, em, isInLines: isStanza, isPre: element.name === 'pre' };
    // Loose words before the inner block belong to the outer element, so they are closed under
    // `outer` before the children are read.
    endBlock(outer);
    readNodes(element.children, place);
    endBlock(place);
  }

  function readTable(table: Element): void {
    const inside = allElements(table);
    const caption = inside.find(({ name }) => name === 'caption');
    // The caption becomes a block of its own, ahead of the table.
    if (caption) readBlock(caption, {});
    const rows = rowsOf(table)
      .map((row) => cellsOf(row).map((cell) => readCell(cell, marks)))
      .filter((row) => row.some(({ text }) => text.length > 0));
    const text = rows.flatMap((row) => row.map((cell) => plainText(cell.text))).join(' ');
    if (rows.length > 0) blocks.push({ element: table, runs: [], text, rows, page });
    // The cells were read with a page state of their own, so the marks in them are caught up here
    // for the text after the table. Done earlier, this would give the table its last page in place
    // of its first.
    for (const element of inside) page = marks.pages.get(element) ?? page;
  }

  readNodes(nodes, {});
  endBlock({});
  return blocks;
}

/** The words of several blocks as one text, each block on a new line. */
function readText(nodes: AnyNode[], marks: Marks): Run[] {
  // Each row of a table becomes one line, with a blank after each cell.
  const lines = readBlocks(nodes, marks).flatMap(
    ({ runs, rows }) =>
      rows?.map((row) => row.flatMap(({ text }) => [...(text as Run[]), { text: ' ' }])) ?? [runs],
  );
  return tidyRuns(lines.flatMap((line) => [...line, { text: '\n' }]));
}

/** A note on a note stands in it, in brackets. */
function readNote(nodes: AnyNode[], label: string, marks: Marks): Run[] {
  const whole = readText(nodes, marks);
  // NFKC turns a raised "¹" into "1", so that it can equal the label.
  const printed = NOTE_LABEL.exec(plainText(whole).normalize('NFKC'))?.[1];
  const runs = printed === label ? withoutPrefix(whole, NOTE_LABEL) : whole;
  return runs.flatMap(({ note, ...run }) =>
    note ? [run, { text: ` [${plainText(note)}]` }] : [run],
  );
}

function readCell(cell: Element, marks: Marks): Cell {
  // A missing attribute gives NaN, which is not above 1, so it is left undefined just as a span of
  // 1 is.
  const span = (name: string) =>
    Number(cell.attribs[name]) > 1 ? Number(cell.attribs[name]) : undefined;
  const text = unwrapped(readText(cell.children, marks));
  return { text, isHeader: cell.name === 'th', colspan: span('colspan'), rowspan: span('rowspan') };
}

/**
 * Goes down through elements such as tbody but stops at each row, so the rows of a table inside a
 * cell are not counted.
 */
function rowsOf(table: Element): Element[] {
  return table.children
    .filter(isTag)
    .flatMap((child) => (child.name === 'tr' ? child : rowsOf(child)));
}

function cellsOf(row: Element): Element[] {
  return row.children.filter(isTag).filter(({ name }) => name === 'td' || name === 'th');
}

/** A table of one column is only a frame around its text. */
function isGrid(table: Element): boolean {
  // One row with words in two cells is enough. Without such a row, `readElement` reads the table
  // as a plain block.
  return rowsOf(table).some((row) => cellsOf(row).filter((cell) => textOf(cell)).length > 1);
}

function hasLines({ children }: Element): boolean {
  return children.some((child) => isTag(child) && BLOCK.test(child.name));
}

function isItalic(element: Element): boolean {
  return (
    ITALIC.test(element.name) ||
    /font-style: ?italic/.test(element.attribs.style ?? '') ||
    element.attribs.class === 'txt_i'
  );
}

/** A raised number or letter, which would run into its word. */
function isPlainMark(sup: Element): boolean {
  // A mark with a link in it may be the call of a note and is not raised here. Longer ones, such
  // as "th", are read as ordinary words.
  return (
    /^(?:\d+|[a-pr-z])$/.test(textOf(sup)) && !allElements(sup).some(({ name }) => name === 'a')
  );
}
