/*
 * Shows the row of actions above an open note: closing, stepping through the visited notes,
 * renaming, linked mentions, adding to a study sheet and saving. History comes from the notebook's
 * view, and the save status from the editor's state. Renaming and showing the mentions are left to
 * the parent, which is only told of the click. The note's text is not followed here but read at
 * the moment it is copied to a sheet.
 */
import { plural } from '@core/text/plural';
import RenameIcon from '@mui/icons-material/DriveFileRenameOutline';
import LinkIcon from '@mui/icons-material/Link';
import Button from '@mui/material/Button';
import IconButton from '@mui/material/IconButton';
import Tooltip from '@mui/material/Tooltip';
import { canOpenScreen } from '@/kit/openable';
import { isDirty } from '@/shared/editor/notes/editor';
import { noteTitleFromPath, toSyncPath } from '@/store/notes/noteNames';
import { notesFolderPath } from '@/store/notes/notesStore';
import { requestAddToSheet } from '@/store/study/sheetItems';
import { useSelected } from '@/utils/observable';
import { useNotebook } from '../model/notebook';
import styles from './NoteView.module.css';

/**
 * Longer notes are cut to this many characters in the sheet's copy; the note itself is not
 * touched.
 */
const LONGEST_SNAPSHOT = 20_000;

interface Props {
  path: string;
  /**
   * At 0 the button still works, and only its tooltip changes.
   */
  mentionCount: number;
  showsMentions: boolean;
  onToggleMentions(): void;
  onRename(): void;
}

export function NoteToolbar({
  path,
  mentionCount,
  showsMentions,
  onToggleMentions,
  onRename,
}: Props) {
  const { editor, view, step } = useNotebook();
  // The position is an index into the history. With three entries and position 1 both arrows work;
  // at position 2 there is no entry 3, so the forward arrow is disabled.
  const { history, historyPos } = useSelected(view, (it) => it);
  const status = useSelected(editor.state, (it) => it.status);
  // Save is enabled only while this is true. The status text takes precedence over "Unsaved
  // changes", which shows only when the status is empty.
  const dirty = useSelected(editor.state, isDirty);
  const mentions = plural(mentionCount, 'linked mention');

  return (
    <div className={styles.toolbar}>
      <Button size="small" onClick={editor.close}>
        Back to notes
      </Button>
      <Step
        label="◀"
        title={historyPos > 0 ? 'Go back (previous note)' : 'No previous note'}
        onClick={historyPos > 0 ? () => step(-1) : undefined}
      />
      <Step
        label="▶"
        title={history[historyPos + 1] ? 'Go forward (next note)' : 'No next note'}
        onClick={history[historyPos + 1] ? () => step(1) : undefined}
      />
      <Tooltip title="Rename this note">
        <IconButton size="small" onClick={onRename}>
          <RenameIcon fontSize="small" />
        </IconButton>
      </Tooltip>
      <Tooltip title={mentionCount ? mentions : 'No backlinks'} describeChild>
        <Button
          size="small"
          startIcon={<LinkIcon />}
          aria-pressed={showsMentions}
          sx={{ bgcolor: showsMentions ? 'var(--qm-lavender-dark)' : undefined }}
          onClick={onToggleMentions}
        >
          {mentions}
        </Button>
      </Tooltip>
      {canOpenScreen('STUDY SHEETS') && (
        <Tooltip
          title="Add this note to a study sheet (a copy of the text as it is now)"
          describeChild
        >
          <Button size="small" onClick={() => addToSheet(path, editor.state.get().text)}>
            + Sheet
          </Button>
        </Tooltip>
      )}
      <span role="status" className={styles.status} data-status={status.slice(0, 5)}>
        {status || (dirty && 'Unsaved changes')}
      </span>
      <Button size="small" variant="contained" disabled={!dirty} onClick={editor.save}>
        Save
      </Button>
    </div>
  );
}

/**
 * Leaving out onClick is what disables the button. A disabled button fires no pointer events, so
 * the span around it is what lets the tooltip still appear.
 */
function Step({ label, title, onClick }: { label: string; title: string; onClick?: () => void }) {
  return (
    <Tooltip title={title} describeChild>
      <span>
        <IconButton
          size="small"
          sx={{ fontSize: 'var(--qm-font-sm)' }}
          aria-label={title}
          disabled={!onClick}
          onClick={onClick}
        >
          {label}
        </IconButton>
      </span>
    </Tooltip>
  );
}

/**
 * Hands over a copy, so later edits to the note do not reach the snapshot. The nav part is what
 * leads back to the note, and it holds the path both as used here and relative to the notes
 * folder.
 */
function addToSheet(path: string, text: string): void {
  // An empty title would leave the sheet item without a name, hence the fallback.
  const title = noteTitleFromPath(path) || 'Note';
  requestAddToSheet({
    kind: 'note',
    noteKind: 'note',
    sourceId: `n:${path}`,
    title,
    snapshot: text.slice(0, LONGEST_SNAPSHOT),
    snapshotAt: new Date().toISOString(),
    nav: {
      module: 'NOTES',
      data: {
        openNotePath: path,
        noteTitle: title,
        relativePath: toSyncPath(path, notesFolderPath()),
      },
    },
  });
}
