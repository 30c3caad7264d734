/*
 * Asks which text to keep when a document was changed both here and elsewhere. It is driven by the
 * conflict copy in the session's state, and each button passes the choice to the session.
 */
import { Button, Dialog, DialogActions, DialogContent, DialogTitle } from '@mui/material';
import { useTabVisible } from '@/kit/tabVisible';
import { lastWrittenIn } from '@/shared/documents/writing/entries';
import { useSelected } from '@/utils/observable';
import type { WritingSession } from './writingSession';

/**
 * The keys are the answers of lastWrittenIn.
 */
const CHANGED_IN = { window: 'in another window', device: 'on another device' };

/** Stays until the user has chosen. */
export function ConflictDialog({ session }: { session: WritingSession }) {
  // Stays null while there is no conflict copy, and null is what keeps the dialog shut.
  const place = useSelected(
    session.state,
    ({ open }) => open.conflictCopy && CHANGED_IN[lastWrittenIn(open.id)],
  );
  // The other screens are not disturbed by it.
  const isVisible = useTabVisible();
  // Without an onClose, neither Escape nor a click outside closes it.
  return (
    <Dialog open={place !== null && isVisible} maxWidth="xs" data-testid="writing-conflict">
      <DialogTitle>This document changed {place}</DialogTitle>
      <DialogContent sx={{ pt: 0 }}>
        You also changed it here. Nothing has been lost; choose what to keep.
      </DialogContent>
      <DialogActions>
        <Button onClick={() => session.choose('mine')}>Keep mine</Button>
        <Button onClick={() => session.choose('theirs')}>Keep theirs</Button>
        <Button variant="contained" onClick={() => session.choose('both')}>
          Save both
        </Button>
      </DialogActions>
    </Dialog>
  );
}
