/** Where a cursor belongs after other paragraphs have changed. */
export function sameSpot(before: string, after: string, cursor: number): number {
  if (after.startsWith(before.slice(0, cursor))) return cursor;
  const rest = before.slice(cursor);
  if (after.endsWith(rest)) return after.length - rest.length;
  // With the cursor at 5 in a paragraph that starts at 2 and now stands at 4, the result is 4 + 5
  // - 2 = 7.
  const start = before.lastIndexOf('\n', cursor - 1) + 1;
  const [paragraph = ''] = before.slice(start).split('\n', 1);
  const found = paragraph ? after.indexOf(paragraph) : -1;
  return found < 0 ? Math.min(cursor, after.length) : found + cursor - start;
}
