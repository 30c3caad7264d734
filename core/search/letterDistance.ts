export interface Nearest {
  word: string;
  /** How far it is from what was typed. */
  errors: number;
  /** The less, the likelier it is meant. */
  cost: number;
}

const TEN_TIMES_AS_MANY = 0.15;

/** Decides between words that are about equally near; no common word outweighs a nearer one. */
export const weightOf = (count: number) => TEN_TIMES_AS_MANY * Math.log10(count + 1);

/** What each slip costs that leads from a word to what was typed. */
export interface Slips {
  putIn(letter: string, isLast: boolean): number;
  leftOut(letter: string, isLast: boolean): number;
  /** Two different letters. */
  changed(typed: string, meant: string): number;
  /** Two letters that have changed places. */
  swapped: number;
  otherStart: number;
}

export const isVowel = (letter: string) => 'aeiou'.includes(letter);

/** Infinite where it is certainly more than `most`. */
export function letterDistance(typed: string, word: string, slips: Slips, most = Infinity): number {
  let before: number[] = [];
  let last = [typed[0] === word[0] ? 0 : slips.otherStart];
  for (let j = 0; j < word.length; j++)
    last.push((last[j] ?? 0) + slips.leftOut(word.charAt(j), j === word.length - 1));
  for (let i = 0; i < typed.length; i++) {
    const letter = typed.charAt(i);
    const putIn = slips.putIn(letter, i === typed.length - 1);
    const row = [(last[0] ?? 0) + putIn];
    for (let j = 0; j < word.length; j++) {
      const meant = word.charAt(j);
      const isSwapped = i > 0 && letter === word[j - 1] && typed[i - 1] === meant;
      row.push(
        Math.min(
          (last[j] ?? 0) + (letter === meant ? 0 : slips.changed(letter, meant)),
          (last[j + 1] ?? 0) + putIn,
          (row[j] ?? 0) + slips.leftOut(meant, j === word.length - 1),
          isSwapped ? (before[j - 1] ?? 0) + slips.swapped : Infinity,
        ),
      );
    }
    if (Math.min(...row) > most && Math.min(...last) > most) return Infinity;
    [before, last] = [last, row];
  }
  return last[word.length] ?? 0;
}
