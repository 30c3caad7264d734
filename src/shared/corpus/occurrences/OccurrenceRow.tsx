/*
 * Draws one occurrence as a row: its reference as a button, then its words and any children. The
 * text beside the reference is a button only when onOpen is given, and a plain paragraph
 * otherwise.
 */
import type { ReactNode } from 'react';
import styles from './OccurrenceRow.module.css';
import type { Occurrence } from './scanGreekText';

/**
 * Callers pass this to LongList as rowHeight, so it has to match the height at which a row is
 * drawn.
 */
export const ROW_HEIGHT = 36;

interface Props {
  occurrence: Occurrence;
  onReference(event: React.MouseEvent): void;
  /** For a click beside the reference. */
  onOpen?(): void;
  testId?: string;
  children?: ReactNode;
}

export function OccurrenceRow({ occurrence, onReference, onOpen, testId, children }: Props) {
  const { reference, words } = occurrence;
  const text = (
    <>
      <span lang="grc">{words.map(({ t }) => t).join(' ')}</span>
      <i>"{words.map(({ g }) => g).join(' ')}"</i>
      {children}
    </>
  );
  return (
    <div className={styles.row}>
      <button type="button" data-testid={testId} className={styles.reference} onClick={onReference}>
        {reference}
      </button>
      {onOpen ? (
        <button type="button" className={styles.text} onClick={onOpen}>
          {text}
        </button>
      ) : (
        <p className={styles.text}>{text}</p>
      )}
    </div>
  );
}
