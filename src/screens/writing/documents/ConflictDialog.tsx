import { Button, Dialog, DialogActions, DialogContent, DialogTitle } from '@mui/material';
import { useTabVisible } from '@/kit/tabVisible';
import { useSelected } from '@/utils/observable';
import type { WritingSession } from './writingSession';

/** Stays until the user has chosen. */
export function ConflictDialog({ session }: { session: WritingSession }) {
  const hasConflict = useSelected(session.state, ({ open }) => open.conflictCopy !== null);
  // The other screens are not disturbed by it.
  const isVisible = useTabVisible();
  return (
    <Dialog open={hasConflict && isVisible} maxWidth="xs" data-testid="writing-conflict">
      <DialogTitle>This document changed on another device</DialogTitle>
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
