import { type EnglishLexFile, type EnglishStemFile, WORD_STUDY_FOLDER } from '@contract/wordStudy';
import { englishStem } from '@core/search/englishStem';
import type { Language } from '@core/text/wordLanguage';
import { loadStudyFile } from '../loadStudyFile';

/** A Greek or Hebrew word that the King James Version renders by an English one. */
export interface EnglishRow {
  strongs: string;
  /** Its uses under the English word in each Testament. */
  nt: number;
  ot: number;
  /** In English numbers: book × 1,000,000 + chapter × 1,000 + verse. */
  verses: number[];
  /** The English words, the usual one first. */
  forms: string[];
}

export interface EnglishAnswer {
  rows: EnglishRow[];
  lex: EnglishLexFile['lex'];
}

/** Every form of a word gives the same answer. Null when the data did not load. */
export async function lookUpEnglish(word: string): Promise<EnglishAnswer | null> {
  const stem = englishStem(word);
  if (!stem) return { rows: [], lex: {} };
  const [file, lexicon] = await Promise.all([
    loadStudyFile<EnglishStemFile>(`${WORD_STUDY_FOLDER}english/${stem.charAt(0)}.json`),
    loadStudyFile<EnglishLexFile>(`${WORD_STUDY_FOLDER}english-lex.json`),
  ]);
  if (!file || !lexicon) return null;
  const entries = Object.hasOwn(file.stems, stem) ? file.stems[stem] : undefined;
  const rows = (entries ?? []).map(([strongs, nt, ot, verses, forms]) => {
    return { strongs, nt, ot, verses, forms };
  });
  return { rows, lex: lexicon.lex };
}

/** A word that the King James Version seldom means by the English one is left out. */
const LEAST_SHARE = 0.03;

/** The words of one language that stand behind an English one, by number, the usual one first. */
export async function findNumbersBehind(word: string, language: Language): Promise<string[]> {
  const { rows = [] } = (/^[a-z]{2,}$/i.test(word) && (await lookUpEnglish(word))) || {};
  const found = rows
    .map(({ strongs, nt, ot }) => ({ strongs, uses: language === 'greek' ? nt : ot }))
    .filter(({ strongs, uses }) => uses > 0 && languageOfNumber(strongs) === language)
    .sort((a, b) => b.uses - a.uses);
  const all = found.reduce((sum, { uses }) => sum + uses, 0);
  return found.filter(({ uses }) => uses >= LEAST_SHARE * all).map(({ strongs }) => strongs);
}

const languageOfNumber = (strongs: string): Language =>
  strongs.startsWith('H') ? 'hebrew' : 'greek';
