/*
 * Lists the study sheets, with a form to create one and a dialog to confirm a deletion. The sheets
 * come from the store through `useSheets`, so creating and deleting only call the store and the
 * list follows. A new sheet is opened straight away through `onOpen`. An offer of the tour stands
 * above the list until it is answered, and is recorded as made as soon as it has been shown.
 */
import type { StudySheet } from '@contract/studySheet';
import { plural } from '@core/text/plural';
import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogContentText,
  DialogTitle,
  TextField,
} from '@mui/material';
import { type FormEvent, useEffect, useId, useState } from 'react';
import { DeleteButton } from '@/kit/DeleteButton';
import { ScreenHead } from '@/kit/ScreenHead';
import { HowToLink } from '@/kit/tours/HowToGuide';
import { startTour, studyTourRecord } from '@/kit/tours/startTour';
import { withUndo } from '@/kit/withUndo';
import { useSheets } from '@/shared/sheets/useSheets';
import { isAccountLocal } from '@/store/account/localAccount';
import { createSheet, deleteSheet, listSheets } from '@/store/study/sheets';
import { tryTo } from '@/utils/errorReports';
import styles from './SheetList.module.css';

interface Props {
  onOpen(id: string): void;
  onOpenExample(): void;
  onOpenGuide(): void;
}

export function SheetList({ onOpen, onOpenExample, onOpenGuide }: Props) {
  const sheets = useSheets(listSheets);
  const [title, setTitle] = useState('');
  // The sheet whose deletion is being confirmed; null keeps the dialog away. It is the sheet
  // itself, not its id, so the dialog can still name it if the list changes meanwhile.
  const [toDelete, setToDelete] = useState<StudySheet | null>(null);

  function create(event: FormEvent): void {
    // Else the browser would submit the form and load the page anew.
    event.preventDefault();
    const sheet = tryTo('create the sheet', () => createSheet(title));
    // If creating fails and no sheet comes back, the user stays on the list with the typed title
    // still in the field.
    if (sheet) onOpen(sheet.id);
  }

  return (
    <div className="qm-page">
      <ScreenHead
        title="Study Sheets"
        note="Verses, library paragraphs, people and notes, in your order, with links between them"
      >
        <HowToLink onClick={onOpenGuide} />
      </ScreenHead>
      <div className={styles.body}>
        <form className={styles.create} onSubmit={create}>
          <TextField
            size="small"
            placeholder="New sheet title"
            value={title}
            onChange={(event) => setTitle(event.target.value)}
            slotProps={{ htmlInput: { 'aria-label': 'New sheet title' } }}
          />
          <Button type="submit" variant="contained">
            New sheet
          </Button>
        </form>
        <TourOffer />
        {sheets.length === 0 ? (
          <div className="qm-notice" data-testid="sheets-empty">
            <h2>No study sheets yet</h2>
            <p>
              A study sheet holds what you find on one topic: verses, library paragraphs, people and
              notes.
            </p>
            <p>
              Add them with “+ sheet” as you read. Put them in order, add your own commentary, and
              link one to another.
            </p>
            <p>
              When you’re ready, insert them into Start Writing, Sermon Creator or Curriculum
              Studio.
            </p>
            <Button variant="outlined" onClick={onOpenExample}>
              Open an example
            </Button>
          </div>
        ) : (
          <ul className={styles.list}>
            {sheets.map((sheet) => (
              <li key={sheet.id} className="qm-row">
                <button
                  type="button"
                  title={`Open ${sheet.title}`}
                  aria-description={summaryOf(sheet)}
                  onClick={() => onOpen(sheet.id)}
                >
                  <b aria-hidden="true">{sheet.title}</b>
                  <small aria-hidden="true">{summaryOf(sheet)}</small>
                </button>
                <DeleteButton
                  aria-label={`Delete ${sheet.title}`}
                  onClick={() => setToDelete(sheet)}
                />
              </li>
            ))}
          </ul>
        )}
      </div>
      {toDelete && (
        <DeleteDialog
          sheet={toDelete}
          onDelete={() => withUndo('Sheet deleted', () => deleteSheet(toDelete.id))}
          onClose={() => setToDelete(null)}
        />
      )}
    </div>
  );
}

/** Made once, to whoever has not met the tour. */
function TourOffer() {
  // Read once, when the component is first drawn. The effect below sets `offered` in the record,
  // but this state does not follow it, so the offer stays up until a button is pressed or the
  // screen is left.
  const [isShown, setShown] = useState(() => {
    const { done, offered } = studyTourRecord.get();
    return !done && !offered;
  });
  // Records the offer after it has been drawn, not when it is answered, so leaving the screen
  // without a choice counts too. The update spreads the old record to keep its other fields,
  // `done` among them.
  useEffect(() => {
    if (isShown) studyTourRecord.update((record) => ({ ...record, offered: true }));
  }, [isShown]);
  if (!isShown) return null;

  // Puts the offer away before the tour starts, so the tour does not run with it still open.
  function take(): void {
    setShown(false);
    startTour();
  }

  return (
    <div className={styles.offer} data-testid="tour-offer">
      <p>
        New here? A short tour walks through the whole study process, from the library to a finished
        piece.
      </p>
      <Button size="small" variant="contained" onClick={take}>
        Take the tour
      </Button>
      <Button size="small" onClick={() => setShown(false)}>
        Not now
      </Button>
    </div>
  );
}

/**
 * Joins the parts that exist. A sheet with items but no links gives the item count and the date
 * with one dot between them: `links` is false and is filtered out. The same happens to a missing
 * `updated` time. The date follows the browser's locale. The text is both the visible line and the
 * description read out for the button.
 */
function summaryOf({ items, edges, updated }: StudySheet): string {
  const links = edges.length > 0 && plural(edges.length, 'link');
  const date = updated && new Date(updated).toLocaleDateString();
  return [plural(items.length, 'item'), links, date].filter(Boolean).join(' · ');
}

interface DeleteProps {
  sheet: StudySheet;
  /**
   * Runs after `onClose`, so it must not depend on the dialog still being open.
   */
  onDelete(): void;
  onClose(): void;
}

/**
 * Has no closed state: the parent mounts it while a sheet is waiting to be deleted and unmounts it
 * to close it.
 */
function DeleteDialog({ sheet, onDelete, onClose }: DeleteProps) {
  // Ties the dialog to its heading, so that a screen reader announces which sheet is meant.
  const titleId = useId();

  // Closes first, then deletes. The parent's `onDelete` still knows the sheet, because it was made
  // in the render in which `toDelete` was set; clearing the state does not change it.
  function remove(): void {
    onClose();
    onDelete();
  }

  return (
    <Dialog open maxWidth="xs" onClose={onClose} aria-labelledby={titleId}>
      <DialogTitle id={titleId}>Delete “{sheet.title}”?</DialogTitle>
      <DialogContent>
        <DialogContentText>
          The sheet and its links are deleted{isAccountLocal() ? '' : ' on every device'}. The
          verses, paragraphs, people and notes on it are not touched.
        </DialogContentText>
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Cancel</Button>
        <Button color="error" onClick={remove}>
          Delete
        </Button>
      </DialogActions>
    </Dialog>
  );
}
