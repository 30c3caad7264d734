/*
 * Makes an HTML string of plain text with its references as link spans, and the click handler for
 * a container that holds it. The text is searched, cut at the spans found and joined again. Each
 * link carries its place in its attributes, from which the handler reads it back, so nothing else
 * ties the string to the handler.
 */
import { marks } from '@contract/marks';
import { findRefsInContext } from '@core/bible/references/findRefsInContext';
import { findSchemeRefs, type RefScheme } from '@core/bible/references/lexicons/schemes';
import type { ScriptureRef } from '@core/bible/references/scriptureRef';
import { escapeHtml } from '@core/text/escapeHtml';
import { cutAtSpans, textOf } from '@core/text/spans';
import { verseExists } from '../verseCounts';
import {
  closestTo,
  LINK_CLASS,
  type LinkTarget,
  linkAttributes,
  targetInAttributes,
  targetInLabel,
} from './linkElement';
import './links.css';

/** Plain text as HTML with its references linked; a bare "3:16" belongs to the book discussed. */
export function linkScriptureHtml(
  text: string | null | undefined,
  book?: string | null,
  { scheme }: { scheme?: RefScheme | null } = {},
): string {
  if (!text) return '';
  // With a scheme `book` goes unused: only what the scheme finds is linked.
  const refs = scheme
    ? findSchemeRefs(text, scheme, { verseExists })
    : findRefsInContext(text, book, { verseExists });
  return renderScriptureLinks(text, refs);
}

/**
 * The positions in `refs` count in the unescaped text, so each piece is escaped after the cutting.
 * Escaped first, an ampersand would grow to five characters and shift all that follows it.
 */
export function renderScriptureLinks(text: string, refs: readonly ScriptureRef[]): string {
  return cutAtSpans(text, refs)
    .map((piece) => (typeof piece === 'string' ? escapeHtml(piece) : linkHtml(text, piece)))
    .join('');
}

function linkHtml(text: string, ref: ScriptureRef): string {
  // Replaces the class from `linkAttributes`; `LINK_CLASS` must stay in it, since the handler
  // finds links by it.
  const attributes = { ...linkAttributes(ref), class: `${LINK_CLASS} scripture-link-bold` };
  const written = Object.entries(attributes).map(
    ([name, value]) => `${name}="${escapeHtml(value)}"`,
  );
  return `<span ${written.join(' ')}>${escapeHtml(textOf(text, ref))}</span>`;
}

type Click = Pick<Event, 'target' | 'preventDefault' | 'stopPropagation'>;

/** The click handler for a container of such HTML. `open` is usually the pop-up's `showPopup`. */
export function scriptureLinkClickHandler(
  open: (
    book: string,
    chapter: number,
    verse: number | null,
    event: Click,
    rangeEnd: number | null,
    commaVerse: number | null,
    options: Pick<LinkTarget, 'laterEnd'>,
  ) => void,
) {
  return (event: Click): void => {
    const link = closestTo(event, `.${LINK_CLASS}, a[${marks.scriptureRef}]`);
    if (!link) return;
    // Comes before the place is read, so a link with an unreadable reference does nothing instead
    // of following its address.
    event.preventDefault();
    event.stopPropagation();
    // A reference written as text goes first; the spans made above have none and are read from
    // their `data-` attributes.
    const target = targetInLabel(link) ?? targetInAttributes(link);
    if (!target) return;
    const { book, chapter, verse, rangeEnd, commaVerse, laterEnd } = target;
    open(book, chapter, verse, event, rangeEnd, commaVerse, { laterEnd });
  };
}
