/**
 * A large file in lines, in which the entries of each Bible book stand together, has a list of them
 * beside it: a page that needs one book fetches only its bytes.
 */

/** By the book's name in lower case; in bytes. */
export type BookParts = Record<string, [start: number, end: number]>;

/** "/data/crossRefs-books.json" */
export function bookPartsPath(path: string): string {
  return path.replace(/\.json$/, '-books.json');
}
