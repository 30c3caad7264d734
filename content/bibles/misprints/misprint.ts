/** The wrong letters or words, with a neighbour where the verse has them twice, and the right ones. */
export type Misprint = [verse: string, printed: string, meant: string];
