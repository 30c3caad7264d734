/**
 * The steps that turn sources into books. Each is a folder here with its sources and its catalogue
 * rows, has a row in `STEPS`, and hands its books to `createBookWriter`. Its sources are optional,
 * so that the rest of the library is built without them.
 *
 * Ids: 1 to 199 are those of `library/gutenberg`; the others have 201 to 245, and 496.
 */
export const CONVERTERS: string[] = [
  'library/gutenberg',
  'library/commentaries',
  'library/fathers',
  'library/christianSystem',
  'library/encyclopedia',
  'library/lexicons',
];
