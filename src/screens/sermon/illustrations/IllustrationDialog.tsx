import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  MenuItem,
  TextField,
} from '@mui/material';
import { useState } from 'react';
import { ILLUSTRATION_CATEGORIES } from './categories';
import styles from './IllustrationDialog.module.css';
import { type Illustration, saveIllustration } from './illustrations';

interface Props {
  /** None for a new one. */
  illustration?: Illustration;
  onClose(): void;
}

export function IllustrationDialog({ illustration, onClose }: Props) {
  const [title, setTitle] = useState(illustration?.title ?? '');
  const [category, setCategory] = useState(illustration?.category ?? 'story');
  const [content, setContent] = useState(illustration?.content ?? '');
  const [source, setSource] = useState(illustration?.source ?? '');
  const [tags, setTags] = useState(illustration?.tags.join(', ') ?? '');

  function save() {
    const tagList = tags.split(',').map((tag) => tag.trim());
    const texts = { title, content, category, source, tags: tagList.filter(Boolean) };
    saveIllustration(texts, illustration?.id);
    onClose();
  }

  return (
    <Dialog open onClose={onClose} fullWidth maxWidth="sm">
      <DialogTitle>{illustration ? 'Edit Illustration' : 'Add New Illustration'}</DialogTitle>
      <DialogContent className={styles.fields}>
        <TextField
          autoFocus
          label="Title"
          value={title}
          onChange={({ target }) => setTitle(target.value)}
        />
        <TextField
          select
          label="Category"
          value={category}
          onChange={({ target }) => setCategory(target.value)}
        >
          {ILLUSTRATION_CATEGORIES.map(({ id, label, icon: Icon, color }) => (
            <MenuItem key={id} value={id}>
              <Icon fontSize="small" className={styles.icon} style={{ color }} />
              {label}
            </MenuItem>
          ))}
        </TextField>
        <TextField
          multiline
          rows={6}
          label="Content"
          placeholder="Write or paste your illustration here..."
          value={content}
          onChange={({ target }) => setContent(target.value)}
        />
        <TextField
          label="Source (optional)"
          placeholder="e.g., Personal experience, Book title, etc."
          value={source}
          onChange={({ target }) => setSource(target.value)}
        />
        <TextField
          label="Tags (comma separated)"
          placeholder="e.g., faith, perseverance, trials"
          value={tags}
          onChange={({ target }) => setTags(target.value)}
        />
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Cancel</Button>
        <Button variant="contained" disabled={!title.trim() || !content.trim()} onClick={save}>
          {illustration ? 'Save Changes' : 'Add Illustration'}
        </Button>
      </DialogActions>
    </Dialog>
  );
}
