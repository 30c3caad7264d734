/*
 * Turns the reader's verseNotes.open into a window: nothing, the editor, or a list to choose from.
 * Choosing from the list only sets the note path, and the next render puts the editor in its place
 * at the same anchor.
 */
import Menu from '@mui/material/Menu';
import MenuItem from '@mui/material/MenuItem';
import { refHeading } from '@/scripture/verseRef';
import { useReader } from '../reader';
import type { OpenVerseNotes } from './useVerseNotes';
import { VerseNotePopover } from './VerseNotePopover';
import styles from './verseNotes.module.css';

/** What a note clip opens: the note, or the choice between several. */
export default function VerseNoteWindows() {
  const { open } = useReader().verseNotes;
  if (!open) return null;
  // A new note keeps the key "new" when its path arrives, so what was typed meanwhile isn't lost
  // to a remount. Any other path is a key of its own and starts with fresh state.
  return open.isNew || open.notePath ? (
    <VerseNotePopover key={open.isNew ? 'new' : open.notePath} {...open} />
  ) : (
    <VerseNoteList {...open} />
  );
}

function VerseNoteList({ passage, notes, anchor }: OpenVerseNotes) {
  const { verseNotes } = useReader();
  return (
    <Menu
      open
      anchorEl={anchor}
      onClose={verseNotes.closeNotes}
      slotProps={{ paper: { className: styles.list } }}
      data-testid="verse-note-list"
    >
      <li role="presentation" className={styles.listHead}>
        {refHeading(passage)} · {notes.length} notes
      </li>
      {notes.map(({ notePath, noteTitle }) => (
        <MenuItem
          key={notePath}
          data-testid="verse-note-list-item"
          data-note-path={notePath}
          onClick={() => verseNotes.editNote(notePath)}
        >
          {noteTitle}
        </MenuItem>
      ))}
    </Menu>
  );
}
