/** What a scanned edition prints between two pages: "-- 12 of 80 --". */
export const PAGE_MARKER = /--\s*(\d+)\s+of\s+\d+\s*--/g;

/** One line without page markers. Printed words stay such. */
export function cleanDebateText<Text extends string>(text: Text | null | undefined): Text {
  return (text ?? '').replace(PAGE_MARKER, ' ').replace(/\s+/g, ' ').trim() as Text;
}

/** At most `max` characters, cut at a word. What comes out is not printed: see `sentencesAround`. */
export function cutText(text: string | null | undefined, max: number): string {
  // A paragraph may fill many pages, of which the first lines are enough.
  const start = cleanDebateText(text?.slice(0, 2 * max + 200));
  const clean = start.length > max + 100 ? start : cleanDebateText(text);
  if (clean.length <= max) return clean;
  return `${clean.slice(0, max - 1).replace(/\s+\S*$/, '')}…`;
}
