/*
 * Shows where the word is used: the totals, a bar chart by book, a link to its first use and the
 * rates book by book. The chart compares plain counts taken from the study's use, while the rates
 * come from a distribution computed here and handed to UseOverTime.
 */
import { distributionOf } from '@core/morphology/statistics/distribution';
import { useMemo } from 'react';
import { NT_WRITINGS } from '@/data/ntWritingsTimeline';
import { EvidenceCount, RateBar } from './evidence/EvidenceCount';
import { EvidenceListHost } from './evidence/EvidenceListHost';
import { englishRef } from './evidence/evidenceItems';
import styles from './sections.module.css';
import { useStudy } from './studyContext';
import { UseOverTime } from './UseOverTime';

export function UseSection() {
  const { table, row, hebrew, use, basis } = useStudy();
  // The writings' dates are passed for the New Testament only; Hebrew gets null. Memoised, so
  // redraws with the same word don't compute it again.
  const distribution = useMemo(
    () => distributionOf(table, row, hebrew ? null : NT_WRITINGS),
    [table, row, hebrew],
  );
  // A word that stands twice in one verse has two entries in occ but one in verseList, and so
  // reads "2 times in 1 verse".
  const { books, occ, verseList, total, verses } = use;
  // Without books this is -Infinity, but then there is no row to read it.
  const max = Math.max(...books.map(({ count }) => count));
  return (
    <>
      <EvidenceListHost>
        <p data-testid="ws-use-total">
          <EvidenceCount
            items={occ}
            title="Every use"
            how={`${basis}.`}
            suffix={total === 1 ? ' time' : ' times'}
            testid="ws-total-count"
          />
          {' in '}
          <EvidenceCount
            items={verseList}
            title="The verses it stands in"
            how={`${basis}; one row per verse (a verse with it twice counts once).`}
            suffix={verses === 1 ? ' verse' : ' verses'}
            testid="ws-verses-count"
          />
          .
        </p>
        {books.map(({ book, name, count, occ: uses }) => {
          // Shared by the bar and the number, so both open the same uses with the same note.
          const list = { items: uses, title: name, how: `${basis}; in ${name}.` };
          return (
            <div key={book} className={styles.chartRow}>
              <span>{name}</span>
              <EvidenceCount
                {...list}
                testid="ws-book-bar"
                label={`${name}: ${count} uses — show them`}
              >
                <RateBar value={count} max={max} />
              </EvidenceCount>
              <EvidenceCount {...list} testid="ws-book-count" />
            </div>
          );
        })}
      </EvidenceListHost>
      <FirstUse />
      <h4>{hebrew ? 'Book by book' : 'Book by book, in the order they were written'}</h4>
      <UseOverTime distribution={distribution} />
    </>
  );
}

/**
 * Takes the head of the verse list as the first use. Without a verse, or where the study has no
 * panes to open, there is no link. The label and the opened pane use the same reference, so they
 * can't disagree.
 */
function FirstUse() {
  const { table, row, use, panes } = useStudy();
  const [first] = use.verseList;
  if (!first || !panes) return null;
  const ref = englishRef(table, first.v);
  return (
    <button
      type="button"
      data-testid="ws-side-by-side"
      className={styles.link}
      onClick={() => panes.open('sbs', ref, { strong: row.num, lemma: row.lemma })}
    >
      Its first use side by side with the English ({ref.book} {ref.chapter}:{ref.verse})
    </button>
  );
}
