import { useState } from 'react';
import { useSettled } from '@/kit/useSettled';

/** As `useSettled`, but while a new promise is waited for, the last one's value holds its place. */
export function useLastSettled<T>(source: Promise<T>): { value?: T; isLoading: boolean } {
  const settled = useSettled(source);
  const [last, setLast] = useState(settled);
  const isLoading = settled === undefined;
  if (!isLoading && settled !== last) setLast(settled);
  return { value: settled ?? last, isLoading };
}
