import { wordKey } from '@core/bible/words';
import { addToGroup } from '@core/groupBy';
import { isContentWord } from '../../originals/english/smallWords';
import { Tally } from '../../originals/tally';

const CONNECTIVES = /^(there(of|on|in|by)|moreover|nevertheless|behold|thus|yea|because|since)$/;
/** With the words that stand for a case, and the conjunction before it. */
const ARTICLES = /^(the|a|an|of|to|and)$/;

/**
 * The words in a row that say how something is rendered, without small words at the ends unless
 * there are no others. Of a phrase that another divides it is the part that says more.
 */
export function mainRun(words: string[], phrase: number[], isSmall = isJoining): number[] {
  const runs: number[][] = [];
  for (const index of phrase) {
    const last = runs.at(-1);
    if (last?.at(-1) === index - 1) last.push(index);
    else runs.push([index]);
  }
  const contentOf = (run: number[]) =>
    run.filter((index) => isContentWord(words[index] ?? '')).length * 100 + run.length;
  const main = runs.reduce((best, run) => (contentOf(run) > contentOf(best) ? run : best), []);
  for (const isLeftOut of [isSmall, isArticle]) {
    const isTelling = (index: number) => !isLeftOut(words[index] ?? '');
    const first = main.findIndex(isTelling);
    if (first >= 0) return main.slice(first, main.findLastIndex(isTelling) + 1);
  }
  return main;
}

function isJoining(word: string): boolean {
  return !isContentWord(word) || CONNECTIVES.test(wordKey(word));
}

export function isArticle(word: string): boolean {
  return ARTICLES.test(wordKey(word));
}

/** Without the punctuation around the words. */
export function wordingOf(words: string[], run: number[]): string {
  return run.map((index) => (words[index] ?? '').replace(/^[^\p{L}]+|[^\p{L}]+$/gu, '')).join(' ');
}

/** Items by how they are worded, the most frequent first, and each in its usual capitals. */
export function groupByWording<Item>(found: [wording: string, item: Item][]): [string, Item[]][] {
  const [spellings, groups] = [new Tally(), new Map<string, Item[]>()];
  for (const [wording, item] of found) {
    const key = wording.toLowerCase();
    spellings.add(key, wording);
    addToGroup(groups, key, item);
  }
  return [...groups]
    .sort(([, a], [, b]) => b.length - a.length)
    .map(([key, items]) => [spellings.usual(key) ?? key, items]);
}
