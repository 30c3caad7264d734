import { marks } from '@contract/marks';
import type { CSSProperties, MouseEvent, ReactNode } from 'react';
import styles from './TimelineCard.module.css';

interface Props {
  color: string;
  year: string;
  title: string;
  isOpen: boolean;
  onToggle(): void;
  /** How it stands out from the others. */
  mark?: 'current' | 'match' | 'prophecy';
  /** After the year. */
  chips?: ReactNode;
  /** Stands under the title, also while the card is closed. */
  summary?: ReactNode;
  /** While the card is open. */
  children?: ReactNode;
  eventId?: string;
  testId?: string;
}

/** A click anywhere on it opens or closes it, but not one on its detail or on another control. */
export function TimelineCard(props: Props) {
  const { color, year, title, isOpen, onToggle, mark, chips, summary, children } = props;

  function onClick({ target }: MouseEvent): void {
    const control = (target as Element).closest('[data-card-detail], button:not([aria-expanded])');
    if (!control) onToggle();
  }

  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: its title is a button.
    <article
      data-event={props.eventId}
      data-testid={props.testId}
      data-mark={mark}
      data-open={isOpen}
      className={styles.card}
      style={{ '--tone': color } as CSSProperties}
      onClick={onClick}
    >
      <div className={styles.head}>
        {year && <b>{year}</b>}
        {chips}
      </div>
      <div style={{ display: 'contents' }} {...(mark === 'current' && { [marks.matches]: '' })}>
        <button type="button" className={styles.title} aria-expanded={isOpen}>
          {title}
        </button>
      </div>
      {summary}
      {isOpen && children && (
        <div data-card-detail="" className={styles.detail}>
          {children}
        </div>
      )}
    </article>
  );
}
