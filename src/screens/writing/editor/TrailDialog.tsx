import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  TextField,
  Typography,
} from '@mui/material';
import type { Trail, WritingBlock } from '@/shared/documents/writing/document';
import { useEditor } from './EditorContext';

/** Where a block comes from, and why it reads as it does. */
export function TrailDialog({ block, onClose }: { block: WritingBlock; onClose(): void }) {
  const { id, trail } = block;
  const editor = useEditor();
  const created = trail?.created ? new Date(trail.created).toLocaleString() : 'unknown';
  const change = (changes: Partial<Trail>) =>
    editor.change(id, { trail: { ...trail, ...changes } }, `trail ${id}`);
  return (
    <Dialog open fullWidth maxWidth="sm" onClose={onClose}>
      <DialogTitle>Research trail</DialogTitle>
      <DialogContent sx={{ pt: 0 }} data-no-autolink>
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
