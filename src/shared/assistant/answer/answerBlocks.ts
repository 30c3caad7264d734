/** Reads the little Markdown of an answer. */
import { isPrintBelow } from '@contract/assistantService';
import { spacesBeside, tableCells } from '@core/text/plainMarkdown';

/**
 * A block fills `texts`, or `rows` if it is a table, whose `texts` stay empty. In a list,
 * `markers` and `texts` run in step: the same index belongs to the same item.
 */
export interface AnswerBlock {
  kind: 'heading' | 'paragraph' | 'quotation' | 'list' | 'table' | 'print';
  /** One text with its line breaks, which a hymn has, or one for each item of a list. */
  texts: string[];
  /** What stands before each item of a list, such as "-", "1." or "  a)". */
  markers?: string[];
  /** Those of a table, each with its cells. */
  rows?: string[][];
}

/**
 * The signs of bold, italic and links are gone from `text`, while a mark keeps its brackets: "[3]"
 * has the `n` 3.
 */
export type AnswerPiece =
  | { kind: 'text' | 'bold' | 'italic'; text: string }
  | { kind: 'link'; text: string; address: string }
  /** `before` is the text that it stands behind. */
  | { kind: 'mark'; text: string; n: number; before: string };

const HEADING = /^\s*#{1,4}\s+(.+)$/;
/**
 * The marker keeps its indentation, so "   a) Ruth" gives "   a)" and a choice can be told from
 * its question. The space required behind it keeps a line that starts with "**bold**" from being
 * an item.
 */
const ITEM = /^(\s*(?:[-*•]|(?:\d+|[a-h])\)|\d+\.))\s+(.*)$/;
/** "---", a line between two parts */
const RULE = /^\s*([-*_])(?:\s*\1){2,}\s*$/;

/**
 * Goes line by line; `open` is the block that the next line may join. An empty line, a rule, a
 * heading or a line of print clears it, so whatever follows starts afresh.
 */
export function answerBlocks(markdown: string): AnswerBlock[] {
  const blocks: AnswerBlock[] = [];
  let open: AnswerBlock | undefined;

  function add(kind: AnswerBlock['kind'], text: string, marker = ''): void {
    // Only a change to or from a list, or an open table, starts a new block. A paragraph line
    // behind a quotation joins it: "> quoted" and "and on" become one quotation of two lines.
    const isNew = !open || open.kind === 'table' || (kind === 'list') !== (open.kind === 'list');
    if (isNew) {
      open = { kind, texts: [] };
      blocks.push(open);
    }
    if (open?.kind === 'list') {
      open.texts.push(text);
      open.markers = [...(open.markers ?? []), marker];
    } else if (open) open.texts = [[...open.texts, text].join('\n')];
  }

  function addRow(cells: string[]): void {
    if (open?.kind !== 'table') {
      open = { kind: 'table', texts: [], rows: [] };
      blocks.push(open);
    }
    // A line without cells still opens or continues the table, but adds no row.
    if (cells.length > 0) open.rows?.push(cells);
  }

  for (const line of markdown.split(/\r?\n/)) {
    const isQuoted = line.startsWith('>');
    // With one ">" and one space removed, the rest meets the same patterns, so "> - one" is a list
    // item and not a quotation.
    const text = line.replace(/^> ?/, '');
    const heading = HEADING.exec(text)?.[1];
    const [, marker, item] = ITEM.exec(text) ?? [];
    const cells = tableCells(text);
    if (heading !== undefined) blocks.push({ kind: 'heading', texts: [heading] });
    const isPrint = isPrintBelow(line);
    if (isPrint) blocks.push({ kind: 'print', texts: [text.trim().slice(1, -1)] });
    // The rule is tested before the item, since "* * *" would also pass as an item with the text
    // "* *".
    if (text === '' || RULE.test(text) || heading !== undefined || isPrint) open = undefined;
    else if (cells) addRow(cells);
    else if (item !== undefined) add('list', item, marker);
    else if (text.trim()) add(isQuoted ? 'quotation' : 'paragraph', text.trim());
  }
  return blocks;
}

const MARKED = new RegExp(
  [
    /\[(?<label>[^\]\n]+)\]\((?<address>https?:\/\/[^)\s]+)\)/,
    /(?<bare>https?:\/\/[^\s<>()\]]*[^\s<>()\].,;:!?'"])/,
    /\[(?<n>\d+)\]/,
    /\*{2,3}(?<bold>[^*]+)\*{2,3}/,
    /\*(?<italic>[^*\n]+)\*/,
  ]
    .map(({ source }) => source)
    .join('|'),
  'g',
);

export function answerPieces(text: string): AnswerPiece[] {
  const pieces: AnswerPiece[] = [];
  let end = 0;
  let before = '';

  function add(piece: AnswerPiece): void {
    if (!piece.text) return;
    pieces.push(piece);
    // Grows by what is drawn, without Markdown signs, so a mark's `before` can be searched for a
    // quotation as the reader sees it.
    before += piece.text;
  }

  for (const match of text.matchAll(MARKED)) {
    const { label, address, bare, n, bold, italic } = match.groups ?? {};
    add({ kind: 'text', text: text.slice(end, match.index) });
    end = match.index + match[0].length;
    // Bold or italic that touches a word gets the missing space: "needful**for" is drawn with one
    // between.
    const [space, spaceAfter] = bold || italic ? spacesBeside(text, match.index, end) : ['', ''];
    add({ kind: 'text', text: space });
    if (label && address) add({ kind: 'link', text: label, address });
    else if (bare) add({ kind: 'link', text: bare, address: bare });
    else if (n) add({ kind: 'mark', text: match[0], n: Number(n), before });
    else if (bold) add({ kind: 'bold', text: bold });
    else if (italic) add({ kind: 'italic', text: italic });
    add({ kind: 'text', text: spaceAfter });
  }
  add({ kind: 'text', text: text.slice(end) });
  return pieces;
}

/** The last quotation in a text, by which the passage behind it is found. */
export function lastQuotation(text: string): string {
  // Needs 8 to 300 characters between the marks and no closing mark after them, within the last
  // 400 characters. "He says “grace through faith” " gives "grace through faith"; a shorter
  // quotation at the end gives an empty text.
  return /[“"]([^"”]{8,300})[”"][^"”]*$/.exec(text.slice(-400))?.[1] ?? '';
}
