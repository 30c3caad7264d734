/*
 * Turns a candidate into a reference with its formatted text, or null if the place does not exist.
 * The numbers of a one-chapter book are first recast as verses where needed, so that the existence
 * checks after it see chapter 1.
 */
import { ONE_CHAPTER_BOOKS } from '../books';
import type { VerseExists } from '../verseCounts';
import { type Candidate, formatScriptureRef, type ScriptureRef } from './scriptureRef';

/** The reference, if its place exists; a range end or comma verse that does not is left out. */
export function validateScriptureRef(
  candidate: Candidate,
  verseExists: VerseExists,
): ScriptureRef | null {
  const ref = ONE_CHAPTER_BOOKS.has(candidate.book)
    ? inOnlyChapter(candidate, verseExists)
    : candidate;
  if (!ref || !verseExists(ref.book, ref.chapter, ref.verse)) return null;

  const ifItExists = (verse: string | null) =>
    verse && verseExists(ref.book, ref.chapter, verse) ? verse : null;
  // `laterEndOf` is spread last because it may put its own `rangeEnd` over the one above: for
  // "3:5-3:7" that is 7.
  const valid = {
    ...ref,
    rangeEnd: ifItExists(ref.rangeEnd),
    commaVerse: ifItExists(ref.commaVerse),
    ...laterEndOf(ref, verseExists),
  };
  return { ...valid, formatted: formatScriptureRef(valid) };
}

/** "Prov. 3:5-3:7" ends in its own chapter. */
function laterEndOf({ book, chapter, laterEnd }: Candidate, verseExists: VerseExists) {
  const [last, verse] = laterEnd?.split(':') ?? [];
  if (!last || !verseExists(book, last, verse)) return { laterEnd: null };
  if (last === chapter && verse) return { laterEnd: null, rangeEnd: verse };
  // Compared as numbers, since as strings "10" would come before "9".
  return { laterEnd: Number(last) > Number(chapter) ? laterEnd : null };
}

/** In a book of one chapter, "3:5" can only mean the verses 3 to 5. */
export function oneChapterBookRef(book: string, chapter: string | null, verse: string | null) {
  const isRange = Number(chapter) >= 2 && Number(verse) > Number(chapter);
  return ONE_CHAPTER_BOOKS.has(book) && isRange
    ? { chapter: '1', verse: chapter, rangeEnd: verse }
    : null;
}

function inOnlyChapter(candidate: Candidate, verseExists: VerseExists): Candidate | null {
  const { book, chapter, verse, rangeEnd, commaVerse, laterEnd } = candidate;
  // Comes before the test for chapter 1: in "Jude 1-4" the 1 is a verse too, which gives 1:1-4.
  if (!verse && laterEnd)
    return { ...candidate, chapter: '1', verse: chapter, rangeEnd: laterEnd, laterEnd: null };
  if (Number(chapter) === 1) return candidate;
  if (!verse) return { ...candidate, chapter: '1', verse: chapter };
  // "Jude 3:5" becomes 1:3-5, but "Jude 5:3" is rejected, as is "3:5" with a further range end or
  // comma verse.
  const range = rangeEnd || commaVerse ? null : oneChapterBookRef(book, chapter, verse);
  return range && verseExists(book, '1', verse) ? { ...candidate, ...range } : null;
}
