import { useSyncExternalStore } from 'react';
import { timeAgo } from '@/utils/dates';

const MINUTE_MS = 60_000;

/** "3 days ago", also where the screen has been open since. */
export function useTimeAgo(time: string): string {
  return useSyncExternalStore(eachMinute, () => timeAgo(time));
}

function eachMinute(draw: () => void): () => void {
  const timer = setInterval(draw, MINUTE_MS);
  return () => clearInterval(timer);
}
