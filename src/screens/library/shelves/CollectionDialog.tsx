import {
  Box,
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  FormLabel,
  TextField,
  ToggleButton,
} from '@mui/material';
import { type FormEvent, useState } from 'react';
import { Emoji } from '@/kit/Emoji';
import type { CollectionDraft } from './collections';

const ICONS = '📚 📖 📜 ⛪ 🎤 🛡️ 👤 🎵 📂 ✝️ 🕊️ 📝 🔬 ⚖️ 🏛️'.split(' ');

const iconGrid = {
  display: 'grid',
  gridTemplateColumns: 'repeat(5, 1fr)',
  gap: 0.75,
  m: '0 0 24px',
  p: 0,
  border: 0,
  '& button': {
    p: 0.5,
    border: '2px solid transparent',
    color: 'text.primary',
    fontSize: '1.375rem',
  },
  '& button.Mui-selected, & button.Mui-selected:hover': {
    borderColor: 'primary.main',
    bgcolor: 'action.hover',
    color: 'primary.main',
  },
};

interface Props {
  initial: CollectionDraft;
  onSave(draft: CollectionDraft): void;
  onClose(): void;
}

export function CollectionDialog({ initial, onSave, onClose }: Props) {
  const [draft, setDraft] = useState(initial);

  function save(event: FormEvent) {
    event.preventDefault();
    if (!draft.name.trim()) return;
    onSave(draft);
    onClose();
  }

  return (
    <Dialog open fullWidth maxWidth="xs" onClose={onClose}>
      <form onSubmit={save}>
        <DialogTitle>{draft.id ? 'Edit Collection' : 'New Collection'}</DialogTitle>
        <DialogContent sx={{ pt: 0 }}>
          <Box component="fieldset" sx={iconGrid}>
            <FormLabel component="legend" sx={{ mb: 1, fontSize: 'var(--qm-font-sm)' }}>
              Icon
            </FormLabel>
            {ICONS.map((icon) => (
              <ToggleButton
                key={icon}
                value={icon}
                selected={icon === draft.icon}
                onClick={() => setDraft({ ...draft, icon })}
              >
                <Emoji>{icon}</Emoji>
              </ToggleButton>
            ))}
          </Box>
          <TextField
            autoFocus
            fullWidth
            size="small"
            label="Name"
            placeholder="e.g. Sermon Prep, Romans Study"
            value={draft.name}
            onChange={(event) => setDraft({ ...draft, name: event.target.value })}
          />
        </DialogContent>
        <DialogActions sx={{ px: 3, pb: 2 }}>
          <Button onClick={onClose}>Cancel</Button>
          <Button type="submit" variant="contained">
            {draft.id ? 'Save' : 'Create'}
          </Button>
        </DialogActions>
      </form>
    </Dialog>
  );
}
