export const SPEAKERS_FILE = '/data/speakers.json';

/**
 * Who speaks in a verse: "Moses", or what he is, such as "serpent". An empty text stands for a speaker
 * who isn't known. Only verses with speeches are here, by book code and "3:16".
 */
export type Speakers = Record<string, Record<string, string[]>>;
