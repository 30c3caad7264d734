import type { KeyboardEvent, ReactNode } from 'react';
import { useResearchActions } from './context';
import styles from './results.module.css';

/** Looks for its text, or for the term given. */
export function TermLink({ term, children = term }: { term: string; children?: ReactNode }) {
  const { research } = useResearchActions();
  return (
    <button type="button" className={styles.link} onClick={() => research(term)}>
      {children}
    </button>
  );
}

interface ChipProps {
  label: string;
  title?: string;
  testId?: string;
  onClick(): void;
}

export function ResearchChip({ label, title, testId, onClick }: ChipProps) {
  return (
    <button
      type="button"
      className={styles.chip}
      title={title}
      data-testid={testId}
      onClick={onClick}
    >
      {label}
    </button>
  );
}

interface TextProps {
  title?: string;
  testId?: string;
  onOpen(): void;
  children: ReactNode;
}

/** A text that opens what it is from, and can still be selected. */
export function OpeningText({ title, testId, onOpen, children }: TextProps) {
  const openByKey = (event: KeyboardEvent) => {
    if (event.key !== 'Enter' && event.key !== ' ') return;
    event.preventDefault();
    onOpen();
  };
  return (
    // biome-ignore lint/a11y/useSemanticElements: the text of a button cannot be selected.
    <div
      role="button"
      tabIndex={0}
      title={title}
      data-testid={testId}
      className={styles.text}
      onClick={() => getSelection()?.isCollapsed !== false && onOpen()}
      onKeyDown={openByKey}
    >
      {children}
    </div>
  );
}
