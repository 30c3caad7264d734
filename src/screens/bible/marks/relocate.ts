import type { WordAnchor } from '@core/bible/words';

export function normPhrase(text: string): string {
  return text
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, ' ')
    .trim();
}

/**
 * Where a phrase stands among the words of its verse in another version: as near to the stored
 * anchor as can be, and nowhere when the version words it otherwise.
 */
export function relocateAnchor(
  words: readonly string[],
  anchor: WordAnchor,
  phrase = '',
): WordAnchor | undefined {
  const wanted = normPhrase(phrase);
  const reads = ({ startWord, endWord }: WordAnchor) =>
    normPhrase(words.slice(startWord, endWord + 1).join(' ')) === wanted;
  if (!wanted || reads(anchor)) return anchor;

  // A version may join or part the same wording with hyphens, so the count of words can differ.
  const span = anchor.endWord - anchor.startWord;
  const distance = ({ startWord }: WordAnchor) => Math.abs(startWord - anchor.startWord);
  for (let length = Math.max(0, span - 2); length <= span + 3; length++) {
    const found = words
      .map((_, startWord) => ({ ...anchor, startWord, endWord: startWord + length }))
      .filter((anchor) => anchor.endWord < words.length && reads(anchor));
    if (found.length > 0) return found.sort((a, b) => distance(a) - distance(b))[0];
  }
  return undefined;
}
