import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  MenuItem,
  TextField,
} from '@mui/material';
import { useFormDraft } from '@/kit/formDraft';
import { ILLUSTRATION_CATEGORIES } from './categories';
import styles from './IllustrationDialog.module.css';
import { type Illustration, saveIllustration } from './illustrations';

interface Props {
  /** None for a new one. */
  illustration?: Illustration;
  onClose(): void;
}

export function IllustrationDialog({ illustration, onClose }: Props) {
  const [fields, setFields, endDraft] = useFormDraft(`illustration ${illustration?.id ?? 'new'}`, {
    title: illustration?.title ?? '',
    category: illustration?.category ?? 'story',
    content: illustration?.content ?? '',
    source: illustration?.source ?? '',
    tags: illustration?.tags.join(', ') ?? '',
  });
  const field = (name: keyof typeof fields) => ({
    value: fields[name],
    onChange: ({ target }: { target: { value: string } }) =>
      setFields({ ...fields, [name]: target.value }),
  });

  function close() {
    endDraft();
    onClose();
  }

  function save() {
    const tags = fields.tags.split(',').map((tag) => tag.trim());
    saveIllustration({ ...fields, tags: tags.filter(Boolean) }, illustration?.id);
    close();
  }

  return (
    <Dialog open onClose={onClose} fullWidth maxWidth="sm">
      <DialogTitle>{illustration ? 'Edit Illustration' : 'Add New Illustration'}</DialogTitle>
      <DialogContent className={styles.fields}>
        <TextField autoFocus label="Title" {...field('title')} />
        <TextField select label="Category" {...field('category')}>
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
          {...field('content')}
        />
        <TextField
          label="Source (optional)"
          placeholder="e.g., Personal experience, Book title, etc."
          {...field('source')}
        />
        <TextField
          label="Tags (comma separated)"
          placeholder="e.g., faith, perseverance, trials"
          {...field('tags')}
        />
      </DialogContent>
      <DialogActions>
        <Button onClick={close}>Cancel</Button>
        <Button
          variant="contained"
          disabled={!fields.title.trim() || !fields.content.trim()}
          onClick={save}
        >
          {illustration ? 'Save Changes' : 'Add Illustration'}
        </Button>
      </DialogActions>
    </Dialog>
  );
}
