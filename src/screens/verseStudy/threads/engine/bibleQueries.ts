import type { StrongsIndex } from '@contract/searchIndexes';
import { books } from '@core/bible/books';
import { oncePer } from '@core/oncePer';
import { ownValue } from '@core/ownValue';
import { parseVerseKey } from '@core/search/verseNumbers';
import { loadStrongsIndex } from '@/shared/search/bible/lemmaSearch';
import { wordLinksFile } from '@/shared/words/wordLinksFile';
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
const LEAST_SHARE = 0.05;
const NUMBERS = new Map(books.map(({ id, name }) => [name, id]));

const indexOf = (language: OriginalLanguage) =>
  loadStrongsIndex(language === 'H' ? 'hebrew' : 'greek');

/** Where the Greek or Hebrew words of these numbers stand. */
export async function acrossTheBible(
  numbers: string | string[],
  language: OriginalLanguage = 'G',
): Promise<CanonResult> {
  const { verses } = await indexOf(language);
  const strongs = [numbers].flat();
  const places = strongs.flatMap((number) =>
    (ownValue(verses, number) ?? []).flatMap((key) => {
      const { bookId, chapter, verse } = parseVerseKey(key);
      const name = books[bookId - 1]?.name;
      return name ? [{ name, chapter, ref: `${name} ${chapter}:${verse}` }] : [];
    }),
  );
  return { ...countByBook(places), strongs };
}

/** How many verses have the English word. */
export async function englishAcrossTheBible(
  typed: string,
  search: (word: string) => EnglishHit[] | Promise<EnglishHit[]>,
): Promise<CanonResult> {
  const word = typed.toLowerCase().trim();
  if (!word) return countByBook([]);
  const hits = await Promise.resolve(word).then(search).catch(failedTo('search the Bible', []));
  const places = hits.flatMap(({ book, bookName, chapter = 0, verse, reference }) => {
    const name = book || bookName || reference?.replace(/\s+\d+:\d+.*$/, '');
    return name ? [{ name, chapter, ref: reference ?? `${name} ${chapter}:${verse}` }] : [];
  });
  return { ...countByBook(places), english: true };
}

function countByBook(places: { name: string; chapter: number; ref: string }[]): CanonResult {
  const byName = new Map<string, Map<number, number>>();
  for (const { name, chapter } of places) {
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
  const refs = places.map(({ ref }) => ref);
  return { total: places.length, bookCount: series.length, refs, series: inCanonOrder(series) };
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

/** The Greek or Hebrew words that an English word stands for. */
export async function lemmasForWord(
  word: string,
  language: OriginalLanguage = 'G',
): Promise<LemmaMatch[]> {
  const index = await indexOf(language);
  const rendered = language === 'H' ? [] : await renderedAs(word, index);
  return rendered.length > 0 ? rendered : glossedAs(word.toLowerCase().trim(), index);
}

/** By how the King James Version renders the words. Without that file, the glosses have to do. */
async function renderedAs(word: string, index: StrongsIndex): Promise<LemmaMatch[]> {
  const plain = word.toLowerCase().replace(/[^a-z']/g, '');
  const links = (plain && (await wordLinksFile.find())) || {};
  const found = ownValue(links, plain) ?? ownValue(links, singularOf(plain)) ?? [];
  const pairs = found.filter((link) => typeof link !== 'string');
  const usual = pairs.filter(([strongs, count]) => {
    return count >= LEAST_SHARE * (ownValue(index.verses, strongs)?.length ?? 0);
  });
  return (usual.length > 0 ? usual : pairs).flatMap(([strongs, kjvCount]) => {
    const gloss = ownValue(index.glosses, strongs);
    return gloss ? [{ strongs, gloss, lemma: lemmaOf(strongs, index), kjvCount }] : [];
  });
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
