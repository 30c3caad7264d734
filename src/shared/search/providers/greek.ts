/** The Greek lexicon, and every word of the Greek New Testament. */
import type { InterlinearWord } from '@contract/interlinear';
import type { GreekLexiconEntry } from '@contract/lexicons';
import { hasGreekOrHebrew, isStrongsNumber } from '@core/search/lemmas';
import { allGreekEntries } from '@/data/greekLexicon/entries';
import { loadGreekLexicon } from '@/data/greekLexicon/files';
import { searchGreekLexicon } from '@/data/greekLexicon/search';
import { listGreekBooks, loadGreekChapter } from '@/scripture/originalChapters';
import type { Navigate, SearchProvider, SearchResult } from './registry';

/**
 * Applies to the untrimmed query in both searches of this module.
 */
const SHORTEST_QUERY = 2;
const MOST_ENTRIES = 20;

/**
 * Partial, because results promise only the base fields; the shared open function therefore has to
 * cope with a missing lemma.
 */
type LexiconResult = SearchResult & Partial<GreekLexiconEntry>;

interface WordResult extends SearchResult {
  lemma: string;
  count?: number;
  refs: string[];
  morph: string;
  gloss: string;
  strongs: string;
}

/**
 * Serves both providers. Without a lemma, or with an empty one, the screen opens with no data.
 */
function open({ lemma }: { lemma?: string }, navigate: Navigate): void {
  navigate('ORIGINAL LANGUAGES', lemma ? { lemma } : undefined);
}

/**
 * Asks the lexicon's own search first. Only if that finds nothing does it scan all entries for the
 * query as a substring of gloss, definition or transliteration, ignoring case.
 */
async function searchLexicon(query: string): Promise<LexiconResult[]> {
  if (query.length < SHORTEST_QUERY) return [];
  await loadGreekLexicon();
  const found = searchGreekLexicon(query);
  const wanted = query.toLowerCase();
  const entries =
    found.length > 0
      ? found
      : allGreekEntries().filter(({ glossShort, definition, transliteration }) =>
          [glossShort, definition, transliteration].join(' ').toLowerCase().includes(wanted),
        );
  // The cut to twenty comes before any sorting by relevance, so the order in which entries were
  // found decides which ones survive.
  return entries.slice(0, MOST_ENTRIES).map((entry) => ({
    _relevance: relevanceOf(entry, query),
    title: `${entry.lemma} (${entry.transliteration})`,
    snippet: entry.glossShort || entry.definition || '',
    lemma: entry.lemma,
    transliteration: entry.transliteration,
    strongs: entry.strongs,
    pos: entry.pos,
    glossShort: entry.glossShort,
    definition: entry.definition,
    occurrences: entry.occurrences,
    keyVerses: entry.keyVerses,
    semanticDomain: entry.semanticDomain,
  }));
}

/**
 * An exact Strong's number gives 180, Greek letters contained in the lemma 150, and the rest 70.
 * Case is evened out but spaces are not: "g26" matches G26, while " g26 " stays at 70.
 */
function relevanceOf({ strongs, lemma }: GreekLexiconEntry, query: string): number {
  if (isStrongsNumber(query) && strongs === query.toUpperCase()) return 180;
  return hasGreekOrHebrew(query) && lemma.includes(query) ? 150 : 70;
}

export const greekLexiconProvider: SearchProvider<LexiconResult> = {
  id: 'greek',
  name: 'Greek Lexicon',
  icon: 'greek',
  color: '#1565c0',
  priority: 70,
  search: searchLexicon,
  onOpen: open,
};

const REFS_OF_WORD = 5;
const ENTRIES_OF_GLOSS = 10;
const SHORTEST_GLOSS = 3;

/**
 * Totals for one lemma or one Strong's number. The morph and gloss are those of the occurrence
 * that was added first, not a summary of all.
 */
interface CountedWord {
  lemma: string;
  strongs: string;
  morph: string;
  gloss: string;
  count: number;
  refs: string[];
}

/**
 * One single occurrence, kept so that a hit by gloss can show the form as it stands in its verse.
 */
interface GlossedWord {
  ref: string;
  lemma: string;
  text: string;
  gloss: string;
  morph: string;
}

/**
 * The lemma and Strong's maps hold separate counters, so each occurrence is counted once in each
 * map for which it has a key.
 */
interface WordIndex {
  byLemma: Map<string, CountedWord>;
  byStrongs: Map<string, CountedWord>;
  byGloss: Map<string, GlossedWord[]>;
}

/**
 * Holds the promise rather than the finished index, so searches that arrive during the build share
 * it instead of starting another.
 */
let wordIndex: Promise<WordIndex> | undefined;

/** Built at the first search. One that found no text is built again. */
function loadWordIndex(): Promise<WordIndex> {
  wordIndex ??= buildWordIndex().then((index) => {
    // Those already waiting still receive the empty index; clearing the variable only makes the
    // next search build anew.
    if (index.byLemma.size === 0) wordIndex = undefined;
    return index;
  });
  return wordIndex;
}

async function buildWordIndex(): Promise<WordIndex> {
  const index: WordIndex = { byLemma: new Map(), byStrongs: new Map(), byGloss: new Map() };
  // Chapter numbers start at 1: a book of three chapters gives 1, 2 and 3.
  const chapters = listGreekBooks().flatMap(({ name, chapters }) =>
    Array.from({ length: chapters }, (_, at) => ({ name, number: at + 1 })),
  );
  // Chapters load together and are added as they arrive, so the first references kept for a word
  // need not follow the order of the books. A chapter that yields null or undefined is passed
  // over.
  await Promise.all(
    chapters.map(async ({ name, number }) => {
      for (const { v, words } of (await loadGreekChapter(name, number)) ?? [])
        for (const word of words) addWord(index, `${name} ${number}:${v}`, word);
    }),
  );
  return index;
}

/**
 * Files one word under its lemma, its Strong's number and each longer piece of its gloss. An empty
 * lemma or number is left out of its map.
 */
function addWord(index: WordIndex, ref: string, word: InterlinearWord): void {
  const { t: text, l: lemma, s: strongs, m: morph, g: gloss } = word;
  const counted = { lemma, strongs, morph, gloss };
  if (lemma) countWord(index.byLemma, lemma, counted, ref);
  if (strongs) countWord(index.byStrongs, strongs, counted, ref);
  // A gloss such as "of love" is filed under "love" alone, because pieces shorter than three
  // characters are dropped.
  for (const piece of gloss.toLowerCase().split(/[ ,;]+/)) {
    if (piece.length < SHORTEST_GLOSS) continue;
    const entries = index.byGloss.get(piece) ?? [];
    index.byGloss.set(piece, entries);
    // The cap counts occurrences, not lemmas, so one frequent lemma may take several of the ten
    // places.
    if (entries.length < ENTRIES_OF_GLOSS) entries.push({ ref, lemma, text, gloss, morph });
  }
}

function countWord(
  words: Map<string, CountedWord>,
  key: string,
  word: Omit<CountedWord, 'count' | 'refs'>,
  ref: string,
): void {
  // Copies the word on first sight, so the lemma and Strong's counters never share a count or a
  // list of references. Counting goes on after the five references are full.
  const counted = words.get(key) ?? { ...word, count: 0, refs: [] };
  words.set(key, counted);
  counted.count += 1;
  if (counted.refs.length < REFS_OF_WORD) counted.refs.push(ref);
}

/**
 * Takes one of three routes by the form of the query: Greek letters, a Strong's number, or English
 * words from the glosses. The first search waits until the whole text is indexed.
 */
async function searchGreekWords(query: string): Promise<WordResult[]> {
  if (query.length < SHORTEST_QUERY) return [];
  const { byLemma, byStrongs, byGloss } = await loadWordIndex();
  // Matches any part of the lemma, accents included, because the characters are compared as they
  // are.
  if (hasGreekOrHebrew(query))
    return [...byLemma.values()]
      .filter(({ lemma }) => lemma.includes(query))
      .map((word) => ({ _relevance: 120, title: word.lemma, ...describe(word) }));
  if (isStrongsNumber(query)) {
    const strongs = query.toUpperCase();
    const word = byStrongs.get(strongs);
    if (!word) return [];
    return [{ _relevance: 160, title: `${strongs} — ${word.lemma}`, ...describe(word) }];
  }
  // Each query word must equal a whole piece of a gloss. A lemma found through several words
  // appears once, with the occurrence met first.
  const byLemmaFound = new Map<string, GlossedWord>();
  for (const word of query.toLowerCase().split(/\s+/))
    for (const found of word.length >= SHORTEST_GLOSS ? (byGloss.get(word) ?? []) : [])
      if (!byLemmaFound.has(found.lemma)) byLemmaFound.set(found.lemma, found);
  return [...byLemmaFound.values()].map(({ ref, lemma, text, gloss, morph }) => ({
    _relevance: 55,
    title: `${text} (${lemma})`,
    snippet: `${gloss} — ${ref}`,
    lemma,
    refs: [ref],
    morph,
    gloss,
    strongs: '',
  }));
}

/**
 * Adds the snippet to the counted word; its lemma, count and references pass into the result
 * unchanged.
 */
function describe(word: CountedWord) {
  return { snippet: `${word.gloss} — ${word.count}× in NT`, ...word };
}

export const greekWordsProvider: SearchProvider<WordResult> = {
  id: 'greek-nt',
  name: 'Greek NT Words',
  icon: 'greek-nt',
  color: '#00695c',
  priority: 65,
  search: searchGreekWords,
  onOpen: open,
};
