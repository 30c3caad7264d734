/*
 * Lists the words that stand out as partners of the studied word, grouped by their relation to it
 * in the syntax trees. The groups are computed from the whole table, empty ones are dropped, and
 * each remaining partner is drawn as a chip with a count that carries its evidence.
 */
import {
  type Partner,
  type PartnerGroup,
  partnersOf,
  relationPairs,
} from '@core/morphology/statistics/partners';
import { findOptionByNumber } from '@core/morphology/words/findWords';
import { useMemo } from 'react';
import { dataNames } from './dataNames';
import { EvidenceCount } from './evidence/EvidenceCount';
import { EvidenceListHost } from './evidence/EvidenceListHost';
import styles from './sections.module.css';
import { useStudy } from './studyContext';
import { WordChip } from './WordChip';

export function PartnersSection() {
  const { table, row } = useStudy();
  // Recomputed only when the table or the row changes. It stays above the early returns, as hooks
  // must run on each render.
  const groups = useMemo(() => partnersOf(table, row), [table, row]);
  if (!table.syn) return <p>The syntax trees did not load here.</p>;
  const shown = groups.filter(({ items }) => items.length > 0);
  if (shown.length === 0) {
    // Asks about the whole table, not this word: if no agent relation is recorded anywhere, the
    // message also explains that gap in the data.
    const namesDoers = relationPairs(table).agent.heads.length > 0;
    return (
      <p>
        {namesDoers
          ? 'No word occurs with it often enough to stand out.'
          : 'No word stands in the same phrase often enough to stand out. Who does a verb, and to whom, is not recorded in this data.'}
      </p>
    );
  }
  return (
    <EvidenceListHost>
      {shown.map((group) => (
        <div key={group.label} data-testid="ws-partner-group" className={styles.block}>
          <b>{group.label}</b> <span className={styles.muted}>({group.note})</span>
          <div className={styles.chips}>
            {group.items.map((item) => (
              <PartnerWord key={item.key} group={group} item={item} />
            ))}
          </div>
        </div>
      ))}
    </EvidenceListHost>
  );
}

function PartnerWord({ group, item }: { group: PartnerGroup; item: Partner }) {
  const { table, hebrew, options } = useStudy();
  const { key, count, occ, links, partnerTotal, pairs, score } = item;
  // The key points into a different list for each language: Hebrew partners are found by Strong's
  // number, Greek ones by lemma.
  const word = hebrew
    ? findOptionByNumber(options, table.strongs[key] ?? '')
    : options.find(({ value }) => value === table.lemmas[key]);
  // A partner that is not among the study's options gets neither chip nor count.
  if (!word) return null;

  const { lemma } = word;
  const { syntax, testament } = dataNames(hebrew);
  return (
    <span>
      <WordChip word={word} testid="ws-partner" />{' '}
      <EvidenceCount
        items={occ}
        idKey={`${group.label}-${key}`}
        title={`${group.label}: ${lemma}`}
        how={`${syntax}, ${group.note}: the times ${lemma} stands in this relation to it (${count} of its ${links} such links; ${lemma} has ${partnerTotal} of the ${pairs.toLocaleString()} in the ${testament}; log-likelihood ${score.toFixed(1)}).`}
        suffix="×"
        testid="ws-partner-count"
      />
    </span>
  );
}
