/*
 * Tells the user that the feature named by `label` belongs to the desktop app; it keeps no open
 * state, so the parent shows it by mounting it and has to unmount it in `onClose`, which OK,
 * Escape and a click on the backdrop share.
 */
import { Button, Dialog, DialogActions, DialogContent, DialogTitle } from '@mui/material';

interface Props {
  label: string;
  onClose: () => void;
}

export default function DesktopOnlyDialog({ label, onClose }: Props) {
  return (
    <Dialog open data-testid="desktop-only-dialog" onClose={onClose}>
      <DialogTitle>Available on desktop</DialogTitle>
      <DialogContent>{label} is part of the desktop app.</DialogContent>
      <DialogActions>
        <Button autoFocus data-testid="desktop-only-ok" onClick={onClose}>
          OK
        </Button>
      </DialogActions>
    </Dialog>
  );
}
