/*
 * A small button names the current search mode and opens a menu from which another can be chosen;
 * the mode itself belongs to the caller, who is told of a change through `onMode`.
 */
import Button from '@mui/material/Button';
import Menu from '@mui/material/Menu';
import MenuItem from '@mui/material/MenuItem';
import { useState } from 'react';

export type SearchMode = 'guided' | 'advanced';

interface Props {
  mode: SearchMode;
  onMode(mode: SearchMode): void;
}

const MODES: { id: SearchMode; label: string; note: string }[] = [
  { id: 'guided', label: 'Guided', note: 'step by step' },
  { id: 'advanced', label: 'Advanced', note: 'up to four words, every field' },
];

export function SearchModeMenu({ mode, onMode }: Props) {
  // The clicked button doubles as the open flag: the menu is open while an element is held here,
  // and setting null closes it.
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const label = MODES.find(({ id }) => id === mode)?.label;
  return (
    <>
      <Button
        size="small"
        data-testid="mode-menu"
        aria-label={`Search mode: ${label}`}
        aria-haspopup="menu"
        aria-expanded={!!anchor}
        onClick={({ currentTarget }) => setAnchor(currentTarget)}
      >
        {label} ▾
      </Button>
      <Menu open={!!anchor} anchorEl={anchor} onClose={() => setAnchor(null)}>
        {MODES.map((it) => (
          <MenuItem
            key={it.id}
            data-testid={`mode-${it.id}`}
            selected={it.id === mode}
            onClick={() => {
              setAnchor(null);
              // Picking the mode already in use just closes the menu, so `onMode` hears of real
              // changes only.
              if (it.id !== mode) onMode(it.id);
            }}
          >
            {it.label}: {it.note}
          </MenuItem>
        ))}
      </Menu>
    </>
  );
}
