/*
 * Puts a tab on the page that opens a drawer with what is noted on the chapter: the notes that
 * cite it, a button for a new note on the selected verse, and the margin notes by verse. One flag
 * in PhoneNotes opens and closes the drawer, and the panel gets only the means to close it. The
 * panel's data comes from the reader, and so does the dialog in which a chosen note is edited.
 */
import Button from '@mui/material/Button';
import Drawer from '@mui/material/Drawer';
import { useState } from 'react';
import { createPortal } from 'react-dom';
import { refHeading } from '@/scripture/verseRef';
import type { MarginNote } from '@/store/notes/marginNotes';
import { Citations } from '../body/NotesList';
import { plainText } from '../marginNotes/draft';
import { useReader } from '../reader';
import styles from './PhoneNotes.module.css';

/** On the telephone the notes have no room beside the text: a tab at the edge leads to them. */
export default function PhoneNotes() {
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  return (
    <>
      {createPortal(
        <button type="button" className={styles.tab} onClick={() => setOpen(true)}>
          NOTES
        </button>,
        document.body,
      )}
      <Drawer
        anchor="right"
        open={isOpen}
        onClose={close}
        sx={{ zIndex: 'modal' }}
        slotProps={{ paper: { className: styles.drawer } }}
      >
        <ChapterNotesPanel close={close} />
      </Drawer>
    </>
  );
}

function ChapterNotesPanel({ close }: { close(): void }) {
  const { reference, layers, verseNotes, marginNotes } = useReader();
  const { book, chapter, verse: selected } = reference;
  // Spreading makes a new array, so sorting leaves the reader's own collection as it was. The
  // comparison is by number: verse 2 comes before verse 10.
  const verses = [...marginNotes.byVerse].sort(([a], [b]) => a - b);
  // With the notes layer off this is 0 and the citations are hidden; the margin notes below are
  // listed all the same.
  const count = layers.notes ? verseNotes.citations.length : 0;

  /** Without a note, a new one is begun. */
  function edit(verse: number, note?: MarginNote): void {
    // The drawer is modal and would otherwise stay open along with the dialog.
    close();
    // Dialog and editor are given the same verse, so the note is edited in the dialog of the verse
    // it belongs to.
    marginNotes.openDialog({ name: 'notes', verse });
    marginNotes.edit(verse, note);
  }

  // The button for a new note needs a selected verse. A note whose text comes out empty is listed
  // as "(image note)", so that there is still something to tap.
  return (
    <>
      <header className={styles.head}>
        <b>Notes · {refHeading({ book, chapter })}</b>
        <button type="button" aria-label="Close the notes" onClick={close}>
          ✕
        </button>
      </header>
      {count > 0 && (
        <section className={styles.citations}>
          <h3>NOTES THAT CITE THIS CHAPTER ({count})</h3>
          <Citations onOpen={close} />
        </section>
      )}
      {selected && (
        <Button variant="outlined" fullWidth onClick={() => edit(selected)}>
          + Note on verse {selected}
        </Button>
      )}
      {verses.map(([verse, notes]) => (
        <section key={verse}>
          <h3>VERSE {verse}</h3>
          {notes.map((note) => (
            <button
              key={note.id}
              type="button"
              className={styles.note}
              onClick={() => edit(verse, note)}
            >
              {plainText(note.text) || '(image note)'}
            </button>
          ))}
        </section>
      ))}
      {verses.length === 0 && <p>No notes in this chapter yet. Tap a verse, then choose a note.</p>}
    </>
  );
}
