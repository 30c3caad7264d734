/*
 * Shows the forms in which the studied word occurs, as grids, bar charts and a table of printed
 * forms. A single call to formsOf derives the three from the corpus and the printed text F, and
 * the components below only draw the result. Their counts are evidence lists, whose idKey is built
 * from the grid, chart or row so that the lists inside the one host can be told apart. The grids
 * and charts appear before F has arrived, while the table waits for it.
 */
import {
  type FormChart,
  type FormGrid,
  type FormRow,
  formsOf,
} from '@core/morphology/statistics/forms';
import { useMemo, useState } from 'react';
import { SourceTag } from '../sources/SourceTag';
import { dataNames } from './dataNames';
import { EvidenceCount, RateBar } from './evidence/EvidenceCount';
import { EvidenceListHost } from './evidence/EvidenceListHost';
import { VerseLinks } from './evidence/VerseLinks';
import styles from './sections.module.css';
import { shadeOf } from './shade';
import { useStudy } from './studyContext';

/**
 * Rows shown before the reader asks for the rest. A word with exactly 12 forms shows them all and
 * gets no button.
 */
const FIRST_ROWS = 12;

export function FormsSection() {
  const { table, row, F } = useStudy();
  // F is undefined while loading and may stay empty if it did not load; formsOf gets null for
  // both. F is among the dependencies, so the forms are computed again once it arrives.
  const forms = useMemo(() => formsOf(table, row, F ?? null), [table, row, F]);
  const { rows, grids, charts } = forms;
  return (
    <EvidenceListHost>
      {grids.map((grid) => (
        <Paradigm key={grid.title} grid={grid} />
      ))}
      {charts.length > 0 && (
        <div className={styles.charts}>
          {charts.map((chart) => (
            <Chart key={chart.field} chart={chart} />
          ))}
        </div>
      )}
      {F === undefined ? <p>Loading the printed forms…</p> : <PrintedForms rows={rows} />}
    </EvidenceListHost>
  );
}

function Paradigm({ grid }: { grid: FormGrid }) {
  const { hebrew, basis } = useStudy();
  const { title, kr, kc, rows, cols, occ } = grid;
  const { parsing, textSource } = dataNames(hebrew);
  // Cells are shaded against the largest in their own grid, so shades do not compare between
  // grids. The 1 keeps the maximum usable when there are no cells, for which Math.max alone would
  // give -Infinity.
  const max = Math.max(1, ...Object.values(grid.cells));

  function drawCell(row: string, column: string) {
    // The key must be spelled just as formsOf writes it, row first, then "|", then column. A
    // missing key means that the combination does not occur, and the cell shows a dot in place of
    // a count.
    const uses = occ[`${row}|${column}`];
    if (!uses)
      return (
        <td key={column} data-testid="ws-cell" title="does not occur">
          ·
        </td>
      );
    return (
      <td
        key={column}
        data-testid="ws-cell"
        title={`${uses.length} × ${row} ${column}`}
        style={shadeOf(uses.length, max)}
      >
        <EvidenceCount
          items={uses}
          idKey={`cell-${title}${row}${column}`}
          title={`${row} ${column}`}
          how={`${parsing}: ${kr} = ${row}, ${kc} = ${column}. ${basis}.`}
          testid="ws-cell-count"
          className={styles.cellCount}
        />
      </td>
    );
  }

  return (
    <div data-testid="ws-paradigm" className={styles.scroll}>
      <h4>
        {title}: which forms occur <SourceTag id={textSource} />
      </h4>
      <table className={styles.grid}>
        <thead>
          <tr>
            <td />
            {cols.map((column) => (
              <th key={column}>{column}</th>
            ))}
          </tr>
        </thead>
        <tbody>
          {rows.map((row) => (
            <tr key={row}>
              <th>{row}</th>
              {cols.map((column) => drawCell(row, column))}
            </tr>
          ))}
        </tbody>
      </table>
    </div>
  );
}

function Chart({ chart: { field, values } }: { chart: FormChart }) {
  const { hebrew, basis } = useStudy();
  // Bars are scaled within their own chart. An empty chart would give -Infinity, but then there is
  // no row to use it.
  const max = Math.max(...values.map(({ count }) => count));
  return (
    <div data-testid="ws-chart">
      <h4 className={styles.capitalised}>{field}</h4>
      {values.map(({ value, count, occ }) => {
        // The bar and the number share this object, idKey included, so that both stand for the
        // same list of uses.
        const list = {
          items: occ,
          idKey: `chart-${field}${value}`,
          title: `${field}: ${value}`,
          how: `${dataNames(hebrew).parsing}: ${field} = ${value}. ${basis}.`,
        };
        return (
          <div key={value} className={styles.chartRow}>
            <span>{value}</span>
            <EvidenceCount {...list} testid="ws-chart-bar">
              <RateBar value={count} max={max} />
            </EvidenceCount>
            <EvidenceCount {...list} />
          </div>
        );
      })}
    </div>
  );
}

/**
 * Takes the rows already computed and reads F again just for the note, which tells the reader that
 * forms are grouped by parsing when the printed text is not there.
 */
function PrintedForms({ rows }: { rows: FormRow[] }) {
  const { F, hebrew } = useStudy();
  // Cutting the list is a matter of display: the heading and the button count the full set of
  // rows.
  const [showsAll, setShowsAll] = useState(false);
  const { text, textSource } = dataNames(hebrew);
  return (
    <>
      <h4>
        {rows.length.toLocaleString()} {rows.length === 1 ? 'form' : 'forms'} as printed, with their
        parsing <SourceTag id={textSource} />
      </h4>
      <table className={styles.rows}>
        <tbody>
          {(showsAll ? rows : rows.slice(0, FIRST_ROWS)).map((form, at) => (
            <PrintedForm key={`${form.form} ${form.parsing}`} row={form} at={at} />
          ))}
        </tbody>
      </table>
      {rows.length > FIRST_ROWS && (
        <button type="button" className={styles.link} onClick={() => setShowsAll(!showsAll)}>
          {showsAll ? 'fewer' : `all ${rows.length.toLocaleString()} forms`}
        </button>
      )}
      <p className={styles.note}>
        Printed forms: the {text} text as the reader shows it
        {!F && ' (not loaded here: forms are grouped by parsing only)'}.
      </p>
    </>
  );
}

/**
 * Whatever is left of the row after form, parsing and occ goes to VerseLinks, so a field added to
 * FormRow reaches that component too. An empty form, as when no printed text is available, shows a
 * dash, and its explanation then leaves out the words "Printed as".
 */
function PrintedForm({ row: { form, parsing, occ, ...verses }, at }: { row: FormRow; at: number }) {
  const { hebrew, basis } = useStudy();
  // Renamed to source because parsing is already the parsing of this row, while this one names
  // where parsings come from.
  const { text, parsing: source, script } = dataNames(hebrew);
  return (
    <tr data-testid="ws-form-row">
      <td className={styles.original} {...script}>
        {form || '—'}
      </td>
      <td>{parsing}</td>
      <td>
        <EvidenceCount
          items={occ}
          idKey={`form-${at}${form}${parsing}`}
          title={`${form} — ${parsing}`}
          how={
            form
              ? `Printed as ${form} in the ${text}, parsed ${parsing} (${source}). ${basis}.`
              : `Parsed ${parsing} (${source}). ${basis}.`
          }
          suffix="×"
          testid="ws-form-count"
        />
      </td>
      <td>
        <VerseLinks {...verses} />
      </td>
    </tr>
  );
}
