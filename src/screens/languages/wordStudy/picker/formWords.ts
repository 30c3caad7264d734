import type { MorphFormsTable } from '@contract/morphology';
import { addToGroup } from '@core/groupBy';
import { dictionaryForm } from '@core/morphology/greekForms';
import type { WordOption } from '@core/morphology/words/wordOptions';
import { oncePer } from '@core/oncePer';
import { foldForSearch } from '@core/text/foldForSearch';
import { pointedHebrew } from '@core/text/pointedHebrew';
import { optionOfWord } from './versePlace';
import type { WordTables } from './wordTables';

/** Indexes of the printed forms, by their letters alone. */
const formsByLetters = oncePer(({ forms }: MorphFormsTable) => {
  const byLetters = new Map<string, number[]>();
  for (const [index, form] of forms.entries()) addToGroup(byLetters, foldForSearch(form), index);
  return byLetters;
});

const accented = (form: string) => dictionaryForm(pointedHebrew(form), '');

/**
 * The words that have the text as a form, the usual one first: "λόγον" is one of λόγος. Where it is
 * written so with its accents or vowels, forms that only have its letters don't count.
 */
export function findWordsOfForm(
  text: string,
  { table, opts }: WordTables,
  printed: MorphFormsTable,
): WordOption[] {
  const alike = formsByLetters(printed).get(foldForSearch(text)) ?? [];
  const same = alike.filter((index) => accented(printed.forms[index] ?? '') === accented(text));
  const meant = new Set(same.length > 0 ? same : alike);
  if (meant.size === 0) return [];

  const uses = new Map<number, { word: number; count: number }>();
  const keyOf = table.hebrew ? table.strongOf : table.lemmaOf;
  for (const [word, form] of printed.w.entries()) {
    if (!meant.has(form) || table.isKetiv[word]) continue;
    const key = keyOf[word] ?? -1;
    const use = uses.get(key) ?? { word, count: 0 };
    use.count += 1;
    uses.set(key, use);
  }
  const usual = [...uses.values()].sort((a, b) => b.count - a.count);
  return [...new Set(usual.flatMap(({ word }) => optionOfWord(table, opts, word) ?? []))];
}
