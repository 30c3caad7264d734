/** The names of those who signed the pieces of one book, without the misprints. */
import { editDistance } from '@core/text/fuzzy/fuzzyRanker';
import { GIVEN_NAMES } from './givenNames';

/** A name that differs this little from one that stands this much oftener is a misprint of it. */
const TIMES_OFTENER = 3;
/** A shorter word with another letter, such as "Hall" and "Hill", is another man's. */
const FEWEST_LETTERS = 5;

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

/** Each name as it is printed, with its right form: "Buston Scott Easton" is Burton. */
export function rightNames(
  printed: string[],
  corrections: ReadonlyMap<string, string> = new Map(),
): Map<string, string> {
  const counts = new Map<string, number>();
  for (const name of printed) counts.set(name, (counts.get(name) ?? 0) + 1);
  const words = [...counts.keys()].flatMap((name) => [...new Set(wordsOf(name))]);
  /** Who has such a name too shows that it is one: William Cooper is not William Cowper. */
  const isShared = (word: string) => words.indexOf(word) !== words.lastIndexOf(word);
  const rightFormOf = (name: string, count: number) =>
    corrections.get(name) ??
    [...counts].find(
      ([other, times]) => times >= count * TIMES_OFTENER && isMisprint(name, other, isShared),
    )?.[0];
  return new Map([...counts].map(([name, count]) => [name, rightFormOf(name, count) ?? name]));
}

/** For the writers of one work, where a short name is no other man's. */
export function withFullNames(right: Map<string, string>): Map<string, string> {
  const names = [...new Set(right.values())];
  return new Map([...right].map(([printed, name]) => [printed, fullNameOf(name, names)]));
}

/** "C. S. Lewis" has signed other articles as "Charles Smith Lewis". */
function fullNameOf(name: string, names: string[]): string {
  const words = name.split(' ');
  const fuller = names.filter((other) => {
    const others = other.split(' ');
    return (
      other.length > name.length &&
      others.length === words.length &&
      others.at(-1) === words.at(-1) &&
      words.every((word, at) => others[at]?.startsWith(word.replace('.', '')))
    );
  });
  return (fuller.length === 1 && fuller[0]) || name;
}

/** Word by word: Thomas Cranmer is not Thomas Crane, nor Fenton Manton. */
function isMisprint(name: string, other: string, isShared: (word: string) => boolean): boolean {
  const [words, others] = [wordsOf(name), wordsOf(other)];
  if (words.length !== others.length) return false;
  return words.every((word, at) => {
    const right = others[at] ?? '';
    if (word === right) return true;
    const isAlike = word[0] === right[0] && word.length >= FEWEST_LETTERS;
    return isAlike && !isShared(word) && editDistance(word, right, 1) <= 1;
  });
}

function wordsOf(name: string): string[] {
  return name.toLowerCase().split(/[\s.-]+/);
}
