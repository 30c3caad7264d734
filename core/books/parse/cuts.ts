import type { BookParagraph, BookSection } from '../types';

/** A book whose whole text stands in one section, as the rules that cut it see it. */
export interface Volume {
  title: string;
  blocks: BookParagraph[];
  /** The titles of the contents that the file declares. */
  entryTitles: string[];
  log(line: string): void;
}

/** Where a section begins. */
export interface Cut {
  index: number;
  title: string;
  level?: number;
}

/** The blocks before the first cut, if there are any, form a section of their own. */
export function sectionsAt(
  blocks: BookParagraph[],
  cuts: Cut[],
  leading: Omit<Cut, 'index'>,
): BookSection[] {
  const starts = cuts[0]?.index === 0 ? cuts : [{ index: 0, ...leading }, ...cuts];
  return starts.map(({ index, title, level = 2 }, i) => ({
    number: i + 1,
    title,
    type: 'chapter',
    level,
    paragraphs: blocks.slice(index, starts[i + 1]?.index),
  }));
}

/** Of the pairs of neighbours, the share that is in order. */
export function shareInOrder(titles: string[]): number {
  const inOrder = titles.filter((title, i) => i > 0 && title >= (titles[i - 1] ?? ''));
  return inOrder.length / Math.max(1, titles.length - 1);
}

export function countEach(texts: string[]): Map<string, number> {
  const counts = new Map<string, number>();
  for (const text of texts) counts.set(text, (counts.get(text) ?? 0) + 1);
  return counts;
}
