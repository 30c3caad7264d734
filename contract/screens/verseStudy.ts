export interface VerseStudyScreens {
  /** A verse in three fields, or a reference such as "John 3:16". */
  'VERSE STUDY': {
    book?: string;
    chapter?: number;
    verse?: number | null;
    verseRef?: string;
    /** Of all that there is on it. Without this, what the tab shows. */
    show?: 'all' | 'library';
  };
  CHAPTER_AND_VERSE: { verseRef?: string; verseText?: string };
  THREADS: { term?: string; mode?: 'word' };
}
