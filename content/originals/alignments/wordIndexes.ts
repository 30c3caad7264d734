import { isWord, splitTokens, stripTags } from '@core/bible/words';
import { splitVerse } from '../bsb/verses';
import { pairWords } from '../greek/pairing';

/**
 * For each token of the aligned text the index of its word in the verse as readers show it, or null.
 * The two texts come from different releases, and differ in some verses.
 */
export function wordIndexesOf(tokens: string[], verse: string): (number | null)[] {
  let next = 0;
  const ours = splitTokens(stripTags(verse)).flatMap((token) => {
    const index = isWord(token) ? next++ : null;
    return splitVerse(token).map((text) => ({ text, index }));
  });
  const texts = ours.map(({ text }) => text);
  const isSame = texts.length === tokens.length && texts.every((text, at) => text === tokens[at]);
  if (isSame) return ours.map(({ index }) => index);
  const pairs = pairWords(tokens.map(lowerCase), texts.map(lowerCase));
  return pairs.map((partner) => ours[partner ?? -1]?.index ?? null);
}

function lowerCase(text: string): string {
  return text.toLowerCase();
}
