/*
 * Shows and edits the trail of one block, and goes on doing so when the block is deleted under it.
 * The block is read from the document on each draw, and the last one found is kept as a copy.
 * Changes go to the block while it exists; otherwise the copy is inserted again with the change in
 * it, and the next draw finds it there.
 */
import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  TextField,
  Typography,
} from '@mui/material';
import { useState } from 'react';
import { DeletedNotice } from '@/kit/DeletedNotice';
import type { Trail } from '@/shared/documents/writing/document';
import { findBlock, insertAfter } from './blocks';
import { useDoc, useEditor } from './EditorContext';

/** Where a block comes from, and why it reads as it does. */
export function TrailDialog({ id, onClose }: { id: string; onClose(): void }) {
  const editor = useEditor();
  const block = useDoc((doc) => findBlock(doc, id));
  const [last, setLast] = useState(block);
  // React allows setting state while drawing if a condition ends it: the next pass has block equal
  // to last. A missing block leaves the copy as it was.
  if (block && block !== last) setLast(block);
  // Reached when the id had no block at the opening and none has come since.
  if (!last) return null;
  const { trail } = last;
  const created = trail?.created ? new Date(trail.created).toLocaleString() : 'unknown';

  const change = (changes: Partial<Trail>) => {
    // Merged with the old trail, so writing the note keeps the sources and the time of creation.
    const written = { trail: { ...trail, ...changes } };
    if (block) editor.change(id, written, `trail ${id}`);
    else editor.session.edit((doc) => insertAfter(doc, null, { ...last, ...written }));
  };

  return (
    <Dialog open fullWidth maxWidth="sm" onClose={onClose}>
      <DialogTitle>Research trail</DialogTitle>
      <DialogContent sx={{ pt: 0 }} data-no-autolink>
        {!block && <DeletedNotice if="write on" />}
        <Typography variant="caption">created {created}</Typography>
        <TextField
          fullWidth
          multiline
          minRows={3}
          margin="normal"
          label="Sources consulted"
          helperText="One per line"
          value={trail?.sources?.join('\n') ?? ''}
          onChange={({ target }) => change({ sources: target.value.split('\n') })}
        />
        <TextField
          fullWidth
          multiline
          minRows={4}
          margin="normal"
          label="Reasoning, and what was rejected"
          helperText="Why this wording, what you considered and set aside"
          value={trail?.note ?? ''}
          onChange={({ target }) => change({ note: target.value })}
        />
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Done</Button>
      </DialogActions>
    </Dialog>
  );
}
