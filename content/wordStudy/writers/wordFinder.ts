import type { MorphFormsTable } from '@contract/morphology';
import { plainLemma } from '@core/books/lexiconText';
import { translitKey } from '@core/morphology/words/transliterations';
import { Tally } from '../../originals/tally';
import type { Corpus } from '../corpus';
import { stemsIn } from './meanings';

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
/** Hebrew ones have a sign for each aleph (’, or a few times ‘ as the first letter) and ayin (`): "re’shith". A tet is a capital: "mishpaT". */
const LATIN_WORDS = /(?<![\p{L}’‘`'-])[’‘`]?[a-z][a-zT]*(?:[’`][a-zT]+)*[’`]?(?![\p{L}’`'-])/gu;
/** Words that only look like another, or are misprinted so: "argos" is "idle", and here "white". */
const LOOKS_LIKE =
  /^(?:abba, “old|antithesis with|argos, “white|autou, “a ransom|batos, “bath|chothen prob|eiko, eoika|entrepho means|kore, “young|pares among|puge, “rump|salmon, “invest|trophos|Γαζα, Gaza|γαζης αυτης|אבר abar|עגּה tsinnah)/;
const looksLike = (text: string, at: number) => LOOKS_LIKE.test(text.slice(at, at + 20));
/** How far from a word its meaning is looked for */
const BESIDE = 80;
/** Shorter ones are too often words of another language. */
const LEAST_LETTERS = 4;
/** Of the uses of some letters: a word that has fewer is not what a book means by them. */
const LEAST_SHARE = 1 / 20;
/** One that has more is meant even if nothing beside it says so. */
const SURE_SHARE = 2 / 3;
const WORDS = /[\p{sc=Greek}\p{M}]{3,}|[\u0591-\u05ea]{2,}/gu;

interface NamedCorpus {
  corpus: Corpus;
  forms: MorphFormsTable;
  /** How its words are written in Latin letters, by Strong's number. */
  inLatin: Map<string, string>;
}

/** Finds the words of both Testaments in a text, by their forms. */
export function createWordFinder(
  corpora: NamedCorpus[],
  meanings: ReadonlyMap<string, ReadonlySet<string>>,
  englishWords: ReadonlySet<string>,
) {
  const [exact, plain, latin] = [new Tally(), new Tally(), new Tally()];
  const content = new Set<string>();
  const transliterationOf = (key: string) =>
    corpora.map(({ inLatin }) => inLatin.get(key.replace(/_.*/, ''))).find(Boolean) ?? '';
  for (const { corpus, forms, inLatin } of corpora) {
    const keyOf = createWritersKey(corpus);
    for (const [word, [lemma]] of corpus.table.words.entries()) {
      const key = keyOf(word);
      if (!key) continue;
      for (const form of [forms.forms[forms.w[word] ?? -1], corpus.table.lemmas[lemma]]) {
        exact.add(exactForm(form), key);
        plain.add(plainForm(form), key);
      }
      if (!corpus.isContent(word)) continue;
      content.add(key);
      const form = latinForm(inLatin.get(corpus.numberOf(word)));
      latin.add(form, key);
      const signs = signsOf(corpus.table.lemmas[lemma]);
      if (signs) for (const known of [signs, unsure(signs)]) latin.add(form + known, key);
    }
  }

  /**
   * Accents and vowels tell words of the same letters apart. Where a book has none, it means the word
   * that it also gives in Latin letters, then the one that fits what is said beside it, and else the
   * usual one.
   */
  function keyOfWritten(word: string, before: string, after: string): string | undefined {
    const [form, letters] = [exactForm(word), plainForm(word)];
    if (form !== letters && exact.total(form) > 0) return exact.usual(form);
    const total = plain.total(letters);
    const found = plain.ranked(letters).filter(([, count]) => count >= total * LEAST_SHARE);
    const keys = found.map(([key]) => key);
    if (keys.length < 2) return keys[0];
    const spelt = [/(\p{L}+)[ ,(]*$/u.exec(before), /^[ ,(]*(\p{L}+)/u.exec(after)]
      .map((found) => translitKey(found?.[1] ?? ''))
      .filter(Boolean);
    const named = keys.find((key) => spelt.includes(translitKey(transliterationOf(key))));
    const isUsual = (found[0]?.[1] ?? 0) >= total * SURE_SHARE;
    return named ?? chooseMeant(keys, `${before} ${after}`) ?? (isUsual ? keys[0] : undefined);
  }

  function inItsLetters(text: string): NamedWord[] {
    return [...text.matchAll(RUNS)].flatMap(({ 0: run, index }) => {
      const words = [...run.matchAll(WORDS)];
      return words.flatMap((word): NamedWord[] => {
        const start = index + word.index;
        const end = start + word[0].length;
        if (looksLike(text, start)) return [];
        const key = keyOfWritten(word[0], ...besideOf(text, start, end));
        return key && content.has(key) ? [{ key, start, end, run: words.length }] : [];
      });
    });
  }

  /**
   * The word that means what is said beside it: "baqar" is "cattle" and "to inquire". Greek words
   * seldom come out alike, so that one which stands alone needs no such proof.
   */
  function chooseMeant(keys: string[], beside: string): string | undefined {
    const [usual = '', ...others] = keys;
    if (!usual) return undefined;
    const stems = [...new Set(stemsIn(beside))];
    const agreement = (key: string) => {
      const meaning = meanings.get(key.replace(/_.*/, ''));
      return stems.filter((stem) => meaning?.has(stem)).length;
    };
    const best = others.reduce((a, b) => (agreement(b) > agreement(a) ? b : a), usual);
    const isSure = agreement(best) > 0 || (others.length === 0 && best.startsWith('G'));
    return isSure ? best : undefined;
  }

  /** The heading says what the text is about. */
  function inLatinLetters(text: string, heading: string): NamedWord[] {
    return [...text.matchAll(LATIN_WORDS)].flatMap(({ 0: word, index }): NamedWord[] => {
      const letters = word.replace(/^[’‘`]|[’`]$/g, '');
      if (letters.length < LEAST_LETTERS || englishWords.has(letters)) return [];
      if (looksLike(text, index)) return [];
      const [form, signs] = [latinForm(word), signsOf(word)];
      // Now and then a book has the one sign for the other.
      const alike = latin.total(form + signs) > 0 ? signs : unsure(signs);
      const keys = latin.ranked(form + alike).map(([key]) => key);
      const end = index + word.length;
      const beside = [heading, ...besideOf(text, index, end)].join(' ');
      const key = chooseMeant(keys, beside);
      return key ? [{ key, start: index, end, run: 1 }] : [];
    });
  }

  return { inItsLetters, inLatinLetters };
}

function besideOf(text: string, start: number, end: number): [before: string, after: string] {
  const before = text.slice(Math.max(0, start - BESIDE), start).replace(/^.*;/s, '');
  const after = text.slice(end, end + BESIDE).replace(/;.*/s, '');
  return [before, after];
}

/** "chesedh" and "hesed", "dikaiosune" and "dikaiosyne": schemes differ in few letters. */
function latinForm(word = ''): string {
  return plainLemma(word)
    .replace(/[^a-z]/g, '')
    .replace(/([bdgkpt])h/g, '$1')
    .replaceAll('ch', 'h')
    .replaceAll('y', 'u');
}

/** The alephs and ayins before the last letter, which tell "‘alah", an oath, from "`alah", to go up. */
function signsOf(word = ''): string {
  return plainForm(word)
    .replace(/[‘’]/g, 'א')
    .replaceAll('`', 'ע')
    .replace(/[אע]$/, '')
    .replace(/[^אע]/g, '');
}

const unsure = (signs: string) => '?'.repeat(signs.length);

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
