/*
 * Shows the passages of one hashtag, either as a table to arrange or as an outline made from it.
 * The rows feed the table, and items decides the view: null means the table. Going to the outline
 * builds the items from the rows, and going back drops them with any changes made there, while an
 * order set in the table is saved at once.
 */
import CloseIcon from '@mui/icons-material/Close';
import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  IconButton,
} from '@mui/material';
import { useEffect, useState } from 'react';
import { loadScripture } from '@/shared/library/citations/citedWriter';
import { libraryTags } from '@/shared/library/libraryTags';
import { copyToClipboard } from '@/utils/clipboard';
import { type OutlineItem, outlineItems, outlineMarkdown, sendOutlineToNotes } from './outline';
import { loadFreshQuotes, loadRows, type OutlineRow, saveOrder } from './outlineRows';
import styles from './TagOutline.module.css';
import { OutlineList, PassageTable } from './views';

interface Props {
  /** Read once: another tag is another dialog. */
  tag: string;
  onClose(): void;
  onOpenPassage(row: OutlineRow): void;
}

/** Every passage with one hashtag, across the library: to arrange, and to make an outline of. */
export function TagOutlineDialog({ tag, onClose, onOpenPassage }: Props) {
  // Passed as a function, so the rows are loaded for the first render and not again at each later
  // one.
  const [rows, setRows] = useState(() => loadRows(tag));
  const [items, setItems] = useState<OutlineItem[] | null>(null);
  const [message, setMessage] = useState('');

  useEffect(() => {
    let isClosed = false;
    // Loads its own rows instead of using the state, which would have to be a dependency and would
    // restart the loading after each arrangement. The function lets the loader ask whether the
    // dialog has closed meanwhile.
    loadFreshQuotes(loadRows(tag), () => isClosed).then((quotes) => {
      // Merges into the rows as they stand now, so an order set while the quotes were loading is
      // kept. A row without a fresh quote keeps its old one.
      setRows((now) => now.map((row) => ({ ...row, ...quotes.get(row.id) })));
    });
    return () => {
      isClosed = true;
    };
  }, [tag]);

  function arrange(arranged: OutlineRow[]) {
    setRows(arranged);
    saveOrder(tag, arranged);
  }

  async function showOutline() {
    // Has to finish before the items are made, since outlineItems asks citedWriter, from the same
    // module, for each sentence's author. Until then the table stays in view.
    await loadScripture();
    setItems(outlineItems(rows));
  }

  return (
    <Dialog open fullWidth maxWidth="md" onClose={onClose}>
      <DialogTitle className={styles.title}>
        <b>#{libraryTags.cleanTag(tag)}</b>
        <small>
          {rows.length} {rows.length === 1 ? 'passage' : 'passages'} across the library
        </small>
        <IconButton size="small" aria-label="Close" onClick={onClose}>
          <CloseIcon fontSize="small" />
        </IconButton>
      </DialogTitle>
      <DialogContent dividers>
        {items ? (
          <OutlineList items={items} onChange={setItems} />
        ) : (
          <PassageTable rows={rows} onArrange={arrange} onOpenPassage={onOpenPassage} />
        )}
      </DialogContent>
      <output className={styles.message}>{message}</output>
      <DialogActions className={styles.actions}>
        <Button onClick={() => (items ? setItems(null) : showOutline())}>
          {items ? 'Back to table' : 'Outline'}
        </Button>
        {items && <Button onClick={() => copyToClipboard(outlineMarkdown(items))}>Copy</Button>}
        {items && (
          <Button onClick={async () => setMessage(await sendOutlineToNotes(tag, items))}>
            Send to Notes
          </Button>
        )}
        <Button variant="contained" onClick={onClose}>
          Done
        </Button>
      </DialogActions>
    </Dialog>
  );
}
