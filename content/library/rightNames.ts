/** The names of those who signed the pieces of a book. */
import { GIVEN_NAMES } from './givenNames';
import { MISPRINTED_NAMES } from './misprintedNames';

const RIGHT_NAMES = new Map(
  Object.entries(MISPRINTED_NAMES).flatMap(([name, misprints]) =>
    misprints.map((misprint) => [misprint, name]),
  ),
);

const TITLE =
  /^(?:(?:Arch)?[Bb]ishop|Canon|Cardinal|Col|Dean|Dr|Gen|Lady|Lord(?! God| Jesus)|Miss|Mrs?|President|Prof(?:essor)?|Sir)\b\.? /;
const GIVEN_NAME = new RegExp(`^(?:\\p{Lu}\\.|(?:${GIVEN_NAMES.join('|')})\\b\\.?) `, 'u');
const FAMOUS =
  /^(?:Ambrose|Athanasius|Augustine|Bede|Bernard|Calvin|Chrysostom|Cicero|Coleridge|Fénelon|Goethe|Homer|Horace|Jerome|Josephus|Juvenal|Luther|Origen|Ovid|Pascal|Plato|Plutarch|Seneca|Tennyson|Tertullian|Theodoret|Virgil)$/;

/**
 * What ends a quotation as a name does is often a work, a periodical or the last words: "Saturday
 * Review" is no man, but "C. H. Spurgeon", "Richard Baxter" and "Bishop Hall" are.
 */
export function isMan(name: string): boolean {
  const rest = name.replace(TITLE, '').replace(GIVEN_NAME, '');
  return FAMOUS.test(name) || (rest !== name && /\p{Lu}\p{Ll}/u.test(rest));
}

/** "Buston Scott Easton and James Oar" are Burton Scott Easton and James Orr. */
export function withNamesRight(author: string): string {
  const names = author.split(' and ').map((name) => RIGHT_NAMES.get(name) ?? name);
  return [...new Set(names)].join(' and ');
}
