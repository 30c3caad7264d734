/** What all commentaries are read into, and how that becomes sections. */
import type { BookInfo } from '@core/bible/books';
import { type Block, plainText, type Section } from '../book';

export interface Chapter {
  book: BookInfo;
  number: number;
  blocks: Block[];
}

/** The name that a reference gives the book. */
export function nameOf({ name }: BookInfo): string {
  return name === 'Psalms' ? 'Psalm' : name;
}

/** Stands over each comment. The verse index learns from it which verses the comment treats. */
export function verseHeading(book: BookInfo, chapter: number, first: number, last = first): Block {
  const verses = last > first ? `${first}-${last}` : first;
  return { type: 'h3', text: `${nameOf(book)} ${chapter}:${verses}` };
}

/** The first and last verse of a text that opens with "Verse 3.", "Verses 3, 4." or, after one, ", 36-43". */
export function readVerseLabel(text: string) {
  const [label, numbers] = /^(?:Ver(?:ses?|\.)|,) (\d+(?: ?[-–,] ?\d+)*)\b\.?\s*/.exec(text) ?? [];
  const verses = numbers?.match(/\d+/g)?.map(Number);
  return label && verses
    ? { length: label.length, first: Math.min(...verses), last: Math.max(...verses) }
    : undefined;
}

const VERSE_HEADING = /^(.+ \d+):(\d+)(?:-(\d+))?$/;

/**
 * Some headings name fewer verses than their comment treats. It is offered for those that follow,
 * too, as far as it treats them and no other comment does.
 */
export function withVersesTreated(
  chapter: Chapter,
  treats: (comment: string, verse: number) => boolean,
): Chapter {
  const blocks = chapter.blocks.map((block) => ({ ...block }));
  const headings = blocks.flatMap((block, at) => {
    const [, place, first, last = first] =
      (block.type === 'h3' && VERSE_HEADING.exec(block.text)) || [];
    return place ? [{ block, at, place, first: Number(first), last: Number(last) }] : [];
  });
  const isOffered = (verse: number) =>
    headings.some(({ first, last }) => first <= verse && verse <= last);
  for (const heading of headings) {
    const end = blocks.findIndex(({ type }, at) => at > heading.at && /^h/.test(type));
    const comment = blocks
      .slice(heading.at + 1, end < 0 ? undefined : end)
      .map((block) => (block.type === 'p' ? plainText(block.text) : ''))
      .join(' ');
    while (!isOffered(heading.last + 1) && treats(comment, heading.last + 1)) heading.last += 1;
    if (heading.last > heading.first)
      Object.assign(heading.block, { text: `${heading.place}:${heading.first}-${heading.last}` });
  }
  return { ...chapter, blocks };
}

export function sectionsOf(chapters: Chapter[]): Section[] {
  return chapters
    .filter(({ blocks }) => blocks.length > 0)
    .map(({ book, number, blocks }) => ({ title: `${nameOf(book)} ${number}`, blocks }));
}
