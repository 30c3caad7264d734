/*
 * Draws the bar between two panes and lets the user move it by pointer or arrow keys. During a
 * drag the position lives in the grid's `--divider` property; it reaches the store when the
 * pointer capture ends. Keys write to the store directly.
 */
import type { PointerEvent, RefObject } from 'react';
import { useWorkbench } from '../context';
import styles from './panes.module.css';

const MIN_PANE_WIDTH = 320;
/**
 * In pixels, like the minimum width.
 */
const KEY_STEPS: Record<string, number> = { ArrowLeft: -40, ArrowRight: 40 };

interface Props {
  grid: RefObject<HTMLElement | null>;
  position: number;
}

export function Divider({ grid, position }: Props) {
  const { store } = useWorkbench();

  const box = () => (grid.current as HTMLElement).getBoundingClientRect();
  // Turns pixels from the grid's left edge into a percentage that leaves both panes their minimum.
  // In a grid 1000 wide, 100 becomes 320, so 32%; in one 500 wide, every offset gives 50%.
  const percentAt = (offset: number) => {
    const { width } = box();
    const least = Math.min(MIN_PANE_WIDTH, width / 2);
    return (100 * Math.min(width - least, Math.max(least, offset))) / width;
  };
  const underPointer = ({ clientX }: PointerEvent) => percentAt(clientX - box().left);
  const keep = (dividerPosition: number) => store.change((now) => ({ ...now, dividerPosition }));

  return (
    <hr
      className={styles.divider}
      tabIndex={0}
      aria-label="Resize the panes"
      aria-orientation="vertical"
      aria-valuenow={Math.round(position)}
      onPointerDown={(event) => {
        event.preventDefault();
        event.currentTarget.setPointerCapture(event.pointerId);
      }}
      // Only the end of the drag is worth a write to the disk.
      onPointerMove={(event) => {
        // Moves without a captured pointer are mere hovering.
        if (!event.currentTarget.hasPointerCapture(event.pointerId)) return;
        grid.current?.style.setProperty('--divider', `${underPointer(event)}%`);
      }}
      onLostPointerCapture={() =>
        keep(Number.parseFloat(grid.current?.style.getPropertyValue('--divider') ?? ''))
      }
      onKeyDown={({ key }) => {
        const step = KEY_STEPS[key];
        // At 50% of 1000 pixels, the right arrow gives 540, so 54%.
        if (step) keep(percentAt((box().width * position) / 100 + step));
      }}
    />
  );
}
