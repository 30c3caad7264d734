/*
 * Gives the timeline forms a common frame: a title with a close button, the fields, and a row of
 * actions. It keeps no values itself; the owner supplies the fields and decides what submitting,
 * closing and cancelling do. Closing and cancelling are separate callbacks because only the latter
 * discards the text.
 */
import CloseIcon from '@mui/icons-material/Close';
import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  IconButton,
} from '@mui/material';
import { type FormEvent, type ReactNode, useId } from 'react';
import styles from './FormDialog.module.css';

interface Props {
  title: string;
  /** At most, in pixels. */
  width: number;
  /**
   * The label of the button that submits, such as Save or Create.
   */
  submit: string;
  /**
   * Runs only once the browser's own checks of the fields have passed, since the form leaves them
   * switched on.
   */
  onSubmit(): void;
  /** What was typed stays, for when the dialog opens again. */
  onClose(): void;
  /** Gives up what was typed. */
  onCancel(): void;
  /** To the left of the usual buttons. */
  action?: ReactNode;
  children: ReactNode;
}

export function FormDialog(props: Props) {
  const { title, width, submit, onSubmit, onClose, onCancel, action, children } = props;
  // Ties the dialog to its heading for screen readers, with an id that differs for each dialog on
  // the page.
  const titleId = useId();

  // Without `preventDefault` the browser would send the form itself and reload the page.
  function onFormSubmit(event: FormEvent): void {
    event.preventDefault();
    onSubmit();
  }

  // Escape and a click on the backdrop call `onClose` just as the cross does, so a slip keeps the
  // text. The form encloses the actions, so that the submit button and the Enter key reach
  // `onFormSubmit`.
  return (
    <Dialog
      open
      fullWidth
      onClose={onClose}
      aria-labelledby={titleId}
      slotProps={{ paper: { sx: { maxWidth: width, maxHeight: '90%' } } }}
    >
      <form className={styles.form} onSubmit={onFormSubmit} data-no-autolink>
        <header className={styles.header}>
          <DialogTitle id={titleId}>{title}</DialogTitle>
          <IconButton aria-label="Close" onClick={onClose}>
            <CloseIcon />
          </IconButton>
        </header>
        <DialogContent className={styles.fields}>{children}</DialogContent>
        <DialogActions>
          {action}
          <Button onClick={onCancel}>Cancel</Button>
          <Button type="submit" variant="contained">
            {submit}
          </Button>
        </DialogActions>
      </form>
    </Dialog>
  );
}
