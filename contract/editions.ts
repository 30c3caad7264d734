/**
 * The Greek editions and the early manuscripts, as the content build writes them and the page reads
 * them. Files are named with the book's number of two digits: "01" Genesis, "40" Matthew. Chapters
 * and verses have the English numbers, but for the Septuagint's Jeremiah.
 */

/** The editions that have files of their own; the SBL text is in /data/greekNT/. */
export type GreekEditionId = 'KJTR' | 'ST' | 'WH' | 'RP' | 'SR' | 'LXX';

/** /data/greekEditions/<edition>/<number>.json: the words by chapter and verse. */
export type GreekEditionBook = Record<string, Record<string, GreekEditionWord[]>>;

/** Strong's number has digits only here. What is not known is empty, and left out at the end. */
export type GreekEditionWord = [
  text: string,
  gloss?: string,
  lemma?: string,
  strongs?: string,
  parsing?: string,
];

/**
 * /data/manuscripts/<number>.json: the readings by chapter and verse. Under `_g` stand the glosses,
 * each "gloss|lemma".
 */
export type ManuscriptBook = Record<string, Record<string, VerseReadings>> & { _g: string[] };

export interface VerseReadings {
  /** The reading of most editions and manuscripts comes first. */
  r: ManuscriptReading[];
  /** Witnesses of which too little is left to tell what they read. */
  f?: ManuscriptFragment[];
}

export interface ManuscriptReading {
  /** The Greek text, or `ABSENT_VERSE`. */
  t: string;
  /** Keys of the witness table, with "*" for the first hand and "c" for a corrector. */
  w: string[];
  /** For each word of the text the index of its gloss, or -1. */
  g?: number[];
}

export interface ManuscriptFragment {
  w: string;
  t: string;
}

/** Stands for the text in witnesses that go on without the verse. */
export const ABSENT_VERSE = '(verse absent)';

/** /data/manuscripts/witnesses.json */
export type WitnessTable = Record<string, Witness>;

export interface Witness {
  /** A sign by which the witness is also known: "ℵ". */
  sig?: string;
  /** "Codex Sinaiticus, 4th century: the whole New Testament (London)" */
  name?: string;
  /** A printed edition; all others are manuscripts. */
  kind?: 'edition';
  /** A page about it on the web. */
  link?: string;
}

/** A verse by its book's name, as the page spells it. */
export type NamedVerse = [book: string, chapter: number, verse: number];

/** /data/pauline-parallels.json: by "Romans 6:4", the closest parallel first. */
export interface PaulineParallels {
  parallels: Record<string, NamedVerse[]>;
}

export const OT_IN_NT_FILE = '/data/ot-in-nt.json';

/** By the book's name in lower case, the chapter and the verse. */
export interface OtInNtIndex {
  /** From a verse of the New Testament to what it quotes. */
  fwd: ByVerse<QuotedVerses[]>;
  /** From a verse of the Old Testament to where it is quoted. */
  rev: ByVerse<NamedVerse[]>;
}

export type QuotedVerses = [book: string, chapter: number, verses: number[]];

export type ByVerse<Value> = Record<string, Record<string, Record<string, Value>>>;
