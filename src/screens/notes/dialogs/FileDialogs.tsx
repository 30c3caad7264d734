/*
 * Asks for what is needed to create, rename or delete a note, and passes the answer to the
 * notebook. The three dialogs share FormDialog, which turns a submit into a call of onSubmit. They
 * differ in when they close: renaming waits for success, deleting closes first and reports
 * elsewhere, and creating leaves the order to closeThen.
 */
import { marks } from '@contract/marks';
import Button from '@mui/material/Button';
import Dialog from '@mui/material/Dialog';
import DialogActions from '@mui/material/DialogActions';
import DialogContent from '@mui/material/DialogContent';
import DialogTitle from '@mui/material/DialogTitle';
import TextField from '@mui/material/TextField';
import { type FormEvent, type ReactNode, useState } from 'react';
import { closeThen } from '@/kit/closeThen';
import { offerUndo } from '@/kit/offerUndo';
import { noteTitleFromPath } from '@/store/notes/noteNames';
import { isMobileNotes } from '@/store/notes/notesStore';
import { useNotebook } from '../model/notebook';
import { restoreNote } from '../model/restoreNote';

const TITLE_HINT = 'Will be saved as <title>.md';
/**
 * Long titles without spaces may break at any character, so they stay within the narrow dialog.
 * With overflow visible, a field's raised label is not cut off at the edge.
 */
const CONTENT = {
  overflow: 'visible',
  overflowWrap: 'anywhere',
  pt: 0,
  font: 'var(--mui-font-caption)',
  fontSize: 'var(--qm-font-md)',
};
/**
 * Without "as const" the margin would widen to string, which TextField's type does not accept.
 */
const FIELD = { fullWidth: true, margin: 'dense', autoComplete: 'off' } as const;

/**
 * Title and subfolder go to create just as typed, blank ones included. The dialog does not look at
 * the result, so it has no place for an error.
 */
export function NewNoteDialog({ onClose }: { onClose(): void }) {
  const { create } = useNotebook();
  const [title, setTitle] = useState('');
  const [subFolder, setSubFolder] = useState('');

  return (
    <FormDialog
      title="New note"
      action="Create"
      onSubmit={() => closeThen(onClose, () => create(title, subFolder))}
      onClose={onClose}
    >
      <TextField
        {...FIELD}
        autoFocus
        label="Title"
        placeholder="Leave blank for Untitled"
        helperText={TITLE_HINT}
        slotProps={{ htmlInput: { [marks.enterSaves]: '' } }}
        value={title}
        onChange={({ target }) => setTitle(target.value)}
      />
      <TextField
        {...FIELD}
        label="Subfolder (optional)"
        placeholder="sermons/romans"
        helperText="Leave blank to save at the root. Folders will be created automatically."
        value={subFolder}
        onChange={({ target }) => setSubFolder(target.value)}
      />
    </FormDialog>
  );
}

/**
 * Starts with the current title, which is selected on focus so that typing replaces it.
 */
export function RenameDialog({ path, onClose }: { path: string; onClose(): void }) {
  const { editor } = useNotebook();
  const [title, setTitle] = useState(noteTitleFromPath(path));
  const [error, setError] = useState('');

  // On failure the dialog stays open with the typed title, and the error takes the place of the
  // hint below the field, ready for another try.
  async function submit(): Promise<void> {
    const result = await editor.rename(path, title);
    if (result.ok) onClose();
    else setError(result.error);
  }

  return (
    <FormDialog title="Rename note" action="Rename" onSubmit={submit} onClose={onClose}>
      <TextField
        {...FIELD}
        autoFocus
        label="New title"
        error={error !== ''}
        helperText={error || TITLE_HINT}
        value={title}
        onFocus={({ target }) => target.select()}
        onChange={({ target }) => setTitle(target.value)}
      />
    </FormDialog>
  );
}

interface DeleteProps {
  path: string;
  /**
   * Asks for deletion without the trash. Even when false, the deletion is permanent where
   * isMobileNotes holds, and the wording of the dialog follows the combined result.
   */
  isPermanent: boolean;
  onClose(): void;
}

export function DeleteDialog({ path, isPermanent, onClose }: DeleteProps) {
  const { editor, warn } = useNotebook();
  const title = noteTitleFromPath(path);
  // Where notes are no files, there is no trash to recover one from.
  const isForGood = isPermanent || isMobileNotes();

  async function submit(): Promise<void> {
    // Closing comes first, so the dialog is gone while the note is removed. The path and title are
    // still at hand in this closure, and a failure goes to the notebook's warning because no
    // dialog is left to show it.
    onClose();
    const result = await editor.remove(path, isForGood);
    if (!result.ok) return warn(`Delete failed: ${result.error || 'unknown'}`);
    const { trashedTo } = result;
    // Undo needs to know where the note went in the trash. Without that path none is offered,
    // though the deletion succeeded.
    if (trashedTo) offerUndo('Note deleted', () => restoreNote(trashedTo, title));
  }

  const form = { onSubmit: submit, onClose };
  return isForGood ? (
    <FormDialog {...form} title="Delete permanently?" action="Delete forever" color="error">
      This will permanently delete "{title}". This cannot be undone.
    </FormDialog>
  ) : (
    <FormDialog {...form} title="Move to Trash?" action="Move to Trash">
      "{title}" will be moved to your Trash and can be recovered.
    </FormDialog>
  );
}

interface FormProps {
  title: string;
  action: string;
  /**
   * Colours both the heading and the submit button; left out, they keep their defaults.
   */
  color?: 'error';
  children: ReactNode;
  onSubmit(): void;
  onClose(): void;
}

/**
 * A real form, so that Enter in a text field submits just as the button does. Cancel calls onClose
 * directly and never reaches onSubmit.
 */
function FormDialog({ title, action, color, children, onSubmit, onClose }: FormProps) {
  function submit(event: FormEvent): void {
    // Without this the browser would submit the form itself and load a page in place of the app.
    event.preventDefault();
    onSubmit();
  }

  return (
    <Dialog open fullWidth maxWidth="xs" onClose={onClose}>
      <form onSubmit={submit} data-no-autolink>
        <DialogTitle color={color}>{title}</DialogTitle>
        <DialogContent sx={CONTENT}>{children}</DialogContent>
        <DialogActions>
          <Button onClick={onClose}>Cancel</Button>
          <Button type="submit" variant="contained" color={color}>
            {action}
          </Button>
        </DialogActions>
      </form>
    </Dialog>
  );
}
