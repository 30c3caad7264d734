/*
 * Gathers the corpus tables and the chosen row into the one context object that the sections read.
 * The forms load separately, so the context exists before them and is made anew when they arrive:
 * `F` is undefined while they load and null when they are missing.
 */
import type { MorphFormsTable } from '@contract/morphology';
import { indexOfName } from '@core/morphology/corpus/names';
import { useOf as countUses } from '@core/morphology/statistics/occurrences';
import type { WordOption } from '@core/morphology/words/wordOptions';
import { useMemo } from 'react';
import { useWordStudyOpener } from '@/shared/words/openWordStudy';
import { usePaneStackApi } from '../panes/paneContext';
import type { WordTables } from '../picker/wordTables';
import type { SectionContext } from '../sections/registry';
import { countBasis } from './dataNames';
import { useStudyFile } from './useStudyFile';

/** What the sections need to know of a word; null without one. */
export function useStudiedWord(
  tables: WordTables | null,
  row: WordOption | null,
): SectionContext | null {
  const panes = usePaneStackApi();
  const studyWord = useWordStudyOpener();
  // Null without tables, and then no file is asked for.
  const path = tables && `/data/morph/${tables.table.corpus}-forms.json`;
  const forms = useStudyFile<MorphFormsTable>(path);
  // Kept apart from the context, so that the arrival of the forms does not count the uses again.
  const use = useMemo(() => tables && row && countUses(tables.table, row), [tables, row]);
  return useMemo(() => {
    if (!tables || !row || !use) return null;
    const { table, opts } = tables;
    const { hebrew, corpus: lang } = table;
    return {
      row,
      hebrew,
      lang,
      table,
      F: forms,
      use,
      options: opts,
      basis: countBasis(row, use.total),
      // A Greek word is passed on by its value, which is what a requested lemma is later compared
      // with.
      openWord: ({ num, lemma, value }) =>
        studyWord({
          strong: num,
          lemma: hebrew ? lemma : String(value || lemma),
          lang: hebrew ? 'hebrew' : 'greek',
        }),
      panes,
      writersKey: writersKeyOf(row, tables),
    };
  }, [tables, row, use, forms, panes, studyWord]);
}

/** The word's number, and its lemma's index where several lemmas have that number. */
function writersKeyOf({ kind, num, lemma }: WordOption, { table, opts }: WordTables): string {
  // If two options had G26, the lemma at index 40 would get "G26_40"; with one it stays "G26".
  // Rows of another kind keep the bare number.
  const isShared = kind === 'lemma' && opts.filter((option) => option.num === num).length > 1;
  return isShared ? `${num}_${indexOfName(table.lemmas, lemma)}` : num;
}
