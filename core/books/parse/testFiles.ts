/** A book file for tests: each section's title, and what stands in it. */
export function bookFile(sections: [title: string, body: string][], entries?: string[]): string {
  // An empty list is kept as it is and gives a file without entries; only a missing one falls back
  // to the section titles.
  const titles = entries ?? sections.map(([title]) => title);
  // Entry and section at the same position get the same id and number.
  const attributes = (title: string, i: number) =>
    `id="ch${i + 1}" number="${i + 1}" title="${title}"`;
  return [
    '<book><meta><title>A Book</title><year /><sectionCount>2</sectionCount></meta>',
    ...titles.map((title, i) => `<entry ${attributes(title, i)}/>`),
    ...sections.map(([title, body], i) => `<section ${attributes(title, i)}>${body}</section>`),
    '</book>',
  ].join('\n');
}

export function paragraphs(texts: string[]): string {
  // Texts go in unescaped, so a test can put tags and entities in them.
  return texts.map((text) => `<p>${text}</p>`).join('\n');
}

export function times<T>(count: number, make: (index: number) => T): T[] {
  return Array.from({ length: count }, (_, index) => make(index));
}
