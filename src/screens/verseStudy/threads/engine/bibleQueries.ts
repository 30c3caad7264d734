import type { StrongsIndex } from '@contract/searchIndexes';
import { books } from '@core/bible/books';
import { oncePer } from '@core/oncePer';
import { ownValue } from '@core/ownValue';
import { correctWords } from '@core/search/correctWords';
import { hasGreekOrHebrew, isStrongsNumber, resolveLemma } from '@core/search/lemmas';
import { wordFamily } from '@core/search/wordFamily';
import { capitalize } from '@core/text/capitalize';
import { loadStrongsIndex } from '@/shared/search/bible/lemmaSearch';
import { bibleNames } from '@/shared/search/bibleNames';
import { placesOfStrongs } from '@/shared/search/corpusIndex/verseFiles';
import { type WordLinks, wordLinksFile } from '@/shared/words/wordLinksFile';
import { failedTo } from '@/utils/errorReports';

export type OriginalLanguage = 'G' | 'H';

export interface CanonResult {
  total: number;
  bookCount: number;
  /** One for each occurrence, as "John 3:16". */
  refs: string[];
  series: CanonBookEntry[];
  strongs?: string[];
  english?: true;
}

export interface CanonBookEntry {
  /** Null for a name that is no book of the Bible. */
  book: number | null;
  name: string;
  count: number;
  chapters: number;
  /** The heaviest first. */
  topChapters: { chapter: number; count: number }[];
}

export interface LemmaMatch {
  strongs: string;
  gloss: string;
  lemma: string | null;
  /** How often the King James Version has the English word for it. */
  kjvCount?: number;
}

/** A verse that an English search found. */
export interface EnglishHit {
  book?: string;
  bookName?: string;
  chapter?: number;
  verse?: number;
  reference?: string;
}

const MOST_TOP_CHAPTERS = 5;
/** Of a word's verses. The article is "church" in one of its thousands, which is no sense of it. */
const LEAST_SHARE = 0.1;
/** Of the renderings of its chief word: "love of money" is another thing than love. */
const LEAST_PART = 0.02;
/** A father in law has nothing to do with the law, nor who holds his peace with peace. */
const IN_A_PHRASE = new Map([
  ['law', new Set('H2524 H2545 H2859 H2860 H2992 H2994 H3618 G3565 G3994 G3995'.split(' '))],
  ['peace', new Set('H2013 H2790 H2814 G2270 G4601 G4623 G5392'.split(' '))],
]);
/** Greek and Hebrew have no such word. */
const ARTICLE = /^an?$/i;
const NUMBERS = new Map(books.map(({ id, name }) => [name, id]));

const indexOf = (language: OriginalLanguage) =>
  loadStrongsIndex(language === 'H' ? 'hebrew' : 'greek');

/** Where the Greek or Hebrew words of these numbers stand. */
export async function acrossTheBible(numbers: string | string[]): Promise<CanonResult> {
  const strongs = [numbers].flat();
  const refs = await Promise.all(strongs.map(placesOfStrongs));
  return { ...countByBook(refs.flat()), strongs };
}

/** How often the English Bible has the word. `search` gives a verse as often as it has it. */
export async function englishAcrossTheBible(
  typed: string,
  search: (word: string) => EnglishHit[] | Promise<EnglishHit[]>,
): Promise<CanonResult> {
  const word = typed.toLowerCase().trim();
  if (!word) return countByBook([]);
  const hits = await Promise.resolve(word).then(search).catch(failedTo('search the Bible', []));
  const refs = hits.flatMap(({ book, bookName, chapter = 0, verse, reference }) => {
    const name = book || bookName;
    return reference ?? (name ? `${name} ${chapter}:${verse}` : []);
  });
  return { ...countByBook(refs), english: true };
}

function countByBook(refs: string[]): CanonResult {
  const byName = new Map<string, Map<number, number>>();
  for (const ref of refs) {
    const [, name = ref, number] = /^(.*) (\d+):/.exec(ref) ?? [];
    const chapter = Number(number ?? 0);
    const chapters = byName.get(name) ?? new Map<number, number>();
    byName.set(name, chapters);
    chapters.set(chapter, (chapters.get(chapter) ?? 0) + 1);
  }
  const series = [...byName].map(([name, counts]): CanonBookEntry => {
    const chapters = [...counts].map(([chapter, count]) => ({ chapter, count }));
    chapters.sort((a, b) => b.count - a.count || a.chapter - b.chapter);
    return {
      book: NUMBERS.get(name) ?? null,
      name,
      count: chapters.reduce((sum, { count }) => sum + count, 0),
      chapters: chapters.length,
      topChapters: chapters.slice(0, MOST_TOP_CHAPTERS),
    };
  });
  return { total: refs.length, bookCount: series.length, refs, series: inCanonOrder(series) };
}

/** Other names come last. */
export function inCanonOrder(series: CanonBookEntry[]): CanonBookEntry[] {
  const place = ({ book }: CanonBookEntry) => book ?? books.length + 1;
  return series.toSorted((a, b) => place(a) - place(b));
}

/** The Greek and the Hebrew figures of one word as one. */
export function joinCanonResults(results: CanonResult[]): CanonResult {
  const series = inCanonOrder(results.flatMap((result) => result.series));
  return {
    total: results.reduce((sum, { total }) => sum + total, 0),
    bookCount: series.length,
    refs: results.flatMap(({ refs }) => refs),
    series,
    strongs: results.flatMap(({ strongs = [] }) => strongs),
  };
}

/** The Greek or Hebrew words that an English word stands for, or the one that was typed itself. */
export async function lemmasForWord(
  word: string,
  language: OriginalLanguage = 'G',
): Promise<LemmaMatch[]> {
  const index = await indexOf(language);
  if (ARTICLE.test(word.trim())) return [];
  if (hasGreekOrHebrew(word) || isStrongsNumber(word)) return typedLemma(word, language, index);
  const rendered = await renderedAs(word, index);
  const found = rendered.length > 0 ? rendered : glossedAs(word.toLowerCase().trim(), index);
  return withoutNames(word.toLowerCase().trim(), found, index);
}

function typedLemma(word: string, language: OriginalLanguage, index: StrongsIndex): LemmaMatch[] {
  const indexes = language === 'H' ? { hebrew: index } : { greek: index };
  const strongs = resolveLemma(word, indexes)?.strongs;
  const gloss = strongs && ownValue(index.glosses, strongs);
  return gloss ? [{ strongs, gloss, lemma: lemmaOf(strongs, index) }] : [];
}

/** "Sin" is also a desert: a name that is written like a more usual word is not meant. */
function withoutNames(word: string, found: LemmaMatch[], index: StrongsIndex): LemmaMatch[] {
  const name = capitalize(word);
  const isName = ({ gloss }: LemmaMatch) => gloss.split(/[,;\s]+/).includes(name);
  const mostVerses = (matches: LemmaMatch[]) =>
    Math.max(0, ...matches.map(({ strongs }) => ownValue(index.verses, strongs)?.length ?? 0));
  const others = found.filter((match) => !isName(match));
  return mostVerses(others) > mostVerses(found.filter(isName)) ? others : found;
}

/** By how the King James Version renders the words. Without that file, the glosses have to do. */
async function renderedAs(word: string, index: StrongsIndex): Promise<LemmaMatch[]> {
  const links = await wordLinksFile.find();
  const family = wordFamily(word.toLowerCase().replace(/[^a-z']/g, ''));
  const found = (links && numbersOfFamilies(links).get(family)) ?? new Map<string, number>();
  const pairs = [...found];
  const known = pairs.filter(([strongs]) => ownValue(index.verses, strongs));
  const most = Math.max(...known.map(([, count]) => count));
  const usual = known.filter(([strongs, count]) => {
    const verses = ownValue(index.verses, strongs)?.length ?? 0;
    return count >= LEAST_SHARE * verses && count >= LEAST_PART * most;
  });
  return (usual.length > 0 ? usual : pairs).flatMap(([strongs, kjvCount]) => {
    const gloss = ownValue(index.glosses, strongs);
    return gloss ? [{ strongs, gloss, lemma: lemmaOf(strongs, index), kjvCount }] : [];
  });
}

/** "Angel" and "angels" are one word, and so are the numbers that they stand for. */
const numbersOfFamilies = oncePer((links: WordLinks) => {
  const families = new Map<string, Map<string, number>>();
  for (const [word, ofWord] of Object.entries(links)) {
    const family = wordFamily(word);
    const numbers = families.get(family) ?? new Map<string, number>();
    families.set(family, numbers);
    for (const link of ofWord) {
      if (typeof link === 'string') continue;
      const [strongs, count] = link;
      if (IN_A_PHRASE.get(word)?.has(strongs)) continue;
      numbers.set(strongs, (numbers.get(strongs) ?? 0) + count);
    }
  }
  return families;
});

/** What the English Bible calls a mistyped word; null for one that it has, or has none like. */
export async function meantWords(typed: string): Promise<string | null> {
  const links = (await wordLinksFile.find()) ?? {};
  const countOf = (word: string) => ownValue(links, word)?.length ?? 0;
  const words = Object.keys(links);
  const names = await bibleNames.find();
  const { text, corrections } = correctWords(typed, { countOf, words: () => words }, names);
  return corrections.length > 0 ? text : null;
}

function glossedAs(word: string, index: StrongsIndex): LemmaMatch[] {
  const wanted = [word, singularOf(word)];
  const isMatch = (gloss: string) =>
    gloss === word ||
    gloss
      .split(/[,;\s]+/)
      .filter(Boolean)
      .some((part) => wanted.includes(part) || word === `${part}s` || word === `${part}es`);
  return Object.entries(index.glosses)
    .filter(([, gloss]) => isMatch(gloss.toLowerCase()))
    .map(([strongs, gloss]) => ({ strongs, gloss, lemma: lemmaOf(strongs, index) }));
}

function singularOf(word: string): string {
  return word.replace(/ies$/, 'y').replace(/e?s$/, '');
}

/** By number, the first of its lemmas. */
const lemmasOf = oncePer(
  ({ lemmas }: StrongsIndex) =>
    new Map(
      Object.entries(lemmas)
        .reverse()
        .map(([lemma, strongs]) => [strongs, lemma]),
    ),
);

function lemmaOf(strongs: string, index: StrongsIndex): string | null {
  return lemmasOf(index).get(strongs) ?? null;
}
