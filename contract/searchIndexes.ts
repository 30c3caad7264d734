/** The indexes of the Bible search, as the content build writes them and the page reads them. */

/** "43:3:16" for John 3:16: the book's number, the chapter and the verse, in English numbers. */
export type VerseKey = string;

/** /data/greek-strongs-index.json and hebrew-strongs-index.json. Numbers have no leading zeros. */
export interface StrongsIndex {
  meta: { totalStrongs: number; totalOccurrences: number };
  /** From a lemma, accented or pointed, to its number. */
  lemmas: Record<string, string>;
  /** By number, in the order of the Bible. */
  verses: Record<string, VerseKey[]>;
  glosses: Record<string, string>;
  /** By number, how many forms of the word occur. */
  forms: Record<string, number>;
  /** From the plain letters of a form, or of a lemma, to the numbers that it can be, the usual one first. */
  surfaceForms: Record<string, string[]>;
}

/** What each number stands for, without the verses: far less to read than an index. */
export const STRONGS_WORDS_FILES = {
  greek: '/data/greek-strongs-words.json',
  hebrew: '/data/hebrew-strongs-words.json',
};

/** By how a form sounds (`soundKey`): the numbers that it can be, the usual one first. */
export type WordSounds = Record<string, string[]>;

export const WORD_SOUNDS_FILES = {
  greek: '/data/greek-sounds.json',
  hebrew: '/data/hebrew-sounds.json',
};

/** The usual lemma of each number, or an empty text, and its gloss. */
export type StrongsWords = Record<string, [lemma: string, gloss: string]>;

export const BIBLE_NAMES_FILE = '/data/bible-names.json';

/** What tells a name from a slip in a word that the searched text does not have. */
export interface BibleNames {
  names: BibleName[];
  /** The stems of today's English words, with a space before and after each. */
  modernWords: string;
  /** The surnames of those who wrote the library's books or took part in the debates. */
  writers: string[];
}

/** A name as the KJV has it, how often, and how it sounds in Hebrew, Greek, English and German. */
export type BibleName = [name: string, count: number, ...sounds: string[]];

/** /data/naves-topics-index.json */
export interface TopicsIndex {
  /** By name: "FAITH". */
  topics: Record<string, TopicVerses>;
  /** From a word in lower case to the names of the topics filed under it. */
  keywords: Record<string, string[]>;
}

export interface TopicVerses {
  verses: VerseKey[];
  /** "58:11", where whole chapters are named. */
  chapters: string[];
}

/** /data/topics.json: by the headword in upper case. */
export type Topics = Record<string, Topic>;

export interface Topic {
  /** As shown: "Faith". */
  name: string;
  /** "Romans 6:4" */
  verses: string[];
  /** The names of other topics. */
  related: string[];
  subtopics: string[];
  /** The works that have the topic. */
  sources: string[];
  /** The encyclopedia's headword, where it has an article. */
  isbeSection?: string;
}

/** /data/tsk-cross-references.json: the references of each verse, the best liked first. */
export type CrossReferenceIndex = Record<VerseKey, VerseKey[]>;
