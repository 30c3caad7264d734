import { type ReactNode, useState } from 'react';
import styles from './sections.module.css';

interface Props {
  /** The full method, in lines. */
  method: string;
  /** Begins the test ids. */
  testid: string;
  children: ReactNode;
}

/** How something was counted: in short, and in full when asked for. */
export function MethodNote({ method, testid, children }: Props) {
  const [isOpen, setOpen] = useState(false);
  return (
    <div data-testid={`${testid}-how`} className={styles.note}>
      <b>How this was counted:</b> {children}{' '}
      <button
        type="button"
        data-testid={`${testid}-method-toggle`}
        aria-expanded={isOpen}
        className={styles.link}
        onClick={() => setOpen(!isOpen)}
      >
        {isOpen ? 'Hide the full method' : 'The full method'}
      </button>
      {isOpen && (
        <pre data-testid={`${testid}-method`} className={styles.method}>
          {method}
        </pre>
      )}
    </div>
  );
}
