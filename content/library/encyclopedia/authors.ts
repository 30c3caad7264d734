/** An article is signed in its last line, and one by several people after the share of each. */
import { normalizeAuthorName } from '@core/citations/names';
import { type Block, plainText, type Section } from '../book';
import { curlQuotes } from '../typography';

const WORD =
  '(?:[A-Z][a-z’]{0,5}\\.|(?:Mc|Mac|M’|O’)?[A-Z]?[a-z]+(?:-[A-Z][a-z]+)?|[A-Z](?= )|von)';
/** "Mordecai. H. J. Wolf" ends with a sentence's last word before the name. */
const FIRST_WORD = '(?:(?:[A-Z][a-z’]{0,5}\\.)+|[A-Z](?:\\S*[^\\s.])?)';
const FULL_NAME = `${FIRST_WORD}(?: ?${WORD}){1,4}`;
const NAME = new RegExp(`^${FULL_NAME}\\.?$`);
/** After the last sentence, where its own line was lost. */
const NAME_AT_END = new RegExp(`[.)!?”] +(?:- )?(${FULL_NAME})\\.?$`);
const GIVEN_NAME = /^[A-Z][a-z]+(?= )/;
const LOWER_CASE = / (?!von )[a-z]/;
const NO_NAME = /^(?:See|Compare|In|The|Which|Probably|Same|Also) /;

export function withAuthors(sections: Section[]): Section[] {
  const lines = sections.map(({ blocks }) => blocks.map(lineOf).filter(Boolean));
  const signed = lines.flatMap((own) => nameIn(own.at(-1)) ?? []);
  const surnames = new Set(signed.map(surnameOf));
  const atEnd = lines
    .flatMap((own) => (nameIn(own.at(-1)) ? [] : (nameIn(nameAtEnd(own.at(-1))) ?? [])))
    .filter((name) => surnames.has(surnameOf(name)));
  const givenNames = new Set(signed.flatMap((name) => GIVEN_NAME.exec(name) ?? []));
  // Some have signed nothing but a share amid an article. Other short lines there are headings.
  const amid = lines
    .flatMap((own) => own.slice(0, -1).flatMap((line) => nameIn(line) ?? []))
    .filter((name) => givenNames.has(GIVEN_NAME.exec(name)?.[0] ?? ''))
    .filter((name) => !givenNames.has(surnameOf(name) ?? ''));
  const known = withFullNames(new Set([...signed, ...atEnd, ...amid]));
  return sections.map((section) => withShares(section, (line) => known.get(nameIn(line) ?? '')));
}

/**
 * Each block is by whom the next signature names, or several below each other, and what stands below
 * the last one by nobody, unless the article goes on there with a heading.
 */
function withShares(section: Section, nameOf: (line?: string) => string | undefined): Section {
  const names = new Set<string>();
  const last = section.blocks.findLast((block) => nameOf(lineOf(block)));
  const below = last ? section.blocks.slice(section.blocks.indexOf(last) + 1) : [];
  const goesOn = below.some(({ type }) => type.startsWith('h'));
  let author = (goesOn && last && nameOf(lineOf(last))) || '';
  let isAboveName = false;
  const blocks = section.blocks
    .toReversed()
    .map((block): Block => {
      const text = lineOf(block);
      const signer = nameOf(text);
      const name = signer ?? nameOf(nameAtEnd(text));
      if (name) {
        author = signer && isAboveName ? `${signer} and ${author}` : name;
        names.add(name);
      }
      isAboveName = !!signer;
      return { author, ...block };
    })
    .reverse();
  if (names.size === 0) return section;
  const isShared = new Set(blocks.map((block) => block.author)).size > 1;
  return {
    ...section,
    author: [...names].reverse().join(' and '),
    blocks: isShared ? blocks : section.blocks,
  };
}

/** "C. S. Lewis" has signed other articles as "Charles Smith Lewis". */
function withFullNames(names: Set<string>): Map<string, string> {
  return new Map([...names].map((name) => [name, fullNameOf(name, [...names])]));
}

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

const surnameOf = (name: string) => name.split(' ').at(-1);

const nameAtEnd = (line = '') => NAME_AT_END.exec(line)?.[1];

function lineOf(block: Block): string {
  return block.type === 'p' ? curlQuotes(plainText(block.text)).trim() : '';
}

function nameIn(line = ''): string | undefined {
  const isName = line.length < 40 && NAME.test(line) && !NO_NAME.test(line);
  if (!isName || LOWER_CASE.test(line)) return undefined;
  const name = line.replace(/(?<=[a-z]{3})\.$/, '').replace(/(?<= [A-Z])(?= )/, '.');
  return normalizeAuthorName(
    name.replace(/\bM[c’]([a-z])/i, (_, letter) => `Mc${letter.toUpperCase()}`),
  );
}
