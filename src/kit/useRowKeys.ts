import { useLayoutEffect, useRef } from 'react';

/**
 * React's keys for rows that have no id. When one is deleted, moved or brought back, here or elsewhere,
 * each keeps its fields, and with them the cursor and the undo of what was typed there.
 */
export function useRowKeys(rows: readonly unknown[]): readonly number[] {
  const texts = rows.map((row) => JSON.stringify(row));
  const drawn = useRef({ texts, keys: rows.map((_, at) => at) });
  const keys = followRows(texts, drawn.current.texts, drawn.current.keys);
  useLayoutEffect(() => {
    drawn.current = { texts, keys };
  });
  return keys;
}

function followRows(rows: string[], before: string[], keys: number[]): number[] {
  const most = Math.min(before.length, rows.length);
  let above = 0;
  while (above < most && before[above] === rows[above]) above += 1;
  let below = 0;
  while (below < most - above && before.at(-1 - below) === rows.at(-1 - below)) below += 1;

  // Between them, a row that has moved is known by its text, and one that was written in by what is left
  // of it.
  const left = before.slice(above, before.length - below);
  const leftKeys = keys.slice(above, keys.length - below);
  const between = rows.slice(above, rows.length - below).map((row) => {
    const at = left.indexOf(row);
    if (at < 0) return undefined;
    left.splice(at, 1);
    return leftKeys.splice(at, 1)[0];
  });
  let fresh = Math.max(-1, ...keys);
  const found = between.map((key, at) => {
    if (key !== undefined) return key;
    const likeness = left.map((row) => lettersShared(row, rows[above + at] ?? ''));
    const nearest = likeness.indexOf(Math.max(...likeness));
    left.splice(nearest, 1);
    return leftKeys.splice(nearest, 1)[0] ?? ++fresh;
  });
  return [...keys.slice(0, above), ...found, ...keys.slice(keys.length - below)];
}

/** At the beginning and at the end. */
function lettersShared(one: string, other: string): number {
  const most = Math.min(one.length, other.length);
  let start = 0;
  while (start < most && one[start] === other[start]) start += 1;
  let end = 0;
  while (end < most - start && one.at(-1 - end) === other.at(-1 - end)) end += 1;
  return start + end;
}
