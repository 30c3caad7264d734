/*
 * Groups the tags into counter-moves and draws a card for each, with its outcome, summary and
 * sources. The grouping decides the order of the cards; here the list is merely cut to the number
 * asked for. A card opens the detail of the group's first tag, and its source link opens that same
 * tag.
 */
import type { DebateTag } from '@contract/debates';
import { useMemo } from 'react';
import { OutcomeBlock } from '@/shared/debates/marks/OutcomeBlock';
import { VerifierNote } from '@/shared/debates/marks/VerifierNote';
import cards from '../../cards.module.css';
import { outcomeCount } from '../../corpus';
import { TagWords } from '../../TagWords';
import { counterMoveTone, TONE_COLORS } from '../../tones';
import styles from './Analysis.module.css';
import { useAnalysis } from './analysisContext';
import { Card, SourceLink } from './Card';
import { type CounterMoveGroup, groupCounterMoves } from './counterMoves';

/**
 * Cuts the words of a tag that stand in for a missing name; a group's own name is shown whole.
 */
const LONGEST_NAME = 90;

interface Props {
  tags: readonly DebateTag[];
  /** Cards to draw; all when absent. */
  most?: number;
}

export function CounterMoves({ tags, most }: Props) {
  // Grouped again when the array itself is another one, so a caller that builds a new array on
  // each render loses the benefit.
  const groups = useMemo(() => groupCounterMoves(tags), [tags]);
  return (
    <section>
      <h3>
        Counter-moves <small>· weighted by outcome</small>
      </h3>
      {groups.slice(0, most).map((group) => (
        <CounterMoveCard key={group.tags[0]?.id} group={group} />
      ))}
    </section>
  );
}

function CounterMoveCard({ group }: { group: CounterMoveGroup }) {
  const { verseRef, ...links } = useAnalysis();
  const { name, outcome, summary, debates, tags, outcomeTags } = group;
  const [first] = tags;
  // Colours both the card and the text of the outcome block, which keeps the two in agreement.
  const tone = counterMoveTone(outcome);
  // A group without tags has nothing to name, open or cite, so it draws no card.
  if (!first) return null;
  return (
    <Card
      tone={tone}
      title={<b>{name ?? <TagWords tag={first} max={LONGEST_NAME} />}</b>}
      onOpen={() => links.openPassageDetail('counter-move', first.id, verseRef)}
      testId="counter-move"
    >
      <span className={`${cards.badge} ${styles.count}`}>{outcomeCount(outcome, tags)}</span>
      <VerifierNote tags={tags} />
      {summary && <p>{summary}</p>}
      <div className={styles.above}>
        <OutcomeBlock tags={outcomeTags} verseRef={verseRef} color={TONE_COLORS[tone].text} />
      </div>
      <SourceLink label={`sources (${debates})`} onClick={() => links.openSource(first)} />
    </Card>
  );
}
