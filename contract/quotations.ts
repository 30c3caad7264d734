export const QUOTATIONS_FILE = '/data/quotations.json';

/** Sentences from books of the library, by the id of the illustration that quotes them. */
export type Quotations = Record<string, string>;
