/** The files that say what the library has on each verse of the Bible. */

export const VERSE_INDEX_FOLDER = '/data/verse-index/';
export const VERSE_MANIFEST_FILE = `${VERSE_INDEX_FOLDER}manifest.json`;
export const COMMENTARY_FOLDER = '/data/commentary-popup/';

/** A Bible book in the names of these files: "song-of-solomon". */
export function bibleBookSlug(name: string): string {
  return name.toLowerCase().replaceAll(' ', '-');
}

export type Bytes = [start: number, end: number];

export interface VerseIndexManifest {
  generated?: string;
  /** By the Bible book's name. `verses` counts the shard's keys. */
  shards?: Record<string, VerseIndexListing>;
}

export interface VerseIndexListing {
  file: string;
  verses?: number;
  bytes?: number;
  /** Where in the file its books and sections stand, and each chapter's part of the index. */
  names?: Bytes;
  chapters?: Record<string, Bytes>;
}

/** Between a book's slug and its title in `books`. */
export const TITLE_MARK = '\u0001';

export interface VerseIndexShard {
  books?: string[];
  /** Titles of sections. */
  sections?: string[];
  /** By verse: "John 3:16". */
  index?: Record<string, VerseIndexEntry[]>;
}

/** `section` counts the file's sections, and `paragraph` the `<p>` elements of that section. */
export type CompactEntry = [
  book: number,
  section: number,
  paragraph: number,
  sectionTitle: number,
  explicit: boolean | number,
  extract?: string,
];

export type VerseIndexEntry =
  | CompactEntry
  | { b: string; t: string; s: number; p: number; st: string; x?: boolean | number; q?: string };

/**
 * `idx` counts in the commentary's list of the text file; `pn` is the paragraph in its book. One
 * that is not by the commentary's own writer names its `author`.
 */
export type CommentaryEntry = number | { book?: string; idx: number; pn?: number; author?: string };

export interface CommentaryPopupIndex {
  /** By chapter and verse. */
  index: Record<string, Record<string, CommentaryEntry[]>>;
  meta: Record<string, { title: string; author: string }>;
}

/** Each commentary's paragraphs on one Bible book. */
export type CommentaryTexts = Record<string, string[]>;

/** Where each chapter stands in those two files: a page reads no other. */
export interface CommentaryChapters {
  meta: CommentaryPopupIndex['meta'];
  chapters: Record<
    string,
    {
      /** The entries of its verses. */
      verses: Bytes;
      /** By commentary; `first` is the number of its first paragraph. */
      texts: Record<string, [first: number, ...Bytes]>;
    }
  >;
}
