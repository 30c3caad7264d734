/*
 * Shows three tiles with the number of books, of books being read, and of notes and highlights.
 * The books come straight from the catalog at each render, while the other two are counted from
 * several stores each time the tab becomes visible. Each store is counted on its own, so one that
 * fails adds 0 and the rest still show.
 */
import Card from '@mui/material/Card';
import Typography from '@mui/material/Typography';
import { useEffect, useState } from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import { useLibraryCatalog } from '@/shared/library/CatalogGate';
import { LIBRARY_CONTENT } from '@/shared/library/catalog';
import { readingProgress } from '@/shared/library/readingProgress';
import { whyAwaited } from '@/store/contentStatus';
import { highlightStore } from '@/store/highlights';
import { getAllMarginNotes } from '@/store/notes/marginNotes';
import { notesFolderPath, notesStore } from '@/store/notes/notesStore';
import { getAllParagraphNotes } from '@/store/notes/paragraphNotes';
import { logFailure } from '@/utils/errorReports';
import styles from './AccountScreen.module.css';

/** How much the user has read and written, counted whenever it comes into view. */
export function LibraryOverview() {
  const catalog = useLibraryCatalog();
  const [counts, setCounts] = useState({ reading: 0, notes: 0 });
  const isVisible = useTabVisible();
  useEffect(() => {
    if (!isVisible) return;
    // Set to false when the tab is hidden or the component goes, so that a late count is not put
    // into the state.
    let isWanted = true;
    countWork().then((counted) => isWanted && setCounts(counted));
    return () => {
      isWanted = false;
    };
  }, [isVisible]);

  // The labels are both the keys and the captions. An ellipsis stands for the number of books
  // while the catalog is awaited.
  const tiles = {
    'Books in library': whyAwaited(LIBRARY_CONTENT) ? '…' : catalog.length,
    'Currently reading': counts.reading,
    'Notes & highlights': counts.notes,
  };
  return (
    <div className={styles.tiles}>
      {Object.entries(tiles).map(([label, count]) => (
        <Card key={label} className={styles.tile}>
          <Typography variant="h4" component="b">
            {count}
          </Typography>
          <Typography variant="caption" color="textSecondary">
            {label}
          </Typography>
        </Card>
      ))}
    </div>
  );
}

async function countWork() {
  // The first count is kept apart and the others are added up, so the order matters. A book at 99
  // percent is being read, one at 100 is not, and an entry without progress fails the comparison.
  const [reading, ...kept] = await Promise.all([
    countOrZero(
      () => Object.values(readingProgress.get()).filter((it) => it?.percent < 100).length,
    ),
    countOrZero(() => countLists(getAllMarginNotes())),
    countOrZero(() => countLists(getAllParagraphNotes())),
    countOrZero(() => countLists(highlightStore.read().scopes)),
    countOrZero(async () => (await notesStore.listNotes(notesFolderPath())).length),
  ]);
  return { reading, notes: kept.reduce((sum, count) => sum + count, 0) };
}

/** What can't be read leaves the other counts as they are. */
async function countOrZero(count: () => number | Promise<number>): Promise<number> {
  try {
    // The await is needed here: a bare return would let a rejected promise slip past the catch.
    return await count();
  } catch (error) {
    logFailure('count what is kept', error);
    return 0;
  }
}

/**
 * Two lists of 2 and 3 entries give 5, and no lists give 0.
 */
function countLists(lists: Record<string, unknown[]>): number {
  return Object.values(lists).reduce((sum, list) => sum + list.length, 0);
}
