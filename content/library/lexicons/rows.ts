/*
 * Holds the catalog rows of the lexicons, which `build` joins to the articles it reads. The slugs
 * come from LEXICON_BOOKS, the same record that gives the place of each index, so that an entry
 * and its book agree on the name. LSJ alone has several rows, made from the letters of its
 * volumes. The slugs of all rows are gathered in a set, by which isLexicon knows a lexicon from
 * its path.
 */
import { LEXICON_BOOKS } from '@contract/lexicons';
import { slugOfBookPath } from '@core/books/catalog';
import type { CatalogRow } from '../book';

const categories = ['Language & Exegesis'];

/**
 * The single rows have the ids 231 to 237, and the volumes of LSJ 241 to 245; a new row must keep
 * clear of both.
 */
export const ABBOTT_SMITH: CatalogRow = {
  id: 231,
  slug: LEXICON_BOOKS['abbott-smith'].slug,
  title: 'A Manual Greek Lexicon of the New Testament',
  shortTitle: 'Abbott-Smith, Greek Lexicon',
  author: 'George Abbott-Smith',
  year: 1922,
  place: 'New York',
  publisher: 'Charles Scribner’s Sons',
  categories,
  description:
    'Every word of the Greek New Testament, with its use in the Septuagint, its synonyms and where it stands.',
  featured: true,
};

export const STRONGS_GREEK: CatalogRow = {
  id: 232,
  slug: LEXICON_BOOKS['strongs-greek'].slug,
  title: 'Strong’s Dictionary of the Greek New Testament',
  shortTitle: 'Strong’s Greek',
  author: 'James Strong',
  year: 1890,
  place: 'New York',
  publisher: 'Hunt & Eaton',
  categories,
  description:
    'The Greek words by the numbers of Strong’s concordance, with how the King James Version renders them.',
};

export const STRONGS_HEBREW: CatalogRow = {
  id: 233,
  slug: LEXICON_BOOKS['strongs-hebrew'].slug,
  title: 'Strong’s Dictionary of the Hebrew Bible',
  shortTitle: 'Strong’s Hebrew',
  author: 'James Strong',
  year: 1890,
  place: 'New York',
  publisher: 'Hunt & Eaton',
  categories,
  description:
    'The Hebrew and Aramaic words by the numbers of Strong’s concordance, with how the King James Version renders them.',
};

/**
 * What the two UBS dictionaries share. It is spread first in each row, so a field set there would
 * take precedence. `lacks` tells why there is no place.
 */
const ubs = {
  author: 'United Bible Societies',
  year: 2023,
  publisher: 'United Bible Societies',
  lacks: 'An electronic dictionary, which names no place.',
  categories,
};

export const UBS_GREEK: CatalogRow = {
  ...ubs,
  id: 234,
  slug: LEXICON_BOOKS['ubs-greek'].slug,
  title: 'UBS Dictionary of New Testament Greek',
  editionNote: 'Adapted from the lexicon by semantic domains of Louw and Nida.',
  description:
    'The meanings of each Greek word, with the domain of each and the verses in which the word has it.',
};

export const UBS_HEBREW: CatalogRow = {
  ...ubs,
  id: 235,
  slug: LEXICON_BOOKS['ubs-hebrew'].slug,
  title: 'UBS Dictionary of Biblical Hebrew',
  editors: 'Reinier de Blois',
  editionNote: 'Verses have their Hebrew numbers. About a tenth of the words are still to come.',
  description:
    'The meanings of each Hebrew word, with the domain of each and the verses in which the word has it.',
};

/**
 * The slug and the index go by "step-greek", though the row and its reader are named after Dodson;
 * `build` writes it under that name too.
 */
export const DODSON: CatalogRow = {
  id: 236,
  slug: LEXICON_BOOKS['step-greek'].slug,
  title: 'A Public Domain Greek Lexicon',
  shortTitle: 'Dodson, Greek Lexicon',
  author: 'John Jeffrey Dodson',
  year: 2010,
  lacks: 'An electronic dictionary, which names neither a place nor a publisher.',
  categories,
  description: 'The words of the Greek New Testament, each with a short and a fuller definition.',
};

/**
 * The edition note holds only as long as readStepHebrew leaves the last column of its source
 * unread.
 */
export const STEP_HEBREW: CatalogRow = {
  id: 237,
  slug: LEXICON_BOOKS['step-hebrew'].slug,
  title: 'A Brief Lexicon of Extended Strong’s Numbers for Hebrew',
  shortTitle: 'Brief Hebrew Lexicon (STEP)',
  author: 'STEP Bible',
  year: 2023,
  publisher: 'Tyndale House',
  place: 'Cambridge',
  categories,
  editionNote: 'Without the longer meanings, which belong to others.',
  description: 'The words and names of the Hebrew Bible, each with its class and a short gloss.',
};

/** The five volumes, each with the letters of its words. */
export const LSJ: [row: CatalogRow, letters: string][] = [
  'αβγδ',
  'εϝζηθι',
  'κλμνξ',
  'οπϟρ',
  'στυφχψω',
].map((letters, at) => {
  // Only the first and last characters are raised: "αβγδ" gives "α to δ", then "Α to Δ", and the
  // "to" between them stays small.
  const range = `${letters[0]} to ${letters.at(-1)}`.replace(/^.|.$/g, (end) => end.toUpperCase());
  // The volumes are told apart by `at`: the first has id 241 and a slug ending in 1, the fifth 245
  // and 5. This relies on the slug in LEXICON_BOOKS ending in a digit; without one, all five would
  // have the same slug.
  const row: CatalogRow = {
    id: 241 + at,
    slug: LEXICON_BOOKS.lsj.slug.replace(/\d$/, `${at + 1}`),
    title: `A Greek–English Lexicon: ${range}`,
    shortTitle: `Liddell–Scott–Jones, ${range}`,
    author: 'Henry George Liddell, Robert Scott and Henry Stuart Jones',
    year: 1940,
    place: 'Oxford',
    publisher: 'Clarendon Press',
    categories,
    editionNote: 'The ninth edition, here in five volumes.',
    description: `Ancient Greek from Homer to the first Christian centuries: the words in ${range}.`,
  };
  // readLsj puts an article in the volume whose letters include its first. A letter must therefore
  // stand in one string only, or its articles would be printed twice, and one that stands in none
  // would lose them. The strings follow the order of LETTERS in articles.ts.
  return [row, letters];
});

/**
 * A lexicon added above must be listed here as well, or isLexicon does not recognize it and
 * searches of the library take it in.
 */
const SLUGS = new Set(
  [
    ...LSJ.map(([row]) => row),
    ABBOTT_SMITH,
    STRONGS_GREEK,
    STRONGS_HEBREW,
    UBS_GREEK,
    UBS_HEBREW,
    DODSON,
    STEP_HEBREW,
  ].map(({ slug }) => slug),
);

/**
 * They are left out where the library is searched for what it says on a verse or a person: a
 * lexicon cites nearly every verse, for each of its words.
 */
export function isLexicon({ xmlUrl }: { xmlUrl: string }): boolean {
  return SLUGS.has(slugOfBookPath(xmlUrl) ?? '');
}
