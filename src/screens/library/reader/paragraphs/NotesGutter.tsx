/*
 * Draws the notes beside a paragraph and lets them be written, changed and deleted. Which note is
 * being edited is held by the section's context, so NotesGutter swaps a note for its editor by
 * comparing ids. NoteEditor writes to the store while the user types, and reads the store again
 * after each write to learn whether its note still exists. A new note therefore has an id before
 * its editor closes, and that id is passed up to keep it from being drawn twice.
 */
import type { LibraryParagraphNote } from '@contract/library';
import { needsPlacementCheck } from '@core/books/anchors';
import { useRef, useState } from 'react';
import { offerUndo } from '@/kit/offerUndo';
import { withUndo } from '@/kit/withUndo';
import { RichNoteEditor } from '@/shared/editor/RichNoteEditor';
import { RichText } from '@/shared/editor/RichText';
import { hasText } from '@/shared/editor/richTextEditing';
import {
  acknowledgeNoteMove,
  addParagraphNote,
  deleteParagraphNote,
  editParagraphNote,
  listParagraphNotes,
} from '@/store/notes/paragraphNotes';
import { isPhoneApp } from '@/store/platform';
import { undoable } from '@/store/undoable';
import { useReader } from '../context';
import { anchorAt } from './annotations';
import styles from './gutters.module.css';
import { type ParagraphMarks, type PlacedNote, useSection } from './sectionContext';
import { SheetAddControl } from './TagGutter';

const MOVED_HINT =
  "This book's text changed in an update and this note was moved to the closest matching paragraph. Click to mark it as checked.";

export function NotesGutter({ paraIdx, notes, editor }: { paraIdx: number } & ParagraphMarks) {
  const { open, setEditor } = useSection();
  /** A new note is stored while it is written, and stays in its editor until that closes. */
  const [draftId, setDraftId] = useState<string>();
  const isAdding = Boolean(editor && !editor.noteId);
  // Once the editor for new notes has closed, the draft is drawn like the other notes.
  if (draftId && !isAdding) setDraftId(undefined);

  const drawn = notes?.map((placed) => {
    const { id } = placed.note;
    // The draft is in the list already, but its text stands in the open editor below.
    if (id === draftId) return null;
    if (editor && id === editor.noteId) return <NoteEditor key={id} {...placed} />;
    const edit = () => setEditor({ sectionIdx: open.sectionIdx, paraIdx, noteId: id });
    return <Note key={id} {...placed} onEdit={edit} />;
  });
  // In one list, so that a note which is deleted elsewhere keeps its editor.
  const isThere = notes?.some(({ note }) => note.id === editor?.noteId);
  // It gets neither the note nor its stored place. The same key keeps the mounted editor with its
  // refs, so what is typed next can be stored again under the old id.
  const orphan = editor?.noteId && !isThere && <NoteEditor key={editor.noteId} paraIdx={paraIdx} />;

  return (
    <div className={styles.notes}>
      {[...(drawn ?? []), orphan]}
      {isAdding ? (
        <NoteEditor paraIdx={paraIdx} onStored={setDraftId} />
      ) : (
        <>
          <button
            type="button"
            className={styles.addNote}
            onClick={() => setEditor({ sectionIdx: open.sectionIdx, paraIdx })}
          >
            + note
          </button>
          {isPhoneApp() && <SheetAddControl paraIdx={paraIdx} />}
        </>
      )}
    </div>
  );
}

function Note({ note, storedAt, onEdit }: PlacedNote & { onEdit(): void }) {
  const { book } = useSection().open;
  // A click on a link within the text is left to the link. A click elsewhere in it opens the
  // editor.
  return (
    <div className={styles.note}>
      {needsPlacementCheck(note.mig) && (
        <button
          type="button"
          className={styles.moved}
          title={MOVED_HINT}
          onClick={() => acknowledgeNoteMove(book.key, ...storedAt, note.id)}
        >
          moved — check placement ✓
        </button>
      )}
      <RichText
        html={note.text}
        role="button"
        tabIndex={0}
        onClick={({ target }) => (target as Element).closest('a') ?? onEdit()}
        onKeyDown={(event) => {
          // Enter on a link inside the note bubbles up to here and must not open the editor.
          if (event.key !== 'Enter' || event.target !== event.currentTarget) return;
          event.preventDefault();
          onEdit();
        }}
      />
    </div>
  );
}

interface NoteEditorProps extends Partial<PlacedNote> {
  paraIdx: number;
  onStored?(id: string | undefined): void;
}

/** What is typed is kept however the editor goes, but for Cancel on a new note. */
function NoteEditor({ note, paraIdx, storedAt, onStored }: NoteEditorProps) {
  const { open, setEditor } = useSection();
  const { theme } = useReader();
  // The id and the last text stored are refs, since a save must see what the save before it left,
  // without waiting for a new render.
  const id = useRef(note?.id);
  const known = useRef(note?.text ?? '');
  // The place where a note is stored can differ from the paragraph it is drawn at, and the store
  // is asked by the former. A new note has just the latter.
  const place = [open.book.key, ...(storedAt ?? ([open.sectionIdx, paraIdx] as const))] as const;
  const find = () => listParagraphNotes(...place).find((it) => it.id === id.current);

  function store(html: string) {
    const text = hasText(html) ? html : '';
    if (text && !find()) {
      // It is new, or another device has deleted or moved it meanwhile.
      id.current = addParagraphNote(...place, text, anchorAt(open, paraIdx), id.current).id;
    } else if (id.current && text !== known.current) {
      // The text known before goes along, so that a change made elsewhere in the meantime can be
      // told from this one.
      editParagraphNote(...place, id.current, text, known.current);
    }
    // Read back from the store: after an emptied note is gone this is undefined, and closeWith
    // takes that as a deletion.
    id.current = find()?.id;
    known.current = text;
    onStored?.(id.current);
  }

  /** An emptied note is gone, unless another device has written in it. */
  function closeWith(html: string) {
    const wasStored = id.current !== undefined;
    // The store has to run before the next line, which compares the id from before with the one
    // left after it.
    const undo = undoable(() => store(html));
    if (wasStored && !id.current) offerUndo('Note deleted', undo);
    setEditor(null);
  }

  function remove({ id }: LibraryParagraphNote) {
    withUndo('Note deleted', () => deleteParagraphNote(...place, id));
    setEditor(null);
  }

  // Emptying an existing note is not saved while typing, so it is not deleted before the editor
  // closes. A new note follows its text at once, even when that is empty. Cancel leaves an
  // existing note as last saved, but empties a new one: if that had been stored, it is deleted and
  // the undo is offered.
  return (
    <RichNoteEditor
      name={`Note on ${open.book.title}`}
      compact
      record={note?.id}
      initialHtml={note?.text}
      deepPlum={theme.accentPurple}
      onAutoSave={(html) => (!note || hasText(html) ? store(html) : undefined)}
      onSave={closeWith}
      onDelete={note && (() => remove(note))}
      onCancel={() => (note ? setEditor(null) : closeWith(''))}
    />
  );
}

export function BookNotesGutter(props: { paraIdx: number; notes: string[]; isOpen: boolean }) {
  const { paraIdx, notes, isOpen } = props;
  const { toggleBookNotes } = useSection();
  // Whether the notes are open is held by the section, so the button just reports the paragraph.
  // The count appears from two notes on.
  return (
    <div className={styles.bookNotes}>
      <button type="button" aria-expanded={isOpen} onClick={() => toggleBookNotes(paraIdx)}>
        {isOpen ? '− hide note' : '† note'}
        {notes.length > 1 && ` (${notes.length})`}
      </button>
      {isOpen && <div>{notes.join('\n')}</div>}
    </div>
  );
}
