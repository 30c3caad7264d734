import type { GreekChapter } from '@contract/interlinear';
import { books, greekCode } from '@core/bible/books';
import { dictionaryForm, withoutPunctuation } from '@core/morphology/greekForms';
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
        const ref = refText(book.name, chapter, v);
        for (const { t, l, s, m, g } of words) {
          const found = lemmas.get(l) ?? createLemma(l);
          lemmas.set(l, found);
          found.strongs ||= s;
          found.count++;
          found.chapters.set(name, (found.chapters.get(name) ?? 0) + 1);
          found.printed.add(withoutPunctuation(t), m);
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
