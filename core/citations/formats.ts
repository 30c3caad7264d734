/** Footnotes and bibliography entries, which SBL, Chicago and Turabian all print alike. */
import { longDate } from './dates';
import { joinInverted, joinNames } from './names';
import {
  ensurePeriod,
  format,
  inQuotes,
  joinPresent,
  periodAfter,
  publicationFacts,
} from './pieces';
import type { BookCitation, CitationModel, FormattedCitation, WebCitation } from './types';

/**
 * These ids are not CitationStyle values: "chicago" has no entry in STYLES, so formatInStyle would
 * answer it with the plain SBL forms.
 */
export const noteCitationStyles = [
  { id: 'sbl', label: 'SBL' },
  { id: 'chicago', label: 'Chicago' },
  { id: 'turabian', label: 'Turabian' },
] as const;

export function formatNoteCitation(model: CitationModel): FormattedCitation {
  if (model.kind === 'web') return webNote(model);
  const { authors, editors, translators, section, title, edition, volume, page } = model;
  // An article is placed by its issue, so editors, edition and imprint are left out, and the page
  // follows a colon: "12, no. 3 (March 1890): 45."
  if (model.issue) {
    return format(
      authors.length > 0 && `${joinNames(authors)}, `,
      section && `${inQuotes(section, ',')} `,
      { italic: title },
      issueText(model),
      page ? `: ${page}.` : '.',
    );
  }
  // Filled only when the cited section has other writers than the book: Mary Jones, "Preface," in
  // the title, then "by John Smith".
  const whose = authorsOfWhole(model);
  const details = joinPresent([
    whose && `by ${whose}`,
    edition,
    !isByEditors(model) && editors.length > 0 && `ed. ${joinNames(editors)}`,
    translators.length > 0 && `trans. ${joinNames(translators)}`,
    volume && `vol. ${volume}`,
  ]);
  // Editors printed here in the authors' place are kept out of the details above by the same
  // isByEditors test, so they are not named twice.
  const names = isByEditors(model) ? asEditors(joinNames(editors), editors) : joinNames(authors);
  return format(
    names && `${names}, `,
    section && `${inQuotes(section, ',')} in `,
    { italic: title },
    details && `, ${details}`,
    ` (${publicationFacts(model)})`,
    page ? `, ${page}.` : '.',
  );
}

export function formatBibliographyEntry(model: CitationModel): FormattedCitation {
  if (model.kind === 'web') return webEntry(model);
  const { editors, translators, section, title, edition, volume } = model;
  const whose = authorsOfWhole(model);
  const quoted = section && `${inQuotes(section, '.')} `;
  if (model.issue) {
    return format(entryNames(model), quoted, { italic: title }, issueText(model), '.');
  }
  // The title is a part of its own because it alone is italic, and its period follows in the next
  // part. The cited page is not printed in an entry.
  return format(
    entryNames(model),
    quoted && `${quoted}In `,
    { italic: title },
    `${periodAfter(title)} `,
    whose && `By ${ensurePeriod(whose)} `,
    edition && `${edition} `,
    !isByEditors(model) && editors.length > 0 && `Edited by ${ensurePeriod(joinNames(editors))} `,
    translators.length > 0 && `Translated by ${ensurePeriod(joinNames(translators))} `,
    volume && `Vol. ${volume}. `,
    ensurePeriod(publicationFacts(model)),
  );
}

function webNote({ authors, title, site, publisher, published, accessed, url }: WebCitation) {
  // webCitation leaves the publisher null when it equals the site, so one name is not printed
  // twice here.
  const source = publisher ? `${site} (${publisher})` : site;
  return format(
    authors.length > 0 && `${joinNames(authors)}, `,
    `“${title},” `,
    `${joinPresent([source, longDate(published), `accessed ${longDate(accessed)}`, url])}.`,
  );
}

function webEntry(model: WebCitation) {
  const { title, site, publisher, published, accessed, url } = model;
  const source = joinPresent([site, publisher]);
  return format(
    entryNames(model),
    `“${ensurePeriod(title)}” `,
    source && `${ensurePeriod(source)} `,
    published && `${longDate(published)}. `,
    `Accessed ${longDate(accessed)}. ${url}.`,
  );
}

function entryNames(model: CitationModel): string {
  const byEditors = isByEditors(model);
  const names = joinInverted(byEditors ? model.editors : model.authors);
  // The editors' mark goes on before the period, giving "Smith, John, ed." Without names the
  // result is empty, so the entry starts at the title with no leading space.
  return names && `${ensurePeriod(byEditors ? asEditors(names, model.editors) : names)} `;
}

/** Editors stand in the authors' place only for the whole work: an unsigned piece is nobody's. */
function isByEditors(model: CitationModel): boolean {
  // This is also true when there are no editors either, as on a web page without an author.
  // Callers then get empty names, to which asEditors adds nothing.
  return model.authors.length === 0 && !(model.kind !== 'web' && model.section);
}

/** Of a book to which another, or one of them alone, has written the piece that is cited. */
function authorsOfWhole({ authors, bookAuthors, section }: BookCitation): string {
  // The lists are compared as joined text, so the same two names in another order count as
  // different writers.
  return section && authors.join() !== bookAuthors.join() ? joinNames(bookAuthors) : '';
}

function asEditors(names: string, editors: string[]): string {
  return names && `${names}, ${editors.length > 1 ? 'eds.' : 'ed.'}`;
}

/** " 12, no. 3 (March 1890)", after the periodical's name. */
export function issueText({ issue, volume }: Pick<BookCitation, 'issue' | 'volume'>): string {
  const { vol, no, date } = issue ?? {};
  // The issue's own volume wins over the book's.
  const cited = vol ?? volume;
  // Each part brings its own space or comma and the joint is empty, so a missing volume or number
  // leaves no gap.
  return joinPresent([cited && ` ${cited}`, no && `, no. ${no}`, date && ` (${date})`], '');
}
