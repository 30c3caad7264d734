import { type EnglishLexFile, type EnglishStemFile, WORD_STUDY_FOLDER } from '@contract/wordStudy';
import { bookCode, books } from '@core/bible/books';
import { verseWords, wordKey } from '@core/bible/words';
import { englishStem } from '@core/search/englishStem';
import { sameSpelling } from '@core/search/wordFamily';
import type { Language } from '@core/text/wordLanguage';
import { builtInBook, preloadBuiltInBook } from '@/data/bibleFiles';
import { isStopWord, toTokens } from '@/shared/words/originals/matchEnglish';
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

/**
 * Every form of a word gives the same answer, and a spelling that the King James Version doesn't have that of
 * the one it has. Null when the data did not load.
 */
export async function lookUpEnglish(word: string): Promise<EnglishAnswer | null> {
  const stem = englishStem(word);
  if (!stem) return { rows: [], lex: {} };
  const [file, lexicon] = await Promise.all([
    loadStudyFile<EnglishStemFile>(`${WORD_STUDY_FOLDER}english/${stem.charAt(0)}.json`),
    loadStudyFile<EnglishLexFile>(ENGLISH_WORDS.path),
  ]);
  if (!file || !lexicon) return null;
  const today = englishStem(sameSpelling(word));
  // A stem may have lost the "e" of "sepulchre". No spelling makes another word of "El".
  const isSame = (other: string) =>
    today.length > 3 && [other, `${other}e`].some((it) => englishStem(sameSpelling(it)) === today);
  const entries = Object.hasOwn(file.stems, stem)
    ? file.stems[stem]
    : Object.entries(file.stems).find(([other]) => isSame(other))?.[1];
  const rows = (entries ?? []).map(([strongs, nt, ot, verses, forms]) => {
    return { strongs, nt, ot, verses, forms };
  });
  return { rows, lex: lexicon.lex };
}

/** A word that the King James Version seldom means by the English one is left out. */
const LEAST_SHARE = 0.03;
/** Of the verses with a phrase: in few of them a word is tied to a neighbour's English. */
const LEAST_SHARE_OF_PHRASE = 0.25;

/** The words of one language that stand behind an English word or phrase, by number, the usual one first. */
export async function findNumbersBehind(text: string, language: Language): Promise<string[]> {
  const words = toTokens(text);
  if (!words.every((word) => /^[a-z]+$/.test(word))) return [];
  if (words.length > 1) return findNumbersBehindPhrase(words, language);
  const rows = await rowsBehind(text, language);
  const uses = rows.map(
    ({ strongs, nt, ot }) => [strongs, language === 'greek' ? nt : ot] as const,
  );
  return usualOf(new Map(uses), LEAST_SHARE * uses.reduce((sum, [, count]) => sum + count, 0));
}

/**
 * Looks at the verses that have the phrase itself. What renders one of its words there is known where
 * the verse has that word only once: H5930 for "burnt offering", and not the offerings beside it.
 */
async function findNumbersBehindPhrase(phrase: string[], language: Language): Promise<string[]> {
  const verses = await versesWithPhrase(phrase, language);
  const words = phrase.filter((word) => !isStopWord(word));
  const found = new Map<string, number>();
  for (const word of words) {
    const stem = englishStem(word);
    const isOnce = (text: string) =>
      verseWords(text).filter((other) => englishStem(wordKey(other)) === stem).length === 1;
    const clear = new Set([...verses].filter(([, text]) => isOnce(text)).map(([verse]) => verse));
    for (const { strongs, verses: used } of await rowsBehind(word, language)) {
      const uses = used.filter((verse) => clear.has(verse)).length;
      if (uses > 0 && uses >= LEAST_SHARE_OF_PHRASE * clear.size)
        found.set(strongs, (found.get(strongs) ?? 0) + uses);
    }
  }
  // Hebrews has the "mercyseat".
  const joined = words.length === phrase.length ? phrase.join('') : '';
  return [...new Set([...usualOf(found, 1), ...(await findNumbersBehind(joined, language))])];
}

async function rowsBehind(word: string, language: Language): Promise<EnglishRow[]> {
  const { rows = [] } = (await lookUpEnglish(word)) ?? {};
  return rows.filter(({ strongs }) => languageOfNumber(strongs) === language);
}

/** The most used first. */
const usualOf = (uses: Map<string, number>, least: number) =>
  [...uses]
    .filter(([, count]) => count > 0 && count >= least)
    .sort(([, a], [, b]) => b - a)
    .map(([strongs]) => strongs);

/** The King James Version's text of each verse, by its number. */
async function versesWithPhrase(phrase: string[], language: Language) {
  const wanted = new RegExp(`\\b${phrase.join('[^a-z]+')}\\b`, 'i');
  const testament = language === 'greek' ? 'NT' : 'OT';
  const found = new Map<number, string>();
  for (const book of books.filter((one) => one.testament === testament)) {
    await preloadBuiltInBook('KJV', bookCode(book));
    for (const [chapter, { verses }] of Object.entries(builtInBook('KJV', bookCode(book)) ?? {}))
      for (const { num, text } of verses)
        if (wanted.test(text)) found.set(book.id * 1_000_000 + Number(chapter) * 1_000 + num, text);
  }
  return found;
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
