/*
 * Lists the deleted notes in a dialog, where the user can restore one, delete one for good or
 * empty the whole trash. The list is read when the dialog mounts and again after an action, so the
 * rows show what the store holds and not a guess at what the action changed. A restore goes
 * straight to run, while both kinds of deletion pass through deleteForever, which asks first. The
 * dialog is open for as long as it is rendered, so closing it is up to the parent through onClose.
 */
import { plural } from '@core/text/plural';
import DeleteIcon from '@mui/icons-material/DeleteForever';
import RestoreIcon from '@mui/icons-material/RestoreFromTrash';
import Button from '@mui/material/Button';
import Dialog from '@mui/material/Dialog';
import DialogActions from '@mui/material/DialogActions';
import DialogContent from '@mui/material/DialogContent';
import DialogTitle from '@mui/material/DialogTitle';
import IconButton from '@mui/material/IconButton';
import Tooltip from '@mui/material/Tooltip';
import { useEffect, useState } from 'react';
import { askToConfirm } from '@/kit/askToConfirm';
import type { NoteResult } from '@/store/notes/createNotesStore';
import type { NoteFile } from '@/store/notes/noteNames';
import { notesStore } from '@/store/notes/notesStore';
import { formatTime } from '../list/NoteRows';
import { useNotebook } from '../model/notebook';
import { restoreNote } from '../model/restoreNote';
import styles from './dialogs.module.css';

export function TrashDialog({ onClose }: { onClose(): void }) {
  const { warn } = useNotebook();
  // Null until the first listing arrives, which keeps "Trash is empty." from showing while the
  // list is still loading.
  const [items, setItems] = useState<NoteFile[] | null>(null);
  const count = items?.length ?? 0;
  // An effect may return only a cleanup function, so void drops the promise.
  useEffect(() => void notesStore.listTrash().then(setItems), []);

  // Gets an action that is already under way, and lists the trash again even if it failed, since
  // the rows may be out of date by then.
  async function run(action: Promise<NoteResult>, failure: string): Promise<void> {
    const result = await action;
    if (!result.ok) warn(result.error || failure);
    setItems(await notesStore.listTrash());
  }

  // Takes a function and not a promise, because calling act starts the deletion and that has to
  // wait for the answer. It is called bare, so what is passed, such as notesStore.emptyTrash, must
  // work without its object as "this".
  async function deleteForever(what: string, act: () => Promise<NoteResult>, failure: string) {
    const question = `${what} will be deleted for good. This cannot be undone.`;
    if (await askToConfirm('Trash', question)) run(act(), failure);
  }

  return (
    <Dialog open fullWidth maxWidth="sm" onClose={onClose}>
      <div className={styles.titleRow}>
        <DialogTitle>Trash{count > 0 && ` (${count})`}</DialogTitle>
        {count > 0 && (
          <Button
            color="error"
            size="small"
            onClick={() =>
              deleteForever(plural(count, 'note'), notesStore.emptyTrash, 'Empty trash failed.')
            }
          >
            Empty Trash
          </Button>
        )}
      </div>
      <DialogContent className={styles.content} sx={{ pt: 0 }} data-no-autolink>
        {items && count === 0 && <p>Trash is empty.</p>}
        {items?.map(({ title, fullPath, modified }) => (
          <div key={fullPath} className={styles.trashed}>
            <div>
              <strong>{title}</strong>
              <small>{formatTime(modified)}</small>
            </div>
            <Tooltip title="Restore">
              <IconButton onClick={() => run(restoreNote(fullPath, title), 'Restore failed.')}>
                <RestoreIcon fontSize="small" />
              </IconButton>
            </Tooltip>
            <Tooltip title="Delete forever">
              <IconButton
                color="error"
                onClick={() =>
                  deleteForever(
                    `“${title}”`,
                    () => notesStore.deleteFromTrash(fullPath),
                    'Delete failed.',
                  )
                }
              >
                <DeleteIcon fontSize="small" />
              </IconButton>
            </Tooltip>
          </div>
        ))}
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Close</Button>
      </DialogActions>
    </Dialog>
  );
}
