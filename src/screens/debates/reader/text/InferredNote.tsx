/*
 * Draws a small mark within running text that opens a popover with a note. A single piece of
 * state, the clicked element, says both whether the popover is open and where it hangs. With
 * children, the mark wraps them and is announced as an editorial note; without, it shows the
 * label.
 */
import { Popover } from '@mui/material';
import { type KeyboardEvent, type ReactNode, type SyntheticEvent, useState } from 'react';
import styles from './InferredNote.module.css';

interface Props {
  note: string;
  label?: string;
  ariaLabel?: string;
  /** Marked as a whole, in place of the label. */
  children?: ReactNode;
  testId?: string;
}

/** Marks what the printed source doesn't say, and tells on a click what it rests on. */
export function InferredNote(props: Props) {
  const { note, label = 'inferred', children, testId = 'debate-inferred' } = props;
  const [anchor, setAnchor] = useState<Element | null>(null);

  function open(event: SyntheticEvent): void {
    // Keeps the click from also reaching handlers of the surrounding text.
    event.stopPropagation();
    event.preventDefault();
    // The element that has the handler, even when the click fell on something inside it.
    setAnchor(event.currentTarget);
  }

  return (
    <>
      {/* biome-ignore lint/a11y/useSemanticElements: a button would not wrap with the text. */}
      <span
        className={`qm-inferred-hit ${children ? styles.supplied : styles.inferred}`}
        role="button"
        tabIndex={0}
        title={note}
        aria-haspopup="dialog"
        aria-label={props.ariaLabel || `${children ? 'Editorial note' : 'Inferred'}: ${note}`}
        data-testid={testId}
        data-inferred-note={note}
        onClick={open}
        onKeyDown={(event: KeyboardEvent) => {
          // A span with a button's role gets no key handling from the browser. The default is
          // prevented on opening, or Space would scroll the page as well.
          if (event.key === 'Enter' || event.key === ' ') open(event);
        }}
      >
        {children ?? label}
      </span>
      {anchor && (
        <Popover
          open
          anchorEl={anchor}
          anchorOrigin={{ vertical: 'bottom', horizontal: 'left' }}
          marginThreshold={12}
          slotProps={{
            paper: {
              role: 'dialog',
              'aria-label': 'Note',
              sx: { p: 1.5, maxWidth: 'min(280px, 100vw - 32px)', fontSize: '0.85rem' },
            },
          }}
          onClick={(event) => event.stopPropagation()}
          onClose={() => setAnchor(null)}
        >
          <span data-testid="debate-inferred-note">{note}</span>
        </Popover>
      )}
    </>
  );
}
