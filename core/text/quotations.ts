import { endOf, type Span } from './spans';

const MARKS = /[“”"]/g;
const OPENS_AFTER = /(?:^|[\s([—–-])$/;

/** What a text has in double quotation marks; one that doesn't end there runs on to its end. */
export function quotedSpans(text: string): Span[] {
  const spans: Span[] = [];
  let start = -1;
  for (const { 0: mark, index } of text.matchAll(MARKS)) {
    const opens = mark === '“' || (mark === '"' && OPENS_AFTER.test(text.slice(0, index)));
    if (opens && start < 0) start = index;
    if (opens || start < 0) continue;
    spans.push({ index: start, length: index + 1 - start });
    start = -1;
  }
  return start < 0 ? spans : [...spans, { index: start, length: text.length - start }];
}

/**
 * Whether the words from `start` to `end` are another's, which the speaker introduces. A paragraph that
 * begins with the mark may be his own, as somebody printed it.
 */
export function isQuoted(text: string, start: number, end: number): boolean {
  const isPrintedSo = /^["“]/.test(text);
  return (
    !isPrintedSo && quotedSpans(text).some((span) => span.index <= start && end <= endOf(span))
  );
}
