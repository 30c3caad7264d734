import type { LibrarySections } from '@contract/librarySearch';

export function findSections(book: Buffer): LibrarySections[string] {
  // Read in this way, each byte is one letter.
  const sections = book.toString('latin1').matchAll(/<section .*?<\/section>/gs);
  return [...sections].map(({ index, 0: section }) => [index, index + section.length]);
}
