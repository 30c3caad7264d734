/** A file in /data/latinMerged/ or /data/german/: a book, with each chapter on a line of its own. */
export interface LatinBook {
  chapters: { chapter: number; verses: { verse: number; words?: LatinWord[] }[] }[];
}

interface TranslatedWord {
  /** As printed, without the marks before and after it. */
  t: string;
  b?: string;
  p?: string;
  /** What it means in its verse, in English. */
  g?: string;
  /** The lemma. */
  l?: string;
  /** Comes in place of `m`. */
  parse?: WordParse;
}

export interface LatinWord extends TranslatedWord {
  /** A code such as "N-ABL-SG-N" or "PREP". */
  m?: string;
  /** Its declension or conjugation: "4", "1/2" or "3-io". */
  d?: string;
}

export interface GermanWord extends TranslatedWord {
  /** A description, shown as it is. */
  m?: string;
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
  /** The headword as printed, with its genitive and its gender. */
  o?: string;
  i?: string;
  p?: string;
  /** Its origin and its forms. */
  e?: string;
  /** Each with its level, its number and its text. */
  s?: { l: number; n: string; t: string }[];
}
