import { marks } from '@contract/marks';
import type { StudySheet } from '@contract/studySheet';
import { plural } from '@core/text/plural';
import DeleteIcon from '@mui/icons-material/Delete';
import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogContentText,
  DialogTitle,
  IconButton,
  TextField,
} from '@mui/material';
import { type FormEvent, useId, useState } from 'react';
import { openExampleSheet } from '@/shared/documents/exampleSheet';
import { useSheets } from '@/shared/sheets/useSheets';
import { createSheet, deleteSheet, listSheets } from '@/store/study/sheets';
import { ignoreErrors } from '@/utils/ignoreErrors';
import styles from './SheetList.module.css';

export function SheetList({ onOpen }: { onOpen(id: string): void }) {
  const sheets = useSheets(listSheets);
  const [title, setTitle] = useState('');
  const [toDelete, setToDelete] = useState<StudySheet | null>(null);

  function create(event: FormEvent): void {
    event.preventDefault();
    const sheet = ignoreErrors(() => createSheet(title));
    if (sheet) onOpen(sheet.id);
  }

  async function openExample(): Promise<void> {
    const id = await openExampleSheet();
    if (id) onOpen(id);
  }

  return (
    <div className={styles.screen}>
      <header className={styles.header} {...{ [marks.moduleHeader]: '' }}>
        <h1>Study Sheets</h1>
        <p>Verses, library paragraphs, people and notes, in your order, with links between them</p>
      </header>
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
        {sheets.length === 0 ? (
          <div className={styles.empty} data-testid="sheets-empty">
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
            <Button variant="outlined" onClick={openExample}>
              Open an example
            </Button>
          </div>
        ) : (
          <ul className={styles.list}>
            {sheets.map((sheet) => (
              <li key={sheet.id}>
                <button
                  type="button"
                  aria-label={`Open ${sheet.title}`}
                  onClick={() => onOpen(sheet.id)}
                >
                  <b>{sheet.title}</b>
                  <small>{summaryOf(sheet)}</small>
                </button>
                <IconButton aria-label={`Delete ${sheet.title}`} onClick={() => setToDelete(sheet)}>
                  <DeleteIcon />
                </IconButton>
              </li>
            ))}
          </ul>
        )}
      </div>
      {toDelete && <DeleteDialog sheet={toDelete} onClose={() => setToDelete(null)} />}
    </div>
  );
}

function summaryOf({ items, edges, updated }: StudySheet): string {
  const links = edges.length > 0 && plural(edges.length, 'link');
  const date = updated && new Date(updated).toLocaleDateString();
  return [plural(items.length, 'item'), links, date].filter(Boolean).join(' · ');
}

function DeleteDialog({ sheet, onClose }: { sheet: StudySheet; onClose(): void }) {
  const titleId = useId();

  function remove(): void {
    onClose();
    deleteSheet(sheet.id);
  }

  return (
    <Dialog open maxWidth="xs" onClose={onClose} aria-labelledby={titleId}>
      <DialogTitle id={titleId}>Delete “{sheet.title}”?</DialogTitle>
      <DialogContent>
        <DialogContentText>
          The sheet and its links are deleted on every device. The verses, paragraphs, people and
          notes on it are not touched.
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
