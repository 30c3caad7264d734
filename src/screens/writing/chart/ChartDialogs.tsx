/*
 * Asks for one line of text, either a tag or a name for a format, and hands it to the caller. Both
 * dialogs supply only their wording to a shared form, which keeps the typed text to itself until
 * it is submitted. The form is open for as long as it is rendered, so the caller must remove it in
 * onClose.
 */
import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  TextField,
} from '@mui/material';
import { type FormEvent, useState } from 'react';

interface Props {
  onSubmit(text: string): void;
  onClose(): void;
}

export function TagDialog(props: Props) {
  return (
    <TextDialog
      {...props}
      title="Pull notes by tag"
      text="Every note carrying this tag is placed on the sheet."
      hint="baptism"
      action="Place"
    />
  );
}

export function SaveFormatDialog(props: Props) {
  return (
    <TextDialog
      {...props}
      title="Save this layout as a format"
      text={
        'Everything on the sheet -- boxes, text, lines and arrows -- is saved, ' +
        'and appears under "My formats".'
      }
      hint="e.g. Sunday evening chart"
      action="Save"
    />
  );
}

interface TextDialogProps extends Props {
  title: string;
  text: string;
  hint: string;
  action: string;
}

function TextDialog({ title, text, hint, action, onSubmit, onClose }: TextDialogProps) {
  const [value, setValue] = useState('');

  // Without preventDefault the browser would submit the form and load the page anew. The dialog
  // closes before the text is handed on, so onSubmit may open something else.
  function submit(event: FormEvent): void {
    event.preventDefault();
    onClose();
    // ' baptism ' arrives as 'baptism', and a blank field as '', which onSubmit has to expect.
    onSubmit(value.trim());
  }

  return (
    <Dialog open fullWidth maxWidth="xs" onClose={onClose}>
      <form onSubmit={submit} data-no-autolink>
        <DialogTitle>{title}</DialogTitle>
        <DialogContent sx={{ pt: 0 }}>
          {text}
          <TextField
            autoFocus
            fullWidth
            margin="dense"
            autoComplete="off"
            placeholder={hint}
            value={value}
            slotProps={{ htmlInput: { 'aria-label': title } }}
            onChange={({ target }) => setValue(target.value)}
          />
        </DialogContent>
        <DialogActions>
          <Button onClick={onClose}>Cancel</Button>
          <Button type="submit" variant="contained">
            {action}
          </Button>
        </DialogActions>
      </form>
    </Dialog>
  );
}
