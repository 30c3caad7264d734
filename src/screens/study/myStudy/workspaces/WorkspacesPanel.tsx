/*
 * Lists the saved workspaces, and lets the user save the open tabs as a new one, open one again or
 * delete it. The list comes from the stored value, so the dialogs write to the store and hand
 * nothing back to the panel. Local state only tells which dialog is open. Opening a workspace
 * starts its screens one after another on timers.
 */
import { plural } from '@core/text/plural';
import {
  Alert,
  Button,
  Chip,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  TextField,
} from '@mui/material';
import { useState } from 'react';
import { DeleteButton } from '@/kit/DeleteButton';
import { useFormDraft } from '@/kit/formDraft';
import { canOpenScreen, screenName } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { type ScreenProps, useOpenTabs } from '@/kit/screenProps';
import { withUndo } from '@/kit/withUndo';
import { useStored } from '@/store/storedValue';
import styles from './WorkspacesPanel.module.css';
import {
  deleteWorkspace,
  saveWorkspace,
  screensOf,
  type Workspace,
  workspaces,
} from './workspaces';

/** Each screen is on view before the next one opens. */
const OPENING_GAP_MS = 350;

type Props = Pick<ScreenProps, 'currentModule'>;

export function WorkspacesPanel({ currentModule }: Props) {
  const saved = useStored(workspaces);
  const [isSaving, setSaving] = useState(false);
  // The workspace that waits for confirmation; the delete dialog is open just as long as this
  // isn't null.
  const [deleted, setDeleted] = useState<Workspace | null>(null);

  function open(workspace: Workspace): void {
    // Positions are counted after the filter, so a screen that can't be opened leaves no gap in
    // time. Tabs MY_STUDY, NOTES, NOTES and DIALECTICAL VIEW come down to two screens, opened at 0
    // and 350 ms if both are available; a third would follow at 700 ms. The timers aren't tied to
    // the panel, so the later screens still open when it has gone out of view.
    for (const [at, key] of screensOf(workspace).filter(canOpenScreen).entries()) {
      if (at === 0) openScreen(key);
      else setTimeout(() => openScreen(key), at * OPENING_GAP_MS);
    }
  }

  return (
    <section className={styles.panel} data-testid="mys-workspaces-panel">
      <div className={styles.intro}>
        <p>Save the tabs you have open now and come back to them later.</p>
        <Button
          variant="contained"
          data-testid="mys-workspace-save"
          onClick={() => setSaving(true)}
        >
          Save current workspace
        </Button>
      </div>
      {saved.length === 0 && (
        <p className="qm-notice" data-testid="mys-workspaces-empty">
          No saved workspaces yet.
        </p>
      )}
      {saved.map((workspace) => (
        <WorkspaceCard
          key={workspace.id}
          workspace={workspace}
          onOpen={() => open(workspace)}
          onDelete={() => setDeleted(workspace)}
        />
      ))}
      <SaveDialog open={isSaving} currentModule={currentModule} onClose={() => setSaving(false)} />
      <Dialog open={!!deleted} onClose={() => setDeleted(null)}>
        <DialogTitle>Delete this workspace?</DialogTitle>
        <DialogActions>
          <Button onClick={() => setDeleted(null)}>Cancel</Button>
          <Button
            color="error"
            variant="contained"
            data-testid="mys-workspace-delete-confirm"
            onClick={() => {
              // Deletes by id, so the other workspaces stay even if two share a name. The callback
              // keeps the workspace of this render, and clearing the state on the next line
              // doesn't affect it.
              if (deleted) withUndo('Workspace deleted', () => deleteWorkspace(deleted.id));
              setDeleted(null);
            }}
          >
            Delete
          </Button>
        </DialogActions>
      </Dialog>
    </section>
  );
}

interface CardProps {
  workspace: Workspace;
  onOpen(): void;
  onDelete(): void;
}

function WorkspaceCard({ workspace, onOpen, onDelete }: CardProps) {
  const { name, description, savedAt, savedAtReadable, openTabs } = workspace;
  // The store's normalizing checks only the id and the tabs, so a stored record may lack either
  // time. The readable text is preferred, then the ISO time in the present locale, then nothing.
  const when = savedAtReadable || (savedAt ? new Date(savedAt).toLocaleString() : '');
  // The chips show the tabs as they were saved, with repeats and this screen among them, though
  // opening the workspace leaves those out.
  return (
    <article className={`qm-row ${styles.card}`} data-testid="mys-workspace">
      <header>
        <h3>{name}</h3>
        <DeleteButton aria-label={`Delete workspace ${name}`} onClick={onDelete} />
      </header>
      <small>Saved {when}</small>
      {description && <p>{description}</p>}
      <div className={styles.tabs}>
        {openTabs.map((key, at) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a screen may be there twice, and none moves.
          <Chip key={at} size="small" label={screenName(key)} />
        ))}
      </div>
      <Button size="small" variant="outlined" data-testid="mys-workspace-restore" onClick={onOpen}>
        Open this workspace
      </Button>
    </article>
  );
}

interface SaveProps extends Pick<Props, 'currentModule'> {
  open: boolean;
  onClose(): void;
}

function SaveDialog({ open, currentModule, onClose }: SaveProps) {
  // All open tabs are saved, this screen included. It is left out only of the message below and,
  // by screensOf, when the workspace is opened.
  const openTabs = [...useOpenTabs()];
  // The draft is ended on saving only; "Cancel" closes the dialog without touching what was typed.
  const { fields, field, end } = useFormDraft('workspace', { name: '', description: '' });
  const others = openTabs.filter((key) => key !== 'MY_STUDY');

  function save(): void {
    // A missing or empty module is stored as null, the one form that Workspace has for none.
    saveWorkspace({ ...fields, openTabs, currentModule: currentModule || null });
    end();
    onClose();
  }

  return (
    <Dialog open={open} fullWidth maxWidth="xs" onClose={onClose}>
      <form
        onSubmit={(event) => {
          // Without this the browser would submit the form itself and load the page anew.
          event.preventDefault();
          // Checked here as well as on the button, so a name of nothing but spaces isn't saved
          // however the form is submitted.
          if (fields.name.trim()) save();
        }}
      >
        <DialogTitle>Save current workspace</DialogTitle>
        <DialogContent className={styles.fields}>
          <TextField
            autoFocus
            fullWidth
            margin="dense"
            label="Workspace name"
            placeholder="e.g., Baptism research"
            {...field('name')}
          />
          <TextField
            fullWidth
            multiline
            rows={2}
            margin="dense"
            label="Description (optional)"
            {...field('description')}
          />
          <Alert severity="info">
            {others.length > 0
              ? `This saves ${plural(others.length, 'open tab')}: ${others.map(screenName).join(', ')}.`
              : 'No other tabs are open.'}
          </Alert>
        </DialogContent>
        <DialogActions>
          <Button onClick={onClose}>Cancel</Button>
          <Button
            type="submit"
            variant="contained"
            disabled={!fields.name.trim()}
            data-testid="mys-workspace-save-confirm"
          >
            Save workspace
          </Button>
        </DialogActions>
      </form>
    </Dialog>
  );
}
