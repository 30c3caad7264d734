/*
 * Reads one chapter for one column and brings versions and Greek or Hebrew texts to the same
 * shape, a map of verses by English number. A version goes through readChapter; an edition is
 * loaded as words, and its verse text is joined from them. An edition without words for the
 * chapter still gives a column, with a notice in place of verses.
 */
import type { GreekEditionBook, GreekEditionWord } from '@contract/editions';
import type { HebrewInterlinearWord, InterlinearWord } from '@contract/interlinear';
import type { ChapterRef } from '@core/bible/chapters';
import { hebrewVersesOf } from '@core/bible/versification';
import type { VerseText } from '@/scripture/bibleService';
import { loadGreekChapter, loadHebrewChapter } from '@/scripture/originalChapters';
import { verseExists } from '@/scripture/verseCounts';
import { visibleHebrewWords } from '@/shared/words/hebrew/ketiv';
import { whyMissing } from '@/store/contentStatus';
import { failedTo } from '@/utils/errorReports';
import { loadBookFile } from '../model/bookFiles';
import { type ChapterState, readChapter } from '../model/useChapter';
import { columnContent, columnInfo, isEdition } from './columnTable';

export type OriginalWord = InterlinearWord | HebrewInterlinearWord;

/** A verse of a version, or one in Greek or Hebrew, which has words. */
export type ColumnVerse = Pick<VerseText, 'num' | 'text'> & { words?: readonly OriginalWord[] };

/** One chapter as a column shows it, in English verse numbers. */
export interface ColumnChapter extends Pick<ChapterState, 'status' | 'notice'> {
  /** None unless the chapter is ready. */
  verses: ReadonlyMap<number, ColumnVerse>;
}

/**
 * Psalm 119 has this many verses. It bounds the loop in loadHebrewWords, whatever verseExists
 * answers for higher numbers.
 */
const LONGEST_CHAPTER = 176;

/**
 * A version can come back without a promise and be drawn in the same render, while an edition
 * comes as a promise. `missing` matters for versions alone: readOriginal asks for the reason
 * itself, once it has found no words.
 */
export function readColumn(
  id: string,
  passage: ChapterRef,
  missing?: string,
): ColumnChapter | Promise<ColumnChapter> {
  if (isEdition(id)) return readOriginal(id, passage);
  const chapter = readChapter(passage, id, missing);
  return chapter instanceof Promise ? chapter.then(toColumn) : toColumn(chapter);
}

export function toColumn({ status, notice, verses }: ChapterState): ColumnChapter {
  return { status, notice, verses: new Map(verses.map((verse) => [verse.num, verse])) };
}

async function readOriginal(id: string, passage: ChapterRef): Promise<ColumnChapter> {
  const words = await loadWords(id, passage).catch(failedTo('load the column', null));
  if (words && words.size > 0) {
    const verses = [...words].map(([num, words]) => {
      const text = words.map(({ t }) => t).join(' ');
      return [num, { num, text, words }] as const;
    });
    return { status: 'ready', verses: new Map(verses) };
  }
  const { name } = columnInfo(id);
  const notice =
    whyMissing(columnContent(id)) ??
    `${name}: ${passage.book} ${passage.chapter} could not be loaded.`;
  return { status: 'not-available', notice, verses: new Map() };
}

type VerseWords = Map<number, OriginalWord[]>;

async function loadWords(id: string, passage: ChapterRef): Promise<VerseWords | null> {
  if (id === 'HEB') return loadHebrewWords(passage);
  if (id === 'GRC') {
    const chapter = await loadGreekChapter(passage.book, passage.chapter);
    return chapter && new Map(chapter.map(({ v, words }) => [v, words]));
  }
  const { path } = columnContent(id);
  const file = await loadBookFile<GreekEditionBook>(path, passage.book);
  // An absent file or chapter becomes an empty map, which readOriginal turns into the notice.
  // Object keys are strings, so "16" must become 16 or lookups by verse number would miss it.
  const verses = Object.entries(file?.[passage.chapter] ?? {});
  return new Map(verses.map(([num, words]) => [Number(num), words.map(toInterlinearWord)]));
}

/** A psalm's title, which has no English number, stands before its first verse. */
async function loadHebrewWords({ book, chapter }: ChapterRef): Promise<VerseWords> {
  const verses: VerseWords = new Map();
  for (let verse = 1; verse <= LONGEST_CHAPTER && verseExists(book, chapter, verse); verse++) {
    const title = verse === 1 ? hebrewVersesOf(book, chapter, 0) : [];
    // The Hebrew place can lie in another chapter than the English verse, as Malachi 4:1 is 3:19
    // in Hebrew, so the file is chosen by `place.chapter`. Words of several places are appended in
    // order under the one English number.
    for (const place of [...title, ...hebrewVersesOf(book, chapter, verse)]) {
      const file = await loadHebrewChapter(book, place.chapter);
      // Gives up the whole chapter, so that the column does not pass off a text with gaps as
      // ready.
      if (!file) throw new Error(`no Hebrew text of ${book} ${place.chapter}`);
      const { words } = file.verses.find(({ v }) => v === place.verse) ?? {};
      const visible = visibleHebrewWords(words).map(({ w }) => w);
      verses.set(verse, [...(verses.get(verse) ?? []), ...visible]);
    }
  }
  return verses;
}

/**
 * Fields absent from the tuple become empty strings. A Strong's number of 2889 becomes "G2889",
 * and none stays empty rather than a bare "G".
 */
function toInterlinearWord([
  t,
  g = '',
  l = '',
  strongs,
  m = '',
]: GreekEditionWord): InterlinearWord {
  return { t, g, l, s: strongs ? `G${strongs}` : '', m };
}
