/*
 * Joins the rich text editor to a draft: typing goes to draft.keep, saving to store, cancelling to
 * cancel and deleting to remove. The last three run through ending, which also ends the draft and
 * hands the focus on.
 */
import { useRef } from 'react';
import { closeThen } from '@/kit/closeThen';
import { withUndo } from '@/kit/withUndo';
import { RichNoteEditor } from '@/shared/editor/RichNoteEditor';
import { hasText } from '@/shared/editor/richTextEditing';
import { useReader } from '../reader';
import type { MarginDraft } from './draft';
import styles from './marginNotes.module.css';

interface Props {
  draft: MarginDraft;
  compact?: boolean;
}

/** What is typed is stored however the editor goes, but for "Cancel". */
export default function MarginNoteEditor({ draft, compact }: Props) {
  const { marginNotes } = useReader();
  const editing = useRef<HTMLDivElement>(null);
  // A new note that isn't stored yet has no match here, so the editor starts without a text.
  const stored = marginNotes.byVerse.get(draft.verse)?.find(({ id }) => id === draft.id);

  /** The text moves up where the editor was: the keys, and the view, stay at the verse. */
  const ending = (act: () => void) => () => {
    // Looked up before act and endDraft run: once the editor is unmounted, its ref no longer leads
    // to the parent.
    const notes = editing.current?.parentElement;
    act();
    closeThen(marginNotes.endDraft, () => notes?.querySelector('button')?.focus());
  };

  function save(html: string): void {
    // Saving an existing note without words can be undone; a new note is stored without that
    // offer.
    if (draft.isNew || hasText(html)) draft.store(html);
    else withUndo('Margin note emptied', () => draft.store(html));
  }

  return (
    <div ref={editing} className={styles.editing}>
      {compact && <b>v{draft.verse}</b>}
      <RichNoteEditor
        name={`Margin note, ${draft.book} ${draft.chapter}:${draft.verse}`}
        compact={compact}
        record={draft.id}
        initialHtml={stored?.text}
        onAutoSave={draft.keep}
        onSave={(html) => ending(() => save(html))()}
        onDelete={
          draft.isNew ? undefined : ending(() => withUndo('Margin note deleted', draft.remove))
        }
        onCancel={ending(draft.cancel)}
      />
    </div>
  );
}
