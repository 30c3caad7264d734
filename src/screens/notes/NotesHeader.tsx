/*
 * Draws the bar above the notes: the way back, the open note's title and the buttons that ask for
 * a dialog. It keeps no state of its own. Path, unsaved edits and readiness come from the
 * notebook's editor and list, and a dialog is asked for by passing its name to onOpen. Back and
 * Sync go on only when saveFirst has resolved, while New note starts the save and opens its dialog
 * at once.
 */
import AddIcon from '@mui/icons-material/Add';
import BackIcon from '@mui/icons-material/ArrowBack';
import TrashIcon from '@mui/icons-material/DeleteOutlined';
import SearchIcon from '@mui/icons-material/Search';
import Button from '@mui/material/Button';
import IconButton from '@mui/material/IconButton';
import Tooltip from '@mui/material/Tooltip';
import { ScreenHead } from '@/kit/ScreenHead';
import { isDirty } from '@/shared/editor/notes/editor';
import { noteTitleFromPath } from '@/store/notes/noteNames';
import { isMobileNotes } from '@/store/notes/notesStore';
import { useSelected } from '@/utils/observable';
import type { OpenDialog } from './dialogs/NotesDialogs';
import { useNotebook } from './model/notebook';
import { PhoneButtons } from './phone/PhoneButtons';

/**
 * The header must be rendered inside NotebookContext, since the editor and list come from
 * useNotebook and not from props.
 */
export function NotesHeader({ onBack, onOpen }: { onBack(): void; onOpen: OpenDialog }) {
  const { editor, list, warn, create } = useNotebook();
  // Empty while no note is open: the title is then plain "Notes" and New note is the filled
  // button. With a note titled Love open and edited, the title reads "Notes / Love *".
  const path = useSelected(editor.state, (it) => it.path);
  const dirty = useSelected(editor.state, isDirty);
  // Holds back the action buttons until the list is ready. Back stands outside this condition, so
  // one can leave while the notes still load.
  const isReady = useSelected(list.state, (it) => it.isReady);

  return (
    <ScreenHead
      back={
        <IconButton size="small" aria-label="Back" onClick={() => editor.saveFirst().then(onBack)}>
          <BackIcon fontSize="small" />
        </IconButton>
      }
      title={
        <span data-testid="nt-title" data-no-autolink>
          Notes
          {path && ` / ${noteTitleFromPath(path)}`}
          {path && dirty && ' *'}
        </span>
      }
      tour="NOTES"
    >
      {isReady && (
        <>
          <Button
            size="small"
            // With a note open, that is Save.
            variant={path ? 'outlined' : 'contained'}
            startIcon={<AddIcon />}
            data-testid="nt-new"
            onClick={() => {
              // Of an earlier attempt.
              warn('');
              // Not awaited, so the title can be typed while the save still runs. Back and Sync
              // chain on the promise instead, as the screen or the dialog they lead to must find
              // the note saved.
              editor.saveFirst();
              onOpen({ name: 'new' });
            }}
          >
            New note
          </Button>
          <Button
            size="small"
            startIcon={<SearchIcon />}
            data-testid="nt-search"
            onClick={() => onOpen({ name: 'search' })}
          >
            Search
          </Button>
          <Button size="small" onClick={() => onOpen({ name: 'browse' })}>
            Browse
          </Button>
          <Button size="small" data-testid="nt-graph" onClick={() => onOpen({ name: 'graph' })}>
            Graph
          </Button>
          <Button
            size="small"
            onClick={() => editor.saveFirst().then(() => onOpen({ name: 'sync' }))}
          >
            Sync
          </Button>
          <Button size="small" data-testid="nt-help" onClick={() => onOpen({ name: 'help' })}>
            ? Help
          </Button>
          <PhoneButtons
            saveFirst={editor.saveFirst}
            onWarning={warn}
            onCreateNote={(subFolder, { title, body }) => create(title, subFolder, body)}
          />
          <Tooltip title="Trash" describeChild>
            <span>
              <IconButton
                size="small"
                aria-label="Trash"
                disabled={isMobileNotes()}
                onClick={() => onOpen({ name: 'trash' })}
              >
                <TrashIcon fontSize="small" />
              </IconButton>
            </span>
          </Tooltip>
        </>
      )}
    </ScreenHead>
  );
}
