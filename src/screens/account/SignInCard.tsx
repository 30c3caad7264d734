/*
 * Puts its children in a card under the app's name, as the page's main landmark.
 */
import type { ReactNode } from 'react';
import styles from './SignInCard.module.css';

export function SignInCard({ children }: { children: ReactNode }) {
  return (
    <main className={styles.background}>
      <div className={styles.card}>
        <h1>quillmeridian</h1>
        {children}
      </div>
    </main>
  );
}
