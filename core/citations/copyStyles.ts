/** The seven styles in which a copied passage is cited, as plain text. */
import { formatBibliographyEntry, formatNoteCitation, issueText } from './formats';
import { apaAuthorName } from './mlaAndApa';
import { invertName, joinInverted, joinWithLast } from './names';
import {
  citationYearText,
  ensurePeriod,
  inQuotes,
  joinPresent,
  originalYear,
  printedYear,
  publicationFacts,
} from './pieces';
import { citationToBibTeX } from './records';
import type { BookCitation } from './types';

/**
 * STYLES is keyed by these values, except BIBTEX, which formatInStyle handles first. A value added
 * here without an entry there prints as plainSbl.
 */
export const CitationStyle = {
  SBL: 'sbl',
  CHICAGO_AD: 'chicago-ad',
  CHICAGO_NB: 'chicago-nb',
  MLA: 'mla',
  APA: 'apa',
  TURABIAN: 'turabian',
  BIBTEX: 'bibtex',
} as const;

export type CitationKind = 'footnote' | 'bibliography' | 'inText';

/** The model, with the plain forms that the styles print. */
interface Work {
  /**
   * Kept for what the strings below leave out, such as the place, the publisher and whether there
   * is an issue.
   */
  model: BookCitation;
  author: string;
  /** As a list of works begins with them; empty for an unsigned piece. */
  names: string;
  /** What stands for the work in brackets. */
  surname: string;
  /** The section's title, where it is not by the book's authors. */
  piece: string;
  /**
   * Already carries the issue, as in "The Sword 12, no. 3 (March 1890)", so the entry forms leave
   * out the imprint when model.issue is set.
   */
  title: string;
  year: string;
  pages: string;
}

type Forms = Record<CitationKind, (work: Work) => string>;

const noteForms = {
  footnote: ({ model }: Work) => formatNoteCitation(model).text,
  bibliography: ({ model }: Work) => formatBibliographyEntry(model).text,
};

const chicagoNotes: Forms = {
  ...noteForms,
  // Cuts the title at its first colon or semicolon, so "Grace: A Study" by John Smith, page 45,
  // gives "Smith, Grace, 45."
  inText: ({ surname, title, pages }) =>
    `${joinPresent([surname, title.split(/[:;]/)[0]?.trim(), pages])}.`,
};

/** Also stands for a style that is not known. */
const plainSbl: Forms = {
  footnote: ({ model, author, title, pages }) =>
    `${joinPresent([
      `${author}, ${title} (${publicationFacts(model)})`,
      model.section && `"${model.section}"`,
      pageLabel(pages),
    ])}.`,
  bibliography: ({ model, names, piece, title }) =>
    sentences(names, quoted(piece), title, publicationFacts(model)),
  // For an unsigned piece the surname is a title in curly quotes, and the comma after it moves
  // inside them. This must happen before asciiPunctuation straightens the quotes, or the pattern
  // finds nothing.
  inText: ({ surname, year, pages }) =>
    `(${joinPresent([surname, year, pageLabel(pages)]).replace('”,', ',”')})`,
};

/**
 * In "sbl" the later spread replaces the footnote and bibliography of plainSbl, so only its inText
 * remains in use there.
 */
const STYLES = new Map<string, Forms>([
  ['sbl', { ...plainSbl, ...noteForms }],
  ['chicago-nb', chicagoNotes],
  ['turabian', chicagoNotes],
  ['chicago-ad', { footnote: chicagoInText, inText: chicagoInText, bibliography: chicagoEntry }],
  ['mla', { footnote: mlaEntry, inText: mlaInText, bibliography: mlaEntry }],
  ['apa', { footnote: apaInText, inText: apaInText, bibliography: apaEntry }],
]);

export function formatInStyle(model: BookCitation, style: string, kind: CitationKind): string {
  // BibTeX is one record whatever the kind, and it leaves before asciiPunctuation, which would
  // otherwise rewrite dashes and quotes inside it.
  if (style === CitationStyle.BIBTEX) return citationToBibTeX(model);
  const forms = STYLES.get(style) ?? plainSbl;
  // A kind outside the union, which can arrive at run time, falls back to the footnote.
  return asciiPunctuation((forms[kind] ?? forms.footnote)(workOf(model)));
}

function workOf(model: BookCitation): Work {
  const { authors, bookAuthors, editors, section, issue } = model;
  // A section counts as a piece when its writers differ from the book's, or when the book names
  // none. "Preface" by Mary Jones in John Smith's book is a piece; a chapter by Smith himself is
  // not, and only the book is cited.
  const isPiece = section && (bookAuthors.length === 0 || authors.join() !== bookAuthors.join());
  // An editor takes the author's place only for the whole book. An unsigned piece in an edited
  // book must not be credited to the editor.
  const isByEditor = authors.length === 0 && editors.length > 0 && !isPiece;
  const [first] = isByEditor ? editors : authors;
  // The empty name marks an unsigned piece: surname then becomes the quoted section title, and
  // names stays empty so that entries open with the piece. "Unknown" is for a whole work that
  // names nobody.
  const name = first ?? (isPiece ? '' : 'Unknown');
  return {
    model,
    author: isByEditor ? `${name} (Editor)` : authors.join(' and ') || 'Unknown',
    names: isByEditor ? `${invertName(name)}, ed.` : joinInverted(authors) || name,
    surname: name ? (invertName(name).split(', ')[0] as string) : inQuotes(section ?? '', ''),
    piece: isPiece ? section : '',
    title: (model.title || 'Untitled') + (issue ? issueText(model) : ''),
    year: citationYearText(model),
    pages: String(model.page ?? ''),
  };
}

function chicagoInText({ surname, year, pages }: Work): string {
  // No comma stands between name and year: "(Smith 1890, 45)".
  return `(${joinPresent([`${surname} ${year}`, pages])})`;
}

function chicagoEntry({ model, names, piece, year, title }: Work): string {
  const imprint = joinPresent([model.place, model.publisher], ': ') || 'n.p.';
  // The year comes second either way: after the names, or after the title of an unsigned piece.
  const opening = names ? [names, year, quoted(piece)] : [quoted(piece), year];
  return sentences(...opening, title, model.issue ? '' : imprint);
}

function mlaInText({ surname, pages }: Work): string {
  // A label already in the page text is taken off, so "pp. 12-14" gives "(Smith 12-14)".
  return `(${joinPresent([surname, pages.replace(/^pp?\.\s*/i, '')], ' ')})`;
}

function mlaEntry({ model, names, piece, title, year }: Work): string {
  const imprint = `${model.publisher ?? 'n.p.'}, ${year}`;
  return sentences(names, quoted(piece), title, model.issue ? '' : imprint);
}

function apaInText(work: Work): string {
  // Borrows the SBL form but takes the year from printedYear, as apaEntry does, so that the
  // reference and its entry show the same year.
  return plainSbl.inText({ ...work, year: printedYear(work.model) });
}

function apaEntry({ model, names, piece, title }: Work): string {
  const { authors, editors, place, publisher, issue } = model;
  const written = joinWithLast(authors.map(apaAuthorName), ', & ');
  const whole = editors[0] ? `${apaAuthorName(editors[0])} (Ed.)` : names;
  // Without authors, names decides: it is empty for an unsigned piece, which then gets no name
  // even if the book has editors.
  const name = written || (names && whole);
  // The piece's title is printed once: before the year when there is no name, after it when there
  // is. The place appears only along with a publisher.
  const entry = sentences(
    name || piece,
    `(${printedYear(model)})`,
    name && piece,
    title,
    issue ? '' : joinPresent([publisher && place, publisher], ': '),
  );
  const original = originalYear(model);
  return original ? `${entry} (Original work published ${original})` : entry;
}

function sentences(...parts: string[]): string {
  // Empty parts skip ensurePeriod, so they stay empty and joinPresent drops them instead of
  // printing a stray period.
  return joinPresent(
    parts.map((part) => part && ensurePeriod(part)),
    ' ',
  );
}

function quoted(piece: string): string {
  return piece && inQuotes(piece, '.');
}

function pageLabel(pages: string): string {
  // Text that already has its label is kept. Otherwise a hyphen or en dash means several pages:
  // "12-14" gives "pp. 12-14", and "45" gives "p. 45".
  if (!pages || /^pp?\. /i.test(pages)) return pages;
  return `${/[-–]/.test(pages) ? 'pp.' : 'p.'} ${pages}`;
}

export function asciiPunctuation(text: string): string {
  return text
    .replace(/[—―]/g, '--')
    .replaceAll('–', '-')
    .replace(/[‘’]/g, "'")
    .replace(/[“”]/g, '"')
    .replaceAll('…', '...')
    .replaceAll('\u00a0', ' ');
}
