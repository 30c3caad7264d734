/** A stretch of a text. */
export interface Span {
  index: number;
  length: number;
}

export function spanOf(match: RegExpExecArray): Span {
  return { index: match.index, length: match[0].length };
}

export function endOf({ index, length }: Span): number {
  return index + length;
}

export function textOf(text: string, span: Span): string {
  return text.slice(span.index, endOf(span));
}

export function overlapsAny(span: Span, others: readonly Span[]): boolean {
  return others.some((other) => span.index < endOf(other) && other.index < endOf(span));
}

export function inTextOrder<T extends Span>(spans: readonly T[]): T[] {
  return spans.toSorted((a, b) => a.index - b.index);
}

/** The spans and the texts between them, in order. Of spans that overlap, the first one stays. */
export function cutAtSpans<T extends Span>(text: string, spans: readonly T[]): (string | T)[] {
  const pieces: (string | T)[] = [];
  let end = 0;
  for (const span of inTextOrder(spans)) {
    if (span.index < end) continue;
    pieces.push(text.slice(end, span.index), span);
    end = endOf(span);
  }
  return [...pieces, text.slice(end)].filter(Boolean);
}
