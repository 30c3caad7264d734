/** What a title or a name is sorted by: without its article, accents and marks. */
export function sortKey(text: string): string {
  return text
    .normalize('NFD')
    .toLowerCase()
    .replace(/^(?:the|an?)\s+/, '')
    .replace(/[^a-z\d ]/g, '')
    .trim();
}
