/*
 * Counts the words of the Greek texts into an index that leads from a number to its verses, gloss
 * and forms, and from a lemma or written form to its numbers. One pass over the words fills
 * several tallies, and the helpers below turn these into plain records. The Hebrew index uses the
 * same helpers, so a change to them alters both.
 */
import type { BaseGreekEntry, LemmaRow } from '@contract/lexicons';
import type { StrongsIndex, VerseKey } from '@contract/searchIndexes';
import { dictionaryForm, withoutPunctuation } from '@core/morphology/greekForms';
import { foldForSearch } from '@core/text/foldForSearch';
import { strongsKey } from '@core/text/wordLanguage';
import { Tally } from '../originals/tally';
import type { Folder } from '../step';
import { greekWords } from './wordsByVerse';

export function greekIndex(originals: Folder, editions: Folder, lexicon: Folder): StrongsIndex {
  const glosses = readGlosses(lexicon);
  const verses = new Map<string, Set<VerseKey>>();
  const forms = new Tally();
  const lemmas = new Tally();
  const numbers = new Tally();
  for (const [key, words] of greekWords(originals, editions))
    for (const { t, g, l, s } of words) {
      // A set, so a verse is listed once even if the word stands in it twice.
      verses.set(s, (verses.get(s) ?? new Set()).add(key));
      forms.add(s, dictionaryForm(t, l));
      lemmas.add(l, s);
      numbers.add(foldForSearch(l), s);
      // Each word counts under its folded lemma and its folded form, so a search finds it by
      // either.
      numbers.add(foldForSearch(withoutPunctuation(t)), s);
      // The lexicon's gloss wins; the word's own fills in only where that is absent or empty.
      glosses[s] ||= g;
    }
  return {
    meta: {
      totalStrongs: verses.size,
      totalOccurrences: forms.keys().reduce((sum, strongs) => sum + forms.total(strongs), 0),
    },
    lemmas: numbersOf(lemmas),
    verses: Object.fromEntries([...verses].map(([strongs, keys]) => [strongs, [...keys]])),
    glosses,
    forms: formCounts(forms),
    surfaceForms: numbersByForm(numbers),
  };
}

/** The numbers that each form can be, the usual one first. */
export function numbersByForm(numbers: Tally): Record<string, string[]> {
  return Object.fromEntries(
    numbers.keys().map((form) => [form, numbers.ranked(form).map(([strongs]) => strongs)]),
  );
}

/** The usual number of each lemma, the most frequent lemma first. */
export function numbersOf(lemmas: Tally): Record<string, string> {
  // wordsOf in the build relies on this order to pick the usual lemma of a number.
  const frequent = lemmas.keys().sort((a, b) => lemmas.total(b) - lemmas.total(a));
  return Object.fromEntries(frequent.map((lemma) => [lemma, lemmas.usual(lemma) ?? '']));
}

/**
 * Gives how many different forms a number has, not how many words.
 */
export function formCounts(forms: Tally): Record<string, number> {
  return Object.fromEntries(forms.keys().map((strongs) => [strongs, forms.ranked(strongs).length]));
}

/** The lexicon's words by their numbers, the most frequent where several have one. */
export function greekHeadwords(lexicon: Folder): Map<string, string> {
  const rows: LemmaRow[] = JSON.parse(lexicon.text('/data/greeklex/lemmas.json'));
  // The last row set for a number stays in the map, so reversing the rows lets the first one win.
  return new Map(rows.reverse().map(([lemma, strongs]) => [strongsKey(strongs), lemma]));
}

function readGlosses(lexicon: Folder): Record<string, string> {
  const rows: LemmaRow[] = JSON.parse(lexicon.text('/data/greeklex/lemmas.json'));
  const base: BaseGreekEntry[] = JSON.parse(lexicon.text('/data/greeklex/base.json'));
  const glosses: Record<string, string> = {};
  // Without its leading zeros "G0026" is "G26". The first row with a gloss for a number is kept,
  // and the base entries only add numbers still without one.
  for (const [, strongs, , , gloss] of rows) glosses[strongs.replace(/^G0+/, 'G')] ??= gloss;
  for (const { strongs, gloss } of base) glosses[strongs] ??= gloss;
  return glosses;
}
