/*
 * Gives the tests their access to the built content: it parses JSON from the build folder,
 * flattens a Bible into one list of verses and offers small searches and tallies over such lists.
 * The verses carry their own reference, so a failed check can report places instead of whole
 * texts.
 */
import { readFileSync } from 'node:fs';
import { bookCode, books } from '@core/bible/books';
import {
  type ChapterMap,
  VERSE_COUNTS_PATH,
  type VerseCounts,
  type VerseData,
} from '@core/bible/text';
import { createVerseExists } from '@core/bible/verseCounts';

export const FOLDER = 'build/content';

export function readBuilt<T>(path: string): T {
  // The two parts are simply joined, so the path must begin with a slash. The type is the caller's
  // claim and is not checked.
  return JSON.parse(readFileSync(FOLDER + path, 'utf8'));
}

export const verseExists = createVerseExists(() => readBuilt<VerseCounts>(VERSE_COUNTS_PATH));

/** For files that not every machine could build: they are read when a test that runs asks for them. */
export function readOnce<T>(read: () => T): () => T {
  // The result sits in a wrapper so that even an undefined result counts as read. If the read
  // throws, nothing is stored and the next call tries again.
  let files: { read: T } | undefined;
  return () => {
    files ??= { read: read() };
    return files.read;
  };
}

interface BuiltVerse extends VerseData {
  /** "Gen 1:1" */
  at: string;
  book: string;
  chapter: number;
}

export function versesOf(version: string, ofBooks = books): BuiltVerse[] {
  return ofBooks.flatMap((info) => {
    const book = info.abbrev;
    const chapters = readBuilt<ChapterMap>(`/data/bibles/${version}/${bookCode(info)}.json`);
    // Keys that are whole numbers come out in ascending order, so chapter 10 follows 9 and not 1.
    return Object.entries(chapters).flatMap(([chapter, { verses }]) =>
      verses.map((verse) => ({
        ...verse,
        book,
        chapter: Number(chapter),
        at: `${book} ${chapter}:${verse.num}`,
      })),
    );
  });
}

export function textAt(verses: BuiltVerse[], ref: string): string | undefined {
  return verses.find(({ at }) => at === ref)?.text;
}

/** The verses whose text has what a rule forbids. */
export function violations(verses: BuiltVerse[], forbidden: RegExp): string[] {
  // Pass a pattern without the g flag: with it, test() would start the next verse where the last
  // match ended.
  return verses.filter(({ text }) => forbidden.test(text)).map(({ at }) => at);
}

export function matches(texts: { text: string }[], pattern: RegExp): string[] {
  // With the g flag this gathers all matches of a text; without it, the first match followed by
  // its groups.
  return texts.flatMap(({ text }) => text.match(pattern) ?? []);
}

/** How many items give each value. */
export function counted<Item>(items: Item[], value: (item: Item) => string | number | boolean) {
  const counts: Record<string, number> = {};
  for (const key of items.map((item) => String(value(item)))) counts[key] = (counts[key] ?? 0) + 1;
  return counts;
}
