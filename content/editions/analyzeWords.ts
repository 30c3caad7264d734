import type { InterlinearWord } from '@contract/interlinear';
import { dictionaryForm } from '@core/morphology/greekForms';
import { editDistance } from '@core/text/fuzzy/fuzzyRanker';
import { allVerses, type Bible, type VerseRef, verseAt } from '../formats/bible';
import { pairWords, spellingKey } from '../originals/greek/pairing';
import { Tally } from '../originals/tally';

type AnalyzeVerse = (words: string[], ref: VerseRef) => InterlinearWord[];

/**
 * Gives the words of another edition's verse what the models have for the same word in the same
 * verse, the first model first, and else what its form usually is.
 */
export function createAnalyzeVerse(models: Bible<InterlinearWord[]>[]): AnalyzeVerse {
  const byForm = new Map<string, InterlinearWord>();
  const keysOf = (text: string) => [dictionaryForm(text, ''), spellingKey(text)];
  for (const model of models) {
    for (const word of usualWords(allVerses(model).flat())) {
      for (const key of keysOf(word.t)) if (!byForm.has(key)) byForm.set(key, word);
    }
  }
  return (texts, ref) => {
    const keys = texts.map(spellingKey);
    const verses = models.map((model) => verseAt(model, ref) ?? []);
    const pairs = verses.map((words) => {
      const theirs = words.map(({ t }) => spellingKey(t));
      return pairWords(keys, theirs).map((pair) => words[pair ?? -1]);
    });
    return texts.map((t, index) => {
      const known =
        pairs.flatMap((words) => words[index] ?? [])[0] ??
        keysOf(t).flatMap((key) => byForm.get(key) ?? [])[0] ??
        verses.flat().find((word) => isSpelledAlike(spellingKey(word.t), keys[index] ?? ''));
      const { l = '', s = '', m = '', g = '' } = known ?? {};
      return { t, l, s, m, g };
    });
  };
}

/** With a letter more, less or another, for forms that no model has: Ἰωάνης is Ἰωάννης, and not Ἰάκωβος. */
const isSpelledAlike = (a: string, b: string) => editDistance(a, b, 1) <= 1;

/** One word for each form, with its commonest analysis and gloss; the commonest forms first. */
export function usualWords(words: InterlinearWord[]): InterlinearWord[] {
  const [counts, glosses] = [new Tally(), new Tally()];
  const examples = new Map<string, InterlinearWord>();
  for (const word of words) {
    const analysis = `${word.l} ${word.m}`;
    const form = dictionaryForm(word.t, '');
    counts.add(form, analysis);
    const key = `${form} ${analysis}`;
    if (!examples.has(key)) examples.set(key, word);
    if (word.g) glosses.add(key, word.g);
  }
  return counts
    .keys()
    .sort((a, b) => counts.total(b) - counts.total(a))
    .flatMap((form) => {
      const key = `${form} ${counts.usual(form)}`;
      const word = examples.get(key);
      return word ? { ...word, g: glosses.usual(key) ?? '' } : [];
    });
}
