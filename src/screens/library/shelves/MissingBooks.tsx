/*
 * Lists the missing library sources in a details element that starts closed, and draws nothing
 * when there are none.
 */
import { useContentStatus } from '@/kit/ContentGate';
import { missingSources } from '@/store/contentStatus';
import styles from './MissingBooks.module.css';

/** Says which part of the library this machine lacks. */
export function MissingBooks() {
  // Must stay above the early return, since React needs the same hooks on each draw.
  useContentStatus();
  const sources = missingSources('library/');
  if (sources.length === 0) return null;
  return (
    <details className={styles.missing} data-testid="library-missing">
      <summary>Some books are not installed: their sources could not be downloaded.</summary>
      <ul>
        {sources.map((name) => (
          <li key={name}>{name}</li>
        ))}
      </ul>
    </details>
  );
}
