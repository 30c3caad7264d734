/**
 * The tagged corpora in /data/morph/, as Word Study and the word cards search them. All indexes
 * count from 0; word indexes run through the whole corpus.
 */
export type MorphCorpusId = 'greek-nt' | 'hebrew-ot';

/** All tables of a corpus but its printed forms, indexed. */
export const corpusFile = (id: MorphCorpusId) => `/data/morph/${id}.corpus`;

/** Grammatical features in full words: { pos: 'verb', tense: 'aorist', … }. */
export type MorphFeats = Partial<Record<MorphField, string>>;

export type MorphField =
  | 'pos'
  | 'tense'
  | 'voice'
  | 'mood'
  | 'case'
  | 'person'
  | 'number'
  | 'gender'
  | 'degree'
  | 'type'
  | 'stem'
  | 'conjugation'
  | 'state'
  | 'language';

export type GreekRow = [lemma: number, strongs: number, feats: number];
/** With the features of each morpheme, as written: prefixes, word, suffixes. */
export type HebrewRow = [lemma: number, strongs: number, feats: number[]];

/** /data/morph/greek-nt.json or hebrew-ot.json */
export interface MorphWordTable {
  corpus: MorphCorpusId;
  /** The edition: "SBLGNT" or "WLC". */
  text?: string;
  /** In canonical order; `code` names the book's chapter files. */
  books: { name: string; code: string }[];
  words: GreekRow[] | HebrewRow[];
  lemmas: string[];
  /** "G3056", "H2617": without leading zeros. */
  strongs: string[];
  /** One for each Strong's number. */
  glosses?: string[];
  feats: MorphFeats[];
  verses: MorphVerse[];
  /** Words that are also read under a second Strong's number. */
  alt?: Record<string, number>;
  altStrongs?: string[];
  /** Written forms that a reading replaces. */
  ketiv?: number[];
}

/** Hebrew chapters and verses have their Hebrew numbers. */
export type MorphVerse = [
  book: number,
  chapter: number,
  verse: number,
  firstWord: number,
  wordCount: number,
];

/** rf: what a word refers to; sr: a verb's unexpressed subject; the others are its participants. */
export type MorphLinkKind = 'rf' | 'sr' | 'A0' | 'A1' | 'A2' | 'AA2' | 'AA';

/** /data/morph/<corpus>-syntax.json */
export interface MorphSyntaxTable {
  /** The number of words, as in the word table. */
  words: number;
  /** The sentence of each word. */
  sent: number[];
  role: number[];
  roles: string[];
  /** The clause of each word, or -1. */
  clause: number[];
  /** The type is 0 in Greek. */
  clauses: [rule: number, parent: number, type: number, isNominalized: 0 | 1][];
  rules: string[];
  links: Partial<Record<MorphLinkKind, Record<string, number[]>>>;
  /** The uses of participles: adv, ga, nom or arg. */
  ptc?: Record<string, string[]>;
  adj?: Record<string, [type: number, isHead: 0 | 1][]>;
  adjTypes?: string[];
  /** The prepositional phrases of a clause; Hebrew ones name their preposition by its number. */
  pps?: Record<string, [preposition: number, objects: number[], strongs?: string][]>;
}

/** /data/morph/<corpus>-domains.json */
export interface MorphDomainTable {
  words: number;
  /** The senses of each word: none (-1 or null), one entry or several. */
  ln: (number | number[] | null)[];
  entries: [id: string, domains: string | string[], lemma: string, gloss: string][];
  /** Codes nest in steps of three characters. */
  domains: [code: string, label: string][];
  source?: string;
}

/** /data/morph/<corpus>-forms.json: the printed form of each word. */
export interface MorphFormsTable {
  forms: string[];
  w: number[];
}
