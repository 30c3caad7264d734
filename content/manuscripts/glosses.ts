import type { InterlinearWord } from '@contract/interlinear';
import { allVerses, type Bible, type VerseRef, verseAt } from '../formats/bible';
import { plainForm } from './spelling';

type FindGloss = (word: string) => string | undefined;

/** Finds what a word means in its verse, or else in the first verse that has it: "loved|ἀγαπάω". */
export function createFindGloss(texts: Bible<InterlinearWord[]>[]): (ref: VerseRef) => FindGloss {
  const everywhere = firstGlosses(texts.flatMap((text) => allVerses(text).flat()));
  return (ref) => {
    const inVerse = firstGlosses(texts.flatMap((text) => verseAt(text, ref) ?? []));
    return (word) => inVerse.get(plainForm(word)) ?? everywhere.get(plainForm(word));
  };
}

function firstGlosses(words: InterlinearWord[]): Map<string, string> {
  const glosses = new Map<string, string>();
  for (const { t, g, l } of words) {
    const form = plainForm(t);
    if (g && !glosses.has(form)) glosses.set(form, `${g}|${l}`);
  }
  return glosses;
}
