/*
 * Asks for a typed confirmation and then deletes the account. A submit ends in one of three ways:
 * the account is gone, a warning comes back that a second submit overrides, or an error is shown
 * and the user can try again. The typed text stays through the last two, so repeating takes one
 * click. While a deletion runs, the dialog can be neither closed nor submitted again.
 */
import Alert from '@mui/material/Alert';
import Button from '@mui/material/Button';
import Dialog from '@mui/material/Dialog';
import DialogActions from '@mui/material/DialogActions';
import DialogContent from '@mui/material/DialogContent';
import DialogTitle from '@mui/material/DialogTitle';
import TextField from '@mui/material/TextField';
import Typography from '@mui/material/Typography';
import { type FormEvent, useState } from 'react';
import { deleteAccount } from '@/store/account/deleteAccount';
import { isAccountLocal } from '@/store/account/localAccount';

/**
 * The label of the text field spells this word out too, so both have to change together.
 */
const CONFIRMATION = 'DELETE';

export function DeleteAccountDialog({ onClose }: { onClose(): void }) {
  const [typed, setTyped] = useState('');
  const [isDeleting, setIsDeleting] = useState(false);
  const [error, setError] = useState('');
  /** From an administrator's first try: the next one goes through. */
  const [warning, setWarning] = useState('');
  // Compared exactly: “delete” or a space after the word keeps the button disabled.
  const canDelete = typed === CONFIRMATION && !isDeleting;
  // Escape and a click beside the dialog come here as well, so disabling the Cancel button would
  // not be enough.
  const close = () => !isDeleting && onClose();

  async function submit(event: FormEvent): Promise<void> {
    // Otherwise the browser would send the form itself and reload the page.
    event.preventDefault();
    if (!canDelete) return;
    setIsDeleting(true);
    setError('');
    try {
      // False on the first try. Once a warning is on screen it is true, which tells deleteAccount
      // that the user has seen it and goes on.
      const warned = await deleteAccount(warning !== '');
      // Once the account is gone, the sign-in screen takes the dialog's place.
      if (warned === null) return;
      // Also switches the button to “Delete anyway”.
      setWarning(warned);
    } catch (failure) {
      setError((failure as Error).message);
    }
    // Reached after a warning or an error only. After a deletion the dialog stays locked until it
    // is replaced.
    setIsDeleting(false);
  }

  return (
    <Dialog open fullWidth maxWidth="xs" onClose={close}>
      <form onSubmit={submit}>
        <DialogTitle color="error">Delete your account?</DialogTitle>
        <DialogContent sx={{ display: 'grid', gap: 2 }}>
          <Typography>
            This deletes your account and removes your notes, sermons, classes and verse lists from
            this device. Nothing is kept and this cannot be undone.
          </Typography>
          {!isAccountLocal() && (
            <Typography>
              Only the nightly copies of your congregation’s account service have it for two more
              weeks.
            </Typography>
          )}
          <TextField
            autoFocus
            fullWidth
            size="small"
            label="Type DELETE to confirm:"
            autoComplete="off"
            disabled={isDeleting}
            value={typed}
            onChange={({ target }) => setTyped(target.value)}
          />
          {warning && (
            <Alert severity="error" variant="outlined" data-testid="congregation-warning">
              {warning}
            </Alert>
          )}
          {error && (
            <Typography role="alert" variant="caption" color="error">
              {error}
            </Typography>
          )}
        </DialogContent>
        <DialogActions>
          <Button disabled={isDeleting} onClick={close}>
            Cancel
          </Button>
          <Button type="submit" variant="contained" color="error" disabled={!canDelete}>
            {buttonLabel(isDeleting, warning)}
          </Button>
        </DialogActions>
      </form>
    </Dialog>
  );
}

/**
 * A running deletion comes first, so during the second try the label reads “Deleting…” although
 * the warning is still set.
 */
function buttonLabel(isDeleting: boolean, warning: string): string {
  if (isDeleting) return 'Deleting…';
  return warning ? 'Delete anyway' : 'Delete permanently';
}
