import { type EnglishLexFile, type EnglishStemFile, WORD_STUDY_FOLDER } from '@contract/wordStudy';
import { englishStem } from '@core/search/englishStem';
import type { Language } from '@core/text/wordLanguage';
import { queryTokens } from '@/shared/words/originals/matchEnglish';
import type { Content } from '@/store/contentStatus';
import { loadStudyFile } from '../loadStudyFile';

export const ENGLISH_WORDS: Content = {
  path: `${WORD_STUDY_FOLDER}english-lex.json`,
  name: 'The list of English words',
};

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
    loadStudyFile<EnglishLexFile>(ENGLISH_WORDS.path),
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

/**
 * The words of one language that stand behind an English one, by number, the usual one first. For a
 * phrase only the verses count that have all its words, and a word that renders more of them comes
 * first: H5930 for "burnt offering".
 */
export async function findNumbersBehind(text: string, language: Language): Promise<string[]> {
  const words = text.includes(' ') ? queryTokens(text) : [text];
  if (words.length === 0 || !words.every((word) => /^[a-z]{2,}$/i.test(word))) return [];
  const answers = await Promise.all(words.map(lookUpEnglish));
  const rowsOfWords = answers.map(
    (answer) => answer?.rows.filter(({ strongs }) => languageOfNumber(strongs) === language) ?? [],
  );
  const versesOfWords = rowsOfWords.map((rows) => new Set(rows.flatMap(({ verses }) => verses)));
  const isInAll = (verse: number) => versesOfWords.every((verses) => verses.has(verse));

  const found = new Map<string, { words: number; uses: number }>();
  for (const { strongs, nt, ot, verses } of rowsOfWords.flat()) {
    const whole = language === 'greek' ? nt : ot;
    const uses = words.length === 1 ? whole : verses.filter(isInAll).length;
    const { words: others, uses: more } = found.get(strongs) ?? { words: 0, uses: 0 };
    if (uses > 0) found.set(strongs, { words: others + 1, uses: more + uses });
  }
  const all = [...found.values()].reduce((sum, { uses }) => sum + uses, 0);
  return [...found]
    .filter(([, { uses }]) => uses >= LEAST_SHARE * all)
    .sort(([, a], [, b]) => b.words - a.words || b.uses - a.uses)
    .map(([strongs]) => strongs);
}

/** Whether the text has an English word. A name is none: "Ahab" is also how "he loved" sounds. */
export async function hasEnglishWord(text: string): Promise<boolean> {
  const answers = await Promise.all(text.split(/\s+/).map(lookUpEnglish));
  return answers.some((answer) =>
    answer?.rows.some(({ strongs }) => !/^\p{Lu}/u.test(answer.lex[strongs]?.g ?? '')),
  );
}

const languageOfNumber = (strongs: string): Language =>
  strongs.startsWith('H') ? 'hebrew' : 'greek';
