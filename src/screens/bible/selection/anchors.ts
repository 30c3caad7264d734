import { verseWords, type WordAnchor } from '@core/bible/words';
import type { VerseText } from '@/scripture/bibleService';
import type { ReaderSelection } from './readSelection';

type Selected = Pick<ReaderSelection, 'verses' | 'words'>;

/** A mark lies within one verse: of several, it takes the whole first. */
export function markAnchor(
  { verses: [verseNum = 0], words }: Selected,
  chapter: readonly VerseText[],
): WordAnchor {
  const whole = { verseNum, startWord: 0, endWord: wordCount(chapter, verseNum) - 1 };
  const [selected = whole, next] = words;
  return next ? whole : { ...selected, endWord: Math.min(selected.endWord, whole.endWord) };
}

/**
 * The word that a new arrow points at until its head is dragged: the next one. There must be such
 * a word, or the arrow could be neither seen nor deleted.
 */
export function firstArrowHead(tail: WordAnchor, chapter: readonly VerseText[]): WordAnchor {
  const { verseNum, startWord, endWord } = tail;
  if (endWord + 1 < wordCount(chapter, verseNum)) return oneWord(verseNum, endWord + 1);
  const next = chapter.find(({ num }) => num > verseNum && wordCount(chapter, num) > 0);
  return next ? oneWord(next.num, 0) : oneWord(verseNum, Math.max(0, startWord - 1));
}

export function oneWord(verseNum: number, index: number): WordAnchor {
  return { verseNum, startWord: index, endWord: index };
}

function wordCount(chapter: readonly VerseText[], verse: number): number {
  return verseWords(chapter.find(({ num }) => num === verse)?.text ?? '').length;
}
