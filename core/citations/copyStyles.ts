/** The seven styles in which a copied passage is cited, as plain text. */
import { formatBibliographyEntry, formatNoteCitation } from './formats';
import {
  EDITOR_MARK,
  invertName,
  joinWithLast,
  NAME_WITHOUT_SURNAME,
  normalizeAuthorName,
  splitNames,
  splitSuffix,
} from './names';
import {
  citationYearText,
  ensurePeriod,
  joinPresent,
  originalYear,
  printedYear,
  publicationFacts,
} from './pieces';
import { citationToBibTeX } from './records';
import type { BookCitation } from './types';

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
  model: BookCitation;
  author: string;
  surname: string;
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
  bibliography: ({ model, author, title }) =>
    sentences(bibliographyName(author), title, publicationFacts(model)),
  inText: ({ surname, year, pages }) => `(${joinPresent([surname, year, pageLabel(pages)])})`,
};

const STYLES = new Map<string, Forms>([
  ['sbl', { ...plainSbl, ...noteForms }],
  ['chicago-nb', chicagoNotes],
  ['turabian', chicagoNotes],
  ['chicago-ad', { footnote: chicagoInText, inText: chicagoInText, bibliography: chicagoEntry }],
  ['mla', { footnote: mlaEntry, inText: mlaInText, bibliography: mlaEntry }],
  ['apa', { footnote: apaInText, inText: apaInText, bibliography: apaEntry }],
]);

export function formatInStyle(model: BookCitation, style: string, kind: CitationKind): string {
  if (style === CitationStyle.BIBTEX) return citationToBibTeX(model);
  const forms = STYLES.get(style) ?? plainSbl;
  return asciiPunctuation((forms[kind] ?? forms.footnote)(workOf(model)));
}

function workOf(model: BookCitation): Work {
  const authors = model.bookAuthors.length > 0 ? model.bookAuthors : model.authors;
  const [editor] = model.editors;
  return {
    model,
    author: authors.join(' and ') || (editor ? `${editor} (Editor)` : 'Unknown'),
    surname: nameParts(authors[0] ?? editor ?? '').surname,
    title: model.title || 'Untitled',
    year: citationYearText(model),
    pages: String(model.page ?? ''),
  };
}

function chicagoInText({ surname, year, pages }: Work): string {
  return `(${joinPresent([`${surname} ${year}`, pages])})`;
}

function chicagoEntry({ model, author, year, title }: Work): string {
  const imprint = joinPresent([model.place, model.publisher], ': ') || 'n.p.';
  return sentences(bibliographyName(author), year, title, imprint);
}

function mlaInText({ surname, pages }: Work): string {
  return `(${joinPresent([surname, pages.replace(/^pp?\.\s*/i, '')], ' ')})`;
}

function mlaEntry({ model, author, title, year }: Work): string {
  return sentences(bibliographyName(author), title, `${model.publisher ?? 'n.p.'}, ${year}`);
}

function apaInText(work: Work): string {
  return plainSbl.inText({ ...work, year: printedYear(work.model) });
}

function apaEntry({ model, author, title }: Work): string {
  const names = joinWithLast(splitNames(author).map(apaShortName), ', & ') || 'Unknown';
  const imprint = model.publisher ? [joinPresent([model.place, model.publisher], ': ')] : [];
  const entry = sentences(names, `(${printedYear(model)})`, title, ...imprint);
  const original = originalYear(model);
  return original ? `${entry} (Original work published ${original})` : entry;
}

function sentences(...parts: string[]): string {
  return parts.map(ensurePeriod).join(' ');
}

function nameParts(name: string): { surname: string; given: string[] } {
  const normal = normalizeAuthorName(name);
  if (NAME_WITHOUT_SURNAME.test(normal)) return { surname: normal, given: [] };
  const words = splitSuffix(normal.replace(/,\s*IV$/i, ''))[0].split(' ');
  return { surname: words.pop() || 'Unknown', given: words };
}

function apaShortName(name: string): string {
  const { surname, given } = nameParts(name);
  return joinPresent([surname, given.map((word) => `${word[0]?.toUpperCase()}.`).join(' ')]);
}

function bibliographyName(author: string): string {
  const [first = '', ...others] = author.replace(EDITOR_MARK, '').split(' and ');
  const names = [invertName(first), ...others].join(' and ');
  return EDITOR_MARK.test(author) ? `${names}, ed.` : names;
}

function pageLabel(pages: string): string {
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
