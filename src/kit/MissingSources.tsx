import { missingSources } from '@/store/contentStatus';
import { useContentStatus } from './ContentGate';
import styles from './MissingSources.module.css';

interface Props {
  /** "Some books". */
  what: string;
  /** The folder of content/ whose steps make them. */
  steps: string;
}

/** Says which of these texts this machine lacks. */
export function MissingSources({ what, steps }: Props) {
  useContentStatus();
  const sources = missingSources(steps);
  if (sources.length === 0) return null;
  return (
    <details className={styles.missing} data-testid="missing-sources">
      <summary>{what} are not installed: their sources could not be downloaded.</summary>
      <ul>
        {sources.map((name) => (
          <li key={name}>{name}</li>
        ))}
      </ul>
    </details>
  );
}
