/**
 * Which Greek and Hebrew words stand behind an English text. The table of all words is built once,
 * from the corpora and the lexicons; where those cannot be had, nothing is found.
 */
import { transliterateGreek } from '@core/morphology/transliterateGreek';
import { soundKey } from '@core/morphology/words/transliterations';
import { nearestWord } from '@core/search/nearestWord';
import { editDistance } from '@core/text/fuzzy/fuzzyRanker';
import type { Language } from '@core/text/wordLanguage';
import { loadMorphCorpus } from '@/shared/corpus/loadMorphCorpus';
import { loadWordNames } from '@/shared/lexicon/wordNames';
import { loadTSK } from '@/shared/search/meaning/crossReferences';
import { contentRevision } from '@/store/contentStatus';
import { logFailure } from '@/utils/errorReports';
import { loadOnce } from '@/utils/loadOnce';
import { runGeneratorSliced } from '@/utils/slices';
import { wordLinksFile } from '../wordLinksFile';
import { findNumbersBySound } from '../wordSounds';
import { findWords } from './findWords';
import { queryTokens, toTokens } from './matchEnglish';
import { nameOf, type OriginalWordMatch, versesOf } from './matches';
import { buildWordTable, type OriginalWord, type WordTable } from './wordTable';

export type { OriginalWordMatch, RelatedWord } from './matches';

export interface OriginalWordDetail {
  lemma: string;
  gloss: string;
  lang: Language;
  occurrences: number;
  /** In canonical order and English numbers. */
  verses: string[];
  domains: WordDomain[];
}

export interface WordDomain {
  code: string;
  label: string;
  lang: Language;
}

const LIMIT = 12;

/** Null when it cannot be built; the next call tries again. */
function wordTable(): Promise<WordTable | null> {
  return loadAndBuild().catch((error) => {
    logFailure('find the words behind an English text', error);
    return null;
  });
}

const loadAndBuild = loadOnce(buildTable, {
  // Built before a lexicon was there, it would lack that for good.
  keyOf: contentRevision,
  keep: 1,
});

async function buildTable(): Promise<WordTable> {
  const [greekCorpus, hebrewCorpus, greek, hebrew, links] = await Promise.all([
    loadMorphCorpus('greek-nt'),
    loadMorphCorpus('hebrew-ot'),
    loadWordNames('greek'),
    loadWordNames('hebrew'),
    wordLinksFile.find(),
  ]);
  const corpora = [greekCorpus, hebrewCorpus];
  return runGeneratorSliced(buildWordTable({ corpora, greek, hebrew, links }));
}

/** Whether words can be found here at all. */
export async function originalWordsReady(): Promise<boolean> {
  return (await wordTable()) !== null;
}

/** The best first. */
export async function findInterlinearWords(
  text: string,
  { limit }: { limit?: number } = {},
): Promise<OriginalWordMatch[]> {
  const table = queryTokens(text).length > 0 && (await wordTable());
  return table ? findWords(table, text, limit || LIMIT, loadTSK) : [];
}

/** Enough for "goel", which is a form of two words. */
const MOST_SOUNDED = 4;
/** "Hesed" and "Berith" are names too, of which nobody thinks. */
const SELDOM = 2;

/**
 * As `findInterlinearWords`, also for a Greek or Hebrew word in Latin letters ("agape", "shalom") and
 * for a misspelt name ("Melchizedec").
 */
export async function findWordsMeant(
  text: string,
  options: { limit?: number } = {},
): Promise<OriginalWordMatch[]> {
  const matches = await findInterlinearWords(text, options);
  const [token, ...others] = toTokens(text);
  const table = token && others.length === 0 ? await wordTable() : null;
  if (!token || !table) return matches;

  const behind = (table.byToken.get(token) ?? []).flatMap((place) => table.words[place] ?? []);
  const rendered = behind.filter(({ isName }) => !isName);
  const isName = behind.some(isKnownName);
  // An English Bible has the one or other Hebrew word within a name, such as "El Olam".
  if (isName || rendered.length > 1) return matches;
  const sounded = await findBySound(table, token);
  if (sounded.length === 0) {
    const name = behind.length === 0 && nearestName(table, token);
    return name ? findInterlinearWords(name, options) : matches;
  }
  // "Charis" was only taken for "chariot", and "Sheol" stands within "rivers of Sheol".
  const isRendering = rendered.some(({ renderings }) =>
    renderings.some(({ lines }) => lines.includes(`\n${token}\n`)),
  );
  const known = isRendering ? matches : [];
  const isNew = ({ strongs }: OriginalWordMatch) => !known.some((one) => one.strongs === strongs);
  return [...known, ...sounded.filter(isNew)];
}

const isKnownName = ({ isName, uses }: OriginalWord) => isName && uses.length > SELDOM;

/** The name that is one letter away: "Shekinah" is no slip for "Shecaniah". */
function nearestName({ words }: WordTable, typed: string): string | null {
  const counts = new Map<string, number>();
  for (const { renderings, uses } of words.filter(isKnownName))
    for (const name of renderings.flatMap(({ lines }) => lines.split('\n')))
      counts.set(name, (counts.get(name) ?? 0) + uses.length);
  const nearest = nearestWord(typed, counts.keys(), (name) => counts.get(name) ?? 0);
  return nearest && editDistance(typed, nearest.word, 1) <= 1 ? nearest.word : null;
}

async function findBySound(table: WordTable, token: string): Promise<OriginalWordMatch[]> {
  const [greek, hebrew, lexicon] = await Promise.all([
    findNumbersBySound(token, 'greek'),
    findNumbersBySound(token, 'hebrew'),
    loadWordNames('hebrew'),
  ]);
  // The dictionary's form may stand in no verse: "metanoia".
  const key = soundKey(token);
  const named = table.words.filter(
    ({ lang, lemma }) => lang === 'greek' && soundKey(transliterateGreek(lemma)) === key,
  );
  const ofForms = [...greek, ...hebrew].flatMap((number) => table.byNumber.get(number) ?? []);
  // "Sheol" is a name that English Bibles translate.
  const translated = ofForms.filter(
    (word) =>
      isKnownName(word) &&
      /^[a-z]/.test(word.gloss) &&
      soundKey(lexicon?.[word.strongs]?.transliteration ?? '') === key,
  );
  const found = translated.length > 0 ? translated : [...named, ...ofForms];
  return [...new Set(found)]
    .filter((word) => !word.isName || translated.includes(word))
    .slice(0, MOST_SOUNDED)
    .map((word) => ({ ...nameOf(word), lang: word.lang, score: 0, related: [] }));
}

/** By Strong's number, without those that neither Testament has. */
export async function originalWordDetails(
  numbers: readonly string[],
): Promise<Map<string, OriginalWordDetail>> {
  const table = await wordTable();
  const details = new Map<string, OriginalWordDetail>();
  for (const strongs of numbers) {
    const word = table?.byNumber.get(strongs);
    if (!word) continue;
    const { lemma, gloss, lang, uses, corpus } = word;
    const domains = word.domains.flatMap((code) => {
      const [, label] = corpus.dom?.domains.find(([id]) => id === code) ?? [];
      return label ? { code, label, lang } : [];
    });
    const verses = versesOf(word);
    details.set(strongs, { lemma, gloss, lang, occurrences: uses.length, verses, domains });
  }
  return details;
}
