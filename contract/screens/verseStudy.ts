export interface VerseStudyScreens {
  /** A verse in three fields, or a reference such as "John 3:16". */
  'VERSE STUDY': { book?: string; chapter?: number; verse?: number | null; verseRef?: string };
  CHAPTER_AND_VERSE: { verseRef?: string; verseText?: string };
  THREADS: { term?: string; mode?: 'word' };
}
