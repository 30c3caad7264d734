import type { BookInfo } from '@core/bible/books';
import type { Folder } from '../../step';

/** A verse of the Berean Standard Bible, and which of its words render which Greek or Hebrew ones. */
export interface BsbVerse {
  chapter: number;
  /** 0 for a psalm's title. */
  verse: number;
  /** Words and punctuation marks. */
  tokens: string[];
  links: BsbLink[];
}

export interface BsbLink {
  /** Places in `tokens`. */
  english: number[];
  originals: OriginalWord[];
  /** Words that have no English of their own, but a part in this: the "not" of "cannot". */
  others?: OriginalWord[];
  /** The words are supplied, as "Jesus" for "he": they say what is meant here, and no meaning. */
  isSupplied?: boolean;
  /** The alignment made by hand has other words for it. */
  isDisputed?: true;
}

/** A Greek or Hebrew word, by the numbers of its own text. */
export interface OriginalWord {
  chapter: number;
  verse: number;
  /** Counted from 0. */
  word: number;
  /** Of a Hebrew word the prefix, stem or suffix, if not all of it is meant; counted from 0. */
  morpheme?: number;
  text?: string;
}

export function isSameWord(a: OriginalWord, b: OriginalWord): boolean {
  return a.chapter === b.chapter && a.verse === b.verse && a.word === b.word;
}

const TOKEN = /[\p{L}\p{N}]+(?:[’'\-,][\p{L}\p{N}]+)*|[^\p{L}\p{N}\s]/gu;

/** The alignments count the words of a verse in this way. */
export function splitVerse(text: string): string[] {
  return text.match(TOKEN) ?? [];
}

export function isEnglishWord(token = ''): boolean {
  return /^[A-Za-z]/.test(token);
}

export function verseKey(chapter: number, verse: number): string {
  return `${chapter}:${verse}`;
}

/** The text that the alignments count in, with the titles of the Psalms as verses 0. */
export function readBsbVerses(alignments: Folder, book: BookInfo): BsbVerse[] {
  type Content = { index_reference: string; content: string };
  const number = String(book.id).padStart(2, '0');
  const verses: Content[] = JSON.parse(alignments.text(`eng/json/${number}.content.json`));
  return verses.map(({ index_reference: id, content }) => ({
    chapter: Number(id.slice(2, 5)),
    verse: Number(id.slice(5)),
    tokens: splitVerse(content.replace(/<sup>.*?<\/sup>|<[^>]*>|&nbsp;/g, ' ')),
    links: [],
  }));
}
