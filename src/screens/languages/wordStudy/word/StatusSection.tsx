/*
 * Sums up in sentences what the corpus counts say about the word's standing, then names the
 * writers it is characteristic of and how often each writer uses it. Everything comes from one
 * statusOf result for the table and row, and the host around the lines encloses all their counts.
 */
import { statusOf } from '@core/morphology/statistics/status';
import { Fragment, type ReactNode, useMemo } from 'react';
import { SourceTag } from '../sources/SourceTag';
import { dataNames } from './dataNames';
import { EvidenceCount } from './evidence/EvidenceCount';
import { EvidenceListHost } from './evidence/EvidenceListHost';
import styles from './sections.module.css';
import { statusLines } from './statusLines';
import { useStudy } from './studyContext';

export function StatusSection() {
  const { table, row, hebrew, basis } = useStudy();
  // Worked out again only when the table or the word changes, not on every redraw.
  const status = useMemo(() => statusOf(table, row), [table, row]);
  const { testament } = dataNames(hebrew);
  const { usedBy } = status;
  // Each sentence is also the React key of its line, so no two may read the same.
  const lines = statusLines(status, hebrew);
  // The closing row of writers needs at least two of them; with a single writer there is nothing
  // to compare.
  return (
    <EvidenceListHost>
      {lines.map((line) => (
        <Line key={line}>{line}</Line>
      ))}
      {status.distinctive.map((group) => (
        <Line key={group.writer}>
          Characteristic of {group.writer}:{' '}
          <EvidenceCount
            items={group.occ}
            title={`Uses in ${group.writer}`}
            how={`${basis}; in ${group.writer} (${group.size.toLocaleString()} of the ${group.N.toLocaleString()} words of the ${testament}).`}
            testid="ws-status-count"
          />{' '}
          of its <EvidenceCount items={status.occ} title="Every use" how={`${basis}.`} /> uses
          (log-likelihood {group.score.toFixed(0)}, Dunning’s G², from these counts and the word
          counts of each part).
        </Line>
      ))}
      {usedBy.length > 1 && (
        <p className={styles.note}>
          {usedBy.map(({ writer, occ }, at) => (
            <Fragment key={writer}>
              {at > 0 && ' · '}
              {writer}{' '}
              <EvidenceCount
                items={occ}
                title={`Uses in ${writer}`}
                how={`${basis}; in ${writer}.`}
                testid="ws-usedby-count"
              />
            </Fragment>
          ))}
        </p>
      )}
    </EvidenceListHost>
  );
}

/**
 * Takes the Testament from the study itself, so callers pass only the content and each line ends
 * with the tag of the right text.
 */
function Line({ children }: { children: ReactNode }) {
  const { textSource } = dataNames(useStudy().hebrew);
  return (
    <p data-testid="ws-status-line">
      {children} <SourceTag id={textSource} />
    </p>
  );
}
