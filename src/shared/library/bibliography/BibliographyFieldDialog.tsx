/*
 * Lets the user correct the fields of one bibliography entry, and stores just what differs from
 * the catalog. The texts typed live in a form draft, which is compared with the entry as it is
 * now, since it may change or be removed while the dialog is open. Saving turns the draft into
 * corrections, where an empty text means that there is none, and hands them to
 * correctBibliographyEntry.
 */
import Button from '@mui/material/Button';
import Dialog from '@mui/material/Dialog';
import DialogActions from '@mui/material/DialogActions';
import DialogContent from '@mui/material/DialogContent';
import DialogContentText from '@mui/material/DialogContentText';
import DialogTitle from '@mui/material/DialogTitle';
import TextField from '@mui/material/TextField';
import { DeletedNotice } from '@/kit/DeletedNotice';
import { useFormDraft } from '@/kit/formDraft';
import { mapEdit } from '@/store/edits';
import {
  type BibliographyEntry,
  type BibliographyField,
  type BibliographyTexts,
  bibliographyFieldLabels,
  correctBibliographyEntry,
} from './entries';
import { bibliographyEntryFields } from './format';

const FIELDS = Object.keys(bibliographyFieldLabels) as BibliographyField[];

interface Props {
  /** As it was when the dialog opened. */
  opened: BibliographyEntry;
  /** As it is now, unless it was removed. */
  entry?: BibliographyEntry;
  onClose(): void;
}

export function BibliographyFieldDialog({ opened, entry, onClose }: Props) {
  // Without its overrides, the entry reads as the catalog gave it. This is the measure for what
  // counts as a correction.
  const ofCatalog = textsOf({ ...opened, overrides: {} });
  // Undefined once the entry has been removed; the draft then still has the texts from the opening
  // to go by.
  const record = entry && textsOf(entry);
  const draft = useFormDraft(`bibliography ${opened.id}`, record, textsOf(opened));

  // The buttons all end the draft through here. Escape or a click beside the dialog calls onClose
  // directly and does not end it.
  function close(): void {
    draft.end();
    onClose();
  }

  /** What reads as in the catalog is no correction. */
  const toCorrections = (texts: Partial<BibliographyTexts>) =>
    mapTexts(texts, (text, field) => (text.trim() === ofCatalog[field] ? '' : text.trim()));

  // With 1890 in the catalog, typing 1901 saves '1901', and typing 1890 again saves an empty text,
  // which takes the correction back.
  function save(): void {
    correctBibliographyEntry(opened, mapEdit(draft.edit, toCorrections));
    close();
  }

  function reset(): void {
    // This holds the corrections as they stand, with an empty text where a field reads as in the
    // catalog. Paired with an empty typed text for each field, it takes back the corrections that
    // exist.
    const read = toCorrections(textsOf(entry ?? opened));
    correctBibliographyEntry(opened, { typed: mapTexts(read, () => ''), read });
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
        {draft.isDeleted && <DeletedNotice />}
        {FIELDS.map((field) => (
          <TextField
            key={field}
            fullWidth
            size="small"
            margin="dense"
            label={bibliographyFieldLabels[field]}
            helperText={
              entry?.overrides[field] !== undefined &&
              `Corrected. Catalog: ${ofCatalog[field] || 'none'}`
            }
            slotProps={{ htmlInput: { 'data-testid': `cm-edit-${field}` } }}
            {...draft.field(field)}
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

/**
 * Turns numbers into texts, so that a year of 1890 can be compared with what a text field holds.
 */
function textsOf(entry: BibliographyEntry): BibliographyTexts {
  return mapTexts(bibliographyEntryFields(entry), String) as BibliographyTexts;
}

function mapTexts<Text>(
  texts: Partial<Record<BibliographyField, Text>>,
  change: (text: Text, field: BibliographyField) => string,
): Partial<BibliographyTexts> {
  // Object.entries gives its keys as plain strings, so the field type has to be restated.
  const all = Object.entries(texts) as [BibliographyField, Text][];
  return Object.fromEntries(all.map(([field, text]) => [field, change(text, field)]));
}
