/** An article is signed in its last line, and one by several people after the share of each. */
import { normalizeAuthorName } from '@core/citations/names';
import { editDistance } from '@core/text/fuzzy/fuzzyRanker';
import { plainText, type Section } from '../book';

const WORD = '(?:[A-Z][a-z’]{0,5}\\.|(?:Mc|Mac|M’|O’)?[A-Z]?[a-z]+(?:-[A-Z][a-z]+)?|von)';
const FULL_NAME = `[A-Z]\\S*(?: ?${WORD}){1,4}`;
const NAME = new RegExp(`^${FULL_NAME}$`);
/** After the last sentence, where its own line was lost. */
const NAME_AT_END = new RegExp(`[.)!?”] +(?:- )?(${FULL_NAME})$`);
const LOWER_CASE = / (?!von )[a-z]/;
const NO_NAME = /^(?:See|Compare|In|The|Which|Probably|Same|Also) /;
/** A name this rare may be a misprint of one that is not. */
const RARE = 2;
const COMMON = 8;

export function withAuthors(sections: Section[]): Section[] {
  const lines = sections.map(({ blocks }) =>
    blocks.flatMap((block) => (block.type === 'p' ? plainText(block.text).trim() : [])),
  );
  const known = rightNames(lines.flatMap((own) => nameIn(own.at(-1)) ?? []));
  return sections.map((section, at) => {
    const own = lines[at] ?? [];
    const signatures = [...own, NAME_AT_END.exec(own.at(-1) ?? '')?.[1]];
    const names = new Set(signatures.flatMap((line) => known.get(nameIn(line) ?? '') ?? []));
    return names.size > 0 ? { ...section, author: [...names].join(' and ') } : section;
  });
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
  const common = [...counts.keys()].filter((name) => (counts.get(name) ?? 0) >= COMMON);
  const rightFormOf = (name: string) => common.find((other) => editDistance(name, other, 2) <= 2);
  return new Map(
    [...counts].map(([name, count]) => [name, (count <= RARE && rightFormOf(name)) || name]),
  );
}
