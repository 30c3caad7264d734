/*
 * Puts a "cite" control into the text and opens the citation panel in a popover beside it. A press
 * stores the marked words and the pressed element; the words go to the panel together with the
 * paragraph's own props. The stored element doubles as the open state, and null means closed.
 */
import { Popover } from '@mui/material';
import { type KeyboardEvent, type SyntheticEvent, useState } from 'react';
import styles from './citation.module.css';
import type { CitedParagraph } from './citations';
import { DebateCitationPanel } from './DebateCitationPanel';

interface Props extends CitedParagraph {
  /** The words that are marked around the control as it is pressed. */
  markedAround(control: Element): CitedParagraph['words'];
  /** Set in the line, and not raised above it. */
  inline?: boolean;
  onNavigateBible(book: string, chapter: number, verse: number): void;
}

export function DebateCiteControl({ inline, markedAround, onNavigateBible, ...cited }: Props) {
  const [anchor, setAnchor] = useState<Element | null>(null);
  // Fixed at the press: words marked later do not reach a panel that is already open.
  const [words, setWords] = useState<CitedParagraph['words']>();
  const close = () => setAnchor(null);

  function toggle(event: SyntheticEvent): void {
    // Keeps the Space key from scrolling the page.
    event.preventDefault();
    // `currentTarget` is set only while the event is being handled, so it is read here and not in
    // a later callback.
    setWords(markedAround(event.currentTarget));
    setAnchor(anchor ? null : event.currentTarget);
  }

  return (
    <span className={`qm-cite ${inline ? 'qm-cite--inline' : ''} ${styles.cite}`}>
      {/* biome-ignore lint/a11y/useSemanticElements: a button would not stay with the last word. */}
      <span
        role="button"
        tabIndex={0}
        title="Generate SBL Citation"
        aria-haspopup="dialog"
        className={inline ? styles.inline : styles.raised}
        onClick={toggle}
        onKeyDown={(event: KeyboardEvent) => {
          // The browser makes no click out of a key press on a span, so both keys of a button are
          // handled by hand.
          if (event.key === 'Enter' || event.key === ' ') toggle(event);
        }}
      >
        cite
      </span>
      {anchor && (
        <Popover
          open
          anchorEl={anchor}
          anchorOrigin={{ vertical: 20, horizontal: 'right' }}
          transformOrigin={{ vertical: 'top', horizontal: 'right' }}
          slotProps={{ paper: { elevation: 8, sx: { width: 380 } } }}
          onClose={close}
        >
          <DebateCitationPanel
            {...cited}
            words={words}
            onNavigateBible={onNavigateBible}
            onClose={close}
          />
        </Popover>
      )}
    </span>
  );
}
