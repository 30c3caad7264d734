/** What is chosen in a list of rows: where the keyboard stands and which rows are marked. */
export interface Selection {
  at: number;
  /** Where a range starts. */
  from: number;
  rows: ReadonlySet<number>;
}

/** Marks nothing, but the keyboard goes on from this row. */
export function none(row = -1): Selection {
  return { at: row, from: row, rows: new Set() };
}

export function only(row: number): Selection {
  return { at: row, from: row, rows: new Set([row]) };
}

/** Marks every row from where the range started. */
export function extendTo({ from }: Selection, row: number): Selection {
  const start = Math.max(from, 0);
  const [first, last] = [Math.min(start, row), Math.max(start, row)];
  const rows = Array.from({ length: last - first + 1 }, (_, step) => first + step);
  return { at: row, from: start, rows: new Set(rows) };
}

/** Marks one more row, or one less. */
export function toggle({ rows }: Selection, row: number): Selection {
  const changed = new Set(rows);
  if (!changed.delete(row)) changed.add(row);
  return { at: row, from: row, rows: changed };
}
