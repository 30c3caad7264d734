import type { BreakdownLink, BreakdownNode, BreakdownSentence } from '@contract/breakdown';
import { getBookById, shortBookName } from '@core/bible/books';

/** A clause with its own words, or a word that stands outside all clauses. */
export interface OutlineRow {
  depth: number;
  clause?: BreakdownNode;
  words: BreakdownNode[];
}

/** The clauses of a sentence, each below the one that holds it. */
export function outlineRows(nodes: readonly BreakdownNode[] = [], depth = 0): OutlineRow[] {
  return nodes.flatMap((node) => {
    if (!node.g) return [{ depth, words: [node] }];
    if (!isClause(node)) return outlineRows(node.g, depth);
    const parts = node.g.flatMap(openPhrases);
    const words = parts.filter(({ g }) => !g).sort(inReadingOrder);
    const row = { depth, clause: node, words };
    return [...(words.length > 0 ? [row] : []), ...outlineRows(parts.filter(isClause), depth + 1)];
  });
}

function isClause({ g, c }: BreakdownNode): boolean {
  return g !== undefined && c === 'cl';
}

/** The words and clauses in a phrase, however deep. */
function openPhrases(node: BreakdownNode): BreakdownNode[] {
  return node.g && !isClause(node) ? node.g.flatMap(openPhrases) : [node];
}

function inReadingOrder({ id: a = '' }: BreakdownNode, { id: b = '' }: BreakdownNode): number {
  return a < b ? -1 : Number(a > b);
}

/** The words of a sentence as they are read. */
export function wordsInOrder(nodes: readonly BreakdownNode[] = []): BreakdownNode[] {
  const leaves = (node: BreakdownNode): BreakdownNode[] => node.g?.flatMap(leaves) ?? [node];
  return nodes.flatMap(leaves).sort(({ i: a = 0 }, { i: b = 0 }) => a - b);
}

/** Empty where the data have a dash for it. */
export function glossOf({ gloss }: BreakdownNode): string {
  return gloss === '-' ? '' : (gloss ?? '');
}

/** Greek words stand apart; Hebrew morphemes say themselves what follows them. */
export function textOf(words: readonly BreakdownNode[], isHebrew: boolean): string {
  if (!isHebrew) return words.map(({ t }) => t).join(' ');
  return words
    .map(({ t = '', a }) => t + (a && a !== '־' ? ' ' : (a ?? '')))
    .join('')
    .trim();
}

export function verseOf({ ref }: BreakdownSentence): number | undefined {
  const digits = /:(\d+)/.exec(ref)?.[1];
  return digits ? Number(digits) : undefined;
}

/** The index of the sentence in which the verse begins, or goes on from the one before. */
export function sentenceAt(sentences: readonly BreakdownSentence[], verse: number): number {
  const verses = sentences.map((sentence) => verseOf(sentence) ?? Number.POSITIVE_INFINITY);
  const nearest = verses.findLast((it) => it <= verse);
  return Math.max(0, verses.indexOf(nearest ?? Number.NaN));
}

/** "λόγος (Word, John 1:1)" */
export function describeLinks(links: readonly BreakdownLink[]): string {
  return links.map(describeLink).join('; ') || 'not expressed';
}

function describeLink([id, label, text, place]: BreakdownLink): string {
  if (id.startsWith('?')) return 'not in the text';
  const where = place && place !== 'word' ? place.split('!')[0] : placeOfId(id);
  const named = text.replace(/^\[|\]$/g, '') || label;
  return `${named} (${where ? `${label}, ${where}` : label})`;
}

/** Hebrew ids begin with "o" and the numbers of the book, the chapter and the verse. */
function placeOfId(id: string): string {
  const [, book, chapter, verse] = /^o(\d{2})(\d{3})(\d{3})/.exec(id) ?? [];
  const info = getBookById(Number(book));
  return info?.testament === 'OT'
    ? `${shortBookName(info.name)} ${Number(chapter)}:${Number(verse)}`
    : '';
}
