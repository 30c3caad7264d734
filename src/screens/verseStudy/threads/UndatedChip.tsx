/*
 * Shows how many finds fall in undated books as a small button, and opens them by a clickBar call
 * under the UNDATED key. A count of zero renders nothing.
 */
import { Chip } from '@mui/material';
import { UNDATED } from './threads';
import { useThreads, useThreadsState } from './useThreads';

/** What stands in no bar, and opens like one. */
export function UndatedChip({ count }: { count: number }) {
  const { threads } = useThreads();
  const isOpen = useThreadsState((state) => state.active === UNDATED);
  if (count === 0) return null;
  return (
    <Chip
      size="small"
      color="warning"
      label={`${count.toLocaleString()} in undated books`}
      slotProps={{ root: { 'aria-pressed': isOpen } }}
      onClick={() => threads.clickBar(UNDATED)}
    />
  );
}
