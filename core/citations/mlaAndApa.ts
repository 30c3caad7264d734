/** The bibliography entries of MLA and APA. */
import { invertName, joinInverted, joinNames, joinWithLast, splitSuffix } from './names';
import {
  ensurePeriod,
  format,
  joinPresent,
  originalYear,
  periodAfter,
  printedYear,
} from './pieces';
import type { BookCitation, FormattedCitation } from './types';

export function formatMlaEntry(model: BookCitation): FormattedCitation {
  const { authors, editors, translators, title, edition, issue, publisher } = model;
  const volume = issue?.vol ?? model.volume;
  const role = editors.length > 1 ? 'editors' : 'editor';
  // With neither authors nor editors this is false, and the entry opens with the title.
  const names =
    authors.length > 0 ? mlaNames(authors) : editors.length > 0 && `${mlaNames(editors)}, ${role}`;
  // Editors are listed here only when authors hold the first place; otherwise they already stand
  // there with their role.
  const facts = joinPresent([
    edition,
    authors.length > 0 && editors.length > 0 && `edited by ${joinNames(editors)}`,
    translators.length > 0 && `translated by ${joinNames(translators)}`,
    volume && `vol. ${volume}`,
    issue?.no && `no. ${issue.no}`,
    publisher,
    issue?.date ?? printedYear(model),
  ]);
  const original = originalYear(model);
  // The facts follow a period, so a leading "vol.", "edited by" or "translated by" gets a capital:
  // "edited by Mary Jones, 1890" becomes "Edited by Mary Jones, 1890". An edition or publisher in
  // first place is left as written.
  return format(
    names && `${ensurePeriod(names)} `,
    { italic: title },
    `${periodAfter(title)} `,
    ensurePeriod(
      facts.replace(/^[vet](?=ol\.|dited by|ranslated by)/, (letter) => letter.toUpperCase()),
    ),
    original && ` Originally published ${original}.`,
  );
}

function mlaNames(names: string[]): string {
  // Three or more names shrink to the first: "Smith, John, et al". For authors, formatMlaEntry
  // adds the closing period.
  return names.length > 2 ? `${invertName(names[0] ?? '')}, et al` : joinInverted(names);
}

export function formatApaEntry(model: BookCitation): FormattedCitation {
  const { authors, editors, translators, title, edition, issue, publisher } = model;
  const volume = issue?.vol ?? model.volume;
  const role = editors.length > 1 ? 'Eds.' : 'Ed.';
  const names =
    authors.length > 0 ? apaNames(authors) : editors.length > 0 && `${apaNames(editors)} (${role})`;
  // Commas join the edition and numbers, and semicolons part them from the people: "2nd ed., Vol.
  // 3; J. B. Smith, Ed.; M. Jones, Trans."
  const details = joinPresent(
    [
      joinPresent([edition, volume && `Vol. ${volume}`, issue?.no && `No. ${issue.no}`]),
      authors.length > 0 && editors.length > 0 && `${initialsFirst(editors)}, ${role}`,
      translators.length > 0 && `${initialsFirst(translators)}, Trans.`,
    ],
    '; ',
  );
  const original = originalYear(model);
  // An issue's date is turned round to put the year first: "March 5, 1890" gives "1890, March 5",
  // and "March 1890" gives "1890, March". A date that does not end in a year passes unchanged.
  return format(
    names && `${ensurePeriod(names)} `,
    `(${issue?.date?.replace(/^(.*?),? (\d{4})$/, '$2, $1') ?? printedYear(model)}). `,
    { italic: title },
    details ? ` (${details}).` : periodAfter(title),
    publisher && ` ${ensurePeriod(publisher)}`,
    original && ` (Original work published ${original})`,
  );
}

function apaNames(names: string[]): string {
  return joinWithLast(names.map(apaAuthorName), ', & ');
}

/** "John B. Smith Jr." gives "Smith, J. B., Jr.". */
export function apaAuthorName(name: string): string {
  const inverted = invertName(name);
  // invertName returns a name unchanged when it finds no surname to put first, as with "Clement of
  // Rome"; such a name is not cut to initials.
  if (inverted === name) return name;
  const comma = inverted.indexOf(', ');
  // The suffix is set aside first, or "Jr." would be treated as a given name. "Smith, John B.,
  // Jr." splits into "John B." and ", Jr.".
  const [given, suffix] = splitSuffix(inverted.slice(comma + 2));
  return `${inverted.slice(0, comma)}, ${given.split(/\s+/).map(initialOf).join(' ')}${suffix}`;
}

function initialOf(word: string): string {
  // "von" and "de" stay whole, and so does the "Mr." of a man whose first name is not known.
  if (/^(?:\p{Ll}|(?:Mrs?|Dr|Rev|Miss)\b)/u.test(word)) return word;
  // "J", "J." and "J.B." count as initials already and keep their letters; "John" is cut to "J."
  const isInitials = /^\p{Lu}(?:\.\p{Lu})?\.?$/u.test(word);
  return ensurePeriod(isInitials ? word : word.charAt(0).toUpperCase());
}

/** "J. B. Smith & M. Jones" */
function initialsFirst(names: string[]): string {
  const written = names.map((name) => {
    // Undoes the inversion by its commas: "Smith, J. B., Jr." becomes "J. B. Smith, Jr." A name
    // left whole has no comma and lands in surname alone.
    const [surname = '', initials, ...suffix] = apaAuthorName(name).split(', ');
    return [joinPresent([initials, surname], ' '), ...suffix].join(', ');
  });
  return joinWithLast(written, names.length > 2 ? ', & ' : ' & ');
}
