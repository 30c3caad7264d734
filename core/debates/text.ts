/** What a scanned edition prints between two pages: "-- 12 of 80 --". */
export const PAGE_MARKER = /--\s*(\d+)\s+of\s+\d+\s*--/g;

/** One line without page markers. */
export function cleanDebateText(text: string | null | undefined): string {
  return (text ?? '').replace(PAGE_MARKER, ' ').replace(/\s+/g, ' ').trim();
}

/** At most `max` characters, cut at a word. */
export function cutText(text: string | null | undefined, max: number): string {
  // A paragraph may fill many pages, of which the first lines are enough.
  const start = cleanDebateText(text?.slice(0, 2 * max + 200));
  const clean = start.length > max + 100 ? start : cleanDebateText(text);
  return clean.length <= max ? clean : `${clean.slice(0, max - 1).replace(/\s+\S*$/, '')}…`;
}
