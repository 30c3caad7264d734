/*
 * Shows which hit of a book is current, with buttons to step and to dismiss. It keeps no state and
 * checks no bounds: the index, counted from 0, comes from its owner, who also decides what a step
 * past either end means.
 */
import { marks } from '@contract/marks';
import { IconButton } from '@mui/material';
import type { KeyboardEvent } from 'react';
import styles from './HitBar.module.css';
import { hitLabel } from './hitPlan';

interface Props {
  index: number;
  count: number;
  onStep(direction: number): void;
  onDismiss(): void;
}

export function HitBar({ index, count, onStep, onDismiss }: Props) {
  function onKeyDown(event: KeyboardEvent) {
    // Keys reach this handler only while the focus is inside the bar. All others pass through, so
    // Tab and Enter keep working on the buttons.
    if (event.key !== 'ArrowLeft' && event.key !== 'ArrowRight') return;
    // Keeps the arrow key from scrolling as well.
    event.preventDefault();
    onStep(event.key === 'ArrowLeft' ? -1 : 1);
  }

  // The buttons contain only a sign, so the name serves as both tooltip and accessible name.
  const named = (name: string) => ({ title: name, 'aria-label': name });
  return (
    <fieldset
      className={styles.bar}
      aria-label="Hits in this book"
      data-testid="lib-hit-nav"
      onKeyDown={onKeyDown}
      {...{ [marks.passageSteps]: '' }}
    >
      <span className={styles.label} aria-live="polite">
        {hitLabel(index, count)}
      </span>
      <IconButton className={styles.step} {...named('Previous hit')} onClick={() => onStep(-1)}>
        ‹
      </IconButton>
      <IconButton className={styles.step} {...named('Next hit')} onClick={() => onStep(1)}>
        ›
      </IconButton>
      <IconButton
        className={styles.dismiss}
        data-testid="lib-hit-dismiss"
        {...named('Dismiss hits')}
        onClick={onDismiss}
      >
        ×
      </IconButton>
    </fieldset>
  );
}
