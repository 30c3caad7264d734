import MoreIcon from '@mui/icons-material/MoreVert';
import { IconButton, Menu, MenuItem } from '@mui/material';
import { useState } from 'react';
import { copyStep, removeStep, shiftStep } from './builderState';
import type { Placed, Update } from './moving';

interface Props extends Pick<Placed, 'place'> {
  isFirst: boolean;
  isLast: boolean;
  update: Update;
}

/** The "Step actions" button with its menu. */
export function StepMenu({ place, isFirst, isLast, update }: Props) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const item = (label: string, testId: string, act: Parameters<Update>[0], disabled = false) => (
    <MenuItem
      disabled={disabled}
      data-testid={testId}
      onClick={() => {
        setAnchor(null);
        update(act);
      }}
    >
      {label}
    </MenuItem>
  );
  return (
    <>
      <IconButton
        size="small"
        aria-label="Step actions"
        aria-haspopup="menu"
        data-testid="wfb-step-more"
        onClick={(event) => setAnchor(event.currentTarget)}
      >
        <MoreIcon />
      </IconButton>
      {anchor && (
        <Menu open anchorEl={anchor} data-testid="wfb-step-menu" onClose={() => setAnchor(null)}>
          {item('Move up', 'wfb-menu-up', (state) => shiftStep(state, place, -1), isFirst)}
          {item('Move down', 'wfb-menu-down', (state) => shiftStep(state, place, 1), isLast)}
          {item('Duplicate step', 'wfb-menu-dup', (state) => copyStep(state, place))}
          {item('Delete step', 'wfb-menu-delete', (state) => removeStep(state, place))}
        </Menu>
      )}
    </>
  );
}
