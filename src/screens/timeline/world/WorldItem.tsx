/*
 * Draws one world event as a button that hands the whole event back, with its summary, if any, in
 * smaller type.
 */
import type { WorldEvent } from '@contract/timeline';
import { capitalize } from '@core/text/capitalize';
import styles from './WorldItem.module.css';

interface Props {
  event: WorldEvent;
  /**
   * Left out in the comparison, where the row's label already gives the date.
   */
  hasYear?: boolean;
  onOpen(event: WorldEvent): void;
}

export function WorldItem({ event, hasYear, onOpen }: Props) {
  const { yearLabel, title, summary } = event;
  return (
    <button
      type="button"
      data-testid="world-item"
      className={styles.item}
      onClick={() => onOpen(event)}
    >
      {hasYear && <b>{yearLabel}</b>}
      <span>
        {title}
        {summary && (
          <small>
            {' - '}
            {capitalize(summary)}
          </small>
        )}
      </span>
    </button>
  );
}
