/*
 * Draws the dialog that the reader's shared margin-note state names, or nothing while none is
 * open. Book and chapter are read from the dialog's own record, so the heading and a note saved
 * from a scan belong to the place that record holds. The dialogs are closed through the same
 * closeDialog, which empties that state.
 */
import Button from '@mui/material/Button';
import Dialog from '@mui/material/Dialog';
import DialogActions from '@mui/material/DialogActions';
import DialogContent from '@mui/material/DialogContent';
import DialogTitle from '@mui/material/DialogTitle';
import { refHeading } from '@/scripture/verseRef';
import { addMarginNote } from '@/store/notes/marginNotes';
import { useReader } from '../reader';
import { MarginNotePopup } from './MarginNotePopup';
import { MarginScanDialog } from './scan/MarginScanDialog';
import { ScanPicture } from './scan/ScanPicture';

const WHOLE_PICTURE = { display: 'block', maxWidth: '100%', margin: 'auto' };

export default function MarginDialogs() {
  const { dialog, closeDialog } = useReader().marginNotes;
  if (!dialog) return null;
  const { book, chapter } = dialog;

  switch (dialog.name) {
    // The popup gets the verse alone and finds the notes and the draft in the reader's state
    // itself.
    case 'notes':
      return (
        <Dialog open onClose={closeDialog} fullWidth maxWidth="sm">
          <DialogTitle variant="h4">
            {refHeading({ book, chapter, verse: dialog.verse })} — Margin Notes
          </DialogTitle>
          <DialogContent>
            <MarginNotePopup verse={dialog.verse} />
          </DialogContent>
          <DialogActions>
            <Button onClick={closeDialog}>Close</Button>
          </DialogActions>
        </Dialog>
      );
    // A scan whose picture is missing arrives with a null image; it becomes undefined, as if no
    // picture had been passed.
    case 'scan':
      return (
        <MarginScanDialog
          book={book}
          chapter={chapter}
          verse={dialog.verse}
          onClose={closeDialog}
          onSave={({ text, image }) =>
            void addMarginNote(book, chapter, dialog.verse, text, image ?? undefined)
          }
        />
      );
    case 'picture':
      return (
        <Dialog open onClose={closeDialog} maxWidth="md">
          <ScanPicture path={dialog.path} alt="Scanned margin note" style={WHOLE_PICTURE} />
        </Dialog>
      );
  }
}
