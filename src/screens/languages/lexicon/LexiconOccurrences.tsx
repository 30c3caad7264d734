/*
 * Lists verse references as buttons and hands a clicked one, with its click event, to the opener
 * made for the surrounding lexicon context. A longer list starts cut short, with a button that
 * shows the rest at once.
 */
import Button from '@mui/material/Button';
import { useState } from 'react';
import { useLexiconRefContext, useLexiconRefOpener } from '@/scripture/links/lexiconRefs';
import styles from './LexiconPane.module.css';

/** The commonest words stand in thousands of verses. */
const SHOWN_AT_FIRST = 200;

/** The verses that have the word, each opening with it marked. */
export function LexiconOccurrences({ refs }: { refs: string[] }) {
  const openRef = useLexiconRefOpener(useLexiconRefContext());
  const [areAllShown, setAreAllShown] = useState(false);
  // Stands below the hooks, since React needs the same hooks in the same order at each render.
  if (refs.length === 0) return null;
  // Of 450 references 200 are shown and the button offers all 450; with exactly 200 no button
  // appears.
  const shown = areAllShown ? refs : refs.slice(0, SHOWN_AT_FIRST);
  return (
    <section className={styles.occurrences}>
      <h3>Occurrences</h3>
      <div>
        {shown.map((ref) => (
          <button
            key={ref}
            type="button"
            data-testid="lex-occ-ref"
            onClick={(event) => openRef(ref, event)}
          >
            {ref}
          </button>
        ))}
      </div>
      {shown.length < refs.length && (
        <Button size="small" onClick={() => setAreAllShown(true)}>
          Show all {refs.length.toLocaleString()} verses
        </Button>
      )}
    </section>
  );
}
