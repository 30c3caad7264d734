import { ONE_CHAPTER_BOOKS } from '../books';
import type { VerseExists } from '../verseCounts';
import { type Candidate, formatScriptureRef, type ScriptureRef } from './scriptureRef';

/** The reference, if its place exists; a range end or comma verse that does not is left out. */
export function validateScriptureRef(
  candidate: Candidate,
  verseExists: VerseExists,
): ScriptureRef | null {
  const isMisplaced = ONE_CHAPTER_BOOKS.has(candidate.book) && Number(candidate.chapter) !== 1;
  const ref = isMisplaced ? inOnlyChapter(candidate, verseExists) : candidate;
  if (!ref || !verseExists(ref.book, ref.chapter, ref.verse)) return null;

  const ifItExists = (verse: string | null) =>
    verse && verseExists(ref.book, ref.chapter, verse) ? verse : null;
  const valid = {
    ...ref,
    rangeEnd: ifItExists(ref.rangeEnd),
    commaVerse: ifItExists(ref.commaVerse),
  };
  return { ...valid, formatted: formatScriptureRef(valid) };
}

/** In a book of one chapter, "3:5" can only mean the verses 3 to 5. */
export function oneChapterBookRef(book: string, chapter: string | null, verse: string | null) {
  const isRange = Number(chapter) >= 2 && Number(verse) > Number(chapter);
  return ONE_CHAPTER_BOOKS.has(book) && isRange
    ? { chapter: '1', verse: chapter, rangeEnd: verse }
    : null;
}

function inOnlyChapter(candidate: Candidate, verseExists: VerseExists): Candidate | null {
  const { book, chapter, verse, rangeEnd, commaVerse } = candidate;
  if (!verse) return { ...candidate, chapter: '1', verse: chapter };
  const range = rangeEnd || commaVerse ? null : oneChapterBookRef(book, chapter, verse);
  return range && verseExists(book, '1', verse) ? { ...candidate, ...range } : null;
}
