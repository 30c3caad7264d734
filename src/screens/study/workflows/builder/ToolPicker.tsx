/*
 * Lets the user search for a module in a dialog and choose it with one click. The typed text
 * narrows the list, what cannot be opened here is filtered out, and the rest is shown by group.
 * The choice goes to `onPick`, and the caller decides what it changes.
 */
import { groupBy } from '@core/groupBy';
import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  List,
  ListItemButton,
  ListItemText,
  ListSubheader,
  TextField,
} from '@mui/material';
import { useState } from 'react';
import { canOpenScreen } from '@/kit/openable';
import { phoneUnavailable, searchStudyTools } from '../tools';

interface Props {
  /**
   * Without it no option is marked and the "Remove tool" button is not shown.
   */
  current?: string;
  /** Null takes the tool away. */
  onPick(module: string | null): void;
  /**
   * Called for Cancel and when the dialog is dismissed, but not after a pick: `onPick` has to
   * close the dialog itself.
   */
  onClose(): void;
}

export function ToolPicker({ current, onPick, onClose }: Props) {
  // Lives as long as the dialog is mounted. A caller that mounts it just while picking gets an
  // empty search each time.
  const [typed, setTyped] = useState('');
  // Filtering comes before grouping, so a group whose tools are all left out gets no heading, and
  // the "No module matches" text also appears when the search found nothing but tools that cannot
  // be opened.
  const tools = searchStudyTools(typed).filter(
    ({ key }) => canOpenScreen(key) && !phoneUnavailable(key),
  );
  return (
    <Dialog open fullWidth maxWidth="sm" data-testid="wfb-tool-picker" onClose={onClose}>
      <DialogTitle>Choose a tool for this step</DialogTitle>
      <TextField
        autoFocus
        sx={{ mx: 3, mb: 1 }}
        size="small"
        placeholder="Search modules and tools"
        value={typed}
        onChange={({ target }) => setTyped(target.value)}
        slotProps={{
          htmlInput: {
            'aria-label': 'Search modules and tools',
            'data-testid': 'wfb-tool-search',
          },
        }}
      />
      <DialogContent>
        {tools.length === 0 && <p>{`No module matches “${typed}”.`}</p>}
        {[...groupBy(tools, ({ group }) => group)].map(([group, ofGroup]) => (
          <List
            key={group}
            component="div"
            dense
            subheader={
              <ListSubheader component="div" disableSticky>
                {group.toUpperCase()}
              </ListSubheader>
            }
          >
            {ofGroup.map(({ key, label, hint }) => (
              <ListItemButton
                key={key}
                selected={key === current}
                aria-current={key === current}
                data-testid="wfb-tool-option"
                data-module={key}
                onClick={() => onPick(key)}
              >
                <ListItemText primary={label} secondary={hint} />
              </ListItemButton>
            ))}
          </List>
        ))}
      </DialogContent>
      <DialogActions>
        {current && (
          <Button data-testid="wfb-tool-none" onClick={() => onPick(null)}>
            Remove tool
          </Button>
        )}
        <Button onClick={onClose}>Cancel</Button>
      </DialogActions>
    </Dialog>
  );
}
