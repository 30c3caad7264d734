/*
 * Shows which folder holds the notes and lets the user type another, browse for one, reload the
 * list or go back to the default. A typed path is trimmed, must be absolute and must be granted by
 * the host before the notebook changes to it. What is being typed lives only in this panel; the
 * active folder comes from the store.
 */
import FolderIcon from '@mui/icons-material/FolderOutlined';
import RefreshIcon from '@mui/icons-material/Refresh';
import Button from '@mui/material/Button';
import IconButton from '@mui/material/IconButton';
import TextField from '@mui/material/TextField';
import Tooltip from '@mui/material/Tooltip';
import { type FormEvent, useState } from 'react';
import { chosenNotesFolder, isNotesFolderSynced, notesStore } from '@/store/notes/notesStore';
import { useStored } from '@/store/storedValue';
import { useNotebook } from '../model/notebook';
import styles from './ListView.module.css';

/** Also a folder of another computer: \\server\notes. */
const ABSOLUTE = /^(?:\/|\\\\|[a-z]:[/\\])/i;

export function FolderPanel() {
  const { changeFolder, chooseFolder, refresh, warn } = useNotebook();
  const defaultFolder = notesStore.getDefaultNotesFolder();
  // An empty stored choice counts as none, hence "||" and not "??".
  const activeFolder = useStored(chosenNotesFolder) || defaultFolder;
  // Null means that nothing is being typed and the field follows the active folder. An emptied
  // field is '' and stays empty, where "||" below would fill it again at once.
  const [typed, setTyped] = useState<string | null>(null);
  const field = typed ?? activeFolder;

  // The typed text is dropped only after the change has gone through, so the field does not jump
  // back to the old folder meanwhile. Reset passes an empty path and comes here directly, without
  // asking for a grant.
  async function use(path: string): Promise<void> {
    await changeFolder(path);
    setTyped(null);
  }

  async function submit(event: FormEvent): Promise<void> {
    event.preventDefault();
    const path = field.trim();
    if (!path) return;
    // "C:\notes" and "/home/notes" pass; "notes" and "C:notes" do not, as they depend on a current
    // folder.
    if (!ABSOLUTE.test(path)) {
      warn(
        `Folder path must be absolute (start with / on Mac/Linux or a drive letter on Windows). You entered: "${path}"`,
      );
      return;
    }
    const refuse = () => warn(`Could not access or create folder: ${path}`);
    // The grant must come before the change of folder. A call that fails is caught and shown as a
    // warning, so the submit handler does not reject because of it.
    if (await quillmeridianHost?.invoke('folder-grant', { path }).catch(refuse)) await use(path);
  }

  return (
    <section className={styles.panel}>
      <div className={styles.heading}>
        <FolderIcon fontSize="small" />
        <h2>Notes folder</h2>
      </div>
      <form className={styles.folder} onSubmit={submit}>
        <TextField
          size="small"
          value={field}
          placeholder={defaultFolder || 'Path to notes folder'}
          slotProps={{ htmlInput: { 'aria-label': 'Notes folder', spellCheck: false } }}
          onChange={({ target }) => setTyped(target.value)}
        />
        <Button size="small" onClick={() => chooseFolder().then(() => setTyped(null))}>
          Browse...
        </Button>
        <Button size="small" type="submit" disabled={field === activeFolder}>
          Use folder
        </Button>
        <Tooltip title="Refresh file list">
          <IconButton size="small" onClick={refresh}>
            <RefreshIcon fontSize="small" />
          </IconButton>
        </Tooltip>
        <Button size="small" onClick={() => use('')}>
          Reset
        </Button>
      </form>
      {field !== activeFolder && <p className={styles.hint}>Active folder: {activeFolder}</p>}
      {!isNotesFolderSynced() && (
        <p className={styles.notSynced}>This folder is not synced with your account.</p>
      )}
      <p className={styles.hint}>
        Notes are stored as .md files in this folder. Use an absolute path (starting with /) or
        click Browse to pick one. You can back the folder up with any tool (Time Machine, Dropbox,
        OneDrive, rsync).
      </p>
    </section>
  );
}
