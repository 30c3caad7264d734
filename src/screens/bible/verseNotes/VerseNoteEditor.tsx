/*
 * Shows one note as a plain text field with its reference, title, save status and closing buttons.
 * It keeps no text of its own: the value comes from the note and each change goes back through
 * note.edit, so the caller's useNoteFile state outlives this component. Closing is also left to
 * the caller, through onDone.
 */
import Button from '@mui/material/Button';
import TextField from '@mui/material/TextField';
import type { KeyboardEvent } from 'react';
import { useSteadyCaret } from '@/kit/steadyCaret';
import { TEXT_OF } from '@/kit/textUndo';
import { noteTitleFromPath } from '@/store/notes/noteNames';
import type { OpenNoteFile } from './useNoteFile';
import styles from './verseNotes.module.css';

interface Props {
  note: OpenNoteFile;
  /** "John 3:16" */
  verseRef: string;
  compact: boolean;
  /** Saves first, and stays open when that fails. */
  onDone(): void;
  /**
   * Left out when the Notes screen can't be opened; the button is then not drawn.
   */
  onOpenInNotes?(): void;
}

/**
 * Stands in place of the text field, so a note that is gone can't be typed into.
 */
const GONE = 'This note is no longer in Notes (it was deleted or moved there).';

export function VerseNoteEditor({ note, verseRef, compact, onDone, onOpenInNotes }: Props) {
  const { status } = note;
  const title = noteTitleFromPath(note.path);
  const caret = useSteadyCaret(note.text);
  // The field grows with its text between these bounds, then scrolls.
  const rows = compact ? { minRows: 6, maxRows: 10 } : { minRows: 7, maxRows: 18 };

  function onKeyDown(event: KeyboardEvent): void {
    if (event.key !== 'Escape') return;
    // Escape is dealt with here alone. If it went on to an enclosing handler that also closes on
    // Escape, saving and closing would be started twice.
    event.preventDefault();
    event.stopPropagation();
    onDone();
  }

  // The field's key is the status, so a step from "opening" to "open" mounts a new field. That
  // runs autoFocus and onFocus again, which puts the caret behind the text just loaded. Nothing
  // typed is lost, since the value lives in the note.
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: Escape closes it from anywhere inside.
    <div
      className={styles.editor}
      data-testid="verse-note-editor"
      data-note-path={note.path}
      onKeyDown={onKeyDown}
    >
      <header>
        <b>{verseRef}</b>
        <span data-testid="verse-note-title" title={title}>
          {title}
        </span>
      </header>
      {status === 'gone' ? (
        <p data-testid="verse-note-gone">{GONE}</p>
      ) : (
        <TextField
          multiline
          fullWidth
          size="small"
          {...rows}
          value={note.text}
          placeholder="Write your note…"
          disabled={status === 'unreadable'}
          // The note's text has come, and what is typed goes to its end.
          key={status}
          autoFocus={status !== 'unreadable'}
          onFocus={({ target }) =>
            target.setSelectionRange(target.value.length, target.value.length)
          }
          onChange={({ target }) => note.edit(target.value)}
          slotProps={{
            htmlInput: {
              ...caret,
              'aria-label': `Note on ${verseRef}`,
              'data-testid': 'verse-note-text',
              spellCheck: true,
              [TEXT_OF]: note.path,
            },
          }}
        />
      )}
      <footer>
        <span role="status" data-testid="verse-note-status">
          {note.message || (status !== 'gone' && 'Saves as you type')}
        </span>
        {status !== 'gone' && onOpenInNotes && (
          <Button size="small" data-testid="verse-note-open-notes" onClick={onOpenInNotes}>
            Open in Notes
          </Button>
        )}
        <Button size="small" variant="contained" data-testid="verse-note-done" onClick={onDone}>
          Done
        </Button>
      </footer>
    </div>
  );
}
