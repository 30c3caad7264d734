import { marks } from '@contract/marks';
import type { Citation } from '@core/bible/references/scriptureRef';

/** Any element of this class opens the pop-up, whoever made it. */
export const LINK_CLASS = 'scripture-link';

export interface LinkTarget {
  book: string;
  chapter: number;
  verse: number | null;
  rangeEnd: number | null;
  commaVerse: number | null;
}

/** What makes an element a link to a passage, within the keyboard's reach. */
export function linkAttributes(ref: Citation): Record<string, string> {
  return {
    class: LINK_CLASS,
    role: 'link',
    tabindex: '0',
    'data-book': ref.book,
    'data-chapter': ref.chapter,
    'data-verse': ref.verse ?? '',
    'data-range-end': ref.rangeEnd ?? '',
  };
}

export function closestTo(event: { target: EventTarget | null }, selector: string): Element | null {
  return event.target instanceof Element ? event.target.closest(selector) : null;
}

export function targetInAttributes(link: Element): LinkTarget | null {
  const names = ['book', 'chapter', 'verse', 'range-end', 'comma-verse'];
  return targetOf(names.map((name) => link.getAttribute(`data-${name}`)));
}

export function targetInLabel(link: Element): LinkTarget | null {
  const label = link.getAttribute(marks.scriptureRef)?.trim() ?? '';
  return targetOf(
    /^(.+?)\s+(\d+)(?::(\d+)(?:-(\d+))?(?:,\s*(\d+)[-,\s\d]*)?)?$/.exec(label)?.slice(1) ?? [],
  );
}

function targetOf([book, ...digits]: (string | null | undefined)[]): LinkTarget | null {
  const [chapter, verse = null, rangeEnd = null, commaVerse = null] = digits.map(
    (text) => Number.parseInt(text ?? '', 10) || null,
  );
  return book && chapter ? { book, chapter, verse, rangeEnd, commaVerse } : null;
}
