/*
 * Draws a collapsible side panel of the notes whose links lead to the open book. The stored
 * backlink index and the library catalogue both go into notesLinkingTo, and its result decides
 * whether there is a panel at all. A click on a note hands its path to the NOTES screen.
 */
import { IconButton } from '@mui/material';
import { useMemo, useState } from 'react';
import { Emoji } from '@/kit/Emoji';
import { canOpenScreen } from '@/kit/openable';
import { isPhoneWidth } from '@/kit/phoneWidth';
import { useLibraryCatalog } from '@/shared/library/CatalogGate';
import { libraryBacklinks } from '@/store/noteText/libraryBacklinks';
import { useStored } from '@/store/storedValue';
import { useReader } from '../context';
import styles from './BacklinksPanel.module.css';
import { notesLinkingTo } from './notesLinkingTo';

/** The user's notes that link to this book. */
export function BacklinksPanel() {
  const { book, openScreen } = useReader();
  // The function form reads the width on the first render alone, so a later change of width does
  // not undo what the reader has folded.
  const [isExpanded, setExpanded] = useState(() => !isPhoneWidth());
  const index = useStored(libraryBacklinks);
  const books = useLibraryCatalog();
  // Matching walks through all links of the index and may search the catalogue too, so folding the
  // panel must not repeat it.
  const notes = useMemo(
    () => notesLinkingTo(index, { id: book.key, title: book.meta.title }, books),
    [index, book, books],
  );
  // Has to stay below the hooks, which React needs in the same order on each render.
  if (notes.length === 0 || !canOpenScreen('NOTES')) return null;

  return (
    <aside className={styles.panel} aria-label="Notes on this book" data-expanded={isExpanded}>
      <header>
        {isExpanded && (
          <strong>
            <Emoji>📝</Emoji>
            {`Notes (${notes.length})`}
          </strong>
        )}
        <IconButton
          size="small"
          aria-label={isExpanded ? 'Collapse the notes' : 'Expand the notes'}
          onClick={() => setExpanded(!isExpanded)}
        >
          {isExpanded ? '›' : '‹'}
        </IconButton>
      </header>
      {isExpanded &&
        notes.map(({ noteTitle, notePath }) => (
          <button
            type="button"
            key={notePath}
            className={styles.note}
            onClick={() => openScreen('NOTES', { openNotePath: notePath, _ts: Date.now() })}
          >
            {noteTitle}
          </button>
        ))}
    </aside>
  );
}
