import type { GreekChapter } from '@contract/interlinear';
import { books, greekCode } from '@core/bible/books';
import { Tally } from '../../originals/tally';
import type { Folder } from '../../step';
import { refText, type Use } from '../keyVerses';

/** A lemma of the Greek New Testament and its uses, in the order of the text. */
export interface GreekLemma {
  lemma: string;
  /** Without leading zeros, or empty. */
  strongs: string;
  count: number;
  chapters: Map<string, number>;
  uses: Use[];
  /** The words as printed, with their parsing codes. */
  printed: Tally;
  /** The same in the form in which a dictionary gives them. */
  forms: Tally;
  glosses: Tally;
}

/** The most frequent first. */
export function readGreekLemmas(originals: Folder): GreekLemma[] {
  const lemmas = new Map<string, GreekLemma>();
  for (const book of books.filter(({ testament }) => testament === 'NT')) {
    for (let chapter = 1; chapter <= book.chapters; chapter++) {
      const name = `${greekCode(book)}_${chapter}`;
      const verses: GreekChapter = JSON.parse(originals.text(`/data/greekNT/${name}.json`));
      for (const { v, words } of verses) {
        const ref = refText(book.abbrev, chapter, v);
        for (const { t, l, s, m, g } of words) {
          const found = lemmas.get(l) ?? createLemma(l);
          lemmas.set(l, found);
          found.strongs ||= s;
          found.count++;
          found.chapters.set(name, (found.chapters.get(name) ?? 0) + 1);
          found.printed.add(lettersOf(t), m);
          found.forms.add(dictionaryForm(t, l), m);
          if (g) found.glosses.add(l, g);
          const last = found.uses.at(-1);
          if (last?.ref === ref) last.count++;
          else found.uses.push({ ref, book: book.name, count: 1, words: words.length });
        }
      }
    }
  }
  return [...lemmas.values()].sort((a, b) => b.count - a.count);
}

function createLemma(lemma: string): GreekLemma {
  const [printed, forms, glosses] = [new Tally(), new Tally(), new Tally()];
  return { lemma, strongs: '', count: 0, chapters: new Map(), uses: [], printed, forms, glosses };
}

/** The word without punctuation; an elided one keeps its apostrophe. */
function lettersOf(text: string): string {
  return text.replace(/[^\p{L}\p{M}’]/gu, '');
}

/**
 * Without what the word owes to its place: a capital at the start of a speech, the grave accent,
 * and the second accent before an enclitic.
 */
export function dictionaryForm(text: string, lemma: string): string {
  const word = lettersOf(text);
  const isName = lemma !== lemma.toLowerCase();
  const marked = (isName ? word : word.toLowerCase())
    .normalize('NFD')
    .replaceAll('\u0300', '\u0301');
  const [first = '', ...rest] = marked.split(/(?<=[\u0301\u0342])/);
  return (first + rest.join('').replace(/[\u0301\u0342]/g, '')).normalize();
}

/** Of two parsings of one form the commoner comes last: a reader that keeps one keeps that. */
export function listForms(forms: Tally): { form: string; parse: string }[] {
  return forms
    .keys()
    .sort((a, b) => forms.total(b) - forms.total(a))
    .flatMap((form) =>
      forms
        .ranked(form)
        .reverse()
        .map(([parse]) => ({ form, parse })),
    );
}
