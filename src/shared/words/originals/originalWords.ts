/**
 * Which Greek and Hebrew words stand behind an English text. The table of all words is built once,
 * from the corpora and the lexicons; where those cannot be had, nothing is found.
 */
import { transliterateGreek } from '@core/morphology/transliterateGreek';
import { soundKey } from '@core/morphology/words/transliterations';
import type { Language } from '@core/text/wordLanguage';
import { loadMorphCorpus } from '@/shared/corpus/loadMorphCorpus';
import { loadWordNames } from '@/shared/lexicon/wordNames';
import { loadTSK } from '@/shared/search/meaning/crossReferences';
import { logFailure } from '@/utils/errorReports';
import { loadOnce } from '@/utils/loadOnce';
import { runGeneratorSliced } from '@/utils/slices';
import { wordLinksFile } from '../wordLinksFile';
import { findNumbersBySound } from '../wordSounds';
import { findWords } from './findWords';
import { queryTokens, toTokens } from './matchEnglish';
import { nameOf, type OriginalWordMatch, versesOf } from './matches';
import { buildWordTable, type WordTable } from './wordTable';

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

const loadAndBuild = loadOnce(async (): Promise<WordTable> => {
  const [greekCorpus, hebrewCorpus, greek, hebrew, links] = await Promise.all([
    loadMorphCorpus('greek-nt'),
    loadMorphCorpus('hebrew-ot'),
    loadWordNames('greek'),
    loadWordNames('hebrew'),
    wordLinksFile.find(),
  ]);
  const corpora = [greekCorpus, hebrewCorpus];
  return runGeneratorSliced(buildWordTable({ corpora, greek, hebrew, links }));
});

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

/** As `findInterlinearWords`, also for a Greek or Hebrew word in Latin letters: "agape", "shalom". */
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
  const isName = behind.some((word) => word.isName && word.uses.length > SELDOM);
  // An English Bible has the one or other Hebrew word within a name, such as "El Olam".
  if (isName || rendered.length > 1) return matches;
  const sounded = await findBySound(table, token);
  if (sounded.length === 0) return matches;
  // Without an English word, "charis" was only taken for "chariot".
  const known = rendered.length > 0 ? matches : [];
  const isNew = ({ strongs }: OriginalWordMatch) => !known.some((one) => one.strongs === strongs);
  return [...known, ...sounded.filter(isNew)];
}

async function findBySound(table: WordTable, token: string): Promise<OriginalWordMatch[]> {
  const [greek, hebrew] = await Promise.all([
    findNumbersBySound(token, 'greek'),
    findNumbersBySound(token, 'hebrew'),
  ]);
  // The dictionary's form may stand in no verse: "metanoia".
  const key = soundKey(token);
  const named = table.words.filter(
    ({ lang, lemma }) => lang === 'greek' && soundKey(transliterateGreek(lemma)) === key,
  );
  const ofForms = [...greek, ...hebrew].flatMap((number) => table.byNumber.get(number) ?? []);
  return [...new Set([...named, ...ofForms])]
    .filter(({ isName }) => !isName)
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
