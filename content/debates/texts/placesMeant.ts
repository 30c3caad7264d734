/**
 * A printed place may be wrong: "Iob. 21.16. Feed my sheep". Where the words beside it aren't from that
 * verse, but from one whose place differs in the book or in one number, it belongs to the other verse.
 */
import type { DebateContentItem } from '@contract/debates';
import { BOOK_CODES } from '@core/bible/books';
import { formatScriptureRef, type ScriptureRef } from '@core/bible/references/scriptureRef';
import { wordsOf } from '@core/bible/scriptureWords';
import type { ChapterMap } from '@core/bible/text';
import type { VerseExists } from '@core/bible/verseCounts';
import { plainVerseText } from '@core/bible/verseMarkup';
import { debateCitations } from '@core/debates/citations';
import { CANON_BOOKS } from '@core/debates/references';
import { oldSpelling } from '@core/search/oldSpelling';
import { endOf, type Span } from '@core/text/spans';
import type { Folder } from '../../step';

/** The verse and the last one of a range are 0 for a whole chapter, and for a single verse. */
export type Place = readonly [book: number, chapter: number, verse: number, verseEnd: number];
type CitedPlace = Span & { place: Place };

/** Misprints that only their context tells: by debate, the printed place and the one that is meant. */
export const MISPRINTS: Record<string, Record<string, string>> = {
  'campion-fulke': {
    'John 2:5': 'John 21:25',
    'John 2:9': 'John 21:25',
    'John 2:22': 'John 20:22',
  },
  'charles-henderson': { 'Matthew 15:16-17': 'Matthew 18:16-17' },
  'coppin-rosewell': {
    'Acts 17:10-11': 'Acts 13:10-11',
    'Galatians 4:14': 'Galatians 4:19',
    'John 10:14': 'John 10:1',
    'Luke 2:35': 'Luke 1:35',
    'Luke 11:5': 'Matthew 11:5',
    'Matthew 25:35': 'Matthew 25:33',
  },
  'cragge-tombes': { 'Acts 2:28': 'Acts 2:38-39', 'Romans 2:15': 'Ephesians 2:13' },
  'danson-fisher': { 'John 3:19': 'John 2:19' },
  'gladstone-ingersoll': { 'Genesis 17:6': 'Genesis 17:16', 'Judges 5:8': 'Judges 4:8' },
  'gunning-denne': { 'Isaiah 51:1': 'Isaiah 55:1' },
  'hart-rainolds': {
    '1 Kings 11:10': '1 Kings 12:10',
    'Acts 20:19': 'Acts 20:29',
    'Acts 26:4': 'Acts 16:4',
    'Genesis 34:23': 'Genesis 34:25',
    'John 4:13': 'John 4:23',
    'John 10:15': 'John 10:16',
    'John 11:44': 'John 11:49-50',
    'John 13:36': 'John 3:35',
    'Matthew 1:8': 'Mark 1:8',
  },
  'ives-danson': {
    '1 Corinthians 8:9': '1 Corinthians 1:8-9',
    'John 1:19': 'John 1:29',
    'John 8:34': 'John 3:36',
    'John 14:6': 'John 14:16',
    'Matthew 19:18': 'Matthew 19:28',
  },
  'ives-sabbatarians': { '1 Corinthians 9:1': '1 Corinthians 9:14', 'Romans 3:3': 'Romans 3:31' },
  'littlejohn-statesman': { 'Acts 13:4': 'Acts 13:44', 'Acts 13:15': 'Acts 13:5' },
  'menzies-dempster': { '2 Corinthians 3:4': '2 Corinthians 4:3-4' },
  'porter-haggar': { 'Acts 27:11': 'Acts 17:11', 'Exodus 1:5': 'Acts 15:5' },
  'pratt-newman': {
    'Exodus 31:10': 'Exodus 21:10',
    'Matthew 5:3': 'Matthew 5:32',
    'Numbers 1:49': 'Numbers 1:46',
  },
  'roberts-van-der-donckt': {
    'Acts 9:2': 'Acts 19:2',
    'Acts 9:5': 'Acts 19:5',
    'Acts 10:31': 'Acts 10:41',
    'Exodus 23:18-23': 'Exodus 33:18-23',
    'Psalms 137:2-3': 'Psalms 136:2-3',
  },
  'russel-chandler': { 'Matthew 19:4': 'Matthew 19:14' },
};

const QUOTED_AFTER = /^[\s.,;:)\]—-]*["“]([^"“”]*)/u;
const CLAUSE_AFTER = /^[\s.,;:)\]'—&-]*([^.;:?!)&]*)/u;
const QUOTED_BEFORE = /["“]([^"“”]*)["”][\s.,;([—-]*$/u;
const CLAUSE_BEFORE = /([^.;:?!(&]*)[\s.,;:([—'-]*$/u;
const LONGEST_QUOTATION = 300;
/** The characters before and after a place in which a phrase of so many words may be quoted. */
const NEAR = { before: 100, after: 200, words: 8 };

/** Words that stand in more verses tell nothing. */
const COMMON = 2500;
/** Of the words beside the place, how many a verse has that is not quoted, and one that is. */
const MOST_UNQUOTED = 0.4;
const LEAST_QUOTED = 0.75;
/**
 * How likely a verse may have the words by chance. Where a margin note cites, others may be meant, and
 * of all words near a place most are not quoted.
 */
const MOST_CHANCE = { inText: 2e-4, inNote: 1e-7, near: 1e-8, ofRightPlace: 1e-3 };
const LONGEST_PSALM = 176;
const MOST_CHAPTERS = 150;
/** A longer range is hardly quoted. */
const LONGEST_RANGE = 10;

/** Gives the function that notes in a debate's paragraphs which places are meant. */
export function createMarkPlacesMeant(bibles: Pick<Folder, 'text'>, verseExists: VerseExists) {
  const verses = new Map<string, Set<string>>();
  const verseCounts = new Map<string, number>();
  const spellings = new Map<string, string>();
  const spell = (word: string) => {
    const spelling = spellings.get(word) ?? oldSpelling(word);
    spellings.set(word, spelling);
    return spelling;
  };
  const telling = (text: string) =>
    [...new Set(wordsOf(text).map(spell))].filter((word) => (verseCounts.get(word) ?? 0) < COMMON);

  for (const [book, code] of BOOK_CODES.entries()) {
    const chapters: ChapterMap = JSON.parse(bibles.text(`/data/bibles/KJV/${code}.json`));
    for (const [chapter, data] of Object.entries(chapters)) {
      for (const { num, text } of data.verses) {
        const words = new Set(wordsOf(plainVerseText(text)).map(spell));
        verses.set(`${book}:${chapter}:${num}`, words);
        for (const word of words) verseCounts.set(word, (verseCounts.get(word) ?? 0) + 1);
      }
    }
  }
  const meanSize = [...verseCounts.values()].reduce((sum, count) => sum + count, 0) / verses.size;

  function wordsAt([book, chapter, verse, verseEnd]: Place, around = 0): Set<string> {
    const end = Math.min(Math.max(verse, verseEnd), verse + LONGEST_RANGE) + around;
    const words = new Set<string>();
    for (let at = verse - around; at <= end; at++)
      for (const word of verses.get(`${book}:${chapter}:${at}`) ?? []) words.add(word);
    return words;
  }

  /** 1 where it has too few of them. */
  function chanceOf(place: Place, quoted: string[]): number {
    const words = wordsAt(place);
    const shared = quoted.filter((word) => words.has(word));
    if (shared.length < 2 || shared.length < LEAST_QUOTED * quoted.length) return 1;
    const size = words.size / meanSize / verses.size;
    return shared.reduce((chance, word) => chance * (verseCounts.get(word) ?? 1) * size, 1);
  }

  function placeMeant(item: DebateContentItem, { place, ...span }: CitedPlace): Place {
    if (!place[2]) return place;
    const isNote = !!item.annotations?.some(
      ({ at, keyword }) => at === span.index && keyword.length === span.length,
    );
    const quotations = wordsBeside(item.text ?? '', span, isNote).map(telling);
    const cited = wordsAt(place, 1);
    const isQuoted = quotations.some(
      (words) => words.filter((word) => cited.has(word)).length > MOST_UNQUOTED * words.length,
    );
    if (isQuoted) return place;
    const mostChance = isNote ? MOST_CHANCE.inNote : MOST_CHANCE.inText;
    const quoted = likeliest(placesLike(place), quotations, mostChance);
    if (quoted) return quoted;

    const phrases = phrasesNear(item.text ?? '', span)
      .map(telling)
      .filter((words) => words.length > 2);
    const isRight = likeliest(versesAround(place), phrases, MOST_CHANCE.ofRightPlace);
    return (!isRight && likeliest(slipsOf(place), phrases, MOST_CHANCE.near)) || place;
  }

  /** The place of which one of the quotations is, unless its verse may have the words by chance. */
  function likeliest(places: Place[], quotations: string[][], mostChance: number) {
    let found: Place | undefined;
    let least = mostChance;
    for (const place of places) {
      const chance = Math.min(...quotations.map((words) => chanceOf(place, words)));
      if (chance < least) [found, least] = [place, chance];
    }
    return found;
  }

  return (items: DebateContentItem[], key = ''): void => {
    for (const item of items) {
      const cites = debateCitations(item, verseExists).map(({ ref, ...span }) => {
        return { ...span, place: placeOf(ref), printed: ref.formatted };
      });
      const misprints = cites.flatMap((cite) => {
        const known = MISPRINTS[key]?.[cite.printed];
        const meant = placeMeant(item, cite);
        // The words of the place before it, or after it.
        const isBeside = cites.some((other) => isNear(other.place, meant));
        const formatted = known ?? (isBeside ? undefined : formatPlace(meant));
        return formatted ? [[cite.printed, formatted]] : [];
      });
      if (misprints.length > 0) item.placesMeant = Object.fromEntries(misprints);
    }
  };
}

export function placeOf({ book, chapter, verse, rangeEnd }: ScriptureRef): Place {
  return [CANON_BOOKS.indexOf(book), Number(chapter), Number(verse), Number(rangeEnd)];
}

function formatPlace([book, chapter, verse, rangeEnd]: Place): string {
  return formatScriptureRef({ book: CANON_BOOKS[book] ?? '', chapter, verse, rangeEnd });
}

/** What may be quoted at the place: the words before it, and those after it. */
function wordsBeside(text: string, span: Span, isNote: boolean): string[] {
  // A note stands beside words of the text.
  const [end, start] = isNote ? [endOf(span), span.index] : [span.index, endOf(span)];
  const before = text.slice(Math.max(0, end - LONGEST_QUOTATION), end);
  const after = text.slice(start, start + LONGEST_QUOTATION);
  return [
    (QUOTED_BEFORE.exec(before) ?? CLAUSE_BEFORE.exec(before))?.[1] ?? '',
    (QUOTED_AFTER.exec(after) ?? CLAUSE_AFTER.exec(after))?.[1] ?? '',
  ];
}

/** Each few words on end: where a man runs on, no clause is a quotation. */
function phrasesNear(text: string, span: Span): string[] {
  const from = Math.max(0, span.index - NEAR.before);
  const words = text.slice(from, endOf(span) + NEAR.after).split(/\s+/);
  return words.slice(NEAR.words - 1).map((_, at) => words.slice(at, at + NEAR.words).join(' '));
}

/** What a printer makes of a place most easily: another chapter, or the digits of the verse exchanged. */
function slipsOf([book, chapter, verse, verseEnd]: Place): Place[] {
  const exchanged = Number([...String(verse)].reverse().join(''));
  return [
    ...upTo(MOST_CHAPTERS).map((other): Place => [book, other, verse, verseEnd]),
    [book, chapter, exchanged, 0],
  ];
}

function versesAround([book, chapter, verse, verseEnd]: Place): Place[] {
  return [-2, -1, 0, 1, 2].map((step) => [
    book,
    chapter,
    verse + step,
    verseEnd && verseEnd + step,
  ]);
}

const upTo = (last: number) => Array.from({ length: last }, (_, at) => at + 1);

/** With another book, chapter or verse, or with its numbers exchanged. */
function placesLike([book, chapter, verse, verseEnd]: Place): Place[] {
  return [
    ...BOOK_CODES.map((_, other): Place => [other, chapter, verse, verseEnd]),
    ...upTo(MOST_CHAPTERS).map((other): Place => [book, other, verse, verseEnd]),
    ...upTo(LONGEST_PSALM).map((other): Place => [book, chapter, other, 0]),
    [book, verse, chapter, 0],
  ];
}

function isNear([book, chapter, verse, verseEnd]: Place, other: Place): boolean {
  const isWithin = other[2] >= verse - 1 && other[2] <= Math.max(verse, verseEnd) + 1;
  return book === other[0] && chapter === other[1] && (!verse || isWithin);
}
