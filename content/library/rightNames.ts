/** The names of those who signed the pieces of one book, without the misprints. */
import { editDistance } from '@core/text/fuzzy/fuzzyRanker';

/** A name that differs this little from one that stands this much oftener is a misprint of it. */
const MOST_WRONG_LETTERS = 2;
const TIMES_OFTENER = 3;
/** Of shorter names, such as "C. D.", two may differ by a letter. */
const FEWEST_LETTERS = 5;

/** Each name as it is printed, with its right form: "Buston Scott Easton" is Burton. */
export function rightNames(
  printed: string[],
  corrections: ReadonlyMap<string, string> = new Map(),
): Map<string, string> {
  const counts = new Map<string, number>();
  for (const name of printed) counts.set(name, (counts.get(name) ?? 0) + 1);
  const rightFormOf = (name: string, count: number) =>
    corrections.get(name) ??
    [...counts].find(
      ([other, times]) => times >= count * TIMES_OFTENER && isMisprint(name, other),
    )?.[0];
  const right = [...counts].map(
    ([name, count]) => [name, rightFormOf(name, count) ?? name] as const,
  );
  const names = [...new Set(right.map(([, name]) => name))];
  return new Map(right.map(([printed, name]) => [printed, fullNameOf(name, names)]));
}

/** "C. S. Lewis" has signed other articles as "Charles Smith Lewis", and "Calvin" as "John Calvin". */
function fullNameOf(name: string, names: string[]): string {
  const words = name.split(' ');
  const fuller = names.filter((other) => {
    const others = other.split(' ');
    if (!name.includes('.') && other.endsWith(` ${name}`)) return true;
    return (
      other.length > name.length &&
      others.length === words.length &&
      others.at(-1) === words.at(-1) &&
      words.every((word, at) => others[at]?.startsWith(word.replace('.', '')))
    );
  });
  return (fuller.length === 1 && fuller[0]) || name;
}

/** In a short name with initials, two other letters make another man. */
function isMisprint(name: string, other: string): boolean {
  const [a, b] = [lettersOf(name), lettersOf(other)];
  const most = a.length < 10 ? 1 : MOST_WRONG_LETTERS;
  if (a.length < FEWEST_LETTERS) return false;
  return editDistance(a, b, most) <= most;
}

function lettersOf(name: string): string {
  return name.toLowerCase().replace(/[^\p{L}]/gu, '');
}
