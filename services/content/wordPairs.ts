/**
 * Which two words stand side by side in any of several texts. A phrase with a pair that no text has is
 * in none of them, which spares most phrases the way through all texts. Each pair sets one bit, so that
 * now and then a pair seems to be there that isn't.
 */
const SLOTS = 2 ** 25;

export function createWordPairs() {
  const bits = new Uint8Array(SLOTS / 8);

  /** The slots of all pairs of a text whose words stand between spaces. */
  function* slotsOf(words: string): Generator<number> {
    let [previous, word, isFirst] = [0, 0, true];
    for (let i = 1; i < words.length; i += 1) {
      const code = words.charCodeAt(i);
      if (code !== 32) {
        word = (Math.imul(word, 31) + code) | 0;
        continue;
      }
      if (!isFirst) yield (Math.imul(previous, 0x9e3779b1) ^ word) >>> 7;
      [previous, word, isFirst] = [word, 0, false];
    }
  }

  return {
    add(words: string): void {
      for (const slot of slotsOf(words))
        bits[slot >> 3] = (bits[slot >> 3] ?? 0) | (1 << (slot & 7));
    },
    mayHave(words: string): boolean {
      for (const slot of slotsOf(words))
        if (!((bits[slot >> 3] ?? 0) & (1 << (slot & 7)))) return false;
      return true;
    },
  };
}
