import type { ReactNode } from 'react';
import cards from '../../cards.module.css';
import { type Tone, toneStyle } from '../../tones';
import styles from './Analysis.module.css';

interface Props {
  tone: Tone;
  /** Says what the card is about. */
  title: ReactNode;
  onOpen(): void;
  children?: ReactNode;
  testId?: string;
}

/** A click anywhere on it opens it, but for its other buttons. */
export function Card({ tone, title, onOpen, children, testId }: Props) {
  return (
    <article
      className={`${cards.card} ${styles.card}`}
      style={toneStyle(tone)}
      data-testid={testId}
    >
      <button type="button" className={styles.open} onClick={onOpen}>
        {title}
      </button>
      {children}
    </article>
  );
}

export function SourceLink({ label = 'source', onClick }: { label?: string; onClick(): void }) {
  return (
    <button type="button" className={`${cards.pill} ${styles.above}`} onClick={onClick}>
      → {label}
    </button>
  );
}
