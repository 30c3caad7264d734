import { findBook } from '@core/bible/books';
import { escapeRegExp } from '@core/text/escapeRegExp';
import { oneLine } from '@core/text/oneLine';
import type { WritingBlock, WritingDoc } from '@/shared/documents/writing/document';
import { htmlToText } from '@/store/study/plainText';

/** What stands under one heading. Before the first heading there is no title. */
export interface Section {
  title: string;
  items: { blockId: string; text: string }[];
}

type Blank = NonNullable<WritingDoc['blanks']>[number];

const FIRST_SENTENCE = /^.{20,}?[.!?](?=\s|$)/;
const VERSES =
  /\b(?:[123] ?)?[A-Z][a-z]+\.?(?: (?:of )?[A-Z][a-z]+)? \d{1,3}:\d{1,3}(?: ?[-–] ?\d{1,3})?(?:, ?(?![123] ?[A-Z])\d{1,3})*/g;

export function toSections(blocks: WritingBlock[]): Section[] {
  const sections: Section[] = [{ title: '', items: [] }];
  for (const block of blocks) {
    const text = oneLine(htmlToText(block.html));
    if (!text) continue;
    if (block.kind === 'heading') sections.push({ title: text, items: [] });
    else sections.at(-1)?.items.push({ blockId: block.id, text });
  }
  return sections.filter(({ title, items }) => title || items.length > 0);
}

export function firstSentence(text: string): string {
  return text.match(FIRST_SENTENCE)?.[0] ?? text;
}

export function versesOf({ title, items }: Section): string[] {
  const texts = [...items.map(({ text }) => text), title];
  return [...new Set(texts.flatMap((text) => text.match(VERSES) ?? []).map(withoutLeadingWord))];
}

/** "In Acts 2:38" names Acts. */
function withoutLeadingWord(reference: string): string {
  const [, rest, book] =
    reference.match(/^(?!First|Second|Third)[A-Z][a-z]+ (([A-Z][a-z]+)\.? .*)$/) ?? [];
  return rest && findBook(book) ? rest : reference;
}

/** The text in parts, of which every second one is blank. A longer blank wins over one inside it. */
export function splitAtBlanks(text: string, blanks: Blank[]): string[] {
  const longestFirst = blanks.map((blank) => blank.text).sort((a, b) => b.length - a.length);
  if (longestFirst.length === 0) return [text];
  return text.split(new RegExp(`(${longestFirst.map(escapeRegExp).join('|')})`));
}
