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

/** The loader refuses many hundred short sections, so a brief commentary has several chapters in one. */
export function sectionsOf(chapters: Chapter[], chaptersPerSection = 1): Section[] {
  const groups = new Map<string, Chapter[]>();
  for (const chapter of chapters.filter(({ blocks }) => blocks.length > 0)) {
    const key = `${chapter.book.id} ${Math.ceil(chapter.number / chaptersPerSection)}`;
    groups.set(key, [...(groups.get(key) ?? []), chapter]);
  }
  return [...groups.values()].map((group) => {
    const [{ book, number }, last] = [group[0] as Chapter, group.at(-1) as Chapter];
    if (group.length === 1) return { title: `${nameOf(book)} ${number}`, blocks: last.blocks };
    const blocks = group.flatMap((chapter): Block[] => [
      { type: 'h2', text: `${nameOf(book)} ${chapter.number}` },
      ...chapter.blocks,
    ]);
    return { title: `${book.name} ${number} to ${last.number}`, blocks };
  });
}
