import type { LexiconBookEntry } from './lexicons';

/**
 * The files of Word Study, under /data/wordstudy/. Strong's numbers have no leading zeros ("G26")
 * unless a file says otherwise. Word and verse indexes are those of the tagged corpora in
 * /data/morph/, and Hebrew chapters and verses have their Hebrew numbers there.
 */
export const WORD_STUDY_FOLDER = '/data/wordstudy/';

/** strongs-greek.json: by the number with four digits ("G0026"). */
export interface StrongsGreekFile {
  /** The credit line. */
  _source: string;
  entries: Record<string, StrongsGreekEntry>;
}

export interface StrongsGreekEntry {
  /** The word. */
  w: string;
  /** Its derivation. */
  d?: StrongsPart[];
  /** Its definition. */
  def?: StrongsPart[];
}

/** Plain text, a Greek word with its number, or a Hebrew word. */
export type StrongsPart = string | { g: string; w?: string } | { h: string };

/** /lexicon/strongs-hebrew.json */
export interface StrongsHebrewFile {
  _source: string;
  lexicon: Record<string, StrongsHebrewEntry>;
}

export interface StrongsHebrewEntry {
  word: string;
  xlit: string;
  /** As printed, with other words by their bare numbers: "from 7218", "from 1 and 410". */
  etymology?: string;
}

/** lsj-nt.json: by lemma, as the corpus spells it. */
export interface LsjFile {
  source: string;
  entries: Record<string, LsjEntry>;
}

export interface LsjEntry {
  headword: string;
  /** "exact", or how the article was found: "its active form". */
  match: string;
  /** The opening line. */
  head: string;
  /** The words from which it is derived. */
  etym?: string[];
  /** The article at the Perseus Digital Library. */
  url?: string;
  /** Where it stands in the library. */
  printed?: LexiconBookEntry;
  senses: LsjSense[];
  /** How many senses the whole article has. */
  total: number;
}

export interface LsjSense {
  n: string;
  /** 1 at the top. */
  level: number;
  tr: string[];
  cites: string[];
  nt?: boolean;
  lxx?: boolean;
}

/** renderings-nt.json and renderings-ot.json */
export interface RenderingsFile {
  /** In the order in which they are shown. */
  versions: { id: string; label: string; name: string }[];
  /** The words that have an entry in the occurrence files. */
  strongs: Record<string, { lemma: string }>;
  /** How the statistical matching does on the King James Version, whose tags tell what is right. */
  kjvCheck?: { threshold: number; precision: number; recall: number };
}

/** Where the renderings of a word stand, with those of the hundred numbers around it. */
export function renderingsFile(strongs: string): string {
  const testament = strongs.startsWith('G') ? 'nt' : 'ot';
  const hundred = Math.floor(Number(strongs.slice(1)) / 100);
  return `${WORD_STUDY_FOLDER}renderings-occ-${testament}/${strongs[0]}${hundred}.json`;
}

/** For each word its renderings in each version. */
export interface RenderingsShard {
  strongs: Record<string, Record<string, VersionRenderings>>;
}

/**
 * The King James Version has Strong's tags in both Testaments ("tagged"), the Berean Standard Bible
 * is aligned by hand ("aligned"), and the others are matched by statistics ("matched").
 */
export type VersionRenderings = TaggedRenderings | MatchedRenderings;

/**
 * At the ends of a run the, a, an, of, to and "and" are left out. In the Old Testament all small words
 * are, since they render the prefixes and endings of the Hebrew word; so it is with aligned ones.
 */
export interface TaggedRenderings {
  kind: 'tagged';
  /** The most frequent first. */
  r: [english: string, items: TaggedItem[]][];
}

export interface MatchedRenderings {
  kind: 'aligned' | 'matched';
  /** With the word indexes of the uses. */
  r: [english: string, items: number[]][];
  /** The uses that no English word is known to render. */
  un?: number[];
}

/** English words count as `verseWords` does, from 0; both ends are included. */
export type TaggedItem = [verse: number, firstEnglishWord: number, lastEnglishWord: number];

/**
 * english/<letter>.json: the Greek and Hebrew words that the King James Version renders by an English
 * one, by `stemWord`, as its tags say in both Testaments.
 */
export interface EnglishStemFile {
  stems: Record<string, EnglishStemEntry[]>;
}

/** Verses are in English numbers: book × 1,000,000 + chapter × 1,000 + verse. */
export type EnglishStemEntry = [
  strongs: string,
  newTestamentUses: number,
  oldTestamentUses: number,
  verses: number[],
  forms: string[],
];

/**
 * english-lex.json: the word, its transliteration and its gloss. The counts of one that is `untagged` say
 * nothing, since most of its uses have no tag.
 */
export interface EnglishLexFile {
  lex: Record<string, { o?: string; t?: string; g?: string; untagged?: boolean }>;
}

/** lxx-bridge.json: how the Septuagint renders Hebrew words. */
export interface SeptuagintFile {
  label: string;
  method: string;
  /** By Hebrew numbers; `occ` is an index into this list for each use. */
  verses: [book: string, chapter: number, verse: number][];
  heb: Record<string, { aligned: number; words: number; eq: SeptuagintEquivalent[] }>;
  /** `verses` is in how many the Septuagint has the word; one that was paired with no Hebrew word lists them. */
  grk: Record<string, { from: { h: string; occ: number[] }[]; verses?: number; places?: number[] }>;
}

/** `g` is a Strong's number, or "form:" and a word that the New Testament does not have. */
export interface SeptuagintEquivalent {
  g: string;
  occ: number[];
}

/** hebrew-roots.json */
export interface HebrewRootsFile {
  label: string;
  method: string;
  byStrong: Record<string, string[]>;
  /** The verbs that are made from a noun: "to spy", from "foot". */
  denominatives: string[];
  families: Record<string, HebrewRootFamily>;
}

export interface HebrewRootFamily {
  root: string;
  /** "heb" or "arc", for Aramaic. */
  lang: string;
  members: HebrewRootMember[];
}

export interface HebrewRootMember {
  id: string;
  strong?: string;
  w: string;
  xlit: string;
  def?: string;
  /** Strong gives this number to several words. */
  shared?: boolean;
}

export type GreekPeriod = 'classical' | 'hellenistic' | 'roman';

/** usage/index.json: the works of Greek literature in which words are counted. */
export interface ClassicalIndex {
  label: string;
  method: string;
  /** Years before Christ are negative. */
  works: Record<
    string,
    [
      author: string,
      title: string,
      genre: string,
      firstYear: number,
      lastYear: number,
      note?: string,
    ]
  >;
  periods: Record<GreekPeriod, string>;
  periodTokens: Record<GreekPeriod, number>;
  /** Lemmas that the works don't have, each with the reason in brackets if one is known. */
  unmatched: string[];
}

/** usage/<letter>.json: by lemma. The letter is the lemma's first, plain and in lower case. */
export type ClassicalShard = Record<string, ClassicalUsage>;

export interface ClassicalUsage {
  total: number;
  works: [work: string, count: number, places: string[]][];
  periods: Partial<Record<GreekPeriod, number>>;
  /** The lemma as the corpus has it. */
  g: string;
  match: string;
  forms?: string[];
  minus?: string[];
  /** The word stands between ⟦ and ⟧; `manual`: the sentence is annotated by hand. */
  samples?: { w: string; cite: string; text: string; manual?: boolean }[];
}

/** papyri/index.json */
export interface PapyriIndex {
  label: string;
  method: string;
  docs: Record<
    string,
    [name: string, id: string, kind: string, place: string, year: number | null, link?: string]
  >;
  /** By century: "-1" is the first before Christ. */
  centuryTokens: Record<string, number>;
}

/** papyri/<letter>.json: by lemma. */
export type PapyriShard = Record<string, PapyriUsage>;

export interface PapyriUsage {
  n: number;
  docs: [text: string, count: number, lines: string[]][];
  centuries: Record<string, number>;
  shared?: { n: number; forms: Record<string, number> };
  samples?: { d: string; line: string; text: string }[];
}

/** writers-index.json: by writers key. */
export interface WritersIndex {
  rows: Record<string, [explaining: number, naming: number]>;
}

/** writers/<key>.json: paragraphs of the library that explain the word. */
export interface WritersFile {
  explaining: number;
  groups: { group: WriterGroup; writers: Writer[] }[];
}

/** In the order of display. */
export const WRITER_GROUPS = ['restoration', 'forerunners', 'reference', 'other'] as const;
export type WriterGroup = (typeof WRITER_GROUPS)[number];

export interface Writer {
  /** Empty for passages whose writer is not known. */
  author: string;
  first?: number;
  count: number;
  passages: WriterPassage[];
}

export interface WriterPassage {
  quote: string;
  title: string;
  year?: number;
  page?: string;
  section?: string;
  bookId: number;
  pn: number;
  bv?: string;
  snippet: string;
  book: string;
}

/** commentators.json: by writers key or Strong's number. */
export interface CommentatorsFile {
  label: string;
  method: string;
  words: Record<string, { remarks: CommentatorRemark[] }>;
}

export interface CommentatorRemark {
  /** "John 3:16", in English numbers. */
  ref: string;
  bookId: number;
  book: string;
  quote: string;
  pn: number;
  bv?: string;
}
