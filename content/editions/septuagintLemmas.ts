import type { InterlinearWord } from '@contract/interlinear';
import { findBook } from '@core/bible/books';
import { dictionaryForm } from '@core/morphology/greekForms';
import { type Bible, mapVerses, putVerse, verseAt } from '../formats/bible';
import type { Folder } from '../step';
import { usualWords } from './analyzeWords';
import { isAkin } from './isAkin';
import { englishPlace } from './septuagintNumbers';

interface ListedWord {
  lemma: string;
  strong?: string;
  def?: string;
}

/** Of books with two texts, those that Brenton's edition does not follow. */
const OTHER_TEXTS = /\/(?:JoshA|JudgA|DanOG)\.js$/;
/** Of a frequent form so many verses tell enough. */
const MOST_VERSES = 60;
const COMMON = 3000;
/** With less in common it would be a guess among the words of the verse. */
const LEAST_LIKENESS = 0.25;

/**
 * Gives the words of the Septuagint their lemmas. A form that the New Testament has too is the same
 * word. For the others the source lists the lemmas of each verse, in another edition and without the
 * words: a form gets the one that looks like it and is seldom met outside its verses.
 */
export function addLemmas(
  text: Bible<string[]>,
  source: Folder,
  newTestament: InterlinearWord[],
): Bible<InterlinearWord[]> {
  const known = new Map<string, InterlinearWord>();
  // The first words of books are in capitals, without accents.
  for (const keyOfForm of [(t: string) => dictionaryForm(t, ''), keyOf]) {
    for (const word of usualWords(newTestament)) {
      if (!known.has(keyOfForm(word.t))) known.set(keyOfForm(word.t), word);
    }
  }
  // Brenton prints ἔτεκε where the New Testament has ἔτεκεν.
  const find = (form: string) =>
    known.get(form) ?? (/[ει]$/.test(form) ? known.get(`${form}ν`) : undefined);
  const guessed = guessLemmas(text, source, known);
  return mapVerses(text, (forms) =>
    forms.map((t) => {
      const form = dictionaryForm(t, '');
      const { l = '', s = '', g = '' } = find(form) ?? guessed.get(form) ?? {};
      return { t, l, s, m: '', g };
    }),
  );
}

function guessLemmas(
  text: Bible<string[]>,
  source: Folder,
  known: Map<string, InterlinearWord>,
): Map<string, Omit<InterlinearWord, 't' | 'm'>> {
  const listed = readLemmas(source);
  const uses = new Map<string, number>();
  const versesOf = new Map<string, Set<string>[]>();
  mapVerses(text, (words, ref) => {
    const keys = verseAt(listed, ref) ?? new Set<string>();
    for (const key of keys) uses.set(key, (uses.get(key) ?? 0) + 1);
    for (const form of new Set(words.map((word) => dictionaryForm(word, '')))) {
      if (known.has(form)) continue;
      const verses = versesOf.get(form) ?? [];
      versesOf.set(form, verses);
      if (verses.length < MOST_VERSES) verses.push(keys);
    }
  });

  const lemmas = readWordList(source);
  const numbered = new Map([...known.values()].map(({ s, l }) => [s, l]));
  const guessed = new Map<string, Omit<InterlinearWord, 't' | 'm'>>();
  for (const [form, verses] of versesOf) {
    const counts = new Map<string, number>();
    for (const keys of verses) for (const key of keys) counts.set(key, (counts.get(key) ?? 0) + 1);
    let best = { key: '', weight: LEAST_LIKENESS };
    for (const [key, count] of counts) {
      // The New Testament has all forms of the commonest words.
      if (count < verses.length / 2 || (uses.get(key) ?? 0) > COMMON) continue;
      if (!isAkin(keyOf(form), key)) continue;
      const rarity = 1 / (1 + Math.log(uses.get(key) ?? 1));
      const weight = (count / verses.length) * (likeness(keyOf(form), key) + rarity / 10);
      if (weight > best.weight) best = { key, weight };
    }
    const word = lemmas.get(best.key);
    if (!word) continue;
    const s = word.strong ? `G${word.strong}` : '';
    const [meaning = ''] = word.def?.split(/,| \(/) ?? [];
    const l = (s && numbered.get(s)) || word.lemma.normalize();
    guessed.set(form, { l, s, g: meaning });
  }
  return guessed;
}

/** The lemmas of each verse without accents, in English numbers. */
function readLemmas(source: Folder): Bible<Set<string>> {
  const bible: Bible<Set<string>> = new Map();
  for (const path of source.list()) {
    if (!path.startsWith('LxxLemmas/') || !path.endsWith('.js') || OTHER_TEXTS.test(path)) continue;
    const verses: Record<string, { key: string }[]> = JSON.parse(withoutMark(source.text(path)));
    for (const [ref, words] of Object.entries(verses)) {
      const [name = '', chapter, verse = ''] = ref.split('.');
      const book = findBook(name === '2Esdr' ? 'Ezra' : name.replace(/(?:Th|B)$/, ''));
      const place = book && englishPlace(book, Number(chapter), verse);
      if (!place) continue;
      const before = verseAt(bible, place) ?? [];
      putVerse(bible, place, new Set([...before, ...words.map(({ key }) => keyOf(key))]));
    }
  }
  return bible;
}

/** A line for each lemma: `"λεγω": {"lemma": "λέγω", "strong": "3004", …},`. */
function readWordList(source: Folder): Map<string, ListedWord> {
  const lines = source.text('GreekWordList.js').matchAll(/^\t"([^"]+)": (\{.*\}),?$/gm);
  const words = [...lines].map(
    ([, key = '', word = '']) => [keyOf(key), JSON.parse(word)] as const,
  );
  // The old signs for numbers have no letters.
  return new Map(words.filter(([key]) => key));
}

function withoutMark(text: string): string {
  return text.replace(/^\ufeff/, '');
}

/** Homonyms keep their number: "α.1". */
function keyOf(word: string): string {
  return word
    .normalize('NFD')
    .toLowerCase()
    .replace(/[^α-ω.\d]/g, '')
    .replaceAll('ς', 'σ');
}

/** The share of the pairs of letters that the form and the lemma have in common. */
function likeness(form: string, lemma: string): number {
  let shared = 0;
  for (let at = 0; at < lemma.length - 1; at++) {
    if (form.includes(lemma.slice(at, at + 2))) shared++;
  }
  return (2 * shared) / (form.length + lemma.length - 2);
}
