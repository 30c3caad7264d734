/*
 * Draws the top bar of a word card and the buttons in it. What the bar can do comes from the frame
 * in context: with no frame it shows the caller's own buttons and content, and a frame without
 * `toggleDock` gets a close button but no dock button.
 */
import type { ReactNode } from 'react';
import styles from './FloatingWordCard.module.css';
import { useWordCardFrame } from './wordCardFrame';

interface Props {
  className?: string;
  /** More buttons, before those of the frame. */
  buttons?: ReactNode;
  children: ReactNode;
}

/** Stays at the top of the card; by it the card is dragged. */
export function WordCardHeader({ className, buttons, children }: Props) {
  const frame = useWordCardFrame();
  // A docked card stays where it is, and a frame that hangs from its word passes no `startDrag`;
  // in both cases the header gets no handler, no hint and no `data-drag`.
  const canDrag = !!frame?.startDrag && !frame.isDocked;
  return (
    <header
      data-testid="word-card-header"
      title={canDrag ? 'Drag to move' : undefined}
      data-drag={canDrag ? '' : undefined}
      className={`${styles.header} qm-noinvert ${className ?? ''}`}
      onPointerDown={canDrag ? frame.startDrag : undefined}
    >
      {(buttons || frame) && (
        <div className={styles.buttons}>
          {buttons}
          {frame?.toggleDock && (
            <WordCardButton
              testid="word-card-dock"
              title={
                frame.isDocked
                  ? 'Undock: float the card again'
                  : 'Dock the card to the right edge of the window'
              }
              onClick={frame.toggleDock}
            >
              {frame.isDocked ? 'UNDOCK' : 'DOCK'}
            </WordCardButton>
          )}
          {frame && (
            <WordCardButton testid="word-card-close" title="Close" onClick={frame.close}>
              ×
            </WordCardButton>
          )}
        </div>
      )}
      {children}
    </header>
  );
}

interface ButtonProps {
  title: string;
  testid: string;
  onClick: () => void;
  children: ReactNode;
}

export function WordCardButton({ title, testid, onClick, children }: ButtonProps) {
  return (
    <button
      type="button"
      title={title}
      data-testid={testid}
      className={styles.button}
      onClick={(event) => {
        // Keeps the click from handlers further up the React tree, which it would reach even out
        // of a portal. The pointer press before it is not stopped and still arrives at the header.
        event.stopPropagation();
        onClick();
      }}
    >
      {children}
    </button>
  );
}
