/** Citations for reference managers: RIS and BibTeX. */
import { isoDate } from './dates';
import { invertName, splitSuffix } from './names';
import { originalYearNote } from './pieces';
import type { BookCitation, CitationModel, WebCitation } from './types';

/**
 * The name is a RIS tag or a BibTeX field name. Builders list each field they might fill and leave
 * gaps as null, undefined or empty, since present() drops those later; a 0 is dropped as well.
 */
type Field = [name: string, value: string | number | null | undefined];

/** For each kind of work: its RIS type, its BibTeX type, and BibTeX's name for what holds it. */
const KINDS = {
  article: { ris: 'JOUR', bibtex: 'article', container: 'journal' },
  chapter: { ris: 'CHAP', bibtex: 'incollection', container: 'booktitle' },
  book: { ris: 'BOOK', bibtex: 'book', container: 'title' },
};

/**
 * The issue is tested first because an article has both an issue and a section, and would
 * otherwise pass for a chapter. The model's own `kind` is not consulted.
 */
function kindOf({ issue, section }: BookCitation) {
  if (issue) return KINDS.article;
  return section ? KINDS.chapter : KINDS.book;
}

export function citationToRis(model: CitationModel): string {
  // TY has to stay first, since a RIS record opens with its type. The order of the rest is the
  // order in the output.
  const fields: Field[] = [
    ['TY', model.kind === 'web' ? 'ELEC' : kindOf(model).ris],
    ...model.authors.map((name): Field => ['AU', invertName(name)]),
    ...model.editors.map((name): Field => ['A2', invertName(name)]),
    ...(model.kind === 'web' ? webRis(model) : bookRis(model)),
  ];
  // RIS wants the tag, two spaces, a hyphen and a space before the value, as in "PY  - 1890".
  const lines = present(fields).map(([tag, value]) => `${tag}  - ${value}`);
  // ER closes the record, so it is added here by hand: its value is empty and present() would drop
  // it.
  return `${lines.join('\r\n')}\r\nER  - \r\n`;
}

function webRis(page: WebCitation): Field[] {
  // Dates go from hyphens to the slashes of RIS, so "2024-03-05" becomes "2024/03/05". A page
  // without a publication date yields undefined there, and the field disappears.
  return [
    ['TI', page.title],
    ['T2', page.site],
    ['PB', page.publisher],
    ['DA', page.published?.replaceAll('-', '/')],
    ['PY', page.year],
    ['UR', page.url],
    ['Y2', isoDate(page.accessed).replaceAll('-', '/')],
  ];
}

function bookRis(book: BookCitation): Field[] {
  // A whole book has no section, so the first TI is dropped and the book's title takes that tag.
  // With a section, or in an issue, the book's title moves to T2 as the container. The volume
  // comes from the issue if it has one, or else from the book.
  return [
    ['TI', book.section],
    [kindOf(book) === KINDS.book ? 'TI' : 'T2', book.title],
    ...book.translators.map((name): Field => ['A4', invertName(name)]),
    ['PY', yearOfImprint(book)],
    ['DA', book.issue?.date],
    ['VL', book.issue?.vol ?? book.volume],
    ['IS', book.issue?.no],
    ['SP', book.page],
    ['PB', book.publisher],
    ['CY', book.place],
    ['N1', originalYearNote(book)],
  ];
}

/** Place, publisher and year must be of one printing; the first one's year goes into a note. */
function yearOfImprint({ isUndated, editionYear, year }: BookCitation): number | null {
  // With `year` 1736 and `editionYear` 1890 this gives 1890, and 1736 is left to
  // originalYearNote(). An undated printing gives null, so no year is written at all, not even the
  // first one.
  return isUndated ? null : (editionYear ?? year);
}

export function citationToBibTeX(model: CitationModel): string {
  const type = model.kind === 'web' ? 'online' : kindOf(model).bibtex;
  // An empty list of names becomes an empty string, which present() then leaves out.
  const fields: Field[] = [
    ['author', bibTeXNames(model.authors)],
    ['editor', bibTeXNames(model.editors)],
    ...(model.kind === 'web' ? webBibTeX(model) : bookBibTeX(model)),
  ];
  const lines = present(fields).map(([name, value]) => {
    // Braces delimit the value, so a stray one could end the field early. They go before escaping,
    // and from the address too.
    const text = value.replace(/[{}]/g, '');
    // An address is written without the backslashes, which would become part of it wherever the
    // field is read literally.
    return `  ${name} = {${name === 'url' ? text : escapeTeX(text)}}`;
  });
  return `@${type}{${bibTeXKey(model)},\n${lines.join(',\n')}\n}\n`;
}

/** TeX stops at a bare "&", as in "Funk & Wagnalls". */
function escapeTeX(text: string): string {
  // In the replacement, "$&" stands for the matched character, so "&" turns into a backslash and
  // "&".
  return text.replace(/[&%$#_]/g, '\\$&');
}

/** Behind a single comma BibTeX takes "Jr." for a first name. */
function bibTeXNames(names: string[]): string {
  const written = names.map((name) => {
    // The suffix is joined straight to the surname, so it must bring its own separator from
    // splitSuffix(). BibTeX then reads the form with two commas: surname, suffix, given name. A
    // name without a suffix, or with no given name, passes through as it was stored.
    const [rest, suffix] = splitSuffix(name);
    const [surname, given] = invertName(rest).split(', ');
    return suffix && given ? `${surname}${suffix}, ${given}` : name;
  });
  // BibTeX separates names by the word "and"; a comma would be read as part of a name.
  return written.join(' and ');
}

function webBibTeX(page: WebCitation): Field[] {
  return [
    ['title', page.title],
    ['organization', page.site],
    ['date', page.published],
    ['url', page.url],
    ['urldate', isoDate(page.accessed)],
  ];
}

function bookBibTeX(book: BookCitation): Field[] {
  // The title is settled as in bookRis(): for a whole book the section is empty and the
  // container's name is itself "title", so just one title is written. For an article or chapter
  // the section is the title, and the book goes under "journal" or "booktitle".
  return [
    ['translator', bibTeXNames(book.translators)],
    ['title', book.section],
    [kindOf(book).container, book.title],
    ['volume', book.issue?.vol ?? book.volume],
    ['number', book.issue?.no],
    ['date', book.issue?.date],
    ['publisher', book.publisher],
    ['address', book.place],
    ['year', yearOfImprint(book)],
    ['pages', book.page],
    ['note', originalYearNote(book)],
  ];
}

function bibTeXKey(model: CitationModel): string {
  // The first author names the entry, or else the first editor; a page with neither falls back on
  // its site.
  const name = model.authors[0] ?? model.editors[0];
  const nobody = model.kind === 'web' ? model.site || 'web' : 'anon';
  const surname = name ? invertName(name).split(',')[0] : nobody;
  // Short words such as "The" are passed over. Length is counted with punctuation still attached,
  // as that is stripped afterwards.
  const word = model.title.split(/\s+/).find((it) => it.length > 3);
  // The year is the model's `year`, not the one yearOfImprint() picks, so the key of a later
  // printing can differ from its year field. Surname "Müller", 1890 and "The Life of Paul" give
  // "muller1890life".
  const key = `${surname}${model.year ?? ''}${word ?? ''}`;
  // NFD must come first: it parts an accent from its letter, so that the filter removes the accent
  // alone and "ü" survives as "u".
  return key
    .normalize('NFD')
    .replace(/[^a-z\d]/gi, '')
    .toLowerCase();
}

/** A line break inside a value would begin a field of its own. */
function present(fields: Field[]): [name: string, value: string][] {
  // flatMap removes one level of array, so the inner pair stays whole and an empty array removes
  // the field. Spaces around a line break go with it, leaving a single space between the words.
  return fields.flatMap(([name, value]) =>
    value ? [[name, String(value).replace(/\s*[\r\n]\s*/g, ' ')]] : [],
  );
}
