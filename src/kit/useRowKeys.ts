import { useState } from 'react';

/**
 * React's keys for rows that are known by their place alone. Once one is deleted, those below it get new
 * fields: the undo of a field belongs to the row that was typed in.
 */
export function useRowKeys(count: number): (place: number) => string {
  const [known, setKnown] = useState({ count, deletions: 0 });
  if (count !== known.count)
    setKnown({ count, deletions: known.deletions + (count < known.count ? 1 : 0) });
  return (place) => `${known.deletions} ${place}`;
}
