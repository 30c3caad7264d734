import type { ReactNode } from 'react';
import { LoadingField } from '@/kit/LoadingField';
import { onDemand } from '@/kit/onDemand';
import type { MarginNote } from '@/store/notes/marginNotes';
import { useReader } from '../reader';

export const MarginNoteEditor = onDemand(() => import('./MarginNoteEditor'), <LoadingField />);

interface Props {
  verse: number;
  compact?: boolean;
  drawNote(note: MarginNote, edit: () => void): ReactNode;
  /** Stands where a new note would, unless one is being written. */
  children: ReactNode;
}

/** A verse's notes in their order; the one that is edited is its editor, a new one the last. */
export function VerseMarginNotes({ verse, compact, drawNote, children }: Props) {
  const { marginNotes } = useReader();
  const notes = marginNotes.byVerse.get(verse) ?? [];
  // While the dialog is open over the columns, the one editor stands there.
  const isHere = (marginNotes.dialog?.name === 'notes') === !compact;
  const draft = isHere && marginNotes.draft?.verse === verse ? marginNotes.draft : undefined;
  const editor = draft && <MarginNoteEditor key={draft.id} draft={draft} compact={compact} />;
  const isStored = notes.some(({ id }) => id === draft?.id);
  // One list, so that a new note keeps its editor when it is first stored.
  const drawn = notes.map((note) =>
    note.id === draft?.id ? editor : drawNote(note, () => marginNotes.edit(verse, note)),
  );
  return (
    <>
      {isStored ? drawn : [...drawn, editor]}
      {!draft?.isNew && children}
    </>
  );
}
