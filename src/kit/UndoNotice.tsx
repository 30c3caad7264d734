import Button from '@mui/material/Button';
import Snackbar from '@mui/material/Snackbar';

const SHOWN_MS = 8000;

interface Props {
  /** What was done: "Removed from the bibliography". */
  message: string;
  onUndo(): void;
  /** The time for it is over. */
  onClose(): void;
  testid?: string;
}

/** Offers for a while to take back what was done without a question. */
export function UndoNotice({ message, onUndo, onClose, testid }: Props) {
  return (
    <Snackbar
      open
      message={message}
      slotProps={{ content: { sx: { width: 'max-content' } } }}
      autoHideDuration={SHOWN_MS}
      anchorOrigin={{ vertical: 'bottom', horizontal: 'center' }}
      onClose={(_, reason) => reason !== 'clickaway' && onClose()}
      action={
        <Button color="inherit" data-testid={testid} onClick={onUndo}>
          Undo
        </Button>
      }
    />
  );
}
