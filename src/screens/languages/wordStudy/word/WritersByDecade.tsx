/*
 * Files the quoted passages by group of writers and decade and draws the counts as a shaded table.
 * The nested groups are flattened into one list, from which the cells, columns and rows are all
 * derived on each render. The sole state is the key of the selected cell; its passages are listed
 * under the table, and clicking one passes it to onCite.
 */
import type { WriterGroup, WriterPassage, WritersFile } from '@contract/wordStudy';
import { groupBy } from '@core/groupBy';
import { useState } from 'react';
import listStyles from './evidence/Evidence.module.css';
import styles from './sections.module.css';
import { shadeOf } from './shade';
import { citePassage, GROUP_NAMES } from './writers';

interface Props {
  groups: WritersFile['groups'];
  onCite(passage: WriterPassage): void;
}

interface Filed {
  group: WriterGroup;
  /** Null for a passage without a year. */
  decade: number | null;
  passage: WriterPassage;
}

/** How many of the quoted passages each group of writers has from each decade. */
export function WritersByDecade({ groups, onCite }: Props) {
  const [selected, setSelected] = useState<string | null>(null);
  const filed = groups.flatMap(({ group, writers }) =>
    writers.flatMap(({ passages }) =>
      passages.map((passage): Filed => ({ group, decade: decadeOf(passage), passage })),
    ),
  );
  // Without passages there would be a heading over an empty table.
  if (filed.length === 0) return null;

  const cells = groupBy(filed, cellKey);
  // Undated passages sort as infinity and so take the last column. The Set leaves one null at
  // most, so two infinities are not compared.
  const decades = [...new Set(filed.map(({ decade }) => decade))].toSorted(
    (a, b) => (a ?? Number.POSITIVE_INFINITY) - (b ?? Number.POSITIVE_INFINITY),
  );
  // The darkest shade is set by the fullest dated cell: with cells of 4 and 7 and an undated one
  // of 20, max is 7. The 1 keeps max above zero when every passage is undated.
  const max = Math.max(
    ...[...cells.values()].filter(([first]) => first?.decade !== null).map(({ length }) => length),
    1,
  );
  // Looked up afresh by key, so the list follows new groups, and goes if its cell no longer
  // exists.
  const shown = cells.get(selected ?? '');

  function drawCell(group: WriterGroup, decade: number | null) {
    const key = cellKey({ group, decade });
    const count = cells.get(key)?.length;
    // A pair of group and decade without passages has no entry in the map and gets an empty cell
    // without a button.
    if (!count) return <td key={key} />;
    return (
      <td key={key} style={decade === null ? undefined : shadeOf(count, max)}>
        {decade === null && '+'}
        <button
          type="button"
          data-testid="ws-decade-count"
          data-n={count}
          aria-pressed={selected === key}
          title={decade === null ? `${count} undated` : `${count} in the ${decade}s`}
          className={styles.cellCount}
          onClick={() => setSelected(selected === key ? null : key)}
        >
          {count}
        </button>
      </td>
    );
  }

  return (
    <div data-testid="ws-writers-decades" className={styles.scroll}>
      <h4>The passages quoted below, by decade</h4>
      <table className={styles.grid}>
        <thead>
          <tr>
            <td />
            {decades.map((decade) => (
              <th key={decade}>{decade !== null && `${decade}s`}</th>
            ))}
          </tr>
        </thead>
        <tbody>
          {[...new Set(filed.map(({ group }) => group))].map((group) => (
            <tr key={group}>
              <th>{GROUP_NAMES[group] ?? group}</th>
              {decades.map((decade) => drawCell(group, decade))}
            </tr>
          ))}
        </tbody>
      </table>
      {shown && (
        <div data-testid="ws-decade-list" data-n={shown.length} className={listStyles.list}>
          {shown[0]?.decade !== null && (
            <p>
              <b>How this was counted:</b> the passages quoted below with a year in this decade (the
              book’s year); {shown.length} of them.
            </p>
          )}
          {shown.map(({ passage }) => (
            <button
              key={`${passage.bookId} ${passage.pn}`}
              type="button"
              onClick={() => onCite(passage)}
            >
              {citePassage(passage)}
            </button>
          ))}
        </div>
      )}
    </div>
  );
}

/**
 * Filing and drawing must build the key the same way, or the counts would not be found.
 */
const cellKey = ({ group, decade }: Pick<Filed, 'group' | 'decade'>) =>
  `${group}|${decade ?? 'undated'}`;

function decadeOf({ year }: WriterPassage): number | null {
  const number = Number(year);
  // A year of 1873 gives 187.3, then 187, then 1870. A year that is not a number, or is zero,
  // counts as undated.
  return number ? 10 * Math.floor(number / 10) : null;
}
