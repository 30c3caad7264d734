import { useLayoutEffect, useRef, useState } from 'react';

/**
 * React's keys for rows that have no id. When one is deleted or brought back, those around it keep their
 * fields, and with them the undo of what was typed there.
 */
export function useRowKeys(rows: readonly unknown[]): readonly number[] {
  const drawn = useRef(rows);
  const [keys, setKeys] = useState(() => rows.map((_, at) => at));
  useLayoutEffect(() => {
    drawn.current = rows;
  });
  if (keys.length === rows.length) return keys;

  const before = drawn.current;
  const most = Math.min(before.length, rows.length);
  let above = 0;
  while (above < most && before[above] === rows[above]) above += 1;
  let below = 0;
  while (below < most - above && before.at(-1 - below) === rows.at(-1 - below)) below += 1;
  const next = Math.max(-1, ...keys) + 1;
  const replaced = keys.slice(above, keys.length - below);
  const between = rows.slice(above, rows.length - below).map((_, at) => replaced[at] ?? next + at);
  const changed = [...keys.slice(0, above), ...between, ...keys.slice(keys.length - below)];
  setKeys(changed);
  return changed;
}
