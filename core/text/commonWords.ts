/** Greek letters without accents, case or final sigma: words that differ only in those are the same. */
export function normalizeGreekForDiff(word: string): string {
  return word
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .toLowerCase()
    .replaceAll('ς', 'σ')
    .replace(/[^\u0370-\u03ff\u1f00-\u1fff]/g, '');
}

/**
 * For each word of a text, whether it belongs to the longest sequence of words that this text has in
 * common with another.
 */
export function commonWordMask(words: readonly string[], others: readonly string[]): boolean[] {
  const width = others.length + 1;
  /** At `i * width + j`: how long the common sequence of the words from i and the others from j is. */
  const lengths = new Uint16Array((words.length + 1) * width);
  const lengthAt = (i: number, j: number) => lengths[i * width + j] ?? 0;
  for (let i = words.length - 1; i >= 0; i--)
    for (let j = others.length - 1; j >= 0; j--)
      lengths[i * width + j] =
        words[i] === others[j]
          ? lengthAt(i + 1, j + 1) + 1
          : Math.max(lengthAt(i + 1, j), lengthAt(i, j + 1));

  const mask = words.map(() => false);
  for (let i = 0, j = 0; i < words.length && j < others.length; ) {
    if (words[i] === others[j]) {
      mask[i] = true;
      i += 1;
      j += 1;
    } else if (lengthAt(i + 1, j) >= lengthAt(i, j + 1)) i += 1;
    else j += 1;
  }
  return mask;
}
