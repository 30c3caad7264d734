import type { WorldEvent } from '@contract/timeline';
import styles from './WorldItem.module.css';

interface Props {
  event: WorldEvent;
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
            {withCapital(summary)}
          </small>
        )}
      </span>
    </button>
  );
}

export function withCapital(text: string): string {
  return text.slice(0, 1).toUpperCase() + text.slice(1);
}
