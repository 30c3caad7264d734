import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { listAt } from '@core/morphology/corpus/numberLists';
import { scopeBooks } from '@core/morphology/corpus/scopes';
import { featuresByParsing } from '@core/morphology/statistics/occurrences';
import { type WordOption, wordKeys } from '@core/morphology/words/wordOptions';
import type { Steps } from '@core/steps';
import { foldForSearch } from '@core/text/foldForSearch';
import { FREQUENCY_BANDS } from './frequencyBands';

export interface WordListRow {
  option: WordOption;
  /** The letter under which it stands; empty without one. */
  letter: string;
  /** Its usual part of speech. */
  pos: string;
  books: ReadonlySet<number>;
  /** The word index of its first use. */
  first: number;
}

export interface WordListFilter {
  letter: string;
  pos: string;
  /** The id of a frequency band. */
  band: string;
  /** The id of a scope, "book:" and its index, or "writer:" and a name. */
  where: string;
  sort: 'alpha' | 'frequency' | 'first';
}

export const NO_FILTER: WordListFilter = {
  letter: '',
  pos: '',
  band: '',
  where: '',
  sort: 'alpha',
};

/** By whom the books of the New Testament were written; indexes of the corpus. */
export const WRITER_GROUPS: Readonly<Record<string, readonly number[]>> = {
  Matthew: [0],
  Mark: [1],
  'Luke-Acts': [2, 4],
  John: [3, 22, 23, 24, 26],
  Paul: [5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17],
  Hebrews: [18],
  James: [19],
  Peter: [20, 21],
  Jude: [25],
};

export const GREEK_LETTERS = [...'αβγδεζηθικλμνξοπρστυφχψω'];
export const HEBREW_LETTERS = [...'אבגדהוזחטיכלמנסעפצקרשת'];

const OPTIONS_IN_A_STEP = 100;

const FINAL_FORMS: Record<string, string> = { ך: 'כ', ם: 'מ', ן: 'נ', ף: 'פ', ץ: 'צ' };

/** Every word with what the list filters by, in the order of the alphabet. */
export function* listWords(
  table: MorphCorpus,
  options: readonly WordOption[],
): Steps<WordListRow[]> {
  const { hebrew, parsingOf, verseOf, verses, isKetiv } = table;
  const places = hebrew ? table.byStrong : table.byLemma;
  const indexes = new Map((hebrew ? table.strongs : table.lemmas).map((key, at) => [key, at]));
  const features = featuresByParsing(table);

  const rows: { row: WordListRow; letters: string }[] = [];
  for (const option of options) {
    if (rows.length % OPTIONS_IN_A_STEP === 0) yield;
    const parts = new Map<string, number>();
    const books = new Set<number>();
    let first = Infinity;
    for (const key of [option.value].flat())
      for (const word of listAt(places, indexes.get(key) ?? -1)) {
        if (isKetiv[word]) continue;
        const { pos = '' } = features[parsingOf[word] ?? -1] ?? {};
        parts.set(pos, (parts.get(pos) ?? 0) + 1);
        books.add(verses[verseOf[word] ?? -1]?.[0] ?? -1);
        first = Math.min(first, word);
      }
    const [[pos] = ['']] = [...parts].sort(([, a], [, b]) => b - a);
    const letters = lettersOf(option);
    const [letter = ''] = letters.match(hebrew ? /[א-ת]/ : /[α-ω]/) ?? [];
    rows.push({ row: { option, letter, pos, books, first }, letters });
  }
  yield;

  // Bare letters stand in the order of their codes. A collator, which is slow, only has to decide
  // between words that differ in their vowels or accents.
  const { compare } = new Intl.Collator(hebrew ? 'he' : 'el');
  return rows
    .sort((a, b) => {
      if (a.letters !== b.letters) return a.letters < b.letters ? -1 : 1;
      return compare(a.row.option.lemma, b.row.option.lemma);
    })
    .map(({ row }) => row);
}

const lettersOf = (option: WordOption) =>
  (wordKeys(option)?.word ?? foldForSearch(option.lemma)).replace(
    /[ךםןףץς]/g,
    (letter) => FINAL_FORMS[letter] ?? letter,
  );

/** All but the letter, which the list counts first. */
export function filterWords(
  rows: readonly WordListRow[],
  { pos, band, where, sort }: WordListFilter,
  { corpus }: MorphCorpus,
): WordListRow[] {
  const frequency = FREQUENCY_BANDS.find(({ id }) => id === band);
  const writer = where.startsWith('writer:') && WRITER_GROUPS[where.slice('writer:'.length)];
  const books = where ? writer || scopeBooks(corpus, where) : null;
  const found = rows.filter(
    (row) =>
      (!pos || row.pos === pos) &&
      (!frequency || frequency.has(row.option.count)) &&
      (!books || books.some((book) => row.books.has(book))),
  );
  if (sort === 'frequency') return found.sort((a, b) => b.option.count - a.option.count);
  return sort === 'first' ? found.sort((a, b) => a.first - b.first) : found;
}
