import { emit } from '@contract/events';
import type { BacklinkEntry } from '@contract/notes';
import type { ChapterRef } from '@core/bible/chapters';
import { useMemo, useState, useSyncExternalStore } from 'react';
import { openScreen } from '@/kit/openScreen';
import { type Backlink, chapterBacklinks, verseBacklinks } from '@/store/noteText/backlinkIndex';
import { readBibleBacklinks, subscribeBibleBacklinks } from '@/store/noteText/bibleBacklinks';
import { createVerseNote } from './newVerseNote';

/** What a note is about: a verse, or a whole chapter. */
interface NotedPassage extends ChapterRef {
  verse: number | null;
}

/** The notes to choose from, or the one that is open, at the control that asked for them. */
export interface OpenVerseNotes {
  passage: NotedPassage;
  notes: readonly Backlink[];
  /** The note in the editor. A new one has no path until it is made. */
  notePath?: string;
  isNew?: boolean;
  anchor: HTMLElement;
}

/** The user's notes that cite the chapter or its verses. */
export interface VerseNotes {
  /** Each citation; the same list until a note changes. */
  citations: readonly BacklinkEntry[];
  ofChapter: readonly Backlink[];
  byVerse: Readonly<Record<number, readonly Backlink[]>>;
  open?: OpenVerseNotes;

  /** One note opens in the editor; of several, the user chooses. */
  openNotes(verse: number | null, notes: readonly Backlink[], anchor: HTMLElement): void;
  editNote(notePath: string): void;
  closeNotes(): void;
  /** "Add verse to note": makes a note that quotes the verse, and opens it. */
  startVerseNote(verse: { verse: number; text: string }, anchor: HTMLElement): Promise<void>;
  openNoteInNotes(notePath: string): void;
}

const NONE: readonly BacklinkEntry[] = [];

export function useVerseNotes({ book, chapter }: ChapterRef, version: string): VerseNotes {
  const key = `${book} ${chapter}`;
  const citations = useSyncExternalStore(
    subscribeBibleBacklinks,
    () => readBibleBacklinks()[key] ?? NONE,
  );
  const [open, setOpen] = useState<OpenVerseNotes>();
  const cited = useMemo(() => {
    const index = { [key]: [...citations] };
    return {
      ofChapter: chapterBacklinks(index, book, chapter),
      byVerse: verseBacklinks(index, book, chapter),
    };
  }, [key, citations, book, chapter]);

  return {
    citations,
    ...cited,
    open,
    openNotes(verse, notes, anchor) {
      const notePath = notes.length === 1 ? notes[0]?.notePath : undefined;
      setOpen({ passage: { book, chapter, verse }, notes, notePath, anchor });
    },
    editNote: (notePath) => setOpen((now) => now && { ...now, notePath }),
    closeNotes: () => setOpen(undefined),
    async startVerseNote({ verse, text }, anchor) {
      const begun = { passage: { book, chapter, verse }, notes: [], isNew: true, anchor };
      setOpen(begun);
      const created = await createVerseNote({ book, chapter, verse, text, version });
      if (!created.ok)
        emit('qm-link-toast', { message: `Could not create the note: ${created.error}` });
      const made = created.ok ? { ...begun, notePath: created.note.fullPath } : undefined;
      setOpen((now) => (now === begun ? made : now));
    },
    openNoteInNotes(notePath) {
      openScreen('NOTES', { openNotePath: notePath, _ts: Date.now() });
    },
  };
}
