/*
 * Turns the stances of a verse's tags into one button per distinct stance, each opening the list
 * of tags with that stance, with the notes of the first tag below them.
 */
import type { DebateTag } from '@contract/debates';
import { VerifierNote } from '@/shared/debates/marks/VerifierNote';
import { TagNote } from '../../TagWords';
import { toneStyle } from '../../tones';
import styles from './Analysis.module.css';
import { useAnalysis } from './analysisContext';

/** How those who cited the verse read Scripture. */
export function StancePanel({ stances }: { stances: readonly DebateTag[] }) {
  const { openStance } = useAnalysis();
  // `stance || []` drops tags without a stance, as flatMap spreads an empty array to nothing. The
  // Set leaves each name once, so it can serve as the key.
  const names = [...new Set(stances.flatMap(({ stance }) => stance || []))];
  const [active] = stances;
  return (
    <section>
      <h3>Hermeneutical stance</h3>
      <div className={styles.stances}>
        {names.map((stance) => (
          <button
            key={stance}
            type="button"
            style={toneStyle(stance === active?.stance ? 'amber' : 'gray')}
            onClick={() => openStance(stance)}
          >
            {stance}
          </button>
        ))}
      </div>
      {active && <TagNote tag={active} />}
      <VerifierNote tag={active} />
    </section>
  );
}
