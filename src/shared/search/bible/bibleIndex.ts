/**
 * The one index of the Bible's words, shared by the whole page: the KJV and the ASV from the first
 * `initialize` on, other versions when they are first searched.
 */
import { BOOK_CODES, books, type Testament } from '@core/bible/books';
import { type ChapterMap, VERSE_COUNTS_PATH, type VerseCounts } from '@core/bible/text';
import { plainVerseText } from '@core/bible/verseMarkup';
import { remoteVersionMap, versionCoversTestament } from '@core/bible/versions';
import { countLists, type Lists } from '@core/search/lists';
import { numberVerses, type VerseNumbers, type VersePlace } from '@core/search/verseNumbers';
import {
  createWordIndexer,
  indexWords,
  type NumberedText,
  type WordIndex,
} from '@core/search/wordIndex';
import type { Steps } from '@core/steps';
import { bibleBookModules } from '@/data/bibleBookModules';
import { bookFile, builtInFile, fetchBook, fetchBuiltInBook } from '@/data/bibleFiles';
import { ensureRemoteBook } from '@/scripture/remoteBooks';
import { isThere } from '@/store/content';
import { logFailure } from '@/utils/errorReports';
import { loadOnce } from '@/utils/loadOnce';
import { nowMs, runGeneratorSliced } from '@/utils/slices';
import { createTextBytes, type TextBytes } from '@/utils/textBytes';

const BUILT_IN = ['kjv', 'asv'];
/** What many people have in their ear; of this one only the words are kept. */
const MODERN = 'BSB';
const BOOKS_AT_ONCE = 8;
const VERSES_IN_A_STEP = 50;
/** Leaves the garbage collector its part of a frame. */
const SLICE_MS = 5;
const FIRST_OF_NEW_TESTAMENT = 40;

const indexes = new Map<string, WordIndex>();
let modern: WordIndex | undefined;
/** The books of the built-in versions; as objects their verses would fill the page. */
const bookTexts = new Map<string, TextBytes[]>();
let verses: VerseNumbers = numberVerses([]);
let buildMs: number | null = null;

export function isReady(): boolean {
  return buildMs !== null;
}

/** Callers share one build. One that failed is tried again when next asked for. */
export const initialize = loadOnce(async (): Promise<void> => {
  const startedAt = nowMs();
  console.info('[BibleSearch] Building indexes...');
  const counts = builtInFile<VerseCounts>(VERSE_COUNTS_PATH);
  if (!counts) throw new Error('The Bible’s text is not installed.');
  verses = numberVerses(counts);
  for (const version of BUILT_IN) await indexBuiltIn(version);
  modern = await indexModern();
  buildMs = Math.round(nowMs() - startedAt);
  const { verses: count, uniqueWordsKjv, uniqueStemsKjv } = stats();
  console.info(`[BibleSearch] Indexed ${count} verses in ${buildMs}ms`);
  console.info(`[BibleSearch] KJV words: ${uniqueWordsKjv}, stems: ${uniqueStemsKjv}`);
});

const inSlices = <Result>(steps: Steps<Result>) => runGeneratorSliced(steps, { budget: SLICE_MS });

type BookTexts = readonly (ChapterMap | undefined)[];

/** A few at a time: as objects, the whole version would fill the page. */
async function readBooks(
  read: (code: string) => Promise<ChapterMap | undefined>,
  take: (texts: BookTexts, firstBook: number) => Steps<void>,
): Promise<void> {
  for (let first = 0; first < BOOK_CODES.length; first += BOOKS_AT_ONCE) {
    const codes = BOOK_CODES.slice(first, first + BOOKS_AT_ONCE);
    await inSlices(take(await Promise.all(codes.map(read)), first));
  }
}

/** Each book is stored by itself: to copy the text of a whole version holds up the page. */
async function indexBuiltIn(version: string): Promise<void> {
  const stored: TextBytes[] = [];
  const indexer = createWordIndexer(verses.total);
  function* take(texts: BookTexts, firstBook: number): Steps<void> {
    for (const [at, book] of texts.entries()) {
      const bookText = createTextBytes();
      const firstVerse = firstVerseOf(firstBook + at + 1);
      for (const { verse, text, inserts } of versesIn([book], firstBook + at)) {
        while (firstVerse + bookText.count() < verse) bookText.add('');
        bookText.add(text);
        indexer.add(verse, [text, ...inserts].join(' '));
        if (verse % VERSES_IN_A_STEP === 0) yield;
      }
      stored.push(bookText.finish());
    }
  }
  await readBooks((code) => fetchBuiltInBook(version, code), take);
  bookTexts.set(version, stored);
  indexes.set(version, await inSlices(indexer.finish()));
}

/** None where that version is not installed. */
async function indexModern(): Promise<WordIndex | undefined> {
  if (!(await isThere(bookFile(MODERN, BOOK_CODES[0] ?? '')))) return undefined;
  const indexer = createWordIndexer(verses.total);
  function* take(texts: BookTexts, firstBook: number): Steps<void> {
    for (const [verse, text] of plainTexts(texts, firstBook)) {
      indexer.add(verse, text);
      if (verse % VERSES_IN_A_STEP === 0) yield;
    }
  }
  try {
    await readBooks((code) => fetchBook(MODERN, code), take);
    return await inSlices(indexer.finish());
  } catch (error) {
    logFailure('search a modern version', error);
    return undefined;
  }
}

function* plainTexts(texts: BookTexts, firstBook = 0): Generator<NumberedText> {
  for (const { verse, text, inserts } of versesIn(texts, firstBook))
    yield [verse, [text, ...inserts].map(plainVerseText).join(' ')];
}

/** `inserts` are the texts that stand between the verse and the next. */
function* versesIn(texts: BookTexts, firstBook = 0) {
  for (const [at, book] of texts.entries())
    for (const [number, chapter] of Object.entries(book ?? {}))
      for (const { num, text } of chapter.verses) {
        const place = { bookId: firstBook + at + 1, chapter: Number(number), verse: num };
        const verse = verses.numberOf(place);
        const after = chapter.inserts?.filter((insert) => insert.after === num) ?? [];
        const inserts = after.flatMap((insert) => insert.verses?.map(({ text }) => text) ?? []);
        if (verse >= 0) yield { verse, text, inserts };
      }
}

/** As it is stored; undefined for other versions than the KJV and the ASV. */
export function builtInVerse(place: VersePlace, version: string): string | undefined {
  const verse = verses.numberOf(place);
  const texts = bookTexts.get(version)?.[place.bookId - 1];
  const at = verse - firstVerseOf(place.bookId);
  return verse >= 0 && texts && at < texts.count ? texts.textAt(at) : undefined;
}

const firstVerseOf = (bookId: number) => verses.chapterRange(bookId, 1).first;

const loadShared = loadOnce(loadVersion, { keep: 0 });

/** True once the version can be searched. */
export async function ensureTranslation(version = 'kjv'): Promise<boolean> {
  const id = version.toLowerCase();
  if (hasTranslation(id)) return true;
  if (!remoteVersionMap().has(id)) return false;
  return loadShared(id);
}

export function hasTranslation(version = 'kjv'): boolean {
  const id = version.toLowerCase();
  return BUILT_IN.includes(id) || indexes.has(id);
}

async function loadVersion(version: string): Promise<boolean> {
  await initialize();
  const covered = books.filter(({ testament }) => versionCoversTestament(version, testament));
  const loaded = await inBatches(covered, ({ name }) => ensureRemoteBook(name, version));
  const missing = loaded.filter((isThere) => !isThere).length;
  if (missing === covered.length) return false;
  const texts = bibleBookModules.map(({ text }) => text[version]);
  indexes.set(version, await inSlices(indexWords(verses.total, plainTexts(texts))));
  if (missing > 0)
    console.warn(`[BibleSearch] ${version.toUpperCase()}: ${missing} book(s) could not be loaded`);
  return true;
}

async function inBatches<Item, Result>(
  items: readonly Item[],
  load: (item: Item) => Promise<Result>,
): Promise<Result[]> {
  const results: Result[] = [];
  for (let at = 0; at < items.length; at += BOOKS_AT_ONCE)
    results.push(...(await Promise.all(items.slice(at, at + BOOKS_AT_ONCE).map(load))));
  return results;
}

/** The numbers by which the indexes know the verses. */
export const verseNumbers = () => verses;

/** Tells the verses of a testament by their numbers. */
export function versesOf(testament?: Testament): ((verse: number) => boolean) | undefined {
  if (!testament) return undefined;
  const { first } = verses.chapterRange(FIRST_OF_NEW_TESTAMENT, 1);
  return (verse) => verse >= first === (testament === 'NT');
}

/** The version's index, or the KJV's while there is none; undefined before the build is done. */
export function wordIndexOf(version = 'kjv') {
  if (!isReady()) return undefined;
  const translation = indexes.has(version.toLowerCase()) ? version.toLowerCase() : 'kjv';
  const index = indexes.get(translation);
  return index && { translation, index };
}

/** The words of other versions than this one, for people quote from many. */
export function otherWordIndexes(translation: string): WordIndex[] {
  const builtIn = BUILT_IN.filter((version) => version !== translation);
  return [...builtIn.map((version) => indexes.get(version)), modern].filter((index) => !!index);
}

export function stats() {
  const sizeOf = (lists?: Lists) => (lists ? countLists(lists) : 0);
  const [kjv, asv] = isReady() ? BUILT_IN.map((version) => indexes.get(version)) : [];
  return {
    ready: isReady(),
    verses: isReady() ? verses.total : 0,
    uniqueWordsKjv: sizeOf(kjv?.verses),
    uniqueWordsAsv: sizeOf(asv?.verses),
    uniqueStemsKjv: sizeOf(kjv?.forms),
    uniqueStemsAsv: sizeOf(asv?.forms),
    tokensKjv: kjv?.length ?? 0,
    tokensAsv: asv?.length ?? 0,
    buildMs,
  };
}
