import { type ChapterRef, isSameChapter } from '@core/bible/chapters';
import { groupBy } from '@core/groupBy';
import { useMemo, useState, useSyncExternalStore } from 'react';
import {
  chapterMarginNotes,
  getAllMarginNotes,
  type MarginNote,
  subscribeMarginNotes,
} from '@/store/notes/marginNotes';
import { storedValue } from '@/store/storedValue';
import { createMarginDraft, type MarginDraft } from './draft';

export const MARGIN_WIDTHS = { min: 120, default: 210, max: 460 };

export interface MarginNotes {
  byVerse: ReadonlyMap<number, readonly MarginNote[]>;
  /** The note in the editor; at most one. */
  draft?: MarginDraft;
  /** Of the margin column, in pixels. */
  width: number;
  /** The dialog over the chapter, if one is open. */
  dialog?: MarginDialog & ChapterRef;

  /** Without a note, a new one is begun. */
  edit(verse: number, note?: MarginNote): void;
  endDraft(): void;
  setWidth(pixels: number): void;
  openDialog(dialog: MarginDialog): void;
  closeDialog(): void;
}

type MarginDialog =
  | { name: 'notes'; verse: number }
  | { name: 'scan'; verse: number }
  | { name: 'picture'; path: string };

const storedWidth = storedValue('qm_margin_width', { fallback: '' });

/** The margin may be hidden, as beside another text. */
export function useMarginNotes(reference: ChapterRef, isHidden: boolean): MarginNotes {
  const { book, chapter } = reference;
  const all = useSyncExternalStore(subscribeMarginNotes, getAllMarginNotes);
  // biome-ignore lint/correctness/useExhaustiveDependencies: all the notes are what it reads.
  const byVerse = useMemo(
    () => groupBy(chapterMarginNotes(book, chapter), ({ verse }) => verse),
    [all, book, chapter],
  );
  const [width, setWidth] = useState(readWidth);
  const [draft, setDraft] = useState<MarginDraft>();
  const [dialog, setDialog] = useState<MarginDialog & ChapterRef>();

  const isGone = draft && (!isSameChapter(draft, reference) || (isHidden && !dialog));
  // Its editor stores the text as it goes, and would take the focus if it came back.
  if (isGone) setDraft(undefined);
  // A scan goes on, and is saved at its own verse.
  if (dialog?.name === 'notes' && !isSameChapter(dialog, reference)) setDialog(undefined);

  return {
    byVerse,
    draft: isGone ? undefined : draft,
    width,
    dialog,
    edit: (verse, note) => setDraft(createMarginDraft(reference, verse, note)),
    endDraft: () => setDraft(undefined),
    setWidth(pixels) {
      setWidth(pixels);
      storedWidth.set(String(pixels));
    },
    openDialog: (next) => setDialog({ ...next, book, chapter }),
    closeDialog() {
      setDialog(undefined);
      setDraft(undefined);
    },
  };
}

function readWidth(): number {
  const width = Number.parseInt(storedWidth.get(), 10);
  return width >= MARGIN_WIDTHS.min && width <= MARGIN_WIDTHS.max ? width : MARGIN_WIDTHS.default;
}
