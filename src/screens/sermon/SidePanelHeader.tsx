/*
 * Draws the heading row of a help panel: its icon, its title and a close button, which is left out
 * where the parent passes no onClose.
 */
import CloseIcon from '@mui/icons-material/Close';
import { IconButton } from '@mui/material';
import type { ReactNode } from 'react';
import styles from './SidePanelHeader.module.css';

interface Props {
  icon: ReactNode;
  title: string;
  onClose?: () => void;
}

/** Of the helps that stand beside the sermon. */
export function SidePanelHeader({ icon, title, onClose }: Props) {
  return (
    <header className={styles.header}>
      {icon}
      <h2>{title}</h2>
      {onClose && (
        <IconButton aria-label="Close" onClick={onClose}>
          <CloseIcon />
        </IconButton>
      )}
    </header>
  );
}
