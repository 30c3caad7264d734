import type { InterlinearWord } from '@contract/interlinear';
import { allVerses, type Bible, type VerseRef, verseAt } from '../formats/bible';
import { plainForm } from './spelling';

/** Finds what a word means in its verse, or else in the first verse that has it: "loved|ἀγαπάω". */
export function createFindGloss(texts: Bible<InterlinearWord[]>[]) {
  const glossesOf = (words: InterlinearWord[]) =>
    words.filter(({ g }) => g).map(({ t, l, g }) => [plainForm(t), `${g}|${l}`] as const);
  const everywhere = new Map(texts.flatMap((text) => glossesOf(allVerses(text).flat())).reverse());
  return (ref: VerseRef) => {
    const here = new Map(texts.flatMap((text) => glossesOf(verseAt(text, ref) ?? [])).reverse());
    return (word: string) => here.get(plainForm(word)) ?? everywhere.get(plainForm(word));
  };
}
