import { foldForSearch } from '../../text/foldForSearch';
import { isWrittenSo } from '../greekForms';
import { readStrongsNumber, type StrongsNumber } from './strongsNumber';
import { type WordKeys, type WordOption, wordKeys } from './wordOptions';

/**
 * The words that typed text may mean, the likeliest first. One that is written so with its accents or
 * vowels comes before those that only have its letters: εἷς is "one", though εἰς is more frequent.
 */
export function rankWordOptions<Option extends WordOption>(
  options: readonly Option[],
  query: string,
  limit = 60,
): Option[] {
  const typed = query.trim();
  if (!typed) return options.slice(0, limit);
  const tierOf = matcherFor(typed);
  const tiers: Option[][] = [];
  for (const option of options) {
    const keys = wordKeys(option);
    const tier = keys ? tierOf(keys) : hasInLabel(option, typed) ? 3 : null;
    if (tier === null) continue;
    const place = tier === 0 && isWrittenSo(option.lemma, typed) ? 0 : tier + 1;
    tiers[place] ??= [];
    tiers[place].push(option);
  }
  return tiers.flatMap((tier) => tier.sort((a, b) => b.count - a.count)).slice(0, limit);
}

/** Null for a number that several words have, unless one of them has it as its own. */
export function findOptionByNumber<Option extends WordOption>(
  options: readonly Option[],
  number: string,
): Option | null {
  const wanted = readStrongsNumber(number);
  if (!wanted) return null;
  const isWanted = (text: string) => {
    const number = text.endsWith(wanted.digits) && readStrongsNumber(text);
    return number && number.letter === wanted.letter && number.digits === wanted.digits;
  };
  const [own, another] = options.filter(({ num }) => isWanted(num));
  if (own) return another ? null : own;
  return options.find(({ aliases }) => aliases.some(isWanted)) ?? null;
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

function textTier({ all, names, gloss, corpusGloss }: WordKeys, text: string): number | null {
  if (!all.includes(text)) return null;
  const whole = `\n ${text} \n`;
  const start = `\n ${text}`;
  const word = text.includes(' ') ? whole : ` ${text} `;
  if (names.includes(whole) || gloss.includes(whole)) return 0;
  if (names.includes(start)) return 1;
  if (gloss.includes(word)) return 2;
  if (corpusGloss.includes(word)) return 3;
  if (gloss.includes(start) || corpusGloss.includes(start)) return 4;
  // "Unfaithfulness" is no faithfulness.
  return names.includes(text) || `${gloss}${corpusGloss}`.includes(` ${text}`) ? 5 : null;
}

const hasInLabel = ({ label }: WordOption, typed: string) =>
  label.toLowerCase().includes(typed.toLowerCase());
