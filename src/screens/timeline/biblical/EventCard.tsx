/*
 * Fits a biblical event into the common timeline card: its feast and prophecy links become chips
 * after the year, and its detail or form goes in as children.
 */
import type { ReactNode } from 'react';
import type { EditedEvent } from '@/store/eventEdits';
import { TimelineCard } from '../TimelineCard';
import styles from './EventCard.module.css';

interface Props {
  event: EditedEvent;
  /** Of its era. */
  color: string;
  mark?: 'current' | 'match' | 'prophecy';
  isOpen: boolean;
  onToggle(): void;
  /** Marks the events that are linked with this one by a prophecy. */
  onProphecy(): void;
  children: ReactNode;
}

export function EventCard({ event, onProphecy, children, ...card }: Props) {
  const { id, year, title, jewishFeast, propheticOf, prophecyFulfills } = event;
  // The prophecy button has no aria-expanded, which is how TimelineCard tells it from the title: a
  // press on it marks the links and doesn't toggle the card.
  const chips = (
    <>
      {jewishFeast && <span className={styles.feast}>{jewishFeast}</span>}
      {propheticOf && (
        <button type="button" className={`qm-small-target ${styles.prophecy}`} onClick={onProphecy}>
          → Prophecy
        </button>
      )}
      {prophecyFulfills && <span className={styles.prophecy}>✓ Fulfills</span>}
    </>
  );
  return (
    <TimelineCard {...card} testId="tl-event" eventId={id} year={year} title={title} chips={chips}>
      <div data-testid="tl-event-detail">{children}</div>
    </TimelineCard>
  );
}
