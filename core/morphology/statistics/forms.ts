/*
 * Groups the occurrences of one word by printed form and parsing, and counts them again in two-way
 * grids and one-way charts of grammatical fields. The occurrences are collected once and handed to
 * each of these steps, which read a word's features through the same lookup. Their commonest part
 * of speech, together with the language of the corpus, decides which grids and charts are made.
 * Rows, cells and chart values keep the word indexes behind their counts.
 */
import type { MorphFeats, MorphField, MorphFormsTable } from '../../../contract/morphology';
import { groupBy } from '../../groupBy';
import type { MorphCorpus } from '../corpus/indexCorpus';
import { parsingWords } from '../corpus/plainTerms';
import type { WordOption } from '../words/wordOptions';
import { sampleVerses, type VerseSample, wordFeatures, wordOccurrences } from './occurrences';

export interface WordForms {
  /** The most used first. */
  rows: FormRow[];
  grids: FormGrid[];
  charts: FormChart[];
  /** What the word mostly is. */
  pos: string;
  /**
   * All occurrences, also those that a grid or chart leaves out because they lack a field.
   */
  total: number;
  /** False without the table of printed forms: rows then go by their parsing alone. */
  printed: boolean;
}

export interface FormRow extends VerseSample {
  form: string;
  parsing: string;
  /**
   * Taken from the first word of the row; the others share its parsing text.
   */
  feats: MorphFeats;
  count: number;
  occ: number[];
}

export interface FormGrid {
  title: string;
  /** The fields of its rows and of its columns. */
  kr: MorphField;
  kc: MorphField;
  rows: string[];
  cols: string[];
  /** By "<row>|<column>". */
  cells: Record<string, number>;
  /**
   * Has the same keys as the counts. A pair that does not occur has no key at all, and not a zero.
   */
  occ: Record<string, number[]>;
}

export interface FormChart {
  field: MorphField;
  values: { value: string; count: number; occ: number[] }[];
}

/**
 * Sorts the values and, in Greek, also supplies the headings of the grids: a value added here
 * shows up as a row or column even where no word has it. The spelling has to match that of the
 * features, or the value met in the text is sorted behind the listed ones.
 */
const GRAMMAR_ORDER: Partial<Record<MorphField, string[]>> = {
  tense: ['present', 'imperfect', 'future', 'aorist', 'perfect', 'pluperfect'],
  mood: ['indicative', 'subjunctive', 'optative', 'imperative', 'infinitive', 'participle'],
  voice: ['active', 'middle', 'passive'],
  case: ['nominative', 'genitive', 'dative', 'accusative', 'vocative'],
  number: ['singular', 'plural', 'dual'],
  gender: ['masculine', 'feminine', 'neuter', 'common', 'both'],
  person: ['first', 'second', 'third'],
};

type GridSpec = [title: string, rows: MorphField, columns: MorphField];

const GRIDS: Record<'greek' | 'hebrew', Record<'verb' | 'other', GridSpec[]>> = {
  greek: {
    verb: [
      ['Tense and mood', 'tense', 'mood'],
      ['Voice and tense', 'voice', 'tense'],
    ],
    other: [['Case and number', 'case', 'number']],
  },
  hebrew: {
    verb: [['Stem and conjugation', 'stem', 'conjugation']],
    other: [['State and number', 'state', 'number']],
  },
};

const CHARTS: Record<'greek' | 'hebrew', Record<'verb' | 'other', MorphField[]>> = {
  greek: { verb: ['tense', 'mood', 'voice'], other: ['case', 'number', 'gender'] },
  hebrew: { verb: ['stem', 'conjugation'], other: ['state', 'number'] },
};

export function formsOf(
  corpus: MorphCorpus,
  option: WordOption,
  printedForms: MorphFormsTable | null,
): WordForms {
  const { hebrew } = corpus;
  const occ = wordOccurrences(corpus, option);
  // Kept by parsing and not by word, since a word's features depend on its parsing alone.
  const parsings = new Map<number, string>();
  const parsingOf = (word: number) => {
    const id = corpus.parsingOf[word] ?? -1;
    const text = parsings.get(id) ?? parsingWords(wordFeatures(corpus, word), hebrew);
    parsings.set(id, text);
    return text;
  };
  // A word that the table doesn't cover gets an empty form too, and still counts in a row.
  const formOf = (word: number) => printedForms?.forms[printedForms.w[word] ?? -1] ?? '';

  // Two parsings that read the same in words fall into one row if the printed form is also the
  // same.
  const rows = [...groupBy(occ, (word) => `${formOf(word)}|${parsingOf(word)}`).values()]
    .sort((a, b) => b.length - a.length)
    .map((words) => {
      const [first = -1] = words;
      return {
        form: formOf(first),
        parsing: parsingOf(first),
        feats: wordFeatures(corpus, first),
        count: words.length,
        occ: words,
        ...sampleVerses(corpus, words, 6),
      };
    });

  const pos = mainPos(corpus, occ);
  // An empty part of speech counts as "other" here: its charts are still tried, while the grids
  // are skipped below.
  const [language, kind] = [
    hebrew ? 'hebrew' : 'greek',
    pos === 'verb' ? 'verb' : 'other',
  ] as const;
  // A chart without values is dropped, but a grid stays even when it has no cells; in Greek it
  // then consists of headings alone.
  return {
    rows,
    grids: pos ? GRIDS[language][kind].map((spec) => makeGrid(corpus, occ, spec)) : [],
    charts: CHARTS[language][kind]
      .map((field) => makeChart(corpus, occ, field))
      .filter(({ values }) => values.length > 0),
    pos,
    total: occ.length,
    printed: !!printedForms,
  };
}

/** The part of speech of most of the words; empty without any. */
export function mainPos(corpus: MorphCorpus, words: readonly number[]): string {
  const counts = new Map<string, number>();
  for (const word of words) {
    const { pos } = wordFeatures(corpus, word);
    if (pos) counts.set(pos, (counts.get(pos) ?? 0) + 1);
  }
  // In a tie the part of speech met first wins, because the map keeps its order of insertion and
  // the sort is stable.
  return [...counts].sort(([, a], [, b]) => b - a)[0]?.[0] ?? '';
}

function makeGrid(corpus: MorphCorpus, words: number[], [title, kr, kc]: GridSpec): FormGrid {
  // A word with the tense "aorist" and the mood "indicative" goes under "aorist|indicative". One
  // that lacks either field goes under the empty key, which is deleted next, so the cells can add
  // up to less than the total.
  const cells = groupBy(words, (word) => {
    const feats = wordFeatures(corpus, word);
    return feats[kr] && feats[kc] ? `${feats[kr]}|${feats[kc]}` : '';
  });
  cells.delete('');
  const places = [...cells.keys()].map((key) => key.split('|'));
  /** Greek shows the whole paradigm, with its gaps. */
  const valuesOf = (field: MorphField, met: string[]) =>
    [...new Set([...(corpus.hebrew ? [] : (GRAMMAR_ORDER[field] ?? [])), ...met])].sort(
      (a, b) => rankOf(field, a) - rankOf(field, b) || a.localeCompare(b),
    );
  return {
    title,
    kr,
    kc,
    rows: valuesOf(
      kr,
      places.map(([row = '']) => row),
    ),
    cols: valuesOf(
      kc,
      places.map(([, column = '']) => column),
    ),
    cells: Object.fromEntries([...cells].map(([key, { length }]) => [key, length])),
    occ: Object.fromEntries(cells),
  };
}

function makeChart(corpus: MorphCorpus, words: number[], field: MorphField): FormChart {
  const groups = groupBy(words, (word) => wordFeatures(corpus, word)[field] ?? '');
  groups.delete('');
  // Where a field has no listed order, as with Hebrew stems, all values rank alike and the larger
  // count comes first.
  const values = [...groups].map(([value, occ]) => ({ value, count: occ.length, occ }));
  return {
    field,
    values: values.sort(
      (a, b) => rankOf(field, a.value) - rankOf(field, b.value) || b.count - a.count,
    ),
  };
}

function rankOf(field: MorphField, value: string): number {
  const rank = GRAMMAR_ORDER[field]?.indexOf(value) ?? -1;
  // Puts an unlisted value behind the listed ones, as long as no list reaches 99 values.
  return rank < 0 ? 99 : rank;
}
