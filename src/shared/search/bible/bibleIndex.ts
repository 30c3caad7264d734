/**
 * The one index of the Bible's words, shared by the whole page: the KJV and the ASV from the first
 * `initialize` on, other versions when they are first searched.
 */
import { books, type Testament } from '@core/bible/books';
import { type ChapterMap, VERSE_COUNTS_PATH, type VerseCounts } from '@core/bible/text';
import { remoteVersionMap, versionCoversTestament } from '@core/bible/versions';
import { readVersion, versionFile } from '@core/search/indexFiles';
import { countLists, type Lists } from '@core/search/lists';
import { numberVerses, type VerseNumbers, type VersePlace } from '@core/search/verseNumbers';
import { verseTexts } from '@core/search/verseTexts';
import { indexWords, type WordIndex } from '@core/search/wordIndex';
import type { Steps } from '@core/steps';
import type { TextBytes } from '@core/text/textBytes';
import { bibleBookModules } from '@/data/bibleBookModules';
import { builtInFile } from '@/data/bibleFiles';
import { ensureRemoteBook } from '@/scripture/remoteBooks';
import { contentLoader } from '@/store/contentLoader';
import { inBatches } from '@/utils/inBatches';
import { loadOnce } from '@/utils/loadOnce';
import { nowMs, runGeneratorSliced } from '@/utils/slices';
import { bibleNames } from '../bibleNames';

const BUILT_IN = ['kjv', 'asv'];
/** What many people have in their ear. */
const MODERN = 'bsb';
const BOOKS_AT_ONCE = 8;
/** Leaves the garbage collector its part of a frame. */
const SLICE_MS = 5;
const FIRST_OF_NEW_TESTAMENT = 40;

const indexes = new Map<string, WordIndex>();
/** The verses of the built-in versions; as objects they would fill the page. */
const texts = new Map<string, TextBytes>();
let modern: WordIndex | undefined;
let verses: VerseNumbers = numberVerses([]);
let buildMs: number | null = null;

export function isReady(): boolean {
  return buildMs !== null;
}

const files = contentLoader({
  as: 'bytes',
  read: (file: Uint8Array) => inSlices(readVersion(file)),
  keep: 0,
});

/** Callers share one load. One that failed is tried again when next asked for. */
export const initialize = loadOnce(async (): Promise<void> => {
  const startedAt = nowMs();
  console.info('[BibleSearch] Loading indexes...');
  const counts = builtInFile<VerseCounts>(VERSE_COUNTS_PATH);
  if (!counts) throw new Error('The Bible’s text is not installed.');
  verses = numberVerses(counts);
  const [kjv, asv, other] = await Promise.all([
    files.load(versionFile('kjv')),
    files.find(versionFile('asv')),
    files.find(versionFile(MODERN)),
    bibleNames.find(),
  ]);
  for (const [version, found] of [
    ['kjv', kjv],
    ['asv', asv],
  ] as const) {
    if (!found) continue;
    indexes.set(version, found.index);
    texts.set(version, found.texts);
  }
  modern = other?.index;
  buildMs = Math.round(nowMs() - startedAt);
  const { verses: count, uniqueWordsKjv, uniqueStemsKjv } = stats();
  console.info(`[BibleSearch] Indexed ${count} verses in ${buildMs}ms`);
  console.info(`[BibleSearch] KJV words: ${uniqueWordsKjv}, stems: ${uniqueStemsKjv}`);
});

const inSlices = <Result>(steps: Steps<Result>) => runGeneratorSliced(steps, { budget: SLICE_MS });

/** As it is stored; undefined for other versions than the KJV and the ASV. */
export function builtInVerse(place: VersePlace, version: string): string | undefined {
  const verse = verses.numberOf(place);
  return verse >= 0 ? texts.get(version)?.textAt(verse) || undefined : undefined;
}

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
  const loaded = await inBatches(covered, BOOKS_AT_ONCE, ({ name }) =>
    ensureRemoteBook(name, version),
  );
  const missing = loaded.filter((isThere) => !isThere).length;
  if (missing === covered.length) return false;
  const ofBooks = bibleBookModules.map(({ text }) => text[version]);
  indexes.set(version, await inSlices(indexWords(verses.total, searchedTexts(ofBooks))));
  if (missing > 0)
    console.warn(`[BibleSearch] ${version.toUpperCase()}: ${missing} book(s) could not be loaded`);
  return true;
}

function* searchedTexts(ofBooks: readonly (ChapterMap | undefined)[]) {
  for (const { verse, searched } of verseTexts(ofBooks, verses)) yield [verse, searched] as const;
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
