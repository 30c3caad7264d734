import { nameOf } from './comments';
import type { Entry } from './entries';

/** A longer range only reaches to the next verse that has a note. */
const LONGEST_RANGE = 5;

/**
 * Where the source of Jamieson, Fausset and Brown has lost comments, what is left is filed from
 * verse 1 on, and often under an earlier chapter. The passage that ends its heading says where it
 * belongs.
 */
export function refile(entry: Entry): Entry {
  const { book, chapter, first, last, text } = entry;
  const atVerse = (chapter: number, verse: number) => ({
    ...entry,
    chapter,
    first: verse,
    last: verse,
  });
  if (first === 1 && last > first) {
    const heading = new RegExp(String.raw`\(${nameOf(book)} (\d+):(\d+)[-\d:]*\)\s*\n`);
    const [, named = 0, verse = 1] = (heading.exec(text) ?? []).map(Number);
    if (named > chapter) return atVerse(named, verse);
    if (named === chapter && verse > 1 && verse <= last) return atVerse(chapter, last);
    // The one such entry without a heading.
    if (book.name === 'Mark' && chapter === 4) return atVerse(5, 1);
  }
  return last - first < LONGEST_RANGE ? entry : atVerse(chapter, first);
}

/** Barnes treats the pedigree as a whole, in what is filed under one of its verses. */
export function refilePedigree(entry: Entry): Entry {
  const [label] = /^Matthew Verses 2-16 (?=Verses 2-16\.)/.exec(entry.text) ?? [];
  return label ? { ...entry, first: 2, last: 16, text: entry.text.slice(label.length) } : entry;
}
