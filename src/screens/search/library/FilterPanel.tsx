/*
 * Draws the fold-out filters for category and author. It keeps no state: a choice goes to the
 * parent as a new Filters object, and the shown values come back through the props.
 */
import { Button, Collapse, MenuItem, TextField } from '@mui/material';
import styles from '../LibrarySearchScreen.module.css';
import type { Figures } from './useFigures';
import type { Filters } from './useLibrarySearch';

interface Props {
  open: boolean;
  filters: Filters;
  figures: Figures;
  onChange(filters: Filters): void;
  onClear(): void;
}

/** What is chosen here holds from the next search on. */
export function FilterPanel({ open, filters, figures, onChange, onClear }: Props) {
  // A filter that is off is null in Filters but an empty string in the select, so the value is
  // converted both ways. The label is kept shrunk because "All" is shown for the empty value and
  // would otherwise lie under it.
  const selector = (label: string, field: keyof Filters, choices: readonly string[]) => (
    <TextField
      select
      size="small"
      label={label}
      value={filters[field] ?? ''}
      onChange={({ target }) => onChange({ ...filters, [field]: target.value || null })}
      slotProps={{ select: { displayEmpty: true }, inputLabel: { shrink: true } }}
    >
      <MenuItem value="">All</MenuItem>
      {choices.map((choice) => (
        <MenuItem key={choice} value={choice}>
          {choice}
        </MenuItem>
      ))}
    </TextField>
  );

  return (
    <Collapse in={open} unmountOnExit>
      <div className={styles.filters}>
        {selector('Category', 'category', figures.categories)}
        {selector('Author', 'author', figures.authors)}
        <Button onClick={onClear}>Clear Filters</Button>
      </div>
    </Collapse>
  );
}
