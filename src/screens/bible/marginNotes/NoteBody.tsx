import {
  type ComponentType,
  type KeyboardEvent,
  type ReactNode,
  useEffect,
  useRef,
  useState,
} from 'react';
import type { MarginNote } from '@/store/notes/marginNotes';
import { whenNear } from '@/utils/whenNear';
import { plainText } from './draft';
import styles from './marginNotes.module.css';

type TextView = ComponentType<{ text: string }>;

interface BlockProps {
  onEdit(): void;
  children: ReactNode;
}

/** A click anywhere on a note, but for its links and pictures, opens it for editing. */
export function NoteBlock({ onEdit, children }: BlockProps) {
  return (
    // biome-ignore lint/a11y: the text in it is a button, which the keyboard reaches.
    <div
      className={styles.note}
      onClick={({ target }) => (target as Element).closest('a, img, button') ?? onEdit()}
    >
      {children}
    </div>
  );
}

/** A note's text. Its form comes as it scrolls into view. */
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
      onKeyDown={onKeyDown}
    >
      {Text ? <Text text={note.text} /> : plainText(note.text)}
    </div>
  );
}
