/*
 * Compares how densely the books use the word, one row per book with a bar for the rate and a
 * count that opens the verses. If the distribution yields writers, a second table groups the books
 * by them. Rate draws the rows of both tables, each scaled to the highest rate of its own table.
 */
import {
  type BookUse,
  type WordDistribution,
  type WriterUse,
  writersOf,
} from '@core/morphology/statistics/distribution';
import { SourceTag } from '../sources/SourceTag';
import { dataNames } from './dataNames';
import evidence from './evidence/Evidence.module.css';
import { EvidenceCount, RateBar } from './evidence/EvidenceCount';
import { EvidenceListHost } from './evidence/EvidenceListHost';
import styles from './sections.module.css';
import { useStudy } from './studyContext';

/** How often each book uses the word for its length; in the New Testament also each writer. */
export function UseOverTime({ distribution }: { distribution: WordDistribution }) {
  const { hebrew, basis } = useStudy();
  const { text } = dataNames(hebrew);
  // Whether there are writers also decides the closing note: with them it explains the dating,
  // without them it says why the books stand in canonical order.
  const writers = writersOf(distribution);
  // The 1 keeps the scale above zero if no book has a use, and finite if the list is empty, as
  // Math.max of nothing is -Infinity. It also means that a word whose highest rate is 0.4 is
  // measured against 1.
  const max = Math.max(1, ...distribution.books.map(({ perTenThousand }) => perTenThousand));

  // The rate makes books of unequal length comparable: 5 uses in a book of 2,000 words give 5 ×
  // 10,000 ÷ 2,000 = 25.
  function describeCount({ book, words }: BookUse) {
    const size = words.toLocaleString();
    return `${basis}; in ${book}. Rate = uses × 10,000 ÷ the ${size} words of ${book} in the ${text}.`;
  }

  // In the rows below, "|| undefined" removes the data-unused attribute from a used book. React
  // would write a plain false out as "false", and a style that asks only whether the attribute is
  // there would still match.
  return (
    <div data-testid="ws-overtime">
      <EvidenceListHost>
        {distribution.books.map((book) => (
          <div key={book.b} className={styles.timeRow} data-unused={book.count === 0 || undefined}>
            <span>{book.book}</span>
            <small>{book.date}</small>
            <Rate
              use={book}
              max={max}
              idKey={`ot-${book.book}`}
              title={book.book}
              how={describeCount(book)}
              testid="ws-overtime"
              listTestid="ws-overtime-verses"
            />
          </div>
        ))}
        {writers && <ByWriter rows={writers} />}
      </EvidenceListHost>
      <p className={styles.note}>
        {writers ? (
          <>
            In order of writing, dated as in the app’s Timeline, where each entry gives the evidence
            and the disputes. Dates are approximate and some are disputed; the bar is the rate, so
            long and short books compare. <SourceTag id="nt-timeline" />
          </>
        ) : (
          'The app has no dating of the writing of the Old Testament books, and no writer for them, so they are in canonical order and there is no view by writer. The bar is the rate per 10,000 words.'
        )}
      </p>
    </div>
  );
}

/**
 * The scale is taken from the writers' own rates, so a bar here can't be measured against one in
 * the table of books.
 */
function ByWriter({ rows }: { rows: WriterUse[] }) {
  const { basis } = useStudy();
  const max = Math.max(1, ...rows.map(({ perTenThousand }) => perTenThousand));
  return (
    <div data-testid="ws-bywriter">
      <h4>By writer, in the order of their first book</h4>
      {rows.map((row) => {
        // The joined book names serve twice, as the tooltip on the writer and in the counting
        // note, which has to say what the word total covers.
        const { writer, books, words, first, date } = row;
        const names = books.join(', ');
        return (
          <div key={writer} className={styles.timeRow} data-unused={row.count === 0 || undefined}>
            <span data-testid="ws-bywriter-name" title={names}>
              {writer}
            </span>
            <small>
              from {first}, <span className={evidence.together}>{date}</span>
            </small>
            <Rate
              use={row}
              max={max}
              idKey={`bw-${writer}`}
              title={writer}
              how={`${basis}; in ${names} (${writer}). Rate = uses × 10,000 ÷ the ${words.toLocaleString()} words of those books in the SBLGNT. Writers in the order of their first book, dated as in the app’s Timeline.`}
              testid="ws-bywriter"
            />
          </div>
        );
      })}
    </div>
  );
}

interface RateProps {
  /**
   * The part that a book's use and a writer's use have in common, so that either can be passed
   * whole.
   */
  use: { count: number; occ: number[]; perTenThousand: number };
  max: number;
  /**
   * Callers put "ot-" or "bw-" in front, which keeps a book and a writer of the same name apart
   * under the shared host.
   */
  idKey: string;
  title: string;
  how: string;
  /** Begins the test ids of the bar and of the count. */
  testid: string;
  listTestid?: string;
}

/**
 * A row without uses gets a dash, as there is no list to open. Otherwise the bar and the number
 * receive the same items, title and idKey and differ only in test id and look. The rate is rounded
 * for display alone: 3 uses in 7,000 words are 4.2857…, shown as 4.3, while the bar takes the full
 * value.
 */
function Rate({ use: { count, occ, perTenThousand }, max, testid, ...list }: RateProps) {
  if (count === 0) return <span>—</span>;
  return (
    <div>
      <EvidenceCount
        {...list}
        items={occ}
        testid={`${testid}-bar`}
        label={`${list.title}: ${count} uses — show them`}
      >
        <RateBar value={perTenThousand} max={max} />
      </EvidenceCount>
      <small>
        <EvidenceCount {...list} items={occ} testid={`${testid}-count`} /> ·{' '}
        {perTenThousand.toFixed(1)} per 10,000 words
      </small>
    </div>
  );
}
