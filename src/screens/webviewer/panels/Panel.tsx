/*
 * Frames a side panel with a heading, a close button and the content it is given. Escape pressed
 * anywhere inside bubbles up to the `aside` and closes it like the button does. The `tabIndex` of
 * -1 lets the `aside` take the focus by script without becoming a Tab stop.
 */
import CloseIcon from '@mui/icons-material/Close';
import IconButton from '@mui/material/IconButton';
import type { ReactNode } from 'react';
import { takeKeyboard } from '@/kit/takeKeyboard';
import styles from './panels.module.css';

interface Props {
  name: string;
  testId: string;
  onClose(): void;
  children: ReactNode;
}

/** Beside the web page, behind which the Tab key would not come: the page keeps it. */
export function Panel({ name, testId, onClose, children }: Props) {
  return (
    <aside
      ref={takeKeyboard}
      tabIndex={-1}
      className={styles.panel}
      aria-label={name}
      data-testid={testId}
      onKeyDown={({ key }) => key === 'Escape' && onClose()}
    >
      <header>
        <h2>{name}</h2>
        <IconButton size="small" aria-label={`Close ${name.toLowerCase()}`} onClick={onClose}>
          <CloseIcon fontSize="small" />
        </IconButton>
      </header>
      {children}
    </aside>
  );
}
