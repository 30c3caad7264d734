/*
 * Shows the cross-references of one verse as chips, folded to the first few when there are many.
 * They load after the first render, and the section stays out of the page until there are some. A
 * click on a chip shows its verse in the pop-up where one is provided, and otherwise opens the
 * Bible screen there.
 */
import Chip from '@mui/material/Chip';
import Link from '@mui/material/Link';
import { type MouseEvent, useMemo, useState } from 'react';
import { openScreen } from '@/kit/openScreen';
import { useSettled } from '@/kit/useSettled';
import { type CrossRef, crossRefPlace, crossRefsOf } from '@/scripture/crossRefs';
import { useVersePopup } from '@/scripture/popup/useVersePopup';
import { refHeading } from '@/scripture/verseRef';
import styles from './VerseCommentaryDialog.module.css';

const SHOWN_AT_FIRST = 8;

interface Props {
  book: string;
  chapter: number;
  verse: number;
  reference: string;
}

const labelOf = (ref: CrossRef) => refHeading(crossRefPlace(ref));

export function CrossRefChips({ book, chapter, verse, reference }: Props) {
  const popup = useVersePopup();
  // This lasts as long as the component does, so a caller that wants the list folded again for
  // another verse must give it a new key.
  const [showsAll, setShowsAll] = useState(false);
  // The memo keeps one promise for each verse. Without it, every render would hand `useSettled` a
  // new one to wait for.
  const all = useSettled(useMemo(() => crossRefsOf(book, chapter, verse), [book, chapter, verse]));
  if (!all?.length) return null;

  function open(ref: CrossRef, event: MouseEvent): void {
    // These names hide the props: here they are the place that the reference leads to, not the
    // verse that it is listed under.
    const { book, chapter, verse } = crossRefPlace(ref);
    if (popup) popup.showPopup(book, chapter, verse, event);
    else openScreen('BIBLE TEXTS', { book, chapter, verse, reference: labelOf(ref) });
  }

  // Of 12 references, 8 show at first beside a chip that offers all 12; of 8, all show and that
  // chip is left out. Positions can serve as keys because the list is only cut at its end, never
  // reordered.
  return (
    <section className={styles.crossRefs}>
      <h3>Cross-references for {reference}</h3>
      <div className={styles.chips}>
        {[...all.entries()]
          .slice(0, showsAll ? undefined : SHOWN_AT_FIRST)
          .map(([position, ref]) => (
            <Chip
              key={position}
              label={labelOf(ref)}
              size="small"
              variant="outlined"
              color="primary"
              onClick={(event) => open(ref, event)}
            />
          ))}
        {all.length > SHOWN_AT_FIRST && (
          <Chip
            label={showsAll ? 'Show fewer' : `Show all ${all.length}`}
            size="small"
            aria-expanded={showsAll}
            onClick={() => setShowsAll(!showsAll)}
          />
        )}
      </div>
      <p>
        Cross-references from the Treasury of Scripture Knowledge via{' '}
        <Link
          href="https://www.openbible.info/labs/cross-references/"
          target="_blank"
          rel="noreferrer"
        >
          OpenBible.info
        </Link>{' '}
        (CC-BY).
      </p>
    </section>
  );
}
