/** The content file with each paragraph of the library's prose, and a full-text index of them. */
export const LIBRARY_PASSAGES_FILE = '/data/library_passages.db';
