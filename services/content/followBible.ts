import { join } from 'node:path';
import { setImmediate } from 'node:timers/promises';
import { OT_IN_NT_FILE, type OtInNtIndex, type QuotedVerses } from '@contract/editions';
import { namesOfSpeaker, SPEAKERS_FILE, type Speakers, type SpokenPart } from '@contract/speakers';
import { type BookInfo, bookCode, books, findBook } from '@core/bible/books';
import { type ChapterMap, VERSE_COUNTS_PATH, type VerseCounts } from '@core/bible/text';
import { createVerseExists, type VerseExists } from '@core/bible/verseCounts';
import { plainVerseText } from '@core/bible/verseMarkup';
import { VERSION_IDS } from '@core/bible/versions';
import { plainWords } from '@core/text/plainWords';
import { withoutSpeakersWithin } from '@core/text/quotations';
import { LRUCache } from 'lru-cache';
import { followEach, followFile, followJson } from './followedFiles';
import { createOriginals } from './readOriginals';
import { spelledAlike } from './spelledAlike';
import { createWordPairs } from './wordPairs';

interface Chapter {
  book: string;
  chapter: string;
}

export interface Bible {
  verseExists: VerseExists;
  /** In the King James Version, unless another is named; empty where there is no such verse. */
  readVerse(book: string, chapter: number, verse: number, version?: string): string;
  /** These verses of a chapter, in each installed version that has them, or in one. */
  readVersions(
    book: string,
    chapter: number,
    first: number,
    last: number,
    version?: string,
  ): string[];
  /** Whether one of this name, in small letters, speaks anywhere. */
  isSpeaker(name: string): boolean;
  /** What is said in a verse, and by whom: parts of its text in the BSB. */
  spokenIn(book: string, chapter: string, verse: string): readonly SpokenPart[] | undefined;
  /** What a verse of the New Testament quotes from the Old. */
  quotedIn(book: string, chapter: string, verse: string): readonly QuotedVerses[];
  /** These verses in Hebrew, and in each edition of the Greek. */
  readOriginals(book: string, chapter: number, first: number, last: number): string[];
  /** The books that have these words, however spelled, in any installed version or in one. */
  booksWith(words: string, version?: string): string[];
  /** The chapters that have each of these phrases, however spelled, in a version. */
  chaptersWith(phrases: readonly string[], version: string): Chapter[];
  /** Whether a verse is no more than these words, in the versions most quoted. */
  isWholeVerse(words: string): boolean;
  /** Reads what `booksWith` looks through, which takes seconds at first, and leaves room for others. */
  load(): Promise<void>;
}

/** Each of one version, with all its verses. */
const MOST_BOOKS = 60;
/** To look through all versions takes a while, and one answer asks again and again. */
const MOST_KNOWN = 2000;
/** Each verse of a chapter is read many times, to find some words in one. */
const MOST_CHAPTERS = 2000;
const MOST_QUOTED = ['KJV', 'BSB'];
const KNOWN_FOR_MS = 60_000;

export function followBible(contentFolder: string): Bible {
  const readBook = followEach(followJson<ChapterMap>, MOST_BOOKS);
  const followed = followEach(followWords, VERSION_IDS.length * books.length);
  const current = new LRUCache<string, string>({
    max: VERSION_IDS.length * books.length,
    ttl: KNOWN_FOR_MS,
    ttlResolution: KNOWN_FOR_MS,
  });
  const pairs = createWordPairs();
  /** To ask each file whether it was replaced would take longer than to look through it. */
  function readWords(file: string): string {
    const known = current.get(file);
    if (known !== undefined) return known;
    const words = followed(file) ?? '';
    pairs.add(words);
    current.set(file, words);
    return words;
  }
  /** Whether any installed version may have these words. */
  function mayHave(words: string): boolean {
    if (!/\S \S/.test(words)) return true;
    for (const version of VERSION_IDS) for (const book of books) readWords(fileOf(version, book));
    return pairs.mayHave(words);
  }
  const known = new LRUCache<string, string[]>({ max: MOST_KNOWN, ttl: KNOWN_FOR_MS });
  const fileOf = (version: string, book: BookInfo) =>
    join(contentFolder, '/data/bibles', version, `${bookCode(book)}.json`);

  const chapters = new LRUCache<string, { num: number; text: string }[]>({
    max: MOST_CHAPTERS,
    ttl: KNOWN_FOR_MS,
    ttlResolution: KNOWN_FOR_MS,
  });

  function readChapter(version: string, name: string, chapter: number) {
    const key = `${version} ${name} ${chapter}`;
    const known = chapters.get(key);
    if (known) return known;
    const book = findBook(name);
    const { verses = [] } = (book && readBook(fileOf(version, book))?.[chapter]) || {};
    const read = verses.map(({ num, text }) => ({ num, text: plainVerseText(text) }));
    chapters.set(key, read);
    return read;
  }

  const verseTexts = new LRUCache<string, Set<string>>({
    max: MOST_QUOTED.length * books.length,
    ttl: KNOWN_FOR_MS,
    ttlResolution: KNOWN_FOR_MS,
    memoMethod: (file) =>
      new Set(
        Object.values(readBook(file) ?? {}).flatMap(({ verses }) =>
          verses.map(({ text }) => plainWords(plainVerseText(text))),
        ),
      ),
  });

  const readVerses = (
    version: string,
    name: string,
    chapter: number,
    first: number,
    last: number,
  ): string =>
    readChapter(version, name, chapter)
      .filter(({ num }) => num >= first && num <= last)
      .map(({ text }) => text)
      .join(' ');

  const verseExists = createVerseExists(
    followJson<VerseCounts>(join(contentFolder, VERSE_COUNTS_PATH)),
  );
  const readSpeakers = followFile(join(contentFolder, SPEAKERS_FILE), (json) => {
    const ofVerses: Speakers = JSON.parse(json);
    const parts = Object.values(ofVerses).flatMap((verses) => Object.values(verses).flat());
    return { ofVerses, names: new Set(parts.flatMap(({ by }) => namesOfSpeaker(by))) };
  });
  const readQuotations = followJson<OtInNtIndex>(join(contentFolder, OT_IN_NT_FILE));
  return {
    verseExists,
    readVerse: (book, chapter, verse, version = 'KJV') =>
      readVerses(version, book, chapter, verse, verse),
    readVersions: (book, chapter, first, last, only) =>
      versionsAsked(only)
        .map((version) => readVerses(version, book, chapter, first, last))
        .filter(Boolean),
    isSpeaker: (name) => readSpeakers()?.names.has(name) ?? false,
    spokenIn(name, chapter, verse) {
      const book = findBook(name);
      const speakers = readSpeakers();
      return (
        speakers && ((book && speakers.ofVerses[bookCode(book)]?.[`${chapter}:${verse}`]) ?? [])
      );
    },
    quotedIn: (book, chapter, verse) =>
      readQuotations()?.fwd[book.toLowerCase()]?.[chapter]?.[verse] ?? [],
    readOriginals: createOriginals(contentFolder, verseExists),
    booksWith(asked, only) {
      const wanted = spelledAlike(plainWords(asked));
      const hasWords = (book: BookInfo) =>
        versionsAsked(only).some((version) => readWords(fileOf(version, book)).includes(wanted));
      const key = `${only}${wanted}`;
      const found =
        known.get(key) ?? (mayHave(wanted) ? books.filter(hasWords).map(({ name }) => name) : []);
      known.set(key, found);
      return found;
    },
    chaptersWith(phrases, version) {
      const wanted = phrases.map((it) => spelledAlike(plainWords(it)));
      return books.flatMap((book) => {
        const words = readWords(fileOf(version, book));
        if (!wanted.every((it) => words.includes(it))) return [];
        return words
          .split(CHAPTER_END)
          .flatMap((chapter, at) =>
            wanted.every((it) => chapter.includes(it))
              ? { book: book.name, chapter: `${at + 1}` }
              : [],
          );
      });
    },
    isWholeVerse(asked) {
      const wanted = plainWords(asked);
      return MOST_QUOTED.some((version) =>
        books
          .map((book) => fileOf(version, book))
          .filter((file) => readWords(file).includes(spelledAlike(wanted)))
          .some((file) => verseTexts.memo(file).has(wanted)),
      );
    },
    async load() {
      for (const version of VERSION_IDS) {
        for (const book of books) {
          readWords(fileOf(version, book));
          await setImmediate();
        }
      }
    },
  };
}

const versionsAsked = (only?: string) => (only ? [only] : VERSION_IDS);

const CHAPTER_END = '\n';

/** The words alone take a fifth of the memory that the verses do. */
const followWords = (file: string) =>
  followFile(file, (json) => {
    const chapters = JSON.parse(json) as ChapterMap;
    const last = Math.max(...Object.keys(chapters).map(Number));
    return Array.from({ length: last }, (_, at) => wordsOf(chapters[at + 1])).join(CHAPTER_END);
  });

/** Speeches that the chapter interrupts follow whole. */
function wordsOf(chapter: ChapterMap[number] | undefined): string {
  const text = (chapter?.verses ?? []).map((verse) => plainVerseText(verse.text)).join(' ');
  const whole = withoutSpeakersWithin(text).match(/“[^“”]*”/g) ?? [];
  const interrupted = whole.filter((speech) => !text.includes(speech));
  return spelledAlike(plainWords([text, ...interrupted].join(' ')));
}
