/*
 * Small buttons for the results: one takes its search from the research context, the other leaves
 * the action to its caller.
 */
import type { ReactNode } from 'react';
import { useResearchActions } from './context';
import styles from './results.module.css';

/** Looks for its text, or for the term given. */
export function TermLink({ term, children = term }: { term: string; children?: ReactNode }) {
  // Outside a provider the context's default applies, and a press does nothing.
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

/**
 * Without a `testId` or `title` the attribute is not rendered at all.
 */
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
