import type { GreekEditionBook } from '@contract/editions';
import { findBook } from '@core/bible/books';
import { ownValue } from '@core/ownValue';
import { pointedHebrew } from '@core/text/pointedHebrew';
import { isNewTestament, loadGreekVerse, loadHebrewWords } from '@/scripture/popup/originalVerse';
import { refLabel } from '@/scripture/verseRef';
import { loadDebateGraph } from '@/shared/debates/debateGraph';
import { corpusIndex, type StrongsWord } from '@/shared/search/corpusIndex/corpusIndex';
import { contentLoader } from '@/store/contentLoader';
import type { Verse } from './verseTab';

export interface VerseWords {
  words: StudiedWord[];
  /** The verse stands in the Received Text only. */
  isReceived?: boolean;
}

export interface StudiedWord extends StrongsWord {
  /** In how many debates its meaning was fought over, in this verse or wherever it stands. */
  debateCount: number;
}

const RECEIVED_TEXT = '/data/greekEditions/KJTR/';

const editions = contentLoader<GreekEditionBook>();

/** The words of a verse in its own text, each with what it means there. */
export async function loadVerseWords(verse: Verse): Promise<VerseWords> {
  const [text, graph] = await Promise.all([
    isNewTestament(verse.book) ? greekWords(verse) : hebrewWords(verse),
    loadDebateGraph(),
  ]);
  const debatesOn = (key: string) => ownValue(graph?.debatesByStrongs, key) ?? [];
  const words = text.words.map((word) => {
    const inVerse = debatesOn(`${word.strongs} ${refLabel(verse)}`);
    return { ...word, debateCount: new Set([...debatesOn(word.strongs), ...inVerse]).size };
  });
  return { ...text, words };
}

interface TextWords extends Omit<VerseWords, 'words'> {
  words: StrongsWord[];
}

async function greekWords(verse: Verse): Promise<TextWords> {
  const { words } = (await loadGreekVerse(verse)) ?? {};
  if (!words) return { words: await receivedWords(verse), isReceived: true };
  return { words: words.map(({ s, l, g }) => ({ strongs: s, lemma: l, gloss: g, lang: 'greek' })) };
}

async function receivedWords({ book, chapter, verse }: Verse): Promise<StrongsWord[]> {
  const number = String(findBook(book)?.id).padStart(2, '0');
  const text = await editions.find(`${RECEIVED_TEXT}${number}.json`);
  return (text?.[chapter]?.[verse] ?? []).map(([, gloss = '', lemma = '', strongs]) => {
    return { strongs: strongs ? `G${strongs}` : '', lemma, gloss, lang: 'greek' };
  });
}

/** The text has no lemmas: those of its numbers, or the word as it stands there. */
async function hebrewWords(verse: Verse): Promise<TextWords> {
  const [words, known] = await Promise.all([
    loadHebrewWords(verse),
    corpusIndex.wordsByNumber('hebrew'),
  ]);
  return {
    words: words.map(({ s, t, g }) => {
      const lemma = known.get(s)?.lemma || pointedHebrew(t);
      return { strongs: s, lemma, gloss: g, lang: 'hebrew' };
    }),
  };
}
