import Button from '@mui/material/Button';
import Dialog from '@mui/material/Dialog';
import DialogActions from '@mui/material/DialogActions';
import DialogContent from '@mui/material/DialogContent';
import DialogContentText from '@mui/material/DialogContentText';
import DialogTitle from '@mui/material/DialogTitle';
import TextField from '@mui/material/TextField';
import { useFormDraft } from '@/kit/formDraft';
import {
  type BibliographyEntry,
  type BibliographyField,
  bibliographyFieldLabels,
  setBibliographyOverride,
} from './entries';
import { bibliographyEntryFields } from './format';

const FIELDS = Object.keys(bibliographyFieldLabels) as BibliographyField[];

interface Props {
  entry: BibliographyEntry;
  onClose(): void;
}

export function BibliographyFieldDialog({ entry, onClose }: Props) {
  const effective = bibliographyEntryFields(entry);
  const ofCatalog = bibliographyEntryFields({ ...entry, overrides: {} });
  const [typed, setTyped, endDraft] = useFormDraft(`bibliography ${entry.id}`, effective);

  function close(): void {
    endDraft();
    onClose();
  }

  function save(): void {
    for (const field of FIELDS) {
      const text = String(typed[field]).trim();
      if (text === String(effective[field])) continue;
      setBibliographyOverride(entry.id, field, text === String(ofCatalog[field]) ? '' : text);
    }
    close();
  }

  function reset(): void {
    for (const field of FIELDS) setBibliographyOverride(entry.id, field, '');
    close();
  }

  return (
    <Dialog open onClose={onClose} fullWidth maxWidth="xs" data-testid="cm-edit">
      <DialogTitle>Correct a field</DialogTitle>
      <DialogContent>
        <DialogContentText variant="body2" gutterBottom>
          The catalog gave these. Change one only if the catalog is wrong; the catalog itself is not
          changed.
        </DialogContentText>
        {FIELDS.map((field) => (
          <TextField
            key={field}
            fullWidth
            size="small"
            margin="dense"
            label={bibliographyFieldLabels[field]}
            value={typed[field]}
            helperText={
              entry.overrides?.[field] !== undefined &&
              `Corrected. Catalog: ${ofCatalog[field] || 'none'}`
            }
            slotProps={{ htmlInput: { 'data-testid': `cm-edit-${field}` } }}
            onChange={({ target }) => setTyped({ ...typed, [field]: target.value })}
          />
        ))}
      </DialogContent>
      <DialogActions>
        <Button sx={{ mr: 'auto' }} data-testid="cm-edit-reset" onClick={reset}>
          Use the catalog's
        </Button>
        <Button onClick={close}>Cancel</Button>
        <Button variant="contained" data-testid="cm-edit-save" onClick={save}>
          Save
        </Button>
      </DialogActions>
    </Dialog>
  );
}
