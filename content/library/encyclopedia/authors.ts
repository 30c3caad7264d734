/** An article is signed in its last line, and one by several people after the share of each. */
import { normalizeAuthorName } from '@core/citations/names';
import { editDistance } from '@core/text/fuzzy/fuzzyRanker';
import { type Block, plainText, type Section } from '../book';

const WORD = '(?:[A-Z][a-z’]{0,5}\\.|(?:Mc|Mac|M’|O’)?[A-Z]?[a-z]+(?:-[A-Z][a-z]+)?|von)';
/** "Mordecai. H. J. Wolf" ends with a sentence's last word before the name. */
const FIRST_WORD = '(?:(?:[A-Z][a-z’]{0,5}\\.)+|[A-Z](?:\\S*[^\\s.])?)';
const FULL_NAME = `${FIRST_WORD}(?: ?${WORD}){1,4}`;
const NAME = new RegExp(`^${FULL_NAME}$`);
/** After the last sentence, where its own line was lost. */
const NAME_AT_END = new RegExp(`[.)!?”] +(?:- )?(${FULL_NAME})$`);
const LOWER_CASE = / (?!von )[a-z]/;
const NO_NAME = /^(?:See|Compare|In|The|Which|Probably|Same|Also) /;
/** A name that differs this little from one that stands this much oftener is a misprint of it. */
const MOST_WRONG_LETTERS = 2;
const TIMES_OFTENER = 3;
/** With more letters wrong than that, or a part lost; and a bishop, who signs with his see. */
const RIGHT_NAMES = new Map([
  ['Alfred Ely', 'Alfred Ely Day'],
  ['B. D. Alexander', 'Arch. B. D. Alexander'],
  ['E. Y. Mulhns', 'E. Y. Mullins'],
  ['Handley Dunelm', 'Handley C. G. Moule'],
  ['L. Walker W', 'W. L. Walker'],
  ['T. Lawns', 'T. Lewis'],
]);

export function withAuthors(sections: Section[]): Section[] {
  const lines = sections.map(({ blocks }) =>
    blocks.flatMap((block) => (block.type === 'p' ? plainText(block.text).trim() : [])),
  );
  const known = rightNames(lines.flatMap((own) => nameIn(own.at(-1)) ?? []));
  return sections.map((section, at) => {
    const own = lines[at] ?? [];
    const last = own.at(-1);
    const signatures = nameIn(last) ? own : [...own, NAME_AT_END.exec(last ?? '')?.[1]];
    const nameOf = (line?: string) => known.get(nameIn(line) ?? '');
    const names = new Set(signatures.flatMap((line) => nameOf(line) ?? []));
    if (names.size === 0) return section;
    const author = [...names].join(' and ');
    return {
      ...section,
      author,
      blocks: names.size > 1 ? shares(section.blocks, nameOf) : section.blocks,
    };
  });
}

/** Of an article by several people, each block with the name that is signed below it. */
function shares(blocks: Block[], nameOf: (line?: string) => string | undefined): Block[] {
  let author: string | undefined;
  return blocks
    .toReversed()
    .map((block): Block => {
      const text = block.type === 'p' ? plainText(block.text).trim() : '';
      author = nameOf(text) ?? nameOf(NAME_AT_END.exec(text)?.[1]) ?? author;
      return { ...block, author };
    })
    .reverse();
}

function nameIn(line = ''): string | undefined {
  const isName = line.length < 40 && NAME.test(line) && !NO_NAME.test(line);
  if (!isName || LOWER_CASE.test(line)) return undefined;
  return normalizeAuthorName(line.replace(/(?<=[a-z]{3})\.$/, ''));
}

/** Each name as it is printed, with its right form: "Buston Scott Easton" is Burton. */
function rightNames(printed: string[]): Map<string, string> {
  const counts = new Map<string, number>();
  for (const name of printed) counts.set(name, (counts.get(name) ?? 0) + 1);
  const rightFormOf = (name: string, count: number) =>
    RIGHT_NAMES.get(name) ??
    [...counts].find(
      ([other, times]) => times >= count * TIMES_OFTENER && isMisprint(name, other),
    )?.[0];
  const right = [...counts].map(
    ([name, count]) => [name, rightFormOf(name, count) ?? name] as const,
  );
  const names = [...new Set(right.map(([, name]) => name))];
  return new Map(right.map(([printed, name]) => [printed, fullNameOf(name, names)]));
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

/** In a short name with initials, two other letters make another man. */
function isMisprint(name: string, other: string): boolean {
  const [a, b] = [lettersOf(name), lettersOf(other)];
  const most = a.length < 10 ? 1 : MOST_WRONG_LETTERS;
  return editDistance(a, b, most) <= most;
}

function lettersOf(name: string): string {
  return name.toLowerCase().replace(/[^\p{L}]/gu, '');
}
