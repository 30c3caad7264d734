/*
 * Lists the works of the bibliography, with a toolbar above and explanations below, and lets the
 * user correct, remove or clear them. Entries and their formatted items come from one
 * useBibliography snapshot, which the toolbar shares. Removing and clearing act on the store at
 * once and then offer an undo that puts the removed entries back. Short messages from the toolbar
 * pass through the notice state.
 */
import EditIcon from '@mui/icons-material/EditOutlined';
import IconButton from '@mui/material/IconButton';
import Tooltip from '@mui/material/Tooltip';
import { useState } from 'react';
import { DeleteButton } from '@/kit/DeleteButton';
import { LongList } from '@/kit/LongList';
import { Notice } from '@/kit/Notice';
import { offerUndo } from '@/kit/offerUndo';
import styles from './Bibliography.module.css';
import { BibliographyFieldDialog } from './BibliographyFieldDialog';
import { BibliographyToolbar } from './BibliographyToolbar';
import {
  type BibliographyEntry,
  clearBibliography,
  removeBibliographyEntry,
  restoreBibliographyEntries,
} from './entries';
import type { BibliographyItem } from './format';
import { useBibliography } from './useBibliography';

/**
 * How long a message from the toolbar stays, such as the one after copying.
 */
const NOTICE_MS = 2500;
const ROW_HEIGHT = 90;
/** The rows take long to draw. */
const ROWS_AT_ONCE = 12;

/**
 * The undo closes over the removed entries themselves. They are gone from the store by then, so an
 * id would not be enough to bring back their pages and corrections.
 */
const offerToRestore = (message: string, removed: BibliographyEntry[]) =>
  offerUndo(message, () => restoreBibliographyEntries(removed), { testid: 'cm-undo' });

/** Compact, it fills the height that it is given, and its list scrolls. */
export function BibliographyPanel({ compact = false }: { compact?: boolean }) {
  const snapshot = useBibliography();
  const { entries, items } = snapshot;
  // Keeps the entry as it was when its edit button was clicked. The dialog gets this beside the
  // current entry, which is looked up by id on each render and is undefined after a removal.
  const [edited, setEdited] = useState<BibliographyEntry | null>(null);
  // An empty text means that no notice is shown.
  const [notice, setNotice] = useState('');

  function remove({ id }: BibliographyEntry): void {
    // Gives null when nothing was removed, for instance because the entry was already gone; then
    // there is nothing to undo and no offer is made.
    const entry = removeBibliographyEntry(id);
    if (entry) offerToRestore('Removed from the bibliography', [entry]);
  }

  function clear(): void {
    // Holds the entries that this call did remove, so the undo restores those and no others.
    const removed = clearBibliography();
    if (removed.length > 0) offerToRestore('Bibliography cleared', removed);
  }

  return (
    <div className={compact ? styles.compact : undefined} data-testid="cm-panel" data-no-autolink>
      <BibliographyToolbar snapshot={snapshot} onNotice={setNotice} onClear={clear} />
      <div className={styles.list} data-testid="cm-list">
        {items.length === 0 && (
          <p className={styles.empty} data-testid="cm-empty">
            Nothing yet. Open a book in the Library and it is added here, with the pages you read.
          </p>
        )}
        <LongList items={items} rowHeight={ROW_HEIGHT} blockSize={ROWS_AT_ONCE}>
          {(item) => <Row key={item.entry.id} item={item} onEdit={setEdited} onRemove={remove} />}
        </LongList>
      </div>
      <div className={styles.notes}>
        {entries.some(({ carried }) => carried) && (
          <p data-testid="cm-carried">
            Entries without pages were carried over from the old Citation Manager; no pages were
            kept for them.
          </p>
        )}
        {entries.some(({ seeded }) => seeded) && (
          <p data-testid="cm-seeded">
            Entries without pages come from the books you had already opened on this device before
            the Citation Manager; pages are recorded from now on.
          </p>
        )}
        <p>
          Built from the books you open. Removing an entry does not stop this: opening the book
          again adds it again.
        </p>
      </div>

      {edited && (
        <BibliographyFieldDialog
          opened={edited}
          entry={entries.find(({ id }) => id === edited.id)}
          onClose={() => setEdited(null)}
        />
      )}
      {notice && <Notice message={notice} shownMs={NOTICE_MS} onClose={() => setNotice('')} />}
    </div>
  );
}

/**
 * The item carries the entry along with its formatted texts, so a row does no formatting. Both
 * callbacks get the whole entry: the dialog needs its fields, and removal takes the id from it.
 */
interface RowProps {
  item: BibliographyItem;
  onEdit(entry: BibliographyEntry): void;
  onRemove(entry: BibliographyEntry): void;
}

/**
 * The html goes into the page as markup, so whatever builds it must escape the titles and names,
 * which can hold text typed by the user. An entry without pages or sections has an empty viewed
 * text, and its line is left out.
 */
function Row({ item: { entry, html, viewed }, onEdit, onRemove }: RowProps) {
  return (
    <div className={`qm-row ${styles.entry}`} data-testid="cm-entry" data-id={entry.id}>
      <div>
        <p
          data-testid="cm-entry-text"
          className={styles.text}
          // biome-ignore lint/security/noDangerouslySetInnerHtml: every piece of it is escaped.
          dangerouslySetInnerHTML={{ __html: html }}
        />
        {viewed && (
          <p className={styles.viewed} data-testid="cm-entry-viewed">
            Viewed: {viewed}
          </p>
        )}
      </div>
      <Tooltip title="Correct a field">
        <IconButton size="small" data-testid="cm-entry-edit" onClick={() => onEdit(entry)}>
          <EditIcon fontSize="small" />
        </IconButton>
      </Tooltip>
      <Tooltip title="Remove">
        <DeleteButton
          aria-label="Remove from the bibliography"
          data-testid="cm-entry-remove"
          onClick={() => onRemove(entry)}
        />
      </Tooltip>
    </div>
  );
}
