/*
 * Shows a curated entry on a verse: its topic and debate in a heading card, then one card for each
 * side, toned by its place in the list. The entry is found through the detail id, which holds the
 * verse and a position in that verse's list. The verse in `nav` steps in only when the id names
 * none, and an id that leads nowhere gives a message instead.
 */
import type { DebateVerseCitation } from '@contract/debates';
import { Summary } from '@/kit/Quotation';
import cards from '../cards.module.css';
import { debateVerseIndex } from '../corpus';
import { sideTone, toneStyle } from '../tones';
import { DetailNotFound } from './DetailNotFound';
import { useDetail } from './detailContext';
import styles from './PassageDetail.module.css';

/** How each side of a debate used a verse. */
export function CuratedDebateView() {
  const { detailId, detailVerseRef = '' } = useDetail().nav;
  const citation = findCitation(detailId, detailVerseRef);
  if (!citation) return <DetailNotFound message="Curated entry not found" />;
  const { topic, debateTitle, debateDate, session, sides } = citation;
  return (
    <>
      <div className={cards.card} style={toneStyle('purple')}>
        <div className={cards.capitals}>{topic}</div>
        <div className={styles.large}>{debateTitle}</div>
        {[debateDate, session].filter(Boolean).join(' · ')}
      </div>
      <div className={styles.sides}>
        {sides.map(({ name, position, summary }, place) => (
          <div key={name} className={cards.card} style={toneStyle(sideTone(place))}>
            <div className={cards.capitals}>{position}</div>
            <b>{name}</b>
            <p>{summary && <Summary text={summary} />}</p>
          </div>
        ))}
      </div>
    </>
  );
}

/** "Acts 2:38::0" is the first of the verse's debates. */
function findCitation(id: string, shownVerse: string): DebateVerseCitation | undefined {
  // An id without '::' leaves `place` empty, which parses to NaN; an array has nothing at NaN, so
  // no entry is found.
  const [verse, place = ''] = id.split('::');
  const index = debateVerseIndex();
  const ref = verse || shownVerse;
  // `hasOwn` keeps a reference such as "constructor" from finding something on the prototype. The
  // position counts in the list without its hidden citations, so an id must be made from that same
  // list.
  return Object.hasOwn(index, ref) ? index[ref]?.[Number.parseInt(place, 10)] : undefined;
}
