export type Measure = (text: string, size: number) => number;

export interface FitOptions {
  maxW: number;
  maxLines?: number;
  /** The largest size and the smallest. */
  base: number;
  min: number;
  step?: number;
}

interface FittedText {
  size: number;
  lines: string[];
  truncated: boolean;
  /** Words were split at their dashes, or cut. */
  broken: boolean;
}

/** Shrinks the text until it fits; failing that breaks its words at dashes, and at last cuts it. */
export function fitCoverText(
  measure: Measure,
  text: string | null | undefined,
  { maxW, maxLines = 4, base, min, step = 0.5 }: FitOptions,
): FittedText {
  const words = text?.match(/\S+/g)?.map((word) => ` ${word}`) ?? [];
  const floor = Math.min(min, base);
  const fits = (lines: string[], size: number) =>
    lines.length <= maxLines && lines.every((line) => measure(line, size) <= maxW + 0.01);
  const isTooWide = (line: string, size = floor) => measure(line, size) > maxW;

  for (let size = base; size >= floor - 1e-9; size -= step) {
    const lines = wrap(words, (line) => isTooWide(line, size));
    if (fits(lines, size)) return { size, lines, truncated: false, broken: false };
  }

  const pieces = words.flatMap((word) => word.split(/(?<=[–—-])/));
  const lines = wrap(pieces, isTooWide);
  if (fits(lines, floor)) return { size: floor, lines, truncated: false, broken: true };

  const kept = lines.slice(0, maxLines).map((line, i) => {
    const hasMore = i === maxLines - 1 && lines.length > maxLines;
    return hasMore || isTooWide(line) ? withEllipsis(line, isTooWide) : line;
  });
  return { size: floor, lines: kept, truncated: true, broken: true };
}

/** A token that begins a word begins with a space. */
function wrap(tokens: string[], isTooWide: (line: string) => boolean): string[] {
  const lines: string[] = [];
  for (const token of tokens) {
    const line = lines.at(-1);
    if (line === undefined || isTooWide(line + token)) lines.push(token.trimStart());
    else lines[lines.length - 1] = line + token;
  }
  return lines;
}

function withEllipsis(line: string, isTooWide: (line: string) => boolean): string {
  let kept = line;
  while (kept.length > 1 && isTooWide(`${kept}…`)) kept = kept.slice(0, -1).trimEnd();
  return `${kept}…`;
}

/** "Works, Vol. 4" has the subtitle "Vol. 4". */
export function splitVolume(title: string): [main: string, subtitle: string] {
  const [, main, volume] = /^(.+),\s*((?:Vols?|Volumes?|Part|Book)\b[^,]*)$/i.exec(title) ?? [];
  return main && volume ? [main.trim(), volume.trim()] : [title, ''];
}
