import { wordKey } from '@core/bible/words';
import { AUXILIARIES, isContentWord } from '../english/smallWords';
import { Tally } from '../tally';
import { NOTHING, type Phrase, withoutAdded } from './phrases';
import { isEnglishWord, splitVerse } from './verses';

/**
 * The first verse of each psalm with a title has no phrases. What its words render is learned from
 * all other verses: each content word goes to the number that it renders most, of those in the
 * verse, and takes the small words before it along.
 */
export function learnVocabulary(known: Phrase[]) {
  const numbers = new Tally();
  for (const [text, strongs] of known) {
    if (!strongs) continue;
    for (const token of splitVerse(withoutAdded(text))) {
      if (isTelling(token)) numbers.add(keyOf(token), strongs);
    }
  }

  const totals = new Map<string, number>();
  const ranked = new Map(numbers.keys().map((key) => [key, numbers.ranked(key)]));
  for (const [number, count] of [...ranked.values()].flat())
    totals.set(number, (totals.get(number) ?? 0) + count);
  // "forever" is rare for a common word, and usual for a rare one.
  const tie = ([number, count]: [string, number]) => count ** 2 / (totals.get(number) ?? 1);
  const rendered = (key: string, inVerse: ReadonlySet<string>) =>
    ranked
      .get(key)
      ?.filter(([number]) => inVerse.has(number))
      .sort((a, b) => tie(b) - tie(a))[0]?.[0];

  return (tokens: string[], inVerse: ReadonlySet<string>): Phrase[] => {
    const phrases: Phrase[] = [];
    let small: string[] = [];
    const end = (...rest: string[]) => {
      if (small.length > 0) phrases.push([small.join(' '), null]);
      if (rest.length > 0) phrases.push([rest.join(' '), NOTHING]);
      small = [];
    };
    for (const token of tokens) {
      const isContent = isEnglishWord(token) && isTelling(token);
      const strongs = isContent && rendered(keyOf(token), inVerse);
      const last = phrases.at(-1);
      if (!strongs) {
        if (isContent || !isEnglishWord(token) || AUXILIARIES.has(wordKey(token))) end(token);
        else small.push(token);
      } else if (last?.[1] === strongs && small.length === 0) last[0] += ` ${token}`;
      else {
        phrases.push([[...small, token].join(' '), strongs]);
        small = [];
      }
    }
    end();
    return phrases;
  };
}

/** A word that leads to one number, as small words do not: but "not" does. */
function isTelling(token: string): boolean {
  if (/^(not|no|how)$/i.test(token)) return true;
  return isContentWord(token) && !/^(out|up|down|away|off|back|according)$/i.test(token);
}

/** "LORD" and "Lord" are two words. */
function keyOf(token: string): string {
  return token === 'LORD' ? token : wordKey(token);
}
