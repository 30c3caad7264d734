/** A file in /data/greekNT/, in English verse numbers. */
export type GreekChapter = InterlinearVerse<InterlinearWord>[];

/** A file in /data/hebrewOT/, in Hebrew verse numbers. */
export interface HebrewChapter {
  verses: InterlinearVerse<HebrewInterlinearWord>[];
}

export interface InterlinearVerse<Word = InterlinearWord> {
  v: number;
  words: Word[];
}

interface TaggedWord {
  /** The text as printed; a Hebrew word has "/" between its morphemes. */
  t: string;
  /** Strong's number, like "G26" or "H430"; empty when there is none. */
  s: string;
  /** The parsing code. */
  m: string;
  /** The English gloss. */
  g: string;
}

export interface InterlinearWord extends TaggedWord {
  /** The lemma. */
  l: string;
  /** The id of the sense that the word has here, among those of its lemma. */
  sense?: string;
  /** The lemma has senses in `GreekSenses`. */
  hasSenses?: true;
}

export interface HebrewInterlinearWord extends TaggedWord {
  /** A written form that the reading replaces. */
  k?: true;
  /** Written but not read. */
  nq?: true;
  /** Read but not written. */
  nk?: true;
  /** On the word that is read: the written form that it replaces. */
  kt?: string;
}

/**
 * A file in /data/macula-hebrew/: for each verse, in Hebrew numbers, one entry for each word of the
 * Hebrew chapter file, written forms that are not read included.
 */
export interface HebrewMorphemes {
  verses: Record<string, HebrewMorpheme[][]>;
}

/** A prefix, stem or suffix. `greek` is the Septuagint's word, and its number has digits only. */
export type HebrewMorpheme = [
  id: string,
  english: string,
  greek: string,
  greekStrongs: string,
  transliteration: string,
];

/** English word indexes, and those of the Greek or Hebrew words that they render. */
export type WordLink = [english: number[], original: number[]];

/** A file in /data/align/BSB/ or /data/align/KJV/, by English chapter and verse. */
export interface ChapterAlignment {
  v: Record<string, WordLink[]>;
  /**
   * Verses whose words stand elsewhere in the original: the chapters and verses, in its own
   * numbers, that make up the English verse.
   */
  s?: Record<string, [chapter: number, verse: number][]>;
}

/** /data/align/coverage.json: the share of words that each version's links reach, in percent. */
export interface AlignmentCoverage {
  versions: Record<string, Partial<Record<'OT' | 'NT', LinkedShare>>>;
}

export interface LinkedShare {
  origAlignedPct: number;
  englishAlignedPct: number;
}
