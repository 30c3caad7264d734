const QUOTE_OR_NOTE = /["'“”‘’[\]]/;

/**
 * A few words of a quotation that can be found as they stand. Words with quotation marks are left
 * out, because the reader draws those marks curly, and those with a bracket, which may enclose a
 * footnote.
 */
export function highlightWordsOf(snippet?: string | null): string {
  const words = (snippet ?? '')
    .replace(/<[^>]*>|[*_`…]+/g, ' ')
    .replace(/^[\s"'“”‘’]+|[\s"'“”‘’]+$/g, '')
    .split(/\s+/);
  const runs: string[][] = [[]];
  for (const word of words) {
    if (QUOTE_OR_NOTE.test(word)) runs.push([]);
    else runs.at(-1)?.push(word);
  }
  const longest = runs.reduce((best, run) => (run.length > best.length ? run : best));
  return (runs.find((run) => run.length >= 3) ?? longest).slice(0, 6).join(' ');
}
