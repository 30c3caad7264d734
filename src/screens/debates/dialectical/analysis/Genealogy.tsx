/*
 * Draws a timeline of how a proposition was worded, each step with its date, its author, the
 * quoted words and a link to the source. The tags are put in order first, those without a name are
 * dropped, and the markers grow stronger down the list.
 */
import type { DebateTag } from '@contract/debates';
import { VerifierNote } from '@/shared/debates/marks/VerifierNote';
import cards from '../../cards.module.css';
import { byFormulation } from '../../corpus';
import { TagQuotation } from '../../TagWords';
import { toneStyle } from '../../tones';
import styles from './Analysis.module.css';
import { useAnalysis } from './analysisContext';
import { SourceLink } from './Card';

/** How a proposition was stated through history. */
export function Genealogy({ tags }: { tags: readonly DebateTag[] }) {
  const links = useAnalysis();
  // Each step is headed by the formulator or else the speaker, so a tag with neither is dropped.
  // This comes before the check for emptiness, so that no bare heading is left.
  const steps = byFormulation(tags).filter(({ formulator, speaker }) => formulator || speaker);
  if (steps.length === 0) return null;
  return (
    <section>
      <h3>Proposition genealogy</h3>
      <ol className={styles.timeline} style={toneStyle('purple')}>
        {steps.map((tag, place) => {
          // A date of blanks counts as none, and the step then says that the source states no
          // date.
          const date = tag.formulationDate?.trim();
          // Opacity rises from 0.4 in even steps and stays below 1: three steps get 0.4, 0.6 and
          // 0.8.
          const marker = 0.4 + (0.6 * place) / steps.length;
          return (
            <li key={tag.id}>
              <span className={styles.marker} style={{ opacity: marker }} />
              <div className={styles.dated}>
                <div data-testid="genealogy-date" data-undated={!date}>
                  {date || 'Date not stated in source'} ·
                </div>
                {tag.formulator || tag.speaker}
              </div>
              <div className={styles.statement}>
                <button
                  type="button"
                  className={styles.open}
                  onClick={() => links.openPassageDetail('proposition-genealogy', tag.id)}
                >
                  <TagQuotation tag={tag} />
                </button>
                <VerifierNote tag={tag} />
              </div>
              <div className={cards.pills}>
                <SourceLink onClick={() => links.openSource(tag)} />
              </div>
            </li>
          );
        })}
      </ol>
    </section>
  );
}
