import ClearIcon from '@mui/icons-material/Close';
import { IconButton } from '@mui/material';
import type { MouseEvent } from 'react';

interface Props {
  label?: string;
  onClear(): void;
}

/** Empties the search field that it stands in, for the next words to be typed there. */
export function ClearFieldButton({ label = 'Clear', onClear }: Props) {
  function clear({ currentTarget }: MouseEvent): void {
    // Before it goes itself, and the focus with it.
    currentTarget.closest('.MuiInputBase-root')?.querySelector('input')?.focus();
    onClear();
  }
  return (
    <IconButton size="small" aria-label={label} onClick={clear}>
      <ClearIcon fontSize="small" />
    </IconButton>
  );
}
