import type { Printed } from '@contract/printed';
import { inQuotationMarks } from './text/inQuotationMarks';
import { quotedSpans } from './text/quotations';
import { sentenceStarts } from './text/sentences';
import { endOf, type Span } from './text/spans';

/** Only for who has just copied the words from a text: the build, and the readers of its texts. */
export function asPrinted(words: string): Printed {
  return words as Printed;
}

/**
 * The whole sentences in which the words from `start` to `end` stand, and those around them as far as
 * `room` letters hold them. What they quote stays whole. Printed words are shortened in no other way:
 * half a sentence may say the opposite.
 */
export function sentencesAround(text: Printed, start: number, end = start, room = 0): Printed {
  const all = sentenceStarts(text);
  const isWithin = (span: Span) =>
    start < endOf(span) && end <= endOf(span) && all.some((at) => span.index < at && at <= start);
  const whole = quotedSpans(text).filter((span) => !isWithin(span));
  const starts = all.filter((at) => !whole.some((span) => span.index < at && at < endOf(span)));
  let first = Math.max(
    0,
    starts.findLastIndex((at) => at <= start && at < text.length),
  );
  let last = starts.findIndex((at) => at >= end && at > (starts[first] ?? 0));
  const fits = (from: number, to: number) =>
    from >= 0 && to < starts.length && (starts[to] ?? 0) - (starts[from] ?? 0) <= room;
  for (;;) {
    if (fits(first - 1, last)) first--;
    else if (fits(first, last + 1)) last++;
    else return asPrinted(text.slice(starts[first], starts[last]).trim());
  }
}

/** For a sermon, a study sheet or the clipboard: “I deny the minor.” — Henry Denne, “A Contention for Truth”, ¶53. */
export function quotation(words: Printed, by?: string): string {
  const quoted = inQuotationMarks(words);
  return by ? `${quoted} — ${by}` : quoted;
}

/** In the same places, what is not his own words: Infants are disciples. — Summary of Peter Gunning, “A Contention for Truth”, ¶12. */
export function summary(text: string, of?: string): string {
  return of ? `${text} — Summary of ${of}` : `Summary: ${text}`;
}
