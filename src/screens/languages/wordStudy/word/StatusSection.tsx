import { statusOf, type WordStatus } from '@core/morphology/statistics/status';
import { Fragment, type ReactNode, useMemo } from 'react';
import { SourceTag } from '../sources/SourceTag';
import { dataNames } from './dataNames';
import { EvidenceCount } from './evidence/EvidenceCount';
import { EvidenceListHost } from './evidence/EvidenceListHost';
import styles from './sections.module.css';
import { useStudy } from './studyContext';

/** Groups of several books, which a bare name would not tell. */
const FULL_NAMES: Record<string, string> = {
  'Luke-Acts': 'Luke (Luke-Acts)',
  John: 'John (his gospel and letters)',
};

export function StatusSection() {
  const { table, row, hebrew, basis } = useStudy();
  const status = useMemo(() => statusOf(table, row), [table, row]);
  const { testament } = dataNames(hebrew);
  const { usedBy } = status;
  const lines = statusLines(status, hebrew);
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
      {lines.length + status.distinctive.length === 0 && (
        <Line>
          Neither rare nor any one {hebrew ? 'part of the Old Testament’s' : 'writer’s'} word: used
          across the {testament}.
        </Line>
      )}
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

function Line({ children }: { children: ReactNode }) {
  const { textSource } = dataNames(useStudy().hebrew);
  return (
    <p data-testid="ws-status-line">
      {children} <SourceTag id={textSource} />
    </p>
  );
}

function statusLines({ name, hapax, only }: WordStatus, hebrew: boolean): string[] {
  const lines: string[] = [];
  if (name) lines.push('A name.');
  else if (hapax) lines.push(`Used once in the ${dataNames(hebrew).testament}: a hapax legomenon.`);
  if (only) lines.push(`Used only ${hebrew ? 'in' : 'by'} ${FULL_NAMES[only] ?? only}.`);
  return lines;
}
