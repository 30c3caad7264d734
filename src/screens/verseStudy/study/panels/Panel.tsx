/*
 * Frames a study panel as a section labelled by its title, with a header that takes an optional
 * action and is marked against automatic links.
 */
import { marks } from '@contract/marks';
import type { ReactNode } from 'react';
import styles from './Panels.module.css';

interface Props {
  title: string;
  /** Beside the title. */
  action?: ReactNode;
  children?: ReactNode;
}

export function Panel({ title, action, children }: Props) {
  return (
    <section className={styles.panel} aria-label={title}>
      <header {...{ [marks.noAutolink]: '1' }}>
        <h2>{title}</h2>
        {action}
      </header>
      {children}
    </section>
  );
}
