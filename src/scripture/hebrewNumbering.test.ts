/*
 * Holds the conversion between English and Hebrew verse numbers against the real text of both.
 * English verses come from the default version in memory, Hebrew ones from chapter files, and both
 * become labels such as "Joel 3:1" to be compared as strings. The first test asks that no Hebrew
 * verse goes unshown; the second, that the conversion keeps the order and leads back, apart from
 * the exceptions it lists.
 */
import { findBook } from '@core/bible/books';
import {
  type ChapterVerse,
  englishToHebrewRef,
  hebrewToEnglishRef,
  hebrewVersesOf,
} from '@core/bible/versification';
import { expect, test } from 'vitest';
import { getChapter } from './bibleService';
import { HEBREW_OT_BOOKS, loadHebrewChapter } from './originalChapters';

const label = (book: string, { chapter, verse }: ChapterVerse) => `${book} ${chapter}:${verse}`;
/**
 * Counts from 1, and gives an empty list for 0, as for an unknown book.
 */
const upTo = (last: number) => Array.from({ length: last }, (_, index) => index + 1);

function englishVerses(book: string): ChapterVerse[] {
  return upTo(findBook(book)?.chapters ?? 0).flatMap((chapter) =>
    getChapter(book, chapter).verses.map(({ num }) => ({ chapter, verse: num })),
  );
}

/**
 * Takes the Hebrew count of chapters, which can differ from the English: Joel has four against
 * three.
 */
async function hebrewVerses(book: string, chapters: number): Promise<ChapterVerse[]> {
  const files = await Promise.all(
    upTo(chapters).map((chapter) => loadHebrewChapter(book, chapter)),
  );
  // The files keep the order they were asked for in, so the index gives the chapter.
  return files.flatMap(
    (file, index) => file?.verses.map(({ v }) => ({ chapter: index + 1, verse: v })) ?? [],
  );
}

test('every word of the Hebrew stands in some English verse or title', async () => {
  const left: string[] = [];
  for (const { name, chapters } of HEBREW_OT_BOOKS) {
    // Verse 0 asks for a chapter's title, which has no number in English but may be a verse in
    // Hebrew.
    const titles = upTo(findBook(name)?.chapters ?? 0).map((chapter) => ({ chapter, verse: 0 }));
    const shown = new Set(
      [...titles, ...englishVerses(name)].flatMap(({ chapter, verse }) =>
        hebrewVersesOf(name, chapter, verse).map((place) => label(name, place)),
      ),
    );
    const hebrew = await hebrewVerses(name, chapters);
    left.push(...hebrew.map((place) => label(name, place)).filter((place) => !shown.has(place)));
  }
  expect(left).toEqual([]);
});

test('the English verses, renumbered, are the Hebrew text verse by verse, and the way back agrees', async () => {
  const sharingInHebrew: string[] = [];
  const onlyInHebrew: string[] = [];
  let titleVerses = 0;

  for (const { name, chapters } of HEBREW_OT_BOOKS) {
    const hebrew = await hebrewVerses(name, chapters);
    const reached = new Set<string>();
    for (const english of englishVerses(name)) {
      const place = englishToHebrewRef(name, english.chapter, english.verse);
      // Where two English verses share a Hebrew one, the way back can name only one of them; the
      // other is noted, as Psalms 13:6 is.
      const back = hebrewToEnglishRef(name, place.chapter, place.verse);
      const isBack = back.chapter === english.chapter && back.verse === english.verse;
      if (!isBack) sharingInHebrew.push(label(name, english));
      reached.add(label(name, place));
    }
    const labels = hebrew.map((place) => label(name, place));
    // The set keeps the English order and the filter the Hebrew one. Equality thus proves that the
    // order agrees and that each place reached exists in the Hebrew.
    expect(labels.filter((it) => reached.has(it))).toEqual([...reached]);

    for (const place of hebrew.filter((it) => !reached.has(label(name, it)))) {
      if (hebrewToEnglishRef(name, place.chapter, place.verse).title) titleVerses += 1;
      else onlyInHebrew.push(label(name, place));
    }
  }

  // Where one Bible makes two verses of the other's one; the Hebrew text lacks Nehemiah 7:68.
  expect(sharingInHebrew).toEqual(['Nehemiah 7:68', 'Psalms 13:6', 'Isaiah 63:19']);
  // No English verse converts to these, though the first test still requires that one shows them.
  expect(onlyInHebrew).toEqual([
    'Numbers 25:19',
    '1 Samuel 21:1',
    '1 Kings 22:44',
    '1 Chronicles 12:5',
  ]);
  // Counts verses, not psalms: a title of two verses adds two.
  expect(titleVerses).toBe(67);
});
