/*
 * Asks before something is done that may not be undone by the dialog itself, and supplies the
 * wording for deleting a workflow. The dialog holds no state: it is open as long as it is mounted,
 * so the parent must take it away after either answer.
 */
import { Button, Dialog, DialogActions, DialogContent, DialogTitle } from '@mui/material';
import { isAccountLocal } from '@/store/account/localAccount';
import { UNTITLED } from './worksheet/runnable';

interface Props {
  title: string;
  text: string;
  /** The button that changes nothing, and the one that goes on. */
  keep: string;
  act: string;
  testId: string;
  actTestId: string;
  /**
   * Called by the keep button, and also by Escape or a click outside.
   */
  onClose(): void;
  /**
   * Does not call onClose as well.
   */
  onConfirm(): void;
}

export function ConfirmDialog(props: Props) {
  const { title, text, keep, act, testId, actTestId, onClose, onConfirm } = props;
  return (
    <Dialog open data-testid={testId} onClose={onClose}>
      <DialogTitle>{title}</DialogTitle>
      <DialogContent>{text}</DialogContent>
      <DialogActions>
        <Button autoFocus onClick={onClose}>
          {keep}
        </Button>
        <Button color="error" variant="contained" data-testid={actTestId} onClick={onConfirm}>
          {act}
        </Button>
      </DialogActions>
    </Dialog>
  );
}

type Texts = Pick<Props, 'title' | 'text' | 'keep' | 'act'>;

/**
 * A workflow without a name is called by the UNTITLED text. Where it vanishes from depends on
 * whether the account is local.
 */
export function deletionTexts(name: string): Texts {
  const where = isAccountLocal() ? 'this computer' : 'this device and your other devices';
  return {
    title: 'Delete this workflow?',
    text: `“${name || UNTITLED}” is removed from ${where}. Worksheets already saved to My Study stay.`,
    keep: 'Keep it',
    act: 'Delete',
  };
}
