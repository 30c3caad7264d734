/** The content file with each paragraph of the library's prose, and a full-text index of them. */
export const LIBRARY_PASSAGES_FILE = '/data/library_passages.db';

/**
 * The search finds a `text`. The others stand in their places between them, so that who reads on from
 * one to the next misses nothing: a short `line`, a `verse`, and the `break` of a heading or a table.
 */
export type PassageKind = 'text' | 'line' | 'verse' | 'break';
