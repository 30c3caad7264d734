/*
 * Turns text typed in the word picker into groups of words that may have been meant. suggestWords
 * loads both corpora, then tries a verse, the other testament, English translations, similar
 * spellings and last the separate words of a phrase; the steps after the translations run only
 * while there is no group yet. All steps share one Search, whose collector drops repeats, so their
 * order decides in which group a word lands. A corpus that does not load is left out, and a failed
 * English lookup counts as no result.
 */
import type { MorphCorpusId } from '@contract/morphology';
import { findOptionByNumber, rankWordOptions } from '@core/morphology/words/findWords';
import { readStrongsNumber } from '@core/morphology/words/strongsNumber';
import { type WordOption, wordKeys } from '@core/morphology/words/wordOptions';
import { oncePer } from '@core/oncePer';
import { foldForSearch } from '@core/text/foldForSearch';
import { detectScriptLanguage } from '@core/text/wordLanguage';
import { isStopWord } from '@/shared/words/originals/matchEnglish';
import {
  findInterlinearWords,
  type OriginalWordMatch,
} from '@/shared/words/originals/originalWords';
import { failedTo } from '@/utils/errorReports';
import { yieldToEventLoop } from '@/utils/slices';
import { findNumbersBehind } from '../english/lookUpEnglish';
import { boundedEditDistance, fuzzyTranslitMatches } from './nearWords';
import { readVerseInput, verseWordOptions } from './versePlace';
import { loadWordTables, type WordTables } from './wordTables';

export const CORPUS_NAMES: Record<MorphCorpusId, string> = {
  'greek-nt': 'New Testament (Greek)',
  'hebrew-ot': 'Old Testament (Hebrew)',
};

/** A word that was not typed as it is spelt, with the way in which it was found. */
export interface WordSuggestion extends WordOption {
  lang: MorphCorpusId;
  group: string;
  how: string;
}

export interface SuggestionGroup {
  title: string;
  lang: MorphCorpusId;
  /**
   * Empty only in a group that gives its reason in empty, which addVerse pushes itself.
   */
  items: WordSuggestion[];
  /** Why there are no items. */
  empty?: string;
}

/**
 * Each can be replaced on its own through the last parameter of suggestWords.
 */
export interface Lookups {
  load: (corpus: MorphCorpusId) => Promise<WordTables>;
  english: (text: string) => Promise<Pick<OriginalWordMatch, 'strongs' | 'score' | 'via'>[]>;
}

interface Corpus extends WordTables {
  lang: MorphCorpusId;
}

const findOriginals: Lookups['english'] = (text) => findInterlinearWords(text, { limit: 10 });

/** One search for what was meant. */
interface Search {
  text: string;
  /** That of the picker first. */
  corpora: Corpus[];
  found: ReturnType<typeof createGroups>;
  english: Lookups['english'];
}

/** What someone may mean whose text matches no word of the corpus, or who typed a verse. */
export async function suggestWords(
  typed: string,
  lang: MorphCorpusId,
  { load = loadWordTables, english = findOriginals }: Partial<Lookups> = {},
): Promise<SuggestionGroup[]> {
  const text = typed.trim();
  if (!text) return [];
  const found = createGroups();
  // Has to be asked anew before each step, since the steps add to the same array.
  const hasNothing = () => found.groups.length === 0;
  const search: Search = { text, corpora: await loadCorpora(lang, load), found, english };

  const verse = readVerseInput(text);
  // A verse that yields neither words nor a message goes on to the steps below.
  if (verse && addVerse(search, verse)) return found.groups;

  const isExact = addOtherTestament(search, lang);
  // A Strong's number, or text in a detected script, is neither English nor a transliteration.
  if (!readStrongsNumber(text) && !detectScriptLanguage(text)) {
    // Of a phrase, a word that is translated by any part of it would be found.
    const mayBeEnglish = !isExact && /^\S*[a-z]{3}\S*$/i.test(text);
    // “love” gets here; “in love” does not because of its space, nor “ab”, which lacks three
    // letters in a row.
    if (mayBeEnglish) await addTranslated(search, text, `Words translated “${text}”`);
    // The words behind a phrase of the KJV are suggested with it, and its parts may mean others.
    if (hasNothing() && text.includes(' ') && (await isInKjv(text))) return [];
    if (hasNothing()) await addSpeltAlike(search);
    if (hasNothing() && mayBeEnglish) await addMisspeltEnglish(search);
  }
  // Stands outside the branch above, so that a phrase in Greek or Hebrew script is split too.
  if (hasNothing()) addEachWord(search);
  // The sort is stable: groups of the picker's corpus move to the front, and within each corpus
  // the order of the steps remains.
  return found.groups.sort((a, b) => Number(b.lang === lang) - Number(a.lang === lang));
}

async function loadCorpora(lang: MorphCorpusId, load: Lookups['load']): Promise<Corpus[]> {
  // Promise.all keeps the order of the ids, so the picker's corpus comes first if it loads;
  // addVerse relies on that.
  const loaded = await Promise.all(
    [lang, otherThan(lang)].map(async (id): Promise<Corpus | null> => {
      // Caught for each corpus by itself, or one failure would reject both.
      const tables = await load(id).catch(failedTo('load the words', null));
      return tables && { ...tables, lang: id };
    }),
  );
  return loaded.filter((corpus) => corpus !== null);
}

const otherThan = (lang: MorphCorpusId): MorphCorpusId =>
  lang === 'hebrew-ot' ? 'greek-nt' : 'hebrew-ot';

/** Whether one of its words is spelt just so. */
function addOtherTestament({ text, corpora, found }: Search, lang: MorphCorpusId): boolean {
  const corpus = corpora.find((it) => it.lang === otherThan(lang));
  const number = readStrongsNumber(text);
  const named = corpusNamedBy(text, number?.letter);
  // H430 typed in the Hebrew picker names hebrew-ot, so the Greek corpus is not searched for it.
  if (!corpus || (named && named !== corpus.lang)) return false;
  // For a number, the ranked options count only if their digits are equal. The limit of 8 applies
  // before that filter, so fewer may remain.
  const matches = rankWordOptions(corpus.opts, text, 8).filter(
    (option) => !number || hasNumber(option, number.digits),
  );
  const name = CORPUS_NAMES[corpus.lang];
  found.add(`In the ${name}`, corpus, matches, () => `in the ${name}`);
  // When true, suggestWords does not look the text up as English.
  return matches.some((option) => isSpeltSo(option, foldForSearch(text)));
}

/** By the letter of a Strong's number, or by the script. */
function corpusNamedBy(text: string, letter?: string): MorphCorpusId | null {
  const script = detectScriptLanguage(text);
  // Null leaves both corpora open, as for a transliteration such as “logos”.
  if (!letter && !script) return null;
  return letter === 'H' || script === 'hebrew' ? 'hebrew-ot' : 'greek-nt';
}

async function addTranslated(
  { corpora, found, english }: Search,
  word: string,
  title: string,
): Promise<void> {
  const originals = await english(word).catch(failedTo('find the words behind an English one', []));
  // The 0 keeps an empty list from giving -Infinity. Half of the best score is the limit below: of
  // 8, 4 and 3, the 3 is dropped unless it has a via.
  const best = Math.max(0, ...originals.map(({ score }) => score));
  // A word found through cross references has no score.
  const good = originals.filter(({ score, via }) => via || score >= best / 2);
  for (const corpus of corpora) {
    const letter = corpus.lang === 'hebrew-ot' ? 'H' : 'G';
    const ofCorpus = good.filter(({ strongs }) => strongs.startsWith(letter));
    // A number without an option in this corpus drops out. If two numbers lead to one option,
    // found.add offers it once.
    const options = ofCorpus.flatMap(
      ({ strongs }) => findOptionByNumber(corpus.opts, strongs) ?? [],
    );
    found.add(title, corpus, options, () => `translated “${word}”`);
  }
}

async function addSpeltAlike({ text, corpora, found }: Search): Promise<void> {
  for (const corpus of corpora) {
    // The matching is synchronous, so other work gets a turn before each corpus.
    await yieldToEventLoop();
    found.add('Did you mean', corpus, fuzzyTranslitMatches(corpus.opts, text), spellingOf);
  }
}

async function addMisspeltEnglish(search: Search): Promise<void> {
  const { text, corpora } = search;
  // With two edits allowed, a shorter word would be near to many unrelated ones. Lower case is
  // needed because glossWordsOf collects only runs of a–z.
  const word = /^[a-z]{5,}$/i.test(text) && (await nearestGlossWord(corpora, text.toLowerCase()));
  if (word) await addTranslated(search, word, `Words translated “${word}” (for “${text}”)`);
}

function addEachWord({ text, corpora, found }: Search): void {
  const words = text.split(/\s+/).filter((word) => word.length > 1 && !isStopWord(word));
  // Counted after one-letter words and stop words are gone; with fewer than two left there is
  // nothing to split.
  if (words.length < 2) return;
  for (const corpus of corpora)
    found.add(
      'Each word on its own (Search finds one word at a time; add a second word in Advanced)',
      corpus,
      words.flatMap((word) => {
        // A near spelling is tried only for a word that the ranking does not find.
        const [best] = rankWordOptions(corpus.opts, word, 1);
        return best ?? fuzzyTranslitMatches(corpus.opts, word, 1);
      }),
      () => 'one of the words you typed',
    );
}

async function isInKjv(phrase: string): Promise<boolean> {
  // Both lookups start before either is awaited; a number from one language is enough.
  const behind = [findNumbersBehind(phrase, 'greek'), findNumbersBehind(phrase, 'hebrew')];
  return (await Promise.all(behind)).flat().length > 0;
}

/** Offers each word once, and keeps no empty groups. */
export function createGroups() {
  const groups: SuggestionGroup[] = [];
  const offered = new Set<string>();

  function add(
    title: string,
    { lang }: { lang: MorphCorpusId },
    options: readonly WordOption[],
    how: (option: WordOption) => string,
  ): void {
    const items = options.flatMap((option): WordSuggestion[] => {
      // The corpus is part of the key, so an equal value in the other testament is still offered.
      const key = `${lang} ${option.value}`;
      if (offered.has(key)) return [];
      // Marked while the list is being read, so a repeat within the same call is dropped as well.
      offered.add(key);
      return [{ ...option, lang, group: title, how: how(option) }];
    });
    if (items.length > 0) groups.push({ title, lang, items });
  }
  return { groups, add };
}

/** The first corpus that has the book decides. */
function addVerse(
  { corpora, found }: Search,
  verse: NonNullable<ReturnType<typeof readVerseInput>>,
): boolean {
  for (const corpus of corpora) {
    const place = verseWordOptions(corpus.table, corpus.opts, verse);
    if (!place) continue;
    const { label, words, message } = place;
    const title = `Words of ${label}`;
    // A message has no items, and add would drop such a group, so it is pushed directly.
    if (message) found.groups.push({ title, lang: corpus.lang, items: [], empty: message });
    else found.add(title, corpus, words, () => `in ${label}`);
    // Returns within the loop: once a corpus has the book, the other is not asked, even if the
    // verse gave no words.
    return found.groups.length > 0;
  }
  return false;
}

/**
 * Compares digits alone, so G25 and H25 are equal here; corpusNamedBy has to rule out the wrong
 * corpus first.
 */
const hasNumber = (option: WordOption, digits: string) =>
  !!wordKeys(option)?.nums.some((number) => number.digits === digits);

/**
 * The text must already have gone through foldForSearch. An option without keys does not match.
 */
function isSpeltSo(option: WordOption, folded: string): boolean {
  const keys = wordKeys(option);
  return keys?.word === folded || !!keys?.translit.includes(folded);
}

const spellingOf = (option: WordOption) => `spelt ${wordKeys(option)?.translit[0] ?? option.lemma}`;

/**
 * The greatest number of edits that still counts as near: “rightousness” is one away from
 * “righteousness”.
 */
const FARTHEST = 2;

/** The words of all glosses, with the uses of what they translate. */
const glossWordsOf = oncePer((options: readonly WordOption[]) => {
  const uses = new Map<string, number>();
  for (const option of options) {
    const { gloss = '', corpusGloss = '' } = wordKeys(option) ?? {};
    // Runs of fewer than four letters are passed over. A word in the glosses of two options used
    // 30 and 12 times gets 42.
    for (const word of (gloss + corpusGloss).match(/[a-z]{4,}/g) ?? [])
      uses.set(word, (uses.get(word) ?? 0) + option.count);
  }
  return uses;
});

/** The word of a gloss that is most like a misspelt English one; among equals the most used. */
async function nearestGlossWord(corpora: Corpus[], typed: string): Promise<string | undefined> {
  const near: { word: string; count: number; distance: number }[] = [];
  for (const { opts } of corpora) {
    await yieldToEventLoop();
    for (const [word, count] of glossWordsOf(opts)) {
      const distance = boundedEditDistance(typed, word, FARTHEST);
      if (distance <= FARTHEST) near.push({ word, count, distance });
    }
  }
  // Distance comes before use: a word one edit away with 5 uses beats one two edits away with 900.
  // Without a near word the result is undefined, and addMisspeltEnglish adds nothing.
  const [nearest] = near.sort((a, b) => a.distance - b.distance || b.count - a.count);
  return nearest?.word;
}
