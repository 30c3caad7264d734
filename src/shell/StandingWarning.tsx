import type { ReactNode } from 'react';
import styles from './StandingWarning.module.css';

interface Props {
  children: ReactNode;
  /** What settles it, where the user can. */
  action?: { label: string; run(): void };
}

/** A warning above the workspace, which stays until it is settled. */
export function StandingWarning({ children, action }: Props) {
  return (
    <p role="alert" className={styles.warning}>
      {children}
      {action && (
        <button type="button" className="qm-button" onClick={action.run}>
          {action.label}
        </button>
      )}
    </p>
  );
}
