import type { LibraryParagraphNote, LibraryTag } from '@contract/library';
import type { ParagraphPlace } from '@core/books/types';
import { createContext, useContext } from 'react';
import type { OpenSection } from './annotations';

export interface PlacedNote {
  /** Where it shows. */
  paraIdx: number;
  /** Where the store keeps it: elsewhere, for a book that was loaded in part. */
  storedAt: ParagraphPlace;
  note: LibraryParagraphNote;
}

/** What is open under one paragraph. A reader has one tag field and one note editor. */
export interface OpenControls {
  tagField?: { paraIdx: number; selected: string } | null;
  /** Without an id, the note is a new one. */
  editor?: { sectionIdx: number; paraIdx: number; noteId?: string } | null;
}

export interface ParagraphMarks extends OpenControls {
  tags?: LibraryTag[];
  notes?: PlacedNote[];
}

/** What all paragraphs of a section share. It changes seldom: each change draws them all. */
export interface SectionShared {
  open: OpenSection;
  showsTags: boolean;
  showsNotes: boolean;
  offersSheet: boolean;
  setTagField(field: OpenControls['tagField']): void;
  setEditor(editor: OpenControls['editor']): void;
  toggleBookNotes(paraIdx: number): void;
  onOpenTag(tag: string): void;
}

export const SectionContext = createContext<SectionShared | null>(null);

export function useSection(): SectionShared {
  const shared = useContext(SectionContext);
  if (!shared) throw new Error('A paragraph stands outside SectionText.');
  return shared;
}
