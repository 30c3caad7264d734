/*
 * Draws a card for each curated analysis of the verse, with its topic, date, session and the sides
 * with their positions. Clicking it opens a detail known by verse and place in the list.
 */
import type { DebateVerseCitation } from '@contract/debates';
import { plural } from '@core/text/plural';
import cards from '../../cards.module.css';
import { sideTone, toneStyle } from '../../tones';
import styles from './Analysis.module.css';
import { useAnalysis } from './analysisContext';
import { Card } from './Card';

export function CuratedDebates({ curated }: { curated: readonly DebateVerseCitation[] }) {
  // The detail's id holds the place, counted from 0: the second entry on Acts 2:38 is "Acts
  // 2:38::1". Sorting or filtering the array beforehand would therefore change which entry an id
  // means.
  const { verseRef, openPassageDetail } = useAnalysis();
  // Without entries the heading goes too.
  if (curated.length === 0) return null;
  return (
    <section>
      <h3>
        Curated debate analysis <small>· {plural(curated.length, 'debate')}</small>
      </h3>
      {curated.map(({ topic, debateTitle, debateDate, session, sides }, place) => (
        <Card
          // biome-ignore lint/suspicious/noArrayIndexKey: a debate may argue a verse twice.
          key={place}
          tone="purple"
          title={<b>{debateTitle}</b>}
          onOpen={() => openPassageDetail('curated-debate', `${verseRef}::${place}`, verseRef)}
        >
          <div className={`${cards.capitals} ${styles.first}`}>{topic}</div>
          <div>{[debateDate, session].filter(Boolean).join(' · ')}</div>
          <div className={cards.pills}>
            {sides.map(({ name, position }, side) => (
              <span key={name} className={cards.badge} style={toneStyle(sideTone(side))}>
                {name} ({position})
              </span>
            ))}
          </div>
        </Card>
      ))}
    </section>
  );
}
