/*
 * Draws one bar for each part of the Old Testament and, under the bars, the verses of the one that
 * is open. The bars take their numbers from `by_period`, while the list sorts `occurrences` into
 * the same parts by their references, so the two counts come from different data. One state holds
 * the open part, and choosing a verse goes to the caller's `openRef`.
 */
import type { HebrewLexiconDetail } from '@contract/lexicons';
import { plural } from '@core/text/plural';
import ExpandIcon from '@mui/icons-material/ExpandMore';
import { type SyntheticEvent, useMemo, useState } from 'react';
import styles from './OtDistribution.module.css';
import { OT_CATEGORIES, type OtCategory, otCategoryOf } from './otCategories';

type Concordance = NonNullable<HebrewLexiconDetail['conc']>;

interface Props {
  conc: Concordance;
  openRef(ref: string, event: SyntheticEvent): void;
}

/** How often a word stands in each part of the Old Testament; a bar opens its verses. */
export function OtDistribution({ conc, openRef }: Props) {
  // Holds one name or null, so opening a bar closes the one before it, and a second click closes
  // it again.
  const [open, setOpen] = useState<OtCategory | null>(null);
  // In the order of `OT_CATEGORIES`, which the bars rely on when they read `counts[at]`. A part
  // that is missing counts as 0.
  const counts = OT_CATEGORIES.map(({ name }) => conc.by_period?.[name] ?? 0);
  // At least 1, so that a word with no counts gives shares of 0 and not 0 / 0.
  const most = Math.max(1, ...counts);
  const total = counts.reduce((sum, count) => sum + count, 0);

  return (
    <section className={styles.distribution}>
      <h3>OT Distribution ({plural(total, 'occurrence')}) — click a bar for verses</h3>
      {OT_CATEGORIES.map(({ name, color }, at) => {
        const count = counts[at] ?? 0;
        // The bar's length is relative to the largest part, but the percentage to the total. With
        // counts 40, 10, 0 and 50, the first bar is 80% wide and reads "40 (40.0%)".
        const share = count / most;
        // A bar of a quarter or less is too short for its label, which then stands after it: in
        // the same example, 10 of 50 gives 0.2.
        const isFilled = share > 0.25;
        const percent = total > 0 && ` (${((100 * count) / total).toFixed(1)}%)`;
        const label = (
          <span>
            {count.toLocaleString()}
            {percent}
          </span>
        );
        return (
          <button
            key={name}
            type="button"
            disabled={count === 0}
            aria-expanded={open === name}
            className={styles.row}
            onClick={() => setOpen(open === name ? null : name)}
          >
            <span>{name}</span>
            <span className={styles.bar}>
              <span className="qm-noinvert" style={{ width: `${100 * share}%`, background: color }}>
                {isFilled && label}
              </span>
              {!isFilled && label}
            </span>
            {count > 0 && <ExpandIcon fontSize="small" />}
          </button>
        );
      })}
      {open && <OccurrenceList category={open} occurrences={conc.occurrences} openRef={openRef} />}
    </section>
  );
}

interface OccurrenceListProps extends Pick<Props, 'openRef'> {
  category: OtCategory;
  occurrences: Concordance['occurrences'];
}

function OccurrenceList({ category, occurrences = [], openRef }: OccurrenceListProps) {
  const color = OT_CATEGORIES.find(({ name }) => name === category)?.color;
  // References that belong to no part, for which `otCategoryOf` gives undefined, are in none of
  // the lists.
  const listed = useMemo(
    () => occurrences.filter(({ ref }) => otCategoryOf(ref) === category),
    [occurrences, category],
  );
  // Reached when `by_period` counts a part for which `occurrences` has no verse. It also means
  // that the heading below needs no wording for 0.
  if (listed.length === 0) return <p>No occurrences in {category}.</p>;
  return (
    <div className={styles.list} style={{ borderColor: color }}>
      <h4 style={{ color }}>
        {category} — {listed.length.toLocaleString()} occurrence{listed.length > 1 && 's'}
      </h4>
      {listed.map(({ ref, form }, at) => (
        <button
          // biome-ignore lint/suspicious/noArrayIndexKey: a verse may have the word twice.
          key={at}
          type="button"
          data-testid="hebrew-occurrence"
          onClick={(event) => openRef(ref, event)}
        >
          <code>{ref}</code>
          {form && (
            <span lang="he" dir="rtl">
              {form}
            </span>
          )}
        </button>
      ))}
    </div>
  );
}
