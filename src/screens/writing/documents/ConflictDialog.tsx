import { Button, Dialog, DialogActions, DialogContent, DialogTitle } from '@mui/material';
import { useSelected } from '@/utils/observable';
import type { WritingSession } from './writingSession';

/** Stays until the user has chosen. */
export function ConflictDialog({ session }: { session: WritingSession }) {
  const isOpen = useSelected(session.state, ({ open }) => open.conflictCopy !== null);
  return (
    <Dialog open={isOpen} maxWidth="xs" data-testid="writing-conflict">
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
