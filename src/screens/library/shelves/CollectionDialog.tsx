/*
 * Edits the name and icon of a collection, or of a new one if there is no id. The fields live in a
 * form draft, which starts from the stored record or from the defaults and is ended by Cancel or
 * by a save. Saving goes through collections.save, whose returned id is passed on to onSave, so
 * that the caller can find a collection that had no id before.
 */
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
import type { FormEvent } from 'react';
import { closeThen } from '@/kit/closeThen';
import { DeletedNotice } from '@/kit/DeletedNotice';
import { Emoji } from '@/kit/Emoji';
import { useFormDraft } from '@/kit/formDraft';
import { NEEDED_TEXT } from '@/kit/neededText';
import type { Collections } from './useCollections';

/**
 * Split at the spaces and not by character, since several of these emoji consist of more than one
 * code point. The 15 icons fill three rows of five.
 */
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

const NEW_COLLECTION = { name: '', icon: '📂' };

interface Props {
  collections: Collections;
  /** None for a new one. */
  id?: string;
  onClose(): void;
  onSave(id: string): void;
}

export function CollectionDialog({ collections, id, onClose, onSave }: Props) {
  // Undefined for a new collection, and also if the one with this id is no longer in the list.
  const collection = collections.list.find((other) => other.id === id);
  // Narrowed to the two fields that the form edits, so that other values of the collection, such
  // as its count, stay out of the draft.
  const record = collection && { name: collection.name, icon: collection.icon };
  // The key contains the id, so each collection has a draft of its own and new ones share
  // "collection new".
  const draft = useFormDraft(`collection ${id ?? 'new'}`, record, NEW_COLLECTION);

  // For Cancel and for a finished save. Escape or a click outside calls the onClose prop alone and
  // does not end the draft.
  function close() {
    draft.end();
    onClose();
  }

  function save(event: FormEvent) {
    // Without this the browser would submit the form itself and load the page again.
    event.preventDefault();
    // Has to come before close, which ends the draft that is being read here. For a new
    // collection, the returned id is the first that is known of it.
    const savedId = collections.save(draft.edit, id);
    closeThen(close, () => onSave(savedId));
  }

  return (
    <Dialog open fullWidth maxWidth="xs" onClose={onClose}>
      <form onSubmit={save}>
        <DialogTitle>{id ? 'Edit Collection' : 'New Collection'}</DialogTitle>
        <DialogContent sx={{ pt: 0 }}>
          {draft.isDeleted && <DeletedNotice />}
          <Box component="fieldset" sx={iconGrid}>
            <FormLabel component="legend" sx={{ mb: 1, fontSize: 'var(--qm-font-sm)' }}>
              Icon
            </FormLabel>
            {ICONS.map((icon) => (
              <ToggleButton
                key={icon}
                value={icon}
                selected={icon === draft.fields.icon}
                onClick={() => draft.type({ icon })}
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
            {...NEEDED_TEXT}
            {...draft.field('name')}
          />
        </DialogContent>
        <DialogActions sx={{ px: 3, pb: 2 }}>
          <Button onClick={close}>Cancel</Button>
          <Button type="submit" variant="contained">
            {id ? 'Save' : 'Create'}
          </Button>
        </DialogActions>
      </form>
    </Dialog>
  );
}
