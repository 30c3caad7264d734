/*
 * Shows a fixed help text about margin notes. It keeps no state: it is open for as long as its
 * parent renders it, and both the button and the dialog's own ways of closing call onClose.
 */
import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  Typography,
} from '@mui/material';
import type { ReactNode } from 'react';

/**
 * The text describes controls by their look and label, such as the pencil icon that useTools gives
 * to the notes tool, so it has to change along with them.
 */
export function NotesHelpDialog({ onClose }: { onClose(): void }) {
  return (
    <Dialog open maxWidth="sm" fullWidth onClose={onClose}>
      <DialogTitle>Notes &amp; Formatting</DialogTitle>
      <DialogContent>
        <Topic title="Turning notes on">
          Tap the pencil icon in the toolbar. A faint “+ note” appears beneath each paragraph.
        </Topic>
        <Topic title="Adding a note">
          Tap “+ note” under a paragraph, type your note, and format it with the toolbar. Select the
          words you want to change, then click <b>B</b>, <i>I</i>, <u>U</u>, a highlight color, or a
          text color.
        </Topic>
        <Topic title="Editing & deleting">
          Tap a saved note to reopen it. <b>Save</b> keeps your changes; <b>Delete</b> removes it.
        </Topic>
        <Topic title="Where notes live">
          Each note stays attached to its paragraph in this book.
        </Topic>
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Got it</Button>
      </DialogActions>
    </Dialog>
  );
}

/**
 * The h3 sets the heading's rank below the dialog title; subtitle2 sets only its look.
 */
function Topic({ title, children }: { title: string; children: ReactNode }) {
  return (
    <>
      <Typography variant="subtitle2" component="h3">
        {title}
      </Typography>
      <Typography sx={{ mb: 2 }}>{children}</Typography>
    </>
  );
}
