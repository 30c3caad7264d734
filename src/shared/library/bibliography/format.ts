/*
 * Turns stored entries into sorted, formatted citations. Each entry is first matched to its
 * catalogue record, or to its own stored fields where the catalogue has none, and its overrides
 * are laid over that. The resulting model decides the order and is what the style's formatter
 * prints. The BibTeX and RIS exports build on the same model.
 */
import { formatBibliographyEntry } from '@core/citations/formats';
import { formatApaEntry, formatMlaEntry } from '@core/citations/mlaAndApa';
import { editionOf } from '@core/citations/model';
import { invertName } from '@core/citations/names';
import { joinPresent } from '@core/citations/pieces';
import type { BookCitation, CitedBook, FormattedCitation } from '@core/citations/types';
import { sortKey } from '@core/text/sortKey';
import { resolveBook } from '../catalog';
import { correctCitation } from './corrections';
import type { BibliographyEntry, BibliographyField } from './entries';

const SECTIONS_NAMED = 3;
const TRAILING_VOLUME = /,?\s*[([]?\bvol(?:ume|\.)?\s+(?:\d+|[ivxlc]+)[)\]]?$/i;

export interface BibliographyItem extends FormattedCitation {
  entry: BibliographyEntry;
  viewed: string;
}

/**
 * The catalogue wins over the copy in the entry, so a corrected catalogue record shows up in
 * entries made earlier.
 */
function recordOf(entry: BibliographyEntry): CitedBook {
  const { title, author, year, publisher, place, volume, editors, edition } = entry;
  const own = { title, author, year, publisher, place, volume, editors, edition };
  return resolveBook(entry.bookId) ?? own;
}

export function bibliographyCitation(entry: BibliographyEntry): BookCitation {
  const model = correctCitation({ book: recordOf(entry) }, entry.overrides);
  const edition = editionOf({ ...recordOf(entry), ...entry.overrides });
  // The volume has a field of its own, so it is cut from a book's title: "Works, Vol. 2" becomes
  // "Works". A title that is nothing but "Volume 2" would be left empty and is kept whole.
  const namesVolume = model.volume && model.kind === 'book';
  return {
    ...model,
    title: (namesVolume && model.title.replace(TRAILING_VOLUME, '')) || model.title,
    edition: edition && (/\bed\.?$/i.test(edition) ? edition : `${edition} ed.`),
  };
}

/** What is cited of an entry, with its corrections. */
export function bibliographyEntryFields(
  entry: BibliographyEntry,
): Record<BibliographyField, string | number> {
  const book = { ...recordOf(entry), ...entry.overrides };
  const model = correctCitation({ book: recordOf(entry) }, entry.overrides);
  // An undated book has no year to show; otherwise the year of the edition goes before that of the
  // work.
  const printed = model.isUndated ? '' : (model.editionYear ?? model.year ?? '');
  // An override of '' is not null, so a publisher or year that was cleared stays empty and does
  // not fall back to the record.
  return {
    author: book.author ?? '',
    title: book.title ?? '',
    edition: editionOf(book) ?? '',
    publisher: entry.overrides?.publisher ?? model.publisher ?? '',
    place: model.place ?? '',
    year: entry.overrides?.year ?? printed,
    volume: book.volume ?? '',
    editors: book.editors ?? '',
  };
}

/** By name, title and volume. */
export function formatBibliography(
  entries: BibliographyEntry[],
  style: string,
): BibliographyItem[] {
  // The model is built once per entry, before the sort, because both the comparison and the
  // formatter need it.
  return entries
    .map((entry) => ({ entry, model: bibliographyCitation(entry) }))
    .sort((a, b) => compare(a.model, b.model))
    .map(({ entry, model }) => ({
      entry,
      viewed: viewedSummary(entry),
      ...formatEntryInStyle(model, style),
    }));
}

function formatEntryInStyle(model: BookCitation, style: string): FormattedCitation {
  if (style === 'mla') return formatMlaEntry(model);
  return style === 'apa' ? formatApaEntry(model) : formatBibliographyEntry(model);
}

/**
 * Compares the first author, or the first editor where there is no author, then title, volume and
 * issue. A missing volume, or one such as "IV" that is not a number, counts as 0 and sorts before
 * volume 1.
 */
function compare(a: BookCitation, b: BookCitation): number {
  const nameOf = (model: BookCitation) => invertName(model.authors[0] ?? model.editors[0] ?? '');
  return (
    sortKey(nameOf(a)).localeCompare(sortKey(nameOf(b))) ||
    sortKey(a.title).localeCompare(sortKey(b.title)) ||
    (Number(a.volume) || 0) - (Number(b.volume) || 0) ||
    (a.issue?.no ?? 0) - (b.issue?.no ?? 0)
  );
}

/** "pp. 3–5, 9; p. xii", or the sections where no page is known. */
export function viewedSummary({ pages = [], labels = [], sections = [] }: BibliographyEntry) {
  const ranges = pages.map(([from, to]) => (from === to ? `${from}` : `${from}–${to}`));
  const viewed = joinPresent([withPagePrefix(ranges), withPagePrefix(labels)], '; ');
  // With five sections, three are named and "and 2 more" follows.
  const more = sections.length - SECTIONS_NAMED;
  const named = [...sections.slice(0, SECTIONS_NAMED), more > 0 && `and ${more} more`];
  return viewed || joinPresent(named, '; ');
}

function withPagePrefix(pages: string[]): string {
  const list = pages.join(', ');
  // A single range such as "3–5" is one item but several pages, so the dash also calls for "pp.";
  // an empty list gives an empty string.
  return list && `${pages.length > 1 || list.includes('–') ? 'pp.' : 'p.'} ${list}`;
}
