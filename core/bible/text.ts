/** One book in one version, by chapter number: the form of each file in /data/bibles/. */
export type ChapterMap = Record<string, ChapterData>;

export interface ChapterData {
  verses: VerseData[];
  inserts?: InsertData[];
  headings?: HeadingData[];
}

export interface VerseData {
  num: number;
  /** In the version's own markup of supplied words and emphasis. */
  text: string;
  notes?: string[];
  /** The edition prints no number here; it is supplied from the common numbering. */
  unnumbered?: boolean;
}

/** A passage that an edition prints between two verses. */
export interface InsertData {
  after: number;
  heading?: string;
  verses?: (Omit<VerseData, 'num'> & { num?: number })[];
  notes?: string[];
}

export interface HeadingData {
  before: number;
  text: string;
}

export interface BibleBookData {
  bookId: number;
  name: string;
  fullName: string;
  chapters: number;
  /** By the version's id in lower case. */
  text: Record<string, ChapterMap | undefined>;
}

/** For each book in canonical order, the number of verses of each of its chapters in the KJV. */
export type VerseCounts = number[][];

export const VERSE_COUNTS_PATH = '/data/verseCounts.json';

/** What a version has in place of a verse that it omits and still numbers: the ASV, in sixteen. */
export const OMITTED_VERSE = '(Omitted from the text;';
