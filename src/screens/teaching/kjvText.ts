import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { verseToLearn } from '@core/bible/verseMarkup';
import { passagesMeet, passagesOf } from '@core/search/passages';
import { findChapter } from '@/scripture/bibleService';
import { verseExists } from '@/scripture/verseCounts';

/** The words to learn of "John 3:16" or "John 11:25-26", on one line; empty where there are none. */
export function kjvText(reference: string): string {
  const [ref] = findScriptureRefs(reference, { verseExists });
  if (!ref?.verse) return '';
  const verses = passagesOf(ref).flatMap((passage) => {
    const all = findChapter(ref.book, passage.chapter)?.verses ?? [];
    return all.filter(({ num: verse }) =>
      passagesMeet(passage, { ...passage, verse, rangeEnd: verse }),
    );
  });
  return verses.map(({ text }) => verseToLearn(ref.book, text)).join(' ');
}

/** The words are read when they are first asked for, so that a list of verses opens no book. */
export function kjvVerse(ref: string, textOf = kjvText): { ref: string; text: string } {
  return {
    ref,
    get text() {
      return textOf(ref);
    },
  };
}
