import { foldForSearch } from '../../text/foldForSearch';
import { readStrongsNumber, type StrongsNumber } from './strongsNumber';
import { type WordKeys, type WordOption, wordKeys } from './wordOptions';

/** The words that typed text may mean, the likeliest first. */
export function rankWordOptions<Option extends WordOption>(
  options: readonly Option[],
  query: string,
  limit = 60,
): Option[] {
  const typed = query.trim();
  if (!typed) return options.slice(0, limit);
  const tierOf = matcherFor(typed);
  return options
    .flatMap((option) => {
      const keys = wordKeys(option);
      const tier = keys ? tierOf(keys) : hasInLabel(option, typed) ? 3 : null;
      return tier === null ? [] : { option, tier };
    })
    .sort((a, b) => a.tier - b.tier || b.option.count - a.option.count)
    .slice(0, limit)
    .map(({ option }) => option);
}

/** Null for a number that several words have, unless one of them has it as its own. */
export function findOptionByNumber<Option extends WordOption>(
  options: readonly Option[],
  number: string,
): Option | null {
  const wanted = readStrongsNumber(number);
  if (!wanted) return null;
  const isWanted = ({ letter, digits }: StrongsNumber) =>
    letter === wanted.letter && digits === wanted.digits;

  const [own, another] = options.filter(({ num }) =>
    [readStrongsNumber(num)].some((it) => it && isWanted(it)),
  );
  if (own) return another ? null : own;
  return options.find((option) => wordKeys(option)?.nums.some(isWanted)) ?? null;
}

type AnyOption = Pick<WordOption, 'kind' | 'value'> | null | undefined;

export function sameWordOption(a: AnyOption, b: AnyOption): boolean {
  return !!a && !!b && a.kind === b.kind && String(a.value) === String(b.value);
}

/** Gives the place of a word among the matches, 0 for the best, or null for one that doesn't match. */
function matcherFor(typed: string): (keys: WordKeys) => number | null {
  const number = readStrongsNumber(typed);
  if (number) return (keys) => numberTier(keys.nums, number);
  const text = foldForSearch(typed);
  return text ? (keys) => textTier(keys, text) : () => null;
}

function numberTier(nums: StrongsNumber[], { letter, digits }: StrongsNumber): number | null {
  const found = nums.filter(
    (it) => (!letter || it.letter === letter) && it.digits.startsWith(digits),
  );
  if (found.length === 0) return null;
  return found.some((it) => it.digits === digits) ? 0 : 6;
}

function textTier(keys: WordKeys, text: string): number | null {
  if (!keys.all.includes(text)) return null;
  const { word, translit, gloss, corpusGloss } = keys;
  const isText = (key: string) => key === text;
  const startsSo = (key: string) => key.startsWith(text);
  const hasWord = (part: string) => part.includes(text) && part.split(' ').includes(text);

  if (word === text || translit.some(isText) || gloss.some(isText)) return 0;
  if (startsSo(word) || translit.some(startsSo)) return 1;
  if (gloss.some(hasWord)) return 2;
  if (corpusGloss.some(isText) || corpusGloss.some(hasWord)) return 3;
  if (gloss.some(startsSo) || corpusGloss.some(startsSo)) return 4;
  return 5;
}

const hasInLabel = ({ label }: WordOption, typed: string) =>
  label.toLowerCase().includes(typed.toLowerCase());
