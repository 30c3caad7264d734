/** The lexicon files, as the content build writes them and the page reads them. */

/**
 * A row of /data/greeklex/lemmas.json, the most frequent lemma first. Strong's numbers have four
 * digits here ("G0846"), and `shard` is the file of 150 lemmas that has the full entry.
 */
export type LemmaRow = [
  lemma: string,
  strongs: string,
  translit: string,
  pos: string,
  gloss: string,
  count: number,
  shard: number,
];

/** A file /data/greeklex/s<shard>.json, by lemma. */
export type LemmaShard = Record<string, LemmaShardEntry>;

export interface LemmaShardEntry {
  /** The full definition: paragraphs with an empty line between them, and bold in "**". */
  d?: string;
  /** The uses in each chapter: ["john_6", 3]. */
  b?: ChapterCount[];
  f?: { form: string; parse: string }[];
}

export type ChapterCount = [chapter: string, count: number];

/** /data/greeklex/base.json: the three lemmas that the list leaves out, with their whole entries. */
export interface BaseGreekEntry {
  lemma: string;
  /** Without leading zeros. */
  strongs: string;
  translit: string;
  pos: string;
  gloss: string;
  count: number;
  definition: string;
  books: ChapterCount[];
  forms: { form: string; parse: string }[];
}

/** A Greek word as every lexicon view shows it. */
export interface GreekLexiconEntry {
  lemma: string;
  strongs: string;
  transliteration: string;
  glossShort: string;
  definition: string;
  /** In lower case: "noun". */
  pos: string | null;
  occurrences: number;
  /** The uses in each book, by its English name. */
  distribution?: Record<string, number>;
  /** A surface form with its parsing code. */
  forms?: Record<string, string>;
  keyVerses?: string[];
  relatedWords?: string[];
  principalParts?: string[];
  /** One to three domains, joined by " / ". */
  semanticDomain?: string;
  traditionNote?: string;
  thpiayers?: string;
}

/** /data/greeklex/rich.json: the commonest lemmas, with what the list does not have. */
export type RichGreekEntries = Record<string, GreekLexiconEntry>;

/**
 * /data/lexicon-greek.json: Abbott-Smith's articles, by Strong's number with four digits. A line
 * break stands before each main sense; the first line has the headword and its first gloss.
 */
export type GreekArticles = Record<
  string,
  { lemma: string; transliteration: string; gloss: string; article: string }
>;

/**
 * /library-data/senses-greek-nt.json, by Strong's number with at least four digits, and by lemma
 * where Strong has none.
 */
export interface GreekSenses {
  lemmas: Record<string, GreekLemmaSenses>;
  _attribution?: string;
}

export interface GreekLemmaSenses {
  lemma: string;
  glossSummary: string;
  senseCount?: number;
  senses: GreekSense[];
}

export interface GreekSense {
  id: string;
  label: string;
  definition?: string;
  /** "LN" for Louw-Nida. */
  lexicon: string;
  domain?: string;
  domainName?: string;
  verses?: { ref: string }[];
}

/** /data/pronunciation.json and pronunciation-latin-german.json: by language, then by key. */
export type Pronunciations = Record<string, Record<string, string | { p: string }>>;

/**
 * /lexicon/hebrew-lexicon-master.json. Its entries also stand in /lexicon/hebrew-master/h<n>.json,
 * 250 numbers to a file: H250 to H499 in h1.
 */
export interface HebrewMasterLexicon {
  meta: { total_entries: number };
  lexicon: Record<string, HebrewLexiconEntry>;
}

export interface HebrewLexiconEntry {
  /** "H3068" */
  id: string;
  hebrew: string;
  /** In plain letters, as people type it: "elohim". */
  transliteration: string;
  gloss: string;
  /** A code of Brown–Driver–Briggs: "n.m". */
  part_of_speech: string;
  occurrences: number;
  definition?: string;
  /** "Gen 1:1" */
  key_verses?: string[];
  theological?: string;
  nt_greek?: string;
}

/**
 * What the Hebrew Lexicon shows of one entry; by Strong's number in /lexicon/hebrew-detail/h<n>.json,
 * 250 numbers to a file, as in the master lexicon.
 */
export interface HebrewLexiconDetail {
  strongs?: {
    definition?: string;
    translations?: string;
    etymology?: string;
    pronunciation?: string;
    transliteration?: string;
  };
  bdb?: { part_of_speech?: string; senses?: { number?: string; text: string }[] };
  conc?: {
    total?: number;
    unique_forms?: number;
    by_book?: Record<string, number>;
    by_period?: Record<string, number>;
    /** `ref` is in English numbers. */
    occurrences?: { ref: string; form?: string }[];
  };
}

/** /lexicon/bdb.json, by Strong's number. */
export interface BdbEntry {
  headword: string;
  part_of_speech: string;
  glosses: string[];
  full_text: string;
  senses: { number: string; text: string }[];
}

/** A lexicon that is a book of the library, with an index of its articles. */
export interface LexiconBook {
  /** Of the library book, or of its first volume. */
  slug: string;
  lang: 'greek' | 'hebrew';
  /** The index file; a long one is instead a folder with a file for each first letter. */
  index?: string;
  shard?: string;
}

const INDEX_FOLDER = '/data/wordstudy/lexbooks/';

export const LEXICON_BOOKS = {
  'abbott-smith': {
    slug: 'abbott-smith-lexicon',
    index: `${INDEX_FOLDER}abbott-smith.json`,
    lang: 'greek',
  },
  lsj: {
    slug: 'lsj-greek-english-lexicon-vol-1',
    shard: `${INDEX_FOLDER}lsj/`,
    lang: 'greek',
  },
  'strongs-greek': {
    slug: 'strongs-greek-dictionary',
    index: `${INDEX_FOLDER}strongs-greek.json`,
    lang: 'greek',
  },
  'strongs-hebrew': {
    slug: 'strongs-hebrew-dictionary',
    index: `${INDEX_FOLDER}strongs-hebrew.json`,
    lang: 'hebrew',
  },
  'ubs-greek': {
    slug: 'ubs-dictionary-greek-nt',
    index: `${INDEX_FOLDER}ubs-greek.json`,
    lang: 'greek',
  },
  'ubs-hebrew': {
    slug: 'ubs-dictionary-biblical-hebrew',
    index: `${INDEX_FOLDER}ubs-hebrew.json`,
    lang: 'hebrew',
  },
  // The brief Greek lexicon, for which Dodson's is used. Saved choices know it by this name.
  'step-greek': {
    slug: 'dodson-greek-lexicon',
    index: `${INDEX_FOLDER}step-greek.json`,
    lang: 'greek',
  },
  'step-hebrew': {
    slug: 'step-brief-lexicon-hebrew',
    index: `${INDEX_FOLDER}step-hebrew.json`,
    lang: 'hebrew',
  },
} satisfies Record<string, LexiconBook>;

export type LexiconBookName = keyof typeof LEXICON_BOOKS;

/** Where the articles of a lexicon stand in its book. */
export interface LexiconBookIndex {
  /** By Strong's number without leading zeros, or by whatever the next two tables point to. */
  entries: Record<string, LexiconBookEntry | LexiconBookEntry[]>;
  /** By the lemma in composed form (NFC), where `plain` gives another key or none. */
  lemmas?: Record<string, string>;
  /** By `plainLemma`. */
  plain?: Record<string, string>;
}

export interface LexiconBookEntry {
  /** The slug of the volume, for a lexicon of several. */
  book?: string;
  /** The paragraph where the article begins, and how many it has. */
  pn: number;
  n?: number;
  /** The bytes of the book's file in which these paragraphs stand. */
  at: [start: number, end: number];
  snippet: string;
  lemma: string;
  page?: string | number;
  /** Listed because the word's own article sends the reader on to it. */
  isMain?: true;
}

/**
 * /data/lexica/{greek,hebrew,latin,french,german}.json: what a selected word means, by the word in
 * lower case. Greek, Hebrew and Latin have the forms of the Bible's text beside the headwords; their
 * meaning names the headword first. Hebrew words are written as `pointedHebrew` gives them, and the
 * headwords also without vowels.
 */
export type WordList = Record<string, string>;
