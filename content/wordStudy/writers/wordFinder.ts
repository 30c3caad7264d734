import type { MorphFormsTable } from '@contract/morphology';
import { plainLemma } from '@core/books/lexiconText';
import { Tally } from '../../originals/tally';
import type { Corpus } from '../corpus';

/** A word that a text names, by its writers key, and where it stands. */
export interface NamedWord {
  key: string;
  start: number;
  end: number;
  /** How many words in its script stand together: a longer run is a quotation. */
  run: number;
}

const RUNS =
  /[\p{sc=Greek}\p{M}]{3,}(?:[ ,]+[\p{sc=Greek}\p{M}’]+)*|[\u0591-\u05ea]{2,}(?:[ ,־]+[\u0591-\u05ea]+)*/gu;
const WORDS = /[\p{sc=Greek}\p{M}]{3,}|[\u0591-\u05ea]{2,}/gu;

/**
 * Finds the words of both Testaments in a text, by their forms. Books often print them without
 * accents or vowels: a form that several words share then means the most frequent of them.
 */
export function createWordFinder(corpora: { corpus: Corpus; forms: MorphFormsTable }[]) {
  const [exact, plain] = [new Tally(), new Tally()];
  for (const { corpus, forms } of corpora) {
    const keyOf = createWritersKey(corpus);
    for (const [word, [lemma]] of corpus.table.words.entries()) {
      const key = corpus.isContent(word) && keyOf(word);
      if (!key) continue;
      for (const form of [forms.forms[forms.w[word] ?? -1], corpus.table.lemmas[lemma]]) {
        exact.add(exactForm(form), key);
        plain.add(plainForm(form), key);
      }
    }
  }
  const usual = (tally: Tally) => new Map(tally.keys().map((form) => [form, tally.usual(form)]));
  const [byForm, byLetters] = [usual(exact), usual(plain)];

  return (text: string): NamedWord[] =>
    [...text.matchAll(RUNS)].flatMap(({ 0: run, index }) => {
      const words = [...run.matchAll(WORDS)];
      return words.flatMap((word): NamedWord[] => {
        const key = byForm.get(exactForm(word[0])) ?? byLetters.get(plainForm(word[0]));
        const start = index + word.index;
        return key ? [{ key, start, end: start + word[0].length, run: words.length }] : [];
      });
    });
}

/** A Strong's number, with the lemma's index where several lemmas have that number. */
function createWritersKey({ table, numberOf }: Corpus): (word: number) => string {
  if (table.corpus === 'hebrew-ot') return numberOf;
  const numbers = new Tally();
  for (const [word, [lemma]] of table.words.entries()) numbers.add(`${lemma}`, numberOf(word));
  const main = new Map(numbers.keys().map((lemma) => [Number(lemma), numbers.usual(lemma) ?? '']));
  const shares = new Map<string, number>();
  for (const number of main.values()) shares.set(number, (shares.get(number) ?? 0) + 1);
  return (word) => {
    const lemma = table.words[word]?.[0] ?? -1;
    const number = main.get(lemma) ?? '';
    return number && (shares.get(number) ?? 0) > 1 ? `${number}_${lemma}` : number;
  };
}

/** A grave accent is an acute one at the end of a sentence. */
function exactForm(form = ''): string {
  return form
    .normalize('NFD')
    .replace(/\u0300/g, '\u0301')
    .toLowerCase()
    .normalize();
}

function plainForm(form = ''): string {
  return plainLemma(form)
    .replace(/[\u0591-\u05c7]/g, '')
    .replaceAll('ς', 'σ');
}
