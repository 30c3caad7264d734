import type { NavDataOf } from '@contract/navigation';
import type { ChapterRef } from '@core/bible/chapters';
import { createContext, type RefObject, useContext } from 'react';
import type { CrossRefs } from '@/scripture/crossRefs';
import type { HighlightRecord } from '@/store/highlights';
import type { WordMark } from '@/store/wordMarks';
import type { CeniState } from './ceni/useCeniState';
import type { Debates } from './debates/useDebates';
import type { MarginNotes } from './marginNotes/useMarginNotes';
import type { ScrollTarget } from './model/position';
import type { Reference } from './model/reference';
import type { ChapterState } from './model/useChapter';
import type { Layer } from './model/useLayers';
import type { Points } from './points/usePoints';
import type { BibleSearch } from './search/useBibleSearch';
import type { VerseNotes } from './verseNotes/useVerseNotes';

export type View = 'single' | 'twopage' | 'parallel';
export type Sides = [left: string, right: string];

/**
 * What the parts of the Bible screen share. What belongs where:
 *
 * - Here: only what several parts need. What one part alone needs is that part's own state.
 * - A layer's switch: `model/useLayers.ts`, with its row in `header/StudyToolsMenu.tsx`.
 * - What a layer draws at a verse: a row of `verses/slots.ts`. Verse rows never read this context,
 *   so that they are drawn again only when their own verse or its marks change.
 * - What the pointer does to a word or a verse: `verses/VerseEvents.tsx`, once for the chapter.
 *
 * A list or map here is a new object only after a change: it is its own revision.
 */
export interface Reader {
  /** The screen's element: hidden tabs and second panes hold verses with the same ids. */
  root: RefObject<HTMLElement | null>;
  reference: Reference;
  /** The verse that is to stand at the top. */
  target?: ScrollTarget;
  /** Where the user was before this place. */
  placeBefore(): Reference | undefined;
  /** The key under which this chapter's highlights and marks are stored. */
  scope: string;
  /** An id of the version table. */
  version: string;
  text: ChapterState;
  view: View;
  /** The texts side by side on the single page, the shown version first; often it is alone. */
  columns: readonly string[];
  /** The versions of the side-by-side view. */
  sides: Sides;
  textSize: number;
  /** In pixels; 0 until it is measured. */
  paneWidth: number;
  layers: Readonly<Record<Layer, boolean>>;

  /** The chapter's records, whether their layers are on or not. */
  highlights: readonly HighlightRecord[];
  wordMarks: readonly WordMark[];
  /** What the user writes beside the verses. */
  verseNotes: VerseNotes;
  marginNotes: MarginNotes;
  points: Points;
  /** The words that render the studied Greek word. */
  studiedWords?: { verse: number; words: ReadonlySet<number> };
  /** Whether the readers of other languages follow this screen, and it follows them. */
  isLinked: boolean;
  /** What a word of another language means: the English words for it are marked. */
  glosses: readonly string[];
  /** Present while their layer is on, once they have loaded; null when they could not. */
  crossRefs?: CrossRefs | null;

  ceni: CeniState;
  debates: Debates;

  /** Absent until the dialog of commentaries is first opened. */
  commentaries?: { verse: number; open: boolean };
  /** The verse that the assistant is asked about, while its sheet is open. */
  askedVerse?: AskedVerse;

  search: BibleSearch;
  inSplitScreen: boolean;
  actions: ReaderActions;
}

interface AskedVerse {
  /** "John 3:16" */
  reference: string;
  text: string;
}

export interface ReaderActions {
  /** A verse, when one is given, is selected and brought into view. */
  showPassage(passage: ChapterRef, verse?: number | null): void;
  /** To what `placeBefore` gave. */
  goBack(place: Reference): void;
  stepChapter(delta: 1 | -1): void;
  /** Selects the verse, or none when it was selected already. */
  toggleVerse(verse: number): void;
  /** Verse Study beside the screen, or else the dialog of the verse's commentaries. */
  openVerseStudy(verse: number, show?: NavDataOf<'VERSE STUDY'>['show']): void;
  /** In Verse Study beside the page, or over the page where only one of them has room. */
  showCommentaries(verse: number): void;
  closeCommentaries(): void;
  askAssistant(verse: AskedVerse): void;
  closeAssistant(): void;
  setVersion(id: string): void;
  setView(view: View): void;
  setSides(sides: Sides): void;
  addColumn(id: string): void;
  /** Closes the column, or puts another text in its place. */
  replaceColumn(id: string, next?: string): void;
  setTextSize(pixels: number): void;
  setLayer(layer: Layer, on: boolean): void;
  /** Turns a layer on for this tab alone. */
  showLayer(layer: Layer): void;
  toggleLink(): void;
}

/** Then no text has room for its highlights, marks and notes, nor a verse its menu. */
export function showsTwoTexts({ columns, view }: Pick<Reader, 'columns' | 'view'>): boolean {
  return columns.length > 1 || view === 'parallel';
}

export const ReaderContext = createContext<Reader | null>(null);

export function useReader(): Reader {
  const reader = useContext(ReaderContext);
  if (!reader) throw new Error('useReader is for the parts of the Bible screen');
  return reader;
}
