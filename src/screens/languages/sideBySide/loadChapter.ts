/*
 * Gathers one chapter for the screen: the English verses cut into tokens, the original words
 * behind each, and the links between the two. The alignment and the English book are awaited
 * first, since the one tells which original verses are needed and the other is then read without
 * waiting. The original chapters follow as the verses call for them.
 */
import type {
  ChapterAlignment,
  HebrewInterlinearWord,
  InterlinearVerse,
  InterlinearWord,
  WordLink,
} from '@contract/interlinear';
import { bookCode, findBook, greekCode } from '@core/bible/books';
import type { Language } from '@core/text/wordLanguage';
import { bibleService, findChapter } from '@/scripture/bibleService';
import { loadGreekChapter, loadHebrewChapter } from '@/scripture/originalChapters';
import { fetchJsonOrNull } from '@/store/content';
import { type EnglishToken, englishTokens } from './words';

export type AlignedVersion = 'BSB' | 'KJV';

/** Only Greek words have a lemma. */
export type OriginalWord = HebrewInterlinearWord & Partial<InterlinearWord>;

/** An English verse, and what stands behind it. */
export interface SideBySideRow {
  num: number;
  tokens: EnglishToken[];
  orig: OriginalWord[];
  /**
   * Empty for a verse that the alignment does not list.
   */
  groups: WordLink[];
}

interface AlignedChapter {
  rows: SideBySideRow[];
  /** Why there is less than there should be. */
  message?: string;
}

/** The King James Version is linked in the New Testament only. */
export function effectiveVersion(lang: Language, version: AlignedVersion): AlignedVersion {
  return lang === 'hebrew' ? 'BSB' : version;
}

export async function loadAlignedChapter(
  bookName: string,
  chapter: number,
  version: AlignedVersion,
): Promise<AlignedChapter> {
  const book = findBook(bookName);
  if (!book) return { rows: [], message: `No book “${bookName}”.` };
  const { name, testament } = book;
  const code = testament === 'OT' ? bookCode(book) : greekCode(book);
  // Only the alignment is kept. The second promise is waited for because findChapter below reads
  // the book synchronously.
  const [alignment] = await Promise.all([
    fetchJsonOrNull<ChapterAlignment>(`/data/align/${version}/${code}_${chapter}.json`),
    bibleService.ensureRemoteBook(name, version),
  ]);

  // Holds promises, not finished chapters: the verses are worked on together, and all that need
  // the same chapter share the load the first one began.
  const originals = new Map<number, ReturnType<typeof loadOriginal>>();
  async function wordsOf(number: number, verse: number): Promise<OriginalWord[]> {
    const load = originals.get(number) ?? loadOriginal(name, number);
    originals.set(number, load);
    return (await load).find(({ v }) => v === verse)?.words ?? [];
  }
  async function wordsBehind(verse: number): Promise<OriginalWord[]> {
    // Pairs of chapter and verse, with the same place as the default. [[3, 19], [3, 20]] would
    // give the words of both verses in one list, in that order.
    const sources = alignment?.s?.[verse] ?? [[chapter, verse]];
    return (await Promise.all(sources.map(([from = 0, at = 0]) => wordsOf(from, at)))).flat();
  }

  const english = findChapter(name, chapter, version.toLowerCase())?.verses;
  const rows = (english ?? []).map(async ({ num, text }) => ({
    num,
    tokens: englishTokens(text),
    orig: await wordsBehind(num),
    groups: alignment?.v[num] ?? [],
  }));
  // Without an alignment the rows still come, with empty groups, and the message goes beside them.
  return {
    rows: await Promise.all(rows),
    message: alignment ? undefined : 'No alignment for this chapter.',
  };
}

/**
 * Greek verses come as a bare array and Hebrew ones inside an object. A chapter that is not there
 * gives an empty array, so wordsOf finds no words and does not fail.
 */
async function loadOriginal(
  book: string,
  chapter: number,
): Promise<InterlinearVerse<OriginalWord>[]> {
  if (findBook(book)?.testament === 'NT') return (await loadGreekChapter(book, chapter)) ?? [];
  return (await loadHebrewChapter(book, chapter))?.verses ?? [];
}
