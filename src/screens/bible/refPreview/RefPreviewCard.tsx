import { emit } from '@contract/events';
import { marks } from '@contract/marks';
import { plainVerseText } from '@core/bible/verseMarkup';
import Button from '@mui/material/Button';
import Popover, { type PopoverActions } from '@mui/material/Popover';
import { useLayoutEffect, useRef, useState } from 'react';
import { findVerseText } from '@/scripture/bibleService';
import { refHeading } from '@/scripture/verseRef';
import { PLACE_EVENTS } from '../model/useLanguagePanes';
import { useReader } from '../reader';
import styles from './RefPreviewCard.module.css';

export interface RefPreview {
  ref: { book: string; chapter: number; verse?: number | null };
  /** Where it was clicked; unknown after a key. */
  x?: number;
  y?: number;
}

const PAPER = { className: styles.card, [marks.overlay]: 'bible-card', [marks.noAutolink]: '1' };

/** For a reference in a note: reads the verse, or goes there. */
export function RefPreviewCard({ preview, onClose }: { preview: RefPreview; onClose(): void }) {
  const { actions, marginNotes } = useReader();
  const [isPreviewing, setPreviewing] = useState(false);
  const { ref, x, y } = preview;
  const { book, chapter } = ref;
  const verse = ref.verse || 1;

  const popover = useRef<PopoverActions>(null);
  // The text makes the card larger, and might reach out of the window.
  useLayoutEffect(() => {
    if (isPreviewing) popover.current?.updatePosition();
  }, [isPreviewing]);

  /** The language panes go along even where they are not linked to this screen. */
  function jump(): void {
    onClose();
    // It would cover the verse.
    if (marginNotes.dialog) marginNotes.closeDialog();
    actions.showPassage({ book, chapter }, verse);
    for (const event of PLACE_EVENTS) emit(event, { book, chapter, verse });
  }

  return (
    <Popover
      open
      action={popover}
      onClose={onClose}
      anchorReference="anchorPosition"
      anchorPosition={{ left: x || 200, top: y || 200 }}
      slotProps={{ paper: PAPER }}
      // The note around it would take a click for its own.
      onClick={(event) => event.stopPropagation()}
    >
      <h4>{refHeading(ref)}</h4>
      {isPreviewing && <p>{verseText(book, chapter, verse) || 'Verse text unavailable.'}</p>}
      <div className={styles.buttons}>
        <Button size="small" variant="contained" onClick={jump}>
          Jump
        </Button>
        {!isPreviewing && (
          <Button size="small" onClick={() => setPreviewing(true)}>
            Preview
          </Button>
        )}
        <Button size="small" onClick={onClose}>
          Close
        </Button>
      </div>
    </Popover>
  );
}

function verseText(book: string, chapter: number, verse: number): string {
  return plainVerseText(findVerseText(book, chapter, verse));
}
