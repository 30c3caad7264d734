import type { ReactNode } from 'react';
import styles from './CardSection.module.css';

/** A titled part of a word card. */
export function CardSection({ title, children }: { title: ReactNode; children: ReactNode }) {
  return (
    <section className={styles.section}>
      <h3>{title}</h3>
      {children}
    </section>
  );
}
