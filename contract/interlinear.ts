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

/** A file in /data/align/KJV/: for each verse, which English words render which Greek ones. */
export interface KjvAlignmentFile {
  v: Record<string, [english: number[], greek: number[]][]>;
}
