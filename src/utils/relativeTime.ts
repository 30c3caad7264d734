/** "5 min ago"; empty without a time. */
export function relativeTime(time?: number | null, now = Date.now()): string {
  if (!time) return '';
  const minutes = Math.round((now - time) / 60_000);
  // A time in the future gives negative minutes and ends here too.
  if (minutes < 1) return 'just now';
  if (minutes < 60) return `${minutes} min ago`;
  const hours = Math.round(minutes / 60);
  if (hours < 24) return `${hours} h ago`;
  // Halves round up: 36 hours are 1.5 days, shown as 2.
  const days = Math.round(hours / 24);
  return `${days} ${days === 1 ? 'day' : 'days'} ago`;
}
