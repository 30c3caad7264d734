import { escapeRegExp } from '@core/text/escapeRegExp';
import { oneLine } from '@core/text/oneLine';
import { splitSentences } from '@core/text/sentences';
import { hasPicture, safeBlock } from '@/shared/documents/writing/blockText';
import type { WritingBlock, WritingDoc } from '@/shared/documents/writing/document';
import { findRefs } from '@/shared/documents/writing/references';
import { htmlToText } from '@/store/study/plainText';
import { withoutRefs } from '../editor/blanks';

/** What stands under one heading. Before the first heading there is no title. */
export interface Section {
  title: string;
  items: { blockId: string; text: string; html: string }[];
}

type Blank = NonNullable<WritingDoc['blanks']>[number];

const SHORTEST_SENTENCE = 20;

export function toSections(blocks: WritingBlock[]): Section[] {
  const sections: Section[] = [{ title: '', items: [] }];
  for (const block of blocks) {
    const text = oneLine(htmlToText(block.html));
    if (!text && !hasPicture(block)) continue;
    const { html } = safeBlock(block);
    if (block.kind === 'heading' && text) sections.push({ title: text, items: [] });
    else sections.at(-1)?.items.push({ blockId: block.id, text, html });
  }
  return sections.filter(({ title, items }) => title || items.length > 0);
}

export function firstSentence(text: string): string {
  let first = '';
  for (const sentence of splitSentences(text)) {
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
 * The text in parts, of which every second one is blank. A longer blank wins over one inside it. The
 * name of a book stays in a reference, for the reader to look it up, unless one was to be blank itself.
 * The text may be a line of a `whole` paragraph.
 */
export function splitAtBlanks(text: string, blanks: Blank[], whole = text): string[] {
  const longestFirst = blanks.map((blank) => blank.text).sort((a, b) => b.length - a.length);
  if (longestFirst.length === 0) return [text];
  const wholeWords = `(?<!\\p{L})(${longestFirst.map(escapeRegExp).join('|')})(?!\\p{L})`;
  const prose = withoutRefs(whole);
  const isInRef = longestFirst.some((words) => whole.includes(words) && !prose.includes(words));
  let end = 0;
  return (isInRef ? text : withoutRefs(text))
    .split(new RegExp(wholeWords, 'u'))
    .map(({ length }) => {
      end += length;
      return text.slice(end - length, end);
    });
}
