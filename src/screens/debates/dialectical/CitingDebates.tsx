import type { DebateVerseCitation } from '@contract/debates';
import { plural } from '@core/text/plural';
import { CitationOfVerse } from '@/shared/debates/ofVerse/CitationOfVerse';
import styles from './DialecticalView.module.css';

/** What is said on a verse by debates in which nothing is marked on it. */
export function CitingDebates({ citations }: { citations: readonly DebateVerseCitation[] }) {
  return (
    <section className={styles.citing}>
      <h3>Further citations in {plural(citations.length, 'debate')}</h3>
      {citations.map((citation) => (
        <article key={citation.debateId}>
          <h4>{citation.debateTitle}</h4>
          <CitationOfVerse citation={citation} />
        </article>
      ))}
    </section>
  );
}
