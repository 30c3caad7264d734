/** Where others speak in a printed text. */
import { cutAtSpans, type Span, spanOf } from '@core/text/spans';

/** One may have begun before the text, and each of its paragraphs opens it anew. */
const QUOTED = /^[^“”]*”|“[^”]*(?:”|$)/g;
/** In a book that sets them with single marks. */
const QUOTED_SINGLY = /(?<!\p{L})‘(?:[^’]|’(?=\p{L}))*(?:’|$)/gu;

export function quotationsIn(text: string): Span[] {
  const form = /[“”]/.test(text) ? QUOTED : QUOTED_SINGLY;
  return [...text.matchAll(form)].map(spanOf);
}

/** What the author says himself. */
export const ownWords = (text: string): string =>
  cutAtSpans(text, quotationsIn(text))
    .map((part) => (typeof part === 'string' ? part : ' … '))
    .join('');
