/*
 * Edits one of the user's own illustrations, or a new one, in a modal form. The stored record is
 * turned into plain strings for the fields, a draft holds what is typed, and saving turns the
 * draft's edit back into the stored shape. Saving and Cancel both end the draft before the parent
 * is told to close.
 */
import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  MenuItem,
  TextField,
} from '@mui/material';
import type { FormEvent } from 'react';
import { DeletedNotice } from '@/kit/DeletedNotice';
import { useFormDraft } from '@/kit/formDraft';
import { mapEdit } from '@/store/edits';
import { ownIllustrations } from '@/store/illustrations';
import { useStored } from '@/store/storedValue';
import { ILLUSTRATION_CATEGORIES } from './categories';
import styles from './IllustrationDialog.module.css';
import { type IllustrationTexts, saveIllustration } from './illustrations';

interface Props {
  /** None for a new one. */
  id?: string;
  onClose(): void;
}

/** As they are typed: the tags stand in one line. */
type Fields = Record<keyof IllustrationTexts, string>;

/**
 * What a new illustration starts with. The category is preset, so the check before saving needs to
 * look only at title and content.
 */
const FIRST_FIELDS: Fields = { title: '', category: 'story', content: '', source: '', tags: '' };

export function IllustrationDialog({ id, onClose }: Props) {
  // Without an id nothing matches, and the draft starts from FIRST_FIELDS. An id that is no longer
  // stored gives undefined as well.
  const illustration = useStored(ownIllustrations).find((other) => other.id === id);
  // The name keeps drafts of different illustrations apart, while new ones share the name
  // “illustration new”.
  const draft = useFormDraft(
    `illustration ${id ?? 'new'}`,
    illustration && toFields(illustration),
    FIRST_FIELDS,
  );
  const { fields, field } = draft;

  // For Cancel and after saving. The dialog's own onClose, as on Escape, goes straight to the
  // parent and does not end the draft.
  function close() {
    draft.end();
    onClose();
  }

  function save(event: FormEvent) {
    // Otherwise the browser would submit the form itself and load a page.
    event.preventDefault();
    // Must come before close, which ends the draft that the edit is read from.
    saveIllustration(mapEdit(draft.edit, toTexts), id);
    close();
  }

  // The dialog's paper is the form element, so the submit button in the actions belongs to it and
  // Enter in a one-line field saves too. While title or content is blank the button is disabled,
  // which also stops Enter.
  return (
    <Dialog
      open
      onClose={onClose}
      fullWidth
      maxWidth="sm"
      slotProps={{ paper: { component: 'form', onSubmit: save } as object }}
    >
      <DialogTitle>{id ? 'Edit Illustration' : 'Add New Illustration'}</DialogTitle>
      <DialogContent className={styles.fields}>
        {draft.isDeleted && <DeletedNotice />}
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
          type="submit"
          variant="contained"
          disabled={!fields.title.trim() || !fields.content.trim()}
        >
          {id ? 'Save Changes' : 'Add Illustration'}
        </Button>
      </DialogActions>
    </Dialog>
  );
}

function toFields({ title, category, content, source, tags }: IllustrationTexts): Fields {
  return { title, category, content, source, tags: tags.join(', ') };
}

function toTexts({ tags, ...texts }: Partial<Fields>): Partial<IllustrationTexts> {
  // An edit that leaves the tags alone must not carry an empty list, which would say they were all
  // removed. An emptied field is '' and does give [].
  if (tags === undefined) return texts;
  // The comma divides tags, so none can contain one. “faith, , trials,” splits into four parts, of
  // which the two empty ones are dropped below.
  const all = tags.split(',').map((tag) => tag.trim());
  return { ...texts, tags: all.filter(Boolean) };
}
