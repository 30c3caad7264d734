import { marks } from '@contract/marks';
import { type DragEvent, useState } from 'react';
import styles from './panes.module.css';

interface Props {
  cell: number;
  /** The lower half of a top cell stands for the cell below it. */
  hasHalves: boolean;
  onDrop(cell: number): void;
}

/** Covers a quadrant during a drag, so that the screen below takes none of it. */
export function DropLayer({ cell, hasHalves, onDrop }: Props) {
  const [aim, setAim] = useState<'top' | 'bottom' | 'whole'>();

  const aimOf = ({ currentTarget, clientY }: DragEvent) => {
    const { top, height } = currentTarget.getBoundingClientRect();
    return !hasHalves ? 'whole' : clientY > top + height / 2 ? 'bottom' : 'top';
  };

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the keyboard moves tabs without a drag.
    <div
      className={styles.dropLayer}
      data-aim={aim}
      {...{ [marks.dropLayer]: '' }}
      onDragOver={(event) => {
        event.preventDefault();
        setAim(aimOf(event));
      }}
      onDragLeave={() => setAim(undefined)}
      onDrop={(event) => {
        event.preventDefault();
        onDrop(aimOf(event) === 'bottom' ? cell + 2 : cell);
      }}
    />
  );
}
