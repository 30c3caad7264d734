import { Activity, type ReactNode } from 'react';
import styles from './DepthSection.module.css';
import { toggleSection, useOpenSections } from './openSections';

interface Props {
  id: string;
  question: string;
  hint?: ReactNode;
  testid: string;
  /** A short text beside the question. */
  provenance?: string;
  children: ReactNode;
}

/** One question about a word, which stays open or closed for every word. */
export function DepthSection({ id, question, hint, testid, provenance, children }: Props) {
  const isOpen = useOpenSections().includes(id);
  return (
    <section data-testid={testid} data-depth={id} className={styles.section}>
      <h3>
        <button
          type="button"
          data-testid={`ws-depth-toggle-${id}`}
          aria-expanded={isOpen}
          onClick={() => toggleSection(id)}
        >
          <span aria-hidden="true">{isOpen ? '▾' : '▸'}</span>
          {question}
          {provenance && (
            <small data-testid="ws-provenance" className={styles.provenance}>
              {provenance}
            </small>
          )}
        </button>
      </h3>
      {/* Closed bodies are drawn once the page has nothing better to do. */}
      <Activity mode={isOpen ? 'visible' : 'hidden'}>
        <div data-testid={`ws-depth-body-${id}`} className={styles.body}>
          {hint && <div className={styles.hint}>{hint}</div>}
          {children}
        </div>
      </Activity>
    </section>
  );
}
