/** Footnotes and bibliography entries, which SBL, Chicago and Turabian all print alike. */
import { longDate } from './dates';
import { invertName, joinNames } from './names';
import { ensurePeriod, format, joinPresent, periodAfter, publicationFacts } from './pieces';
import type { BookCitation, CitationModel, FormattedCitation, WebCitation } from './types';

export const noteCitationStyles = [
  { id: 'sbl', label: 'SBL' },
  { id: 'chicago', label: 'Chicago' },
  { id: 'turabian', label: 'Turabian' },
] as const;

export function formatNoteCitation(model: CitationModel): FormattedCitation {
  if (model.kind === 'web') return webNote(model);
  const { authors, editors, section, title, edition, volume, page } = model;
  if (model.issue) {
    return format(
      authors.length > 0 && `${joinNames(authors)}, `,
      section && `“${section},” `,
      { italic: title },
      issueText(model),
      page ? `: ${page}.` : '.',
    );
  }
  const details = joinPresent([
    edition,
    authors.length > 0 && editors.length > 0 && `ed. ${joinNames(editors)}`,
    volume && `vol. ${volume}`,
  ]);
  const names = authors.length > 0 ? joinNames(authors) : asEditors(joinNames(editors), editors);
  return format(
    names && `${names}, `,
    section && `“${section},” in `,
    { italic: title },
    details && `, ${details}`,
    ` (${publicationFacts(model)})`,
    page ? `, ${page}.` : '.',
  );
}

export function formatBibliographyEntry(model: CitationModel): FormattedCitation {
  if (model.kind === 'web') return webEntry(model);
  const { authors, editors, section, title, edition, volume } = model;
  const quoted = section && `“${ensurePeriod(section)}” `;
  if (model.issue) {
    return format(entryNames(model), quoted, { italic: title }, issueText(model), '.');
  }
  return format(
    entryNames(model),
    quoted && `${quoted}In `,
    { italic: title },
    `${periodAfter(title)} `,
    edition && `${edition} `,
    authors.length > 0 && editors.length > 0 && `Edited by ${ensurePeriod(joinNames(editors))} `,
    volume && `Vol. ${volume}. `,
    ensurePeriod(publicationFacts(model)),
  );
}

function webNote({ authors, title, site, publisher, published, accessed, url }: WebCitation) {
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

function entryNames({ authors, editors }: CitationModel): string {
  const [first, ...others] = authors.length > 0 ? authors : editors;
  if (!first) return '';
  const names = joinNames([invertName(first), ...others]);
  return `${ensurePeriod(authors.length > 0 ? names : asEditors(names, editors))} `;
}

function asEditors(names: string, editors: string[]): string {
  return names && `${names}, ${editors.length > 1 ? 'eds.' : 'ed.'}`;
}

function issueText({ issue, volume }: BookCitation): string {
  const { vol, no, date } = issue ?? {};
  const cited = vol ?? volume;
  return joinPresent([cited && ` ${cited}`, no && `, no. ${no}`, date && ` (${date})`], '');
}
