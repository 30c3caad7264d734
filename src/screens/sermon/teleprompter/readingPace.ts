/** A line of the text on the screen, and how long its words take. */
export interface TimedLine {
  top: number;
  bottom: number;
  seconds: number;
}

/** A stretch of nothing but blank lines is passed in this time. */
const SHORTEST_PASS = 1;

/** The lines of what is spoken. Each takes its share of its section's time, by its length. */
export function timedLines(text: HTMLElement, sectionSeconds: readonly number[]): TimedLine[] {
  const start = text.getBoundingClientRect().top - text.scrollTop;
  return [...text.querySelectorAll('[data-spoken]')].flatMap((spoken, section) => {
    const range = new Range();
    range.selectNodeContents(spoken);
    const lines = [...range.getClientRects()];
    const length = lines.reduce((sum, { width }) => sum + width, 0);
    const seconds = sectionSeconds[section] ?? 0;
    return lines.map(({ top, bottom, width }) => ({
      top: top - start,
      bottom: bottom - start,
      seconds: length ? (seconds * width) / length : 0,
    }));
  });
}

export function secondsBetween(lines: readonly TimedLine[], from: number, to: number): number {
  return lines.reduce((sum, { top, bottom, seconds }) => {
    const shared = Math.min(bottom, to) - Math.max(top, from);
    return shared > 0 ? sum + (seconds * shared) / (bottom - top) : sum;
  }, 0);
}

/**
 * Pixels a second at a height of the text. Short lines pass sooner than full ones, and the lines
 * around, as far as `reach`, keep that from being jerky.
 */
export function paceAt(lines: readonly TimedLine[], height: number, reach: number): number {
  const [first, last] = [lines[0], lines.at(-1)];
  if (!first || !last) return 0;
  const from = Math.max(first.top, Math.min(height, last.bottom) - reach);
  const to = Math.min(last.bottom, Math.max(height, first.top) + reach);
  return (to - from) / Math.max(SHORTEST_PASS, secondsBetween(lines, from, to));
}
