/** What of a text stands in the cells of a puzzle: "Agapē" gives AGAPE. */
export function puzzleLetters(text: string): string {
  return text
    .normalize('NFD')
    .toUpperCase()
    .replace(/[^A-Z]/g, '');
}

export function hasPuzzleLength(letters: string, maxWordLength: number): boolean {
  return letters.length >= 3 && letters.length <= maxWordLength;
}
