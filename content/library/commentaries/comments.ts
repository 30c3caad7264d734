/** What all commentaries are read into, and how that becomes sections. */
import type { BookInfo } from '@core/bible/books';
import type { Block, Section } from '../book';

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

/** The first and last verse of a text that opens with "Verse 3." or "Verses 3, 4.". */
export function readVerseLabel(text: string) {
  const [label, numbers] = /^Ver(?:ses?|\.) (\d+(?: ?[-–,] ?\d+)*)\b\.?\s*/.exec(text) ?? [];
  const verses = numbers?.match(/\d+/g)?.map(Number);
  return label && verses
    ? { length: label.length, first: Math.min(...verses), last: Math.max(...verses) }
    : undefined;
}

export function sectionsOf(chapters: Chapter[]): Section[] {
  return chapters
    .filter(({ blocks }) => blocks.length > 0)
    .map(({ book, number, blocks }) => ({ title: `${nameOf(book)} ${number}`, blocks }));
}
