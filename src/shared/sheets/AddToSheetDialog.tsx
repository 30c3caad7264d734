/*
 * Opens a dialog for each new request number, puts the item on the chosen sheet or a new one, and
 * leaves a notice of the result. `AddToSheetDialog` stays mounted between requests and holds the
 * number answered last and the latest outcome, while `SheetChoice` is mounted anew for each number
 * and so starts from the current sheets. A submit goes through `addToSheet`, which puts success
 * and failure alike into an `Outcome`.
 */
import type { NewSheetItem } from '@contract/studySheet';
import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  FormControlLabel,
  Radio,
  RadioGroup,
  TextField,
} from '@mui/material';
import { type SubmitEvent, useId, useState } from 'react';
import { Notice } from '@/kit/Notice';
import { openScreen } from '@/kit/openScreen';
import { addSheetItem } from '@/store/study/sheetChanges';
import { createSheet, lastSheetId, listSheets } from '@/store/study/sheets';
import { sheetItemLabel, sheetItemText } from '@/store/study/sheetText';
import { tryTo } from '@/utils/errorReports';
import styles from './AddToSheetDialog.module.css';

/**
 * Shares the radio group with the ids of the sheets, so no sheet may have it as its id.
 */
const NEW = 'new';

/** One press of "+ Sheet". */
export interface SheetRequest {
  item: NewSheetItem;
  /**
   * Has to differ from the number answered last, or no dialog appears. `answered` starts at 0, so
   * the first request needs another number.
   */
  number: number;
}

interface Outcome {
  text: string;
  /**
   * Set only when the item is on that sheet, newly or from before; the notice then offers to open
   * it.
   */
  sheetId?: string;
}

interface Props {
  request: SheetRequest;
}

/** Lets the user put an item from anywhere on a sheet, and tells what has become of it. */
export default function AddToSheetDialog({ request }: Props) {
  const [answered, setAnswered] = useState(0);
  const [outcome, setOutcome] = useState<Outcome | null>(null);
  const { text, sheetId } = outcome ?? {};
  const open = { label: 'Open', run: () => openScreen('STUDY SHEETS', { openSheetId: sheetId }) };

  return (
    <>
      {answered !== request.number && (
        <SheetChoice
          key={request.number}
          item={request.item}
          onAdded={setOutcome}
          onClose={() => setAnswered(request.number)}
        />
      )}
      {text && (
        <Notice
          key={answered}
          message={text}
          action={sheetId ? open : undefined}
          onClose={() => setOutcome(null)}
        />
      )}
    </>
  );
}

interface ChoiceProps {
  item: NewSheetItem;
  /**
   * Called on submit only; cancelling calls `onClose` alone and so leaves no new notice.
   */
  onAdded(outcome: Outcome): void;
  onClose(): void;
}

function SheetChoice({ item, onAdded, onClose }: ChoiceProps) {
  // Read once when mounted. A sheet deleted while the dialog is open stays in the list, and
  // `addToSheet` has to cope with it.
  const [sheets] = useState(listSheets);
  // The sheet used last, else the first in the list, else a new one. It stays fixed while `target`
  // changes, so the focus starts on the radio button that was chosen at the beginning.
  const [first] = useState(() => lastSheetId() ?? sheets[0]?.id ?? NEW);
  const [target, setTarget] = useState(first);
  const [title, setTitle] = useState('');
  const titleId = useId();
  const text = sheetItemText(item);

  function add(event: SubmitEvent): void {
    // Without this the browser would submit the form itself and load the page anew.
    event.preventDefault();
    // React puts both updates of the parent into one render, so the notice appears with this
    // request's number as its key.
    onAdded(addToSheet(target, title, item));
    onClose();
  }

  return (
    <Dialog open maxWidth="xs" fullWidth onClose={onClose} aria-labelledby={titleId}>
      <form className={styles.form} onSubmit={add}>
        <DialogTitle id={titleId}>Add to sheet</DialogTitle>
        <DialogContent>
          <div className={styles.preview}>
            <b>{sheetItemLabel(item)}</b>
            {text && <p>{text}</p>}
          </div>
          <RadioGroup
            aria-label="Study sheet"
            value={target}
            onChange={(event) => setTarget(event.target.value)}
          >
            {sheets.map((sheet) => (
              <FormControlLabel
                key={sheet.id}
                value={sheet.id}
                control={<Radio size="small" autoFocus={sheet.id === first} />}
                label={
                  <>
                    {sheet.title}
                    <small> · {sheet.items.length}</small>
                  </>
                }
              />
            ))}
            <FormControlLabel value={NEW} label="New sheet" control={<Radio size="small" />} />
          </RadioGroup>
          {target === NEW && (
            <TextField
              autoFocus
              fullWidth
              size="small"
              placeholder="Sheet title"
              value={title}
              onChange={(event) => setTitle(event.target.value)}
              slotProps={{ htmlInput: { 'aria-label': 'New sheet title' } }}
            />
          )}
        </DialogContent>
        <DialogActions>
          <Button onClick={onClose}>Cancel</Button>
          <Button type="submit" variant="contained" data-tour="add-to-sheet-confirm">
            Add
          </Button>
        </DialogActions>
      </form>
    </Dialog>
  );
}

function addToSheet(target: string, title: string, item: NewSheetItem): Outcome {
  // A refused write is thrown, and leaves no sheet.
  const sheetId = target === NEW ? tryTo('create the sheet', () => createSheet(title))?.id : target;
  // An empty title doesn't end here; it is left to `createSheet`.
  if (!sheetId) return { text: 'Could not create the sheet' };
  const { sheet, duplicate } = tryTo('add to the sheet', () => addSheetItem(sheetId, item)) ?? {};
  // Where an item ends up whose sheet was deleted while the dialog was open.
  if (!sheet) return { text: 'Could not add to the sheet' };
  // A duplicate keeps its `sheetId` too, so the user can open the sheet that has the item already.
  return { text: `${duplicate ? 'Already on' : 'Added to'} “${sheet.title}”`, sheetId };
}
