import { type ComponentType, type KeyboardEvent, useEffect, useRef, useState } from 'react';
import type { MarginNote } from '@/store/notes/marginNotes';
import { whenNear } from '@/utils/whenNear';
import { plainText } from './draft';
import styles from './marginNotes.module.css';

type TextView = ComponentType<{ text: string }>;

/** A note's text, which a click opens for editing. Its form comes as it scrolls into view. */
export function NoteBody({ note, onEdit }: { note: MarginNote; onEdit(): void }) {
  const box = useRef<HTMLDivElement>(null);
  const [Text, setText] = useState<TextView>();

  useEffect(() => {
    if (!box.current || Text) return;
    return whenNear(box.current, async () => {
      const { MarginNoteText } = await import('./MarginNoteText');
      setText(() => MarginNoteText);
    });
  }, [Text]);

  function onKeyDown(event: KeyboardEvent): void {
    if (event.key !== 'Enter' || event.target !== event.currentTarget) return;
    event.preventDefault();
    onEdit();
  }

  return (
    // biome-ignore lint/a11y/useSemanticElements: a button can't hold the links of the text.
    <div
      ref={box}
      role="button"
      tabIndex={0}
      title="Edit this note"
      className={styles.text}
      onClick={({ target }) => (target as Element).closest('a, img') ?? onEdit()}
      onKeyDown={onKeyDown}
    >
      {Text ? <Text text={note.text} /> : plainText(note.text)}
    </div>
  );
}
