/** A file in /data/latinMerged/ or /data/german/: a book, with each chapter on a line of its own. */
export interface LatinBook {
  chapters: { chapter: number; verses: { verse: number; words?: LatinWord[] }[] }[];
}

export interface LatinWord {
  t: string;
  /** The marks before and after it. */
  b?: string;
  p?: string;
  g?: string;
  /** A code such as "N-ABL-SG-N" or "PREP". */
  m?: string;
  l?: string;
  /** Its declension or conjugation: "4", "1/2" or "3-io". */
  d?: string;
  /** Stands for the code. */
  parse?: WordParse;
}

export interface GermanWord {
  t: string;
  b?: string;
  p?: string;
  g?: string;
  /** A description, shown as it is to a word without `parse`. */
  m?: string;
  l?: string;
  parse?: WordParse;
}

/** The grammar of a word in full words: { pos: 'noun', case: 'ablative', … }. */
export interface WordParse {
  pos: string;
  lemma?: string;
  case?: string;
  number?: string;
  gender?: string;
  tense?: string;
  voice?: string;
  mood?: string;
  person?: string;
  degree?: string;
  /** The declension or conjugation of a Latin word, as the dictionary has it. */
  group?: string;
  /** A German verb whose prefix may stand at the end of the clause. */
  separable?: boolean;
  indeclinable?: boolean;
  ambiguous?: boolean;
  altParse?: string;
}

/** /data/lewis-short.json */
export interface LewisShort {
  entries: Record<string, LewisShortEntry>;
}

export interface LewisShortEntry {
  /** The headword as printed. */
  o?: string;
  i?: string;
  p?: string;
  e?: string;
  s?: { l: number; n: string; t: string }[];
}
