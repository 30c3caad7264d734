import type { ReaderBook, ReaderSectionIndex, ReaderTarget } from '@core/books/types';
import type { openScreen } from '@/kit/openScreen';
import type { HitPlan } from './hits/hitPlan';

/** A reader belongs to one book: give it the book's id as its `key`. */
export interface LibraryReaderProps {
  bookData: ReaderBook | null;
  onBack?(): void;
  /** Given when the user came from Notes. */
  onBackToNotes?: (() => void) | null;
  /** In place of `openScreen`, for the links of the reader. */
  onOpen?: typeof openScreen;
  /** A later change counts only along with a new target or highlight. */
  initialSectionIndex?: ReaderSectionIndex;
  /** Words, a reference or a quotation to find and mark. */
  searchHighlight?: string;
  /** Opens a commentary where it treats this chapter. */
  initialBibleBook?: string;
  initialChapter?: number | string | null;
  initialVerse?: number | string | null;
  /** Each new object is gone to once. */
  initialTarget?: ReaderTarget | null;
  initialHits?: HitPlan | null;
  /** Where the user was in this tab, as `onPlace` was given it. */
  savedPlace?(): unknown;
  onPlace?(place: object): void;
}
