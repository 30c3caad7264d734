import { wordFamily } from './wordFamily';
import { versesWithFamily, type WordIndex } from './wordIndex';
import { writtenWords } from './words';

export interface Term {
  typed: string;
  family: string;
  /** The rarer, the more. */
  weight: number;
}

/** Lighter words stand in every sixth verse, and hardly tell one story from another. */
const TELLING = 2;
/** Rare in the old versions, but in a question of today they tell as little. */
const EVERYDAY = new Set(
  `a an the and or but if as at by for from in into of off on out over to up with without about after before
  then than this that these those there here it its he him his she her they them their we us our ours i
  me my mine you your who whom whose which what when where why how is are was were be been being am do
  does did done have has had can could should would will shall may might must not no never always ever
  get gets got want wants wanted keep keeps kept make makes made let lets go goes going went come comes
  take takes put puts say says said tell tells told ask asks asked happen happens happened someone somebody
  anyone anybody everyone everybody nobody none something anything everything nothing thing things stuff guy guys
  ok okay really just so very too also still again some all more most much
  many lot lots way stop start try tries tried need needs like anymore
  somewhere anywhere everywhere whole even only chapter verse passage bible card christian believer`
    .split(/\s+/)
    .map(wordFamily),
);
const EVERYDAY_SHARE = 0.25;

/** A word that one version lacks may be common in another. */
export function weighWords(question: string, texts: readonly WordIndex[]): Term[] {
  const terms = new Map<string, Term>();
  const total = (texts[0]?.textStarts.length ?? 1) - 1;
  for (const typed of writtenWords(question)) {
    const family = wordFamily(typed);
    const counts = texts.map((text) => versesWithFamily(text, family).length);
    const weight = 0.1 + Math.log((total + 1) / (Math.max(...counts) + 1));
    if (family && !terms.has(family)) terms.set(family, { typed, family, weight });
  }
  return [...terms.values()];
}

export const isEveryday = ({ family }: Term) => EVERYDAY.has(family);

/** The same words as they count in a summary of a passage, where common ones say little. */
export const asTold = (terms: readonly Term[]): Term[] =>
  terms.map((term) =>
    term.weight >= TELLING && !isEveryday(term)
      ? term
      : { ...term, weight: EVERYDAY_SHARE * term.weight },
  );

/** What has far less of the question than the best is no answer. */
export const leastShare = (most: number): number => Math.max(0.3, 0.6 * most);
