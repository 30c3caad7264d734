import type { ReactNode } from 'react';
import styles from './GuideStep.module.css';

interface Props {
  n: number;
  question: ReactNode;
  hint?: ReactNode;
  testid?: string;
  children: ReactNode;
}

/** One numbered question of a guide, with its choices. */
export function GuideStep({ n, question, hint, testid, children }: Props) {
  return (
    <section data-testid={testid} className={styles.step}>
      <h3>
        <span className={styles.number}>{n}</span>
        {question}
      </h3>
      {hint && <p>{hint}</p>}
      {children}
    </section>
  );
}

/** Choices that stand side by side. */
export function ChoiceRow({ children }: { children: ReactNode }) {
  return <div className={styles.choices}>{children}</div>;
}
