import { join } from 'node:path';
import { LIBRARY_SEARCH_FILE } from '@contract/librarySearch';
import { BIBLE_NAMES_FILE, type BibleNames } from '@contract/searchIndexes';
import {
  type CorrectedQuery,
  correctWords,
  isModernWord,
  type SearchedText,
} from '@core/search/correctWords';
import { readWordsWritten, versionFile } from '@core/search/indexFiles';
import { nearestWord } from '@core/search/nearestWord';
import { SAME_SPELLINGS } from '@core/search/sameWords';
import { sameSpelling } from '@core/search/wordFamily';
import { LRUCache } from 'lru-cache';
import { type Database, listIndexedWords } from '../sqlite';
import { followBytes, followDatabase, followJson } from './followedFiles';

/** No slip is taken for a word in fewer of the chapters. */
const RARE_SHARE = 1 / 5000;
/** A word that stands in a single chapter may be a misprint there. */
const FEWEST_CHAPTERS = 2;

export interface LibraryWords {
  /** Tells a mistyped word by those of the library's books. */
  correct(query: string): CorrectedQuery;
  /** The word, and how else the books spell it: "armour", "armor". */
  spellingsOf(word: string): string[];
  /** The same of a name alone. The forms of another word have their family. */
  spellingsOfName(word: string): string[];
  /** In how many chapters it stands. */
  countOf(word: string): number;
}

interface Vocabulary extends SearchedText {
  /** Those in fewer chapters than `least` are left out. */
  startingWith(letters: string, least?: number): string[];
  /** A search asks for the same words in each chapter that it shows. */
  otherSpellings: LRUCache<string, string[]>;
}

/** What all spellings of a word begin with: those of "shew" and "grey" differ in the third letter. */
const COMMON_START = /^[a-z]{2}[^aeiouwy]?/;
const MOST_KEPT = 500;
const SAME_STARTS = ['chk', 'ijy', 'sz', 'bvw', 'fp'];

/** Without the library's index a query stays as it is. */
export function followLibraryWords(contentFolder: string): LibraryWords {
  const connect = followDatabase(join(contentFolder, LIBRARY_SEARCH_FILE), prepareWords);
  const readBibleWords = followBytes(
    join(contentFolder, versionFile('kjv')),
    (file) => new Set(readWordsWritten(file)),
  );
  const readNames = followJson<BibleNames>(join(contentFolder, BIBLE_NAMES_FILE));
  /** One search asks for its query several times. */
  let last: { query: string; words: Vocabulary; corrected: CorrectedQuery } | undefined;
  function readWords(): Vocabulary | undefined {
    try {
      return connect();
    } catch {
      // Ignored: the search itself says what is missing.
      return undefined;
    }
  }

  /** Neither a word of today nor a name of the Bible. */
  const isName = (word: string) => !isModernWord(word, readNames()) && !readBibleWords()?.has(word);

  const library: LibraryWords = {
    correct(query) {
      const words = readWords();
      if (!words) return { text: query, corrections: [] };
      if (last?.query !== query || last.words !== words) {
        // A name of the Bible or of a debater is no slip, even if no book speaks of him.
        const ofBible = readBibleWords();
        const names = readNames();
        const countOf = (word: string) =>
          words.countOf(word) || Number(ofBible?.has(word) || names?.writers?.includes(word));
        last = { query, words, corrected: correctWords(query, { ...words, countOf }, names) };
      }
      return last.corrected;
    },
    countOf: (word) => readWords()?.countOf(word) ?? 0,
    spellingsOf(word) {
      const typed = word.toLowerCase();
      const words = readWords();
      if (!words || !/^[a-z]{4,}$/.test(typed)) return [word];
      const others = words.otherSpellings.get(typed) ?? [
        ...findSpellings(typed, words),
        ...(isName(typed) ? findUsualNames(typed, words) : []),
      ];
      words.otherSpellings.set(typed, others);
      return [...new Set([word, ...others])];
    },
    spellingsOfName: (word) => (isName(word) ? library.spellingsOf(word) : [word]),
  };
  return library;
}

/** So much more often a name must stand in one spelling to be the usual one. */
const TIMES_AS_OFTEN = 3;
/** A wrong vowel, or one that is left out. */
const SMALL_SLIP = 0.5;

/** "Whitfield" and "Wittenburg" stand in some books, and hide how the others spell them. */
function findUsualNames(typed: string, words: Vocabulary): string[] {
  const count = words.countOf(typed);
  const usual = words.startingWith(typed.charAt(0), TIMES_AS_OFTEN * count);
  const nearest = count > 0 ? nearestWord(typed, usual, words.countOf) : null;
  return nearest && nearest.errors <= SMALL_SLIP ? [nearest.word] : [];
}

function findSpellings(typed: string, words: Vocabulary): string[] {
  const spelling = sameSpelling(typed);
  // Names differ more: Wycliffe, Wiclif.
  const start = SAME_SPELLINGS.has(typed) ? typed.charAt(0) : COMMON_START.exec(typed)?.[0];
  const near = words.startingWith(start ?? typed);
  return near.filter((each) => each !== typed && sameSpelling(each) === spelling);
}

function prepareWords(database: Database): Vocabulary {
  listIndexedWords(database, 'chapters_fts');
  const chapters = database.prepare('SELECT count(*) FROM chapters').pluck().get() as number;
  const least = Math.ceil(chapters * RARE_SHARE);
  const countOf = database
    .prepare<[string, number], number>('SELECT doc FROM temp.words WHERE term = ? AND doc >= ?')
    .pluck();
  const between = database
    .prepare<[string, string, number], string>(
      'SELECT term FROM temp.words WHERE term >= ? AND term < ? AND doc >= ?',
    )
    .pluck();
  const names = new Set(
    database
      .prepare<[], string>(`SELECT title || ' ' || coalesce(author, '') FROM books`)
      .pluck()
      .all()
      .flatMap((name) => asTerm(name).match(/[\p{L}\p{N}]+/gu) ?? []),
  );
  const startingWith = (letters: string, fewest = 0) =>
    between.all(letters, `${letters}\u{10FFFF}`, Math.max(least, fewest));
  return {
    startingWith,
    otherSpellings: new LRUCache({ max: MOST_KEPT }),
    countOf(word) {
      const term = asTerm(word);
      const isKnown = names.has(term) || !/^[a-z]+$/.test(term);
      return countOf.get(term, FEWEST_CHAPTERS) ?? Number(isKnown);
    },
    hasSeldom: (word) => countOf.get(asTerm(word), 1) !== undefined,
    // The first letter is seldom wrong, but "Kaleb", "Yonah" and "Chofni" have other ones in English.
    words(typed) {
      const first = asTerm(typed).charAt(0);
      const starts = SAME_STARTS.find((letters) => letters.includes(first)) ?? first;
      return [...starts].flatMap((letters) => startingWith(letters));
    },
  };
}

/** As the index writes its words. Those of other alphabets are left alone. */
const asTerm = (word: string) => word.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();
