import { wordKey } from '@core/bible/words';
import { AUXILIARIES, isContentWord } from '../english/smallWords';
import { Tally } from '../tally';
import { NOTHING, type Phrase, withoutSupplied } from './phrases';
import { isEnglishWord, splitVerse } from './verses';

/** A rarer pair may be chance. */
const FEWEST = 2;

/**
 * The first verse of each psalm with a title has no phrases. What its words render is learned from
 * all other verses: each content word goes to the number that it renders most, of those in the
 * verse, and takes the small words before it along.
 */
export function learnVocabulary(known: Phrase[]) {
  const numbers = new Tally();
  for (const [text, strongs] of known) {
    if (!strongs) continue;
    for (const token of splitVerse(withoutSupplied(text))) {
      if (isTelling(token)) numbers.add(wordKey(token), strongs);
    }
  }

  const ranked = new Map(numbers.keys().map((key) => [key, numbers.ranked(key)]));
  const rendered = (key: string, inVerse: ReadonlySet<string>) =>
    ranked.get(key)?.find(([number, count]) => count >= FEWEST && inVerse.has(number))?.[0];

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
      const strongs = isContent && rendered(wordKey(token), inVerse);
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
  return /^(not|no|how)$/i.test(token) || (isContentWord(token) && !/^according$/i.test(token));
}
