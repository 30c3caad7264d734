/** The bibliography entries of MLA and APA. */
import { invertName, joinNames, joinWithLast, splitSuffix } from './names';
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
  const { authors, editors, title, edition, volume, publisher } = model;
  const role = editors.length > 1 ? 'editors' : 'editor';
  const names =
    authors.length > 0 ? mlaNames(authors) : editors.length > 0 && `${mlaNames(editors)}, ${role}`;
  const facts = joinPresent([
    edition,
    authors.length > 0 && editors.length > 0 && `edited by ${joinNames(editors)}`,
    volume && `vol. ${volume}`,
    publisher,
    printedYear(model),
  ]);
  const original = originalYear(model);
  return format(
    names && `${ensurePeriod(names)} `,
    { italic: title },
    `${periodAfter(title)} `,
    ensurePeriod(facts.replace(/^(?:v(?=ol\.)|e(?=dited by))/, (letter) => letter.toUpperCase())),
    original && ` Originally published ${original}.`,
  );
}

function mlaNames([first = '', ...others]: string[]): string {
  if (others.length > 1) return `${invertName(first)}, et al`;
  return [invertName(first), ...others].join(', and ');
}

export function formatApaEntry(model: BookCitation): FormattedCitation {
  const { authors, editors, title, edition, volume, publisher } = model;
  const role = editors.length > 1 ? 'Eds.' : 'Ed.';
  const names =
    authors.length > 0 ? apaNames(authors) : editors.length > 0 && `${apaNames(editors)} (${role})`;
  const editedBy = joinWithLast(editors.map(initialsFirst), editors.length > 2 ? ', & ' : ' & ');
  const details = joinPresent(
    [
      joinPresent([edition, volume && `Vol. ${volume}`]),
      authors.length > 0 && editedBy && `${editedBy}, ${role}`,
    ],
    '; ',
  );
  const original = originalYear(model);
  return format(
    names && `${ensurePeriod(names)} `,
    `(${printedYear(model)}). `,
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
  if (inverted === name) return name;
  const comma = inverted.indexOf(', ');
  const [given, suffix] = splitSuffix(inverted.slice(comma + 2));
  return `${inverted.slice(0, comma)}, ${given.split(/\s+/).map(initialOf).join(' ')}${suffix}`;
}

function initialOf(word: string): string {
  const isInitials = /^\p{Lu}(?:\.\p{Lu})?\.?$/u.test(word);
  return ensurePeriod(isInitials ? word : word.charAt(0).toUpperCase());
}

function initialsFirst(name: string): string {
  const [surname = '', initials, ...suffix] = apaAuthorName(name).split(', ');
  return [joinPresent([initials, surname], ' '), ...suffix].join(', ');
}
