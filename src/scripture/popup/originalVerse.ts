/*
 * Finds one verse of the Greek or Hebrew text and hands back its words. Both loaders await a whole
 * chapter and pick the verse through findVerse, which gives null for a missing chapter and a
 * missing verse alike.
 */
import type { HebrewInterlinearWord, InterlinearVerse } from '@contract/interlinear';
import type { VerseRef } from '@core/bible/references/scriptureRef';
import { hebrewVersesOf } from '@core/bible/versification';
import { findGreekBook, loadGreekChapter, loadHebrewChapter } from '../originalChapters';
import type { PopupState } from './popupState';

export function isNewTestament(book: string): boolean {
  return findGreekBook(book) !== undefined;
}

export async function loadGreekVerse({
  book,
  chapter,
  verse,
}: VerseRef): Promise<InterlinearVerse | null> {
  return findVerse(await loadGreekChapter(book, chapter), verse);
}

/** The words as they are read: a written form that the reading replaces is left out. */
export async function loadHebrewWords({
  book,
  chapter,
  verse,
  heb,
}: Omit<PopupState, 'x' | 'y'>): Promise<HebrewInterlinearWord[]> {
  // A Hebrew reference that names its verse is used as it is. Otherwise the numbering is
  // converted, which can give several places, and a reference without a verse counts as verse 1.
  const places = heb?.verse ? [heb] : hebrewVersesOf(book, Number(chapter), Number(verse || 1));
  const verses = await Promise.all(
    places.map(async (place) => {
      const file = await loadHebrewChapter(book, place.chapter);
      return findVerse(file?.verses, place.verse)?.words ?? [];
    }),
  );
  // Promise.all keeps the order of the places, so the words stay in order whichever chapter loads
  // first.
  return verses.flat().filter(({ k, nq }) => !k || nq);
}

/** A content store may answer with any JSON. */
function findVerse<Word>(
  verses: InterlinearVerse<Word>[] | null | undefined,
  number: VerseRef['verse'],
) {
  return (Array.isArray(verses) && verses.find((verse) => verse?.v === Number(number))) || null;
}
