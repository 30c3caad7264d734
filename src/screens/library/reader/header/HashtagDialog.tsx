/*
 * Asks for a hashtag and for whether it belongs to the current section or to the whole book. The
 * text and the scope stay in local state until the form is submitted or Add is clicked; both go
 * through the same handler, which passes them to addSectionTag with the reader and then closes the
 * dialog.
 */
import {
  Button,
  Chip,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  TextField,
} from '@mui/material';
import { type FormEvent, useState } from 'react';
import { useReader } from '../context';
import { addSectionTag } from '../paragraphs/annotations';
import styles from './HashtagDialog.module.css';

/**
 * Kept as literals so that a scope can go straight into setChosen.
 */
const SCOPES = [
  { scope: 'chapter', label: 'This section' },
  { scope: 'book', label: 'Whole book' },
] as const;

export function HashtagDialog({ onClose }: { onClose(): void }) {
  const reader = useReader();
  const [chosen, setChosen] = useState<'chapter' | 'book'>('chapter');
  const [text, setText] = useState('');

  function add(event: FormEvent) {
    // Without this, pressing Enter in the field would make the browser submit the form and reload
    // the page.
    event.preventDefault();
    // Enter works even while the Add button is disabled, so a blank text can arrive here; it only
    // closes the dialog.
    if (text.trim()) addSectionTag(reader, text.trim(), chosen);
    onClose();
  }

  return (
    <Dialog open maxWidth="xs" fullWidth onClose={onClose}>
      <DialogTitle>Add a hashtag</DialogTitle>
      <DialogContent>
        <div className={styles.scopes}>
          {SCOPES.map(({ scope, label }) => (
            <Chip
              key={scope}
              label={label}
              aria-pressed={scope === chosen}
              onClick={() => setChosen(scope)}
            />
          ))}
        </div>
        <form onSubmit={add}>
          <TextField
            autoFocus
            fullWidth
            size="small"
            placeholder="tag"
            slotProps={{ htmlInput: { 'aria-label': 'Hashtag' } }}
            value={text}
            onChange={(event) => setText(event.target.value)}
          />
        </form>
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Cancel</Button>
        <Button variant="contained" disabled={!text.trim()} onClick={add}>
          Add
        </Button>
      </DialogActions>
    </Dialog>
  );
}
