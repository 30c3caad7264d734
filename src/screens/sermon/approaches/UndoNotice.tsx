/*
 * Tells that written points were replaced and offers to undo it, for as long as the parent passes
 * undo.
 */
import { Button, Snackbar } from '@mui/material';

const VISIBLE_MS = 12_000;

interface Props {
  /** Brings back the points that an approach has replaced. */
  undo?: () => void;
  /**
   * Comes after Undo, on Escape or when the time is up, but not on a click elsewhere.
   */
  onClose(): void;
}

export function UndoNotice({ undo, onClose }: Props) {
  function undoAndClose(): void {
    undo?.();
    onClose();
  }
  return (
    <Snackbar
      open={!!undo}
      autoHideDuration={VISIBLE_MS}
      onClose={(_, reason) => reason !== 'clickaway' && onClose()}
      message="The outline has replaced points that you had written."
      action={
        <Button size="small" color="inherit" onClick={undoAndClose}>
          Undo
        </Button>
      }
    />
  );
}
