/*
 * A search form that keeps no text itself: the caller holds it and hears of each change, while
 * Enter or the button calls `onSearch`.
 */
import { Button, TextField } from '@mui/material';

interface Props {
  placeholder: string;
  text: string;
  onChange(text: string): void;
  onSearch(): void;
}

export function SearchField({ placeholder, text, onChange, onSearch }: Props) {
  return (
    <form
      style={{ display: 'flex', gap: 8 }}
      onSubmit={(event) => {
        // Without this the browser would submit the form itself and load the page anew.
        event.preventDefault();
        onSearch();
      }}
    >
      <TextField
        fullWidth
        size="small"
        type="search"
        placeholder={placeholder}
        value={text}
        slotProps={{ htmlInput: { 'aria-label': placeholder } }}
        onChange={(event) => onChange(event.target.value)}
      />
      <Button type="submit" variant="contained">
        Search
      </Button>
    </form>
  );
}
