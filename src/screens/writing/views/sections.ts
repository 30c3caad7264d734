import { oneLine } from '@core/text/oneLine';
import { splitSentences } from '@core/text/sentences';
import { hasPicture, safeBlock, withoutStruck } from '@/shared/documents/writing/blockText';
import type { WritingBlock } from '@/shared/documents/writing/document';
import { findRefs } from '@/shared/documents/writing/references';
import { htmlToText } from '@/store/study/plainText';
import { type BlankWords, placesOfBlank } from '../editor/blanks';

/** What stands under one heading. Before the first heading there is no title. */
export interface Section {
  title: string;
  items: { blockId: string; text: string; html: string }[];
}

const SHORTEST_SENTENCE = 20;

export function toSections(blocks: WritingBlock[]): Section[] {
  const sections: Section[] = [{ title: '', items: [] }];
  for (const block of blocks) {
    const html = withoutStruck(safeBlock(block).html);
    const text = oneLine(htmlToText(html));
    if (!text && !hasPicture(block)) continue;
    if (block.kind === 'heading' && text) sections.push({ title: text, items: [] });
    else sections.at(-1)?.items.push({ blockId: block.id, text, html });
  }
  return sections.filter(({ title, items }) => title || items.length > 0);
}

/** "as in Romans 6:4. He goes on": most numbers before a stop belong to what follows. */
const AFTER_VERSE = /(?<=\d:\d+[.?!]) (?=\p{Lu})/u;

export function firstSentence(text: string): string {
  let first = '';
  for (const sentence of splitSentences(text).flatMap((it) => it.split(AFTER_VERSE))) {
    first = `${first} ${sentence}`.trim();
    if (first.length > SHORTEST_SENTENCE) break;
  }
  return first;
}

export function versesOf({ title, items }: Section): string[] {
  const refs = [...items.map(({ text }) => text), title].flatMap(findRefs);
  return [...new Set(refs.filter(({ verse }) => verse).map(({ display }) => display))];
}

/**
 * A line of a block's text in parts, of which every second one is blank. A longer blank wins over one
 * inside it.
 */
export function splitAtBlanks(
  text: string,
  blanks: BlankWords[],
  line = text,
  lineStart = 0,
): string[] {
  const blanked: { start: number; end: number }[] = [];
  for (const blank of blanks.toSorted((a, b) => b.text.length - a.text.length)) {
    for (const at of placesOfBlank(text, blank)) {
      const [start, end] = [at - lineStart, at - lineStart + blank.text.length];
      const isFree = !blanked.some((other) => start < other.end && other.start < end);
      if (isFree && start >= 0 && end <= line.length) blanked.push({ start, end });
    }
  }
  const ends = blanked
    .toSorted((a, b) => a.start - b.start)
    .flatMap(({ start, end }) => [start, end]);
  return [0, ...ends].map((from, i) => line.slice(from, ends[i]));
}
