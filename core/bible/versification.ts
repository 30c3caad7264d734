import {
  ENGLISH_PSALM_VERSES,
  JOINED_IN_ENGLISH,
  LAST_WORDS_IN_NEXT_CHAPTER,
  MOVED_RANGES,
  ONLY_IN_ENGLISH,
  PSALMS_ONE_LONGER,
  PSALMS_TWO_LONGER,
} from './versificationTables';

export interface ChapterVerse {
  chapter: number;
  verse: number;
}

export interface HebrewRef {
  chapter: number;
  verse: number | null;
}

/** A Hebrew reference in English numbering, with the Hebrew numbers beside it. */
export interface EnglishRef {
  book: string;
  chapter: number;
  verse: number | null;
  heb: HebrewRef;
  /** The Hebrew verse belongs to a psalm's title, which has no English number. */
  title: boolean;
}

/** Of a Hebrew chapter only the number of its verses matters here. */
type ChapterLength = { verses: { length: number } } | null;
type Numeric = number | string;

const PSALMS = 'Psalms';

/** Its title is Hebrew verse 1, yet it is no longer: its last two English verses are one there. */
const PSALM_WITH_HIDDEN_TITLE = 13;

export function toHebrewVersification(
  book: string,
  chapter: number,
  verse: number,
  hebrewChapter?: ChapterLength,
): ChapterVerse {
  for (const [name, english, first, last, hebrew, hebrewFirst] of MOVED_RANGES)
    if (name === book && english === chapter && verse >= first && verse <= last)
      return { chapter: hebrew, verse: hebrewFirst + verse - first };
  const offset = book === PSALMS ? psalmTitleOffset(chapter, hebrewChapter) : 0;
  return { chapter, verse: verse + offset };
}

/** Null for a verse of a psalm's title. */
export function fromHebrewVersification(
  book: string,
  chapter: number,
  verse: number,
  hebrewChapter?: ChapterLength,
): ChapterVerse | null {
  for (const ranges of [MOVED_RANGES, JOINED_IN_ENGLISH])
    for (const [name, english, first, last, hebrew, hebrewFirst] of ranges) {
      const moved = first + verse - hebrewFirst;
      if (name === book && hebrew === chapter && moved >= first && moved <= last)
        return { chapter: english, verse: moved };
    }
  if (book !== PSALMS) return { chapter, verse };
  const title = chapter === PSALM_WITH_HIDDEN_TITLE ? 1 : psalmTitleOffset(chapter, hebrewChapter);
  return verse > title ? { chapter, verse: verse - title } : null;
}

/** By how many verses its title moves a psalm in Hebrew: 0, 1 or 2. */
export function psalmTitleOffset(psalm: number, hebrewChapter?: ChapterLength): number {
  const english = ENGLISH_PSALM_VERSES[psalm - 1];
  const difference = english && hebrewChapter ? hebrewChapter.verses.length - english : 0;
  return difference === 1 || difference === 2 ? difference : 0;
}

/** Needs no loaded chapter; a missing verse is verse 1. */
export function englishToHebrewRef(
  book: string,
  chapter: Numeric,
  verse?: Numeric | null,
): ChapterVerse {
  const number = Number(chapter);
  return toHebrewVersification(book, number, Number(verse || 1), hebrewPsalm(number));
}

/**
 * The Hebrew verses that have the words of an English one: two where English joins them, none where the
 * Hebrew text has no such verse. Verse 0 is a psalm's title.
 */
export function hebrewVersesOf(book: string, chapter: number, verse: number): ChapterVerse[] {
  if (`${book} ${chapter}:${verse}` === ONLY_IN_ENGLISH) return [];
  if (verse === 0)
    return [1, 2]
      .filter((number) => hebrewToEnglishRef(book, chapter, number).title)
      .map((number) => ({ chapter, verse: number }));
  const joined = [...JOINED_IN_ENGLISH, LAST_WORDS_IN_NEXT_CHAPTER]
    .filter(([name, english, first]) => name === book && english === chapter && first === verse)
    .map(([, , , , hebrew, hebrewFirst]) => ({ chapter: hebrew, verse: hebrewFirst }));
  return [englishToHebrewRef(book, chapter, verse), ...joined].sort(
    (one, other) => one.chapter - other.chapter || one.verse - other.verse,
  );
}

/** Needs no loaded chapter; a psalm's title leads to verse 1 of the psalm. */
export function hebrewToEnglishRef(
  book: string,
  chapter: Numeric,
  verse?: Numeric | null,
): EnglishRef {
  const heb = { chapter: Number(chapter), verse: verse ? Number(verse) : null };
  const mapped = fromHebrewVersification(
    book,
    heb.chapter,
    heb.verse ?? 1,
    hebrewPsalm(heb.chapter),
  );
  const english = { book, chapter: mapped?.chapter ?? heb.chapter, heb };
  if (heb.verse === null) return { ...english, verse: null, title: false };
  return { ...english, verse: mapped?.verse ?? 1, title: mapped === null };
}

/** The Latin and the Douay Bible join psalms 9 and 10, and count on from there up to psalm 147. */
export function douayToEnglishPsalm(psalm: Numeric, verse?: Numeric | null): EnglishRef {
  const number = Number(psalm);
  return hebrewToEnglishRef(PSALMS, number > 9 && number < 147 ? number + 1 : number, verse);
}

/** "Psalms 5:7 (Hebrew 5:8)"; without the Hebrew numbers where they are the same. */
export function bothNumbers({ book, chapter, verse, heb, title }: EnglishRef): string {
  const [english, hebrew] = [`${chapter}:${verse}`, `${heb.chapter}:${heb.verse}`];
  if (title) return `${book} ${chapter}, title (Hebrew ${hebrew})`;
  return english === hebrew ? `${book} ${english}` : `${book} ${english} (Hebrew ${hebrew})`;
}

export function psalmTitleMessage(book: string, heb: HebrewRef): string {
  return `${book} ${heb.chapter}:${heb.verse} in the Hebrew is the psalm’s title, which the English Bible does not number: this is the English chapter from verse 1.`;
}

function hebrewPsalm(psalm: number): ChapterLength {
  const title = PSALMS_TWO_LONGER.includes(psalm) ? 2 : Number(PSALMS_ONE_LONGER.includes(psalm));
  return { verses: { length: (ENGLISH_PSALM_VERSES[psalm - 1] ?? 0) + title } };
}
