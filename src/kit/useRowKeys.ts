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

  // Between them, a row that has moved is known by its text, and one that was written in by its place.
  const left = before.slice(above, before.length - below);
  const leftKeys = keys.slice(above, keys.length - below);
  const between = rows.slice(above, rows.length - below).map((row) => {
    const at = left.indexOf(row);
    if (at < 0) return undefined;
    left.splice(at, 1);
    return leftKeys.splice(at, 1)[0];
  });
  let fresh = Math.max(-1, ...keys);
  const found = between.map((key) => key ?? leftKeys.shift() ?? ++fresh);
  return [...keys.slice(0, above), ...found, ...keys.slice(keys.length - below)];
}
