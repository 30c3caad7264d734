import { Dialog } from '@mui/material';
import type { ReactNode } from 'react';
import styles from './FullScreen.module.css';

interface Props {
  label: string;
  /** The three places of the top bar. */
  left: ReactNode;
  middle: ReactNode;
  right: ReactNode;
  onDismiss?: () => void;
  children: ReactNode;
}

/** A dialog over the phone's whole screen, inside its safe area. */
export function FullScreen({ label, left, middle, right, onDismiss, children }: Props) {
  const paper = {
    'aria-label': label,
    className: styles.paper,
    sx: { border: 0, borderRadius: 0 },
  };
  return (
    <Dialog open fullScreen onClose={onDismiss} slotProps={{ paper }} data-no-autolink="">
      <header className={styles.bar}>
        <div>{left}</div>
        <div>{middle}</div>
        <div>{right}</div>
      </header>
      {children}
    </Dialog>
  );
}
