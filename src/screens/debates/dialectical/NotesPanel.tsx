import Button from '@mui/material/Button';
import { useRef, useState } from 'react';
import { offerUndo } from '@/kit/offerUndo';
import { withUndo } from '@/kit/withUndo';
import { RichNoteEditor } from '@/shared/editor/RichNoteEditor';
import { RichText } from '@/shared/editor/RichText';
import { hasText } from '@/shared/editor/richTextEditing';
import {
  addDialecticalNote,
  allDialecticalNotes,
  type DialecticalNote,
  deleteDialecticalNote,
  editDialecticalNote,
  getDialecticalNotes,
  subscribeDialecticalNotes,
} from '@/store/dialecticalNotes';
import { useStored } from '@/store/storedValue';
import { undoable } from '@/store/undoable';
import { logFailure } from '@/utils/errorReports';
import styles from './DialecticalView.module.css';

const NOTES = { get: allDialecticalNotes, subscribe: subscribeDialecticalNotes };

/** The one editor that is open. A new note has an id as soon as it is stored. */
interface Editing {
  isNew: boolean;
  id?: string;
}

/** What the user writes on the verse. */
export function NotesPanel({ verseRef }: { verseRef: string }) {
  useStored(NOTES);
  const notes = getDialecticalNotes(verseRef);
  const [editing, setEditing] = useState<Editing>();
  const close = () => setEditing(undefined);
  const isWriting = editing?.isNew ?? false;
  const remove = (id: string) =>
    withUndo('Note deleted', () => deleteDialecticalNote(verseRef, id));
  const isThere = notes.some(({ id }) => id === editing?.id);

  const drawNote = (note: DialecticalNote) => {
    if (note.id === editing?.id) return !isWriting && drawEditor(note.id, note);
    return (
      <article key={note.id} className={styles.note}>
        <RichText html={note.text} />
        <Button size="small" onClick={() => setEditing({ isNew: false, id: note.id })}>
          Edit
        </Button>
        <Button size="small" color="error" onClick={() => remove(note.id)}>
          Delete
        </Button>
      </article>
    );
  };
  const drawEditor = (id: string, note?: DialecticalNote) => (
    <NoteEditor key={id} verseRef={verseRef} note={note} onDelete={remove} onClose={close} />
  );

  return (
    <section className={styles.notes}>
      <hr />
      <header>
        <h3>Notes & Observations</h3>
        {!isWriting && (
          <Button size="small" variant="outlined" onClick={() => setEditing({ isNew: true })}>
            + Add note
          </Button>
        )}
      </header>
      {isWriting && (
        <NoteEditor
          verseRef={verseRef}
          // The last text may be stored as the editor gives way to another.
          onStored={(id) => setEditing((now) => (now?.isNew ? { isNew: true, id } : now))}
          onClose={close}
        />
      )}
      {notes.length === 0 && !isWriting && (
        <p className={styles.none}>
          No notes yet on this passage. Add your own study observations here.
        </p>
      )}
      {/* In one list, so that a note which is deleted elsewhere keeps its editor. */}
      {[...notes.map(drawNote), !isWriting && editing?.id && !isThere && drawEditor(editing.id)]}
    </section>
  );
}

interface EditorProps {
  verseRef: string;
  /** Absent for a new one, and once it was deleted elsewhere. */
  note?: DialecticalNote;
  onStored?(id?: string): void;
  /** Absent for a new one. */
  onDelete?(id: string): void;
  onClose(): void;
}

/** What is typed is kept however the editor goes, but for Cancel on a new note. */
function NoteEditor({ verseRef, note, onStored, onDelete, onClose }: EditorProps) {
  const id = useRef(note?.id);
  const known = useRef(note?.text ?? '');
  const [hasFailed, setFailed] = useState(false);

  const find = () => getDialecticalNotes(verseRef).find((stored) => stored.id === id.current);

  function store(html: string): void {
    const text = hasText(html) ? html : '';
    const stored = find();
    if (!stored && !text) return;
    if (stored) {
      if (!editDialecticalNote(verseRef, stored.id, text, known.current))
        throw new Error(NOT_SAVED);
      known.current = text;
      return;
    }
    // Also when another device has deleted the note meanwhile.
    const added = addDialecticalNote(verseRef, text, id.current);
    if (!added) throw new Error(NOT_SAVED);
    id.current = added.id;
    known.current = text;
    onStored?.(added.id);
  }

  /** An emptied note is gone, unless another device has written in it. */
  function closeWith(html: string): void {
    try {
      const wasStored = find() !== undefined;
      const undo = undoable(() => store(html));
      if (wasStored && !find()) offerUndo('Note deleted', undo);
      onClose();
    } catch (error) {
      logFailure('save the note', error);
      setFailed(true);
    }
  }

  function remove(): void {
    if (id.current) onDelete?.(id.current);
    onClose();
  }

  return (
    <>
      {hasFailed && (
        <div role="alert" className={styles.notice}>
          {NOT_SAVED} Its text is still here: try again, or copy it to a safe place.
        </div>
      )}
      <RichNoteEditor
        name={`Note on ${verseRef}`}
        record={note?.id}
        initialHtml={note?.text}
        onAutoSave={(html) => (!onDelete || hasText(html) ? store(html) : undefined)}
        onSave={closeWith}
        onDelete={onDelete && remove}
        onCancel={onDelete ? onClose : () => closeWith('')}
      />
    </>
  );
}

const NOT_SAVED = 'The note could not be saved.';
