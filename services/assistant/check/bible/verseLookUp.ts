/** Lays words beside the verses of every installed version. */
import { asSpoken, type Citation, formatScriptureRef } from '@core/bible/references/scriptureRef';
import { getVersionInfo, VERSION_IDS } from '@core/bible/versions';
import { LAST_VERSE } from '@core/search/passages';
import { splitSentences } from '@core/text/sentences';
import type { Bible } from '../../../content/followBible';
import { FEWEST_OF_SENTENCE, FEWEST_QUOTED } from '../finding';
import { isTornFromNot } from '../words/cutOff';
import {
  countWords,
  hasShortPieces,
  isQuotedFrom,
  isSentence,
  piecesOf,
  withoutVerseNumbers,
} from '../words/printedWords';

/** Without a verse it is a whole chapter. */
export type Place = Pick<Citation, 'book' | 'chapter'> & Partial<Citation>;

/** A verse, and the version that has the words. */
export interface PrintedVerse {
  place: Place;
  version: string;
}

/** Those that are quoted most come first. */
const VERSIONS = [...new Set(['KJV', 'BSB', ...VERSION_IDS])];
const IS_ORIGINAL = /[\p{Script=Greek}\p{Script=Hebrew}]/u;
/** So many words are in few verses. */
const [RUN_OF_VERSE, FEW_BOOKS] = [4, 3];

const lengthOf = ({ verse, rangeEnd }: Place) => Number(rangeEnd) - Number(verse);

/** As many quote the ASV */
const withLord = (text: string) =>
  text.replace(/\b(O )?Jehovah\b/g, (_, o) => (o ? 'O Lord' : 'the Lord'));

export function createVerseLookUp(bible: Bible) {
  const found = new Map<string, PrintedVerse[]>();

  /** The versions that are asked one after the other; none is named for Greek or Hebrew. */
  const versionsFor = (words: string, named = '') =>
    IS_ORIGINAL.test(words) ? [''] : [...new Set([named, ...VERSIONS])].filter(Boolean);

  function isIn(place: Place, words: string, version: string): boolean {
    const texts = !version
      ? bible.readOriginals(...spanOf(place))
      : bible.readVersions(...spanOf(place), version);
    const isTorn = (text: string) =>
      isSentence(words) && countWords(words) >= FEWEST_QUOTED && isTornFromNot(text, words);
    return texts
      .flatMap((it) => (it.includes('Jehovah') ? [it, withLord(it)] : it))
      .some((text) => isQuotedFrom(text, words) && !isTorn(text));
  }

  /** The verses of a passage or a chapter that have the words in a version, or those over which they reach. */
  function versesWith(passage: Place, words: string, version: string): PrintedVerse[] {
    if (!isIn(passage, words, version)) return [];
    const having = (part: string) => eachVerseOf(passage).filter((it) => isIn(it, part, version));
    const verses = having(words);
    if (verses.length > 0) return verses.map((place) => ({ place, version }));
    const pieces = piecesOf(words).map((it) => it.trim().split(/\s+/));
    const ends = having(pieces.at(-1)?.slice(-RUN_OF_VERSE).join(' ') ?? '');
    const spans = having(pieces[0]?.slice(0, RUN_OF_VERSE).join(' ') ?? '').flatMap((first) =>
      ends.map(({ verse = null }) => ({ ...first, rangeEnd: verse })),
    );
    const place = spans
      .sort((one, other) => lengthOf(one) - lengthOf(other))
      .find((it) => lengthOf(it) > 0 && isIn(it, words, version));
    return [{ place: place ?? passage, version }];
  }

  /** In the first version that has the words, or in the one that is named for them. */
  function findIn(passage: Place, quoted: string, named?: string): PrintedVerse[] {
    const words = withoutVerseNumbers(quoted);
    const version = versionsFor(words, named).find((it) => isIn(passage, words, it));
    return version === undefined ? [] : versesWith(passage, words, version);
  }

  /** The same, wherever they stand: parts of a sentence are asked for again and again. */
  function findAnywhere(quoted: string, named = ''): PrintedVerse[] {
    const key = `${named}|${quoted}`;
    const places = found.get(key) ?? lookAnywhere(quoted, named);
    found.set(key, places);
    return places;
  }

  function lookAnywhere(quoted: string, named: string): PrintedVerse[] {
    const words = withoutVerseNumbers(quoted);
    // "For God [the Father] so loved the world"
    const whole = words.replace(/\s*\[[^\]]*\]/g, '');
    const isWhole = whole !== words && isOfFewBooks(whole);
    if (hasShortPieces(words) && !isWhole) return [];
    const pieces = isWhole ? [whole] : piecesOf(words);
    // “As I live, [saith the LORD,] I have no pleasure in …”
    const clauses = pieces.flatMap((piece) => piece.split(/[,;:]/));
    const mayLackSpeaker = clauses.length > pieces.length && clauses.some(isOfFewBooks);
    const isFew = !named && countWords(words) < FEWEST_OF_SENTENCE;
    for (const parts of mayLackSpeaker ? [pieces, clauses] : [pieces]) {
      const found = new Map<string, PrintedVerse>();
      for (const version of versionsFor(words, named)) {
        const verses = bible
          .chaptersWith(parts, version)
          .flatMap((chapter) => versesWith(chapter, words, version));
        for (const it of verses) if (!found.has(nameOf(it.place))) found.set(nameOf(it.place), it);
        // “Here I am” is Moses's in the BSB, and others' in the KJV.
        const isEnough = !isFew || version !== VERSIONS[0];
        if (found.size > 0 && isEnough) return [...found.values()];
      }
    }
    return [];
  }

  const isOfFewBooks = (words: string) =>
    countWords(words) >= RUN_OF_VERSE && bible.booksWith(words).length <= FEW_BOOKS;

  /** Several sentences may have others between them there, or not: "[]" stands for either. */
  function eachSentence(find: (words: string) => PrintedVerse[], words: string): PrintedVerse[] {
    const found = find(words);
    const sentences = words.split('\n').flatMap(splitSentences);
    return found.length > 0 || sentences.length < 2 ? found : find(sentences.join(' [] '));
  }

  return {
    findIn: (passage: Place, words: string, named?: string) =>
      eachSentence((it) => findIn(passage, it, named), words),
    findAnywhere: (words: string, named?: string) =>
      eachSentence((it) => findAnywhere(it, named), words),
  };
}

/** Each verse of a passage or a chapter */
export function eachVerseOf(ref: Place): Place[] {
  const [book, chapter, first, last] = spanOf(ref);
  return Array.from({ length: last - first + 1 }, (_, at) => ({
    book,
    chapter: `${chapter}`,
    verse: `${first + at}`,
  }));
}

export function spanOf({ book, chapter, verse, commaVerse, rangeEnd }: Place) {
  const last = rangeEnd ?? commaVerse ?? verse ?? LAST_VERSE;
  return [book, Number(chapter), Number(verse ?? 1), Number(last)] as const;
}

export const nameOf = (place: Place): string => asSpoken(formatScriptureRef(place));

/** "John 3:16 KJV"; none is named for Greek or Hebrew. */
export const inVersion = (place: Place, version: string): string =>
  [nameOf(place), version && getVersionInfo(version).label].filter(Boolean).join(' ');
