/*
 * Writes a reference into an element's attributes and reads it back when the link is used.
 * `linkAttributes` gives each part a `data-` attribute, and `targetInAttributes` reads the same
 * names, so the two must change together. `targetInLabel` reads a whole reference from one
 * attribute instead. Both readers end in `targetOf`, which makes numbers of the digits.
 */
import { marks } from '@contract/marks';
import { type Citation, parseScriptureRef } from '@core/bible/references/scriptureRef';

/** Any element of this class opens the pop-up, whoever made it. */
export const LINK_CLASS = 'scripture-link';

export interface LinkTarget {
  book: string;
  chapter: number;
  verse: number | null;
  rangeEnd: number | null;
  commaVerse: number | null;
  laterEnd: string | null;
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
    'data-comma-verse': ref.commaVerse ?? '',
    'data-later-end': ref.laterEnd ?? '',
  };
}

/**
 * The search starts at the target itself and goes outwards, so a click on something inside a link
 * finds the link. A target that is no element gives null.
 */
export function closestTo(event: { target: EventTarget | null }, selector: string): Element | null {
  return event.target instanceof Element ? event.target.closest(selector) : null;
}

export function targetInAttributes(link: Element): LinkTarget | null {
  const read = (name: string) => link.getAttribute(`data-${name}`);
  return targetOf({
    book: read('book') ?? '',
    chapter: read('chapter') ?? '',
    verse: read('verse'),
    rangeEnd: read('range-end'),
    commaVerse: read('comma-verse'),
    laterEnd: read('later-end'),
  });
}

export function targetInLabel(link: Element): LinkTarget | null {
  const ref = parseScriptureRef(link.getAttribute(marks.scriptureRef)?.trim() ?? '');
  return ref && targetOf(ref);
}

function targetOf({ book, laterEnd, ...ref }: Citation): LinkTarget | null {
  // Empty text parses to NaN, and both NaN and 0 become null. For the chapter that makes the whole
  // target null; for the other parts it means absent.
  const numberIn = (digits: string | null) => Number.parseInt(digits ?? '', 10) || null;
  const chapter = numberIn(ref.chapter);
  if (!book || !chapter) return null;
  return {
    book,
    chapter,
    verse: numberIn(ref.verse),
    rangeEnd: numberIn(ref.rangeEnd),
    commaVerse: numberIn(ref.commaVerse),
    laterEnd: laterEnd || null,
  };
}
