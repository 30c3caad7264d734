import type { Span } from '@core/text/spans';
import { citedWriter } from './citedWriter';

/**
 * The attributes of an element whose text is cited where it is copied. What the author only quotes
 * there is not his, and `cite` is asked for it without his name.
 */
export function citedAs(author: string, cite: (author: string) => string) {
  return { 'data-qm-cite': cite(author), ...(author && { 'data-qm-cite-quoted': cite('') }) };
}

export interface CitedElement extends HTMLElement {
  __qmCite?: (words: string) => string;
}

/** The same where whose words they are depends on which are copied. */
export function citedByWords(cite: (words: string) => string) {
  return {
    'data-qm-cite': '',
    ref(element: CitedElement | null) {
      if (element) element.__qmCite = cite;
    },
  };
}

/** Who is cited for a part of a text: from the midst of a quotation, it has no marks that tell so. */
export function writerOfPart(text: string, part: Span, author: string): string {
  return citedWriter([{ ...part, text, author }]) ?? '';
}
