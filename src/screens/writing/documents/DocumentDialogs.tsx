/*
 * Holds the dialogs for listing, renaming and deleting documents. They change no document
 * themselves but report to their parent through callbacks. Each is open for as long as it is
 * mounted, so the parent shows one by rendering it and must remove it on onClose.
 */
import RenameIcon from '@mui/icons-material/DriveFileRenameOutline';
import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  IconButton,
  List,
  ListItem,
  ListItemButton,
  ListItemText,
  TextField,
} from '@mui/material';
import { type FormEvent, useState } from 'react';
import { DeleteButton } from '@/kit/DeleteButton';
import { LongList } from '@/kit/LongList';
import type { WritingDocSummary } from '@/shared/documents/writing/entries';
import { dateAndTime } from '@/utils/dates';

const ROW_HEIGHT = 60;
/** The rows take long to draw. */
const ROWS_AT_ONCE = 12;

/**
 * onNew and onOpen are called after onClose; onRename and onDelete leave the list open, so that a
 * further dialog can stand over it.
 */
interface ListProps {
  documents: WritingDocSummary[];
  openId: string;
  onNew(): void;
  onOpen(id: string): void;
  onRename(document: WritingDocSummary): void;
  onDelete(document: WritingDocSummary): void;
  onClose(): void;
}

export function DocumentList(props: ListProps) {
  const { documents, openId, onNew, onOpen, onRename, onDelete, onClose } = props;
  // Makes a click handler that closes the list before it acts. Rename and delete do without it on
  // purpose, as their dialogs return to the list.
  const closeThen = (action: () => void) => () => {
    onClose();
    action();
  };
  // The two tools are the row's secondaryAction, which stands beside the row's button and not
  // inside it, so a click on them does not open the document as well. The doubled && makes the
  // wider right padding win over the library's own, which leaves room for both tools. The name of
  // the open document gets a mark after a space that does not break.
  return (
    <Dialog open fullWidth maxWidth="sm" onClose={onClose}>
      <DialogTitle>My documents</DialogTitle>
      <DialogContent sx={{ py: 0 }} data-testid="sw-doc-items" data-no-autolink>
        {documents.length === 0 && 'No saved documents yet. What you write is saved as you go.'}
        <List component="div" dense disablePadding>
          <LongList items={documents} rowHeight={ROW_HEIGHT} blockSize={ROWS_AT_ONCE}>
            {(document) => (
              <ListItem
                key={document.id}
                component="div"
                disablePadding
                className="qm-row"
                data-testid="sw-doc-item"
                secondaryAction={
                  <span>
                    <IconButton
                      size="small"
                      className="qm-row-tools"
                      aria-label={`Rename ${document.title}`}
                      onClick={() => onRename(document)}
                    >
                      <RenameIcon fontSize="small" />
                    </IconButton>
                    <DeleteButton
                      edge="end"
                      aria-label={`Delete ${document.title}`}
                      data-testid="sw-doc-delete"
                      onClick={() => onDelete(document)}
                    />
                  </span>
                }
              >
                <ListItemButton
                  data-testid="sw-doc-open"
                  sx={{ '&&': { pr: 12 } }}
                  onClick={closeThen(() => onOpen(document.id))}
                >
                  <ListItemText
                    primary={`${document.title}${document.id === openId ? '\u00a0 (open)' : ''}`}
                    secondary={dateAndTime(document.updatedAt)}
                  />
                </ListItemButton>
              </ListItem>
            )}
          </LongList>
        </List>
      </DialogContent>
      <DialogActions>
        <Button onClick={closeThen(onNew)}>New document</Button>
        <Button onClick={onClose}>Close</Button>
      </DialogActions>
    </Dialog>
  );
}

/**
 * The name is what the field starts with; onRename gets the text just as typed, without trimming.
 */
interface RenameProps {
  name: string;
  onRename(name: string): void;
  onClose(): void;
}

export function RenameDialog({ name, onRename, onClose }: RenameProps) {
  // The name is read on mounting only, so a later change of the prop does not overwrite what the
  // user is typing.
  const [value, setValue] = useState(name);

  function submit(event: FormEvent): void {
    // Otherwise the browser would send the form itself and load the page anew.
    event.preventDefault();
    // The dialog goes first, so whatever the renaming shows does not appear beneath it.
    onClose();
    onRename(value);
  }

  // The form lets Enter in the field do the same as the Rename button. Cancel does not submit,
  // since a Button of this library is of type "button" unless told otherwise. On focus the whole
  // name is selected, so typing replaces it.
  return (
    <Dialog open fullWidth maxWidth="xs" onClose={onClose}>
      <form onSubmit={submit} data-no-autolink>
        <DialogTitle>Rename document</DialogTitle>
        <DialogContent sx={{ overflow: 'visible', pt: 0 }}>
          <TextField
            autoFocus
            fullWidth
            margin="dense"
            autoComplete="off"
            label="Document name"
            value={value}
            slotProps={{ htmlInput: { 'data-testid': 'sw-doc-rename-input' } }}
            onFocus={({ target }) => target.select()}
            onChange={({ target }) => setValue(target.value)}
          />
        </DialogContent>
        <DialogActions>
          <Button onClick={onClose}>Cancel</Button>
          <Button type="submit" variant="contained" data-testid="sw-doc-rename-ok">
            Rename
          </Button>
        </DialogActions>
      </form>
    </Dialog>
  );
}

/**
 * The title is only shown; which document is meant is known to the parent, as onDelete passes
 * nothing.
 */
interface DeleteProps {
  title: string;
  /** A sentence on what goes with it. */
  alsoDeleted: string;
  onDelete(): void;
  onClose(): void;
}

/**
 * The sentence in alsoDeleted is followed directly by the next one, so it has to bring its own
 * space at the end, or be empty.
 */
export function DeleteDialog({ title, alsoDeleted, onDelete, onClose }: DeleteProps) {
  function submit(): void {
    // Closing clears the parent's question, yet onDelete still knows its document: the callback
    // was made while the question stood.
    onClose();
    onDelete();
  }

  return (
    <Dialog open maxWidth="xs" onClose={onClose}>
      <DialogTitle>Delete this document?</DialogTitle>
      <DialogContent sx={{ pt: 0, overflowWrap: 'anywhere' }} data-no-autolink>
        “{title}” will be removed from this account. {alsoDeleted}You can undo it right after.
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Cancel</Button>
        <Button variant="contained" color="error" data-testid="sw-doc-delete-ok" onClick={submit}>
          Delete
        </Button>
      </DialogActions>
    </Dialog>
  );
}
