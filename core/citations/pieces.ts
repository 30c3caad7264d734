import { escapeHtml } from '../text/escapeHtml';
import type { BookCitation, FormattedCitation } from './types';

/** What a citation is written from, in order. Anything empty is left out. */
export type Piece = string | { italic: string } | false | null | undefined | 0;

export function format(...pieces: Piece[]): FormattedCitation {
  const kept = pieces.flatMap((piece) => piece || []);
  const text = kept.map((it) => (typeof it === 'string' ? it : it.italic));
  const html = kept.map((it) =>
    typeof it === 'string' ? escapeHtml(it) : `<i>${escapeHtml(it.italic)}</i>`,
  );
  return { text: text.join('').trim(), html: html.join('').trim() };
}

export function joinPresent(parts: Exclude<Piece, object>[], separator = ', '): string {
  return parts.filter(Boolean).join(separator);
}

/** With single marks for the title's own quotations, and the comma or full stop inside them all. */
export function inQuotes(title: string, mark: ',' | '.' | ''): string {
  const [, words = '', end = ''] = /^(.*?)(”?)$/s.exec(title) ?? [];
  const marked = mark === '.' ? ensurePeriod(words) : words.replace(/\.?$/, mark);
  return `“${(marked + end).replaceAll('“', '‘').replaceAll('”', '’')}”`;
}

export function ensurePeriod(text: string): string {
  return text + periodAfter(text);
}

export function periodAfter(text: string): string {
  return /[.!?]’?”?$/.test(text) ? '' : '.';
}

const FIRST_PRINTING = 1450;

/** Years before printing are estimates. */
function writeYear(year: number): string {
  return year < FIRST_PRINTING ? `ca. ${year}` : String(year);
}

/** The year of the printing that is cited, for styles that name the first one apart. */
export function printedYear({ editionYear, year, isUndated }: BookCitation): string {
  const printed = isUndated ? null : (editionYear ?? year);
  return printed ? writeYear(printed) : 'n.d.';
}

/** Null unless a later printing is cited. That of collected ancient writings is the year of only one. */
export function originalYear(model: BookCitation): string | null {
  const { editionYear, isUndated, bookAuthors } = model;
  const isOfOne = bookAuthors.length === 0 && (model.year ?? 0) < FIRST_PRINTING;
  const { pieceYear: year = isOfOne ? null : model.year } = model;
  const isLater = isUndated || (editionYear && editionYear !== year);
  return isLater && year ? writeYear(year) : null;
}

/** "First published 1736"; empty unless a later printing is cited. */
export function originalYearNote(model: BookCitation): string {
  const isWritten = model.translators.length > 0 || (model.year ?? 0) < FIRST_PRINTING;
  const year = originalYear(model);
  return year ? `${isWritten ? 'Written' : 'First published'} ${year}` : '';
}

export function citationYearText(model: BookCitation): string {
  return joinPresent([printedYear(model), originalYear(model)], '; orig. ');
}

export function publicationFacts(model: BookCitation): string {
  const place = model.place || 'n.p.';
  return `${joinPresent([place, model.publisher], ': ')}, ${citationYearText(model)}`;
}
