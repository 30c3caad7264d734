/**
 * Counts the runs of characters between whitespace; an empty or blank text gives 0.
 */
export function countWords(text: string): number {
  return text.match(/\S+/g)?.length ?? 0;
}
