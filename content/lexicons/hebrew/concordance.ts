/*
 * Collects from the chapters of the Hebrew text where each Strong's number is used, and turns the
 * uses of one number into the figures that its lexicon entry shows. A single pass fills the
 * occurrences, the counts by book and the uses by verse together, so all three rest on the same
 * words; the summary only reads them.
 */
import type { HebrewChapter } from '@contract/interlinear';
import type { HebrewLexiconDetail } from '@contract/lexicons';
import { type BookInfo, bookCode, books } from '@core/bible/books';
import { hebrewToEnglishRef } from '@core/bible/versification';
import { pointedHebrew } from '@core/text/pointedHebrew';
import type { Folder } from '../../step';
import { refText, type Use } from '../keyVerses';

/** The uses of one Strong's number, in the order of the text and with English verse numbers. */
export interface Concordance {
  occurrences: { ref: string; form: string }[];
  books: Map<BookInfo, number>;
  uses: Use[];
}

/** The last book of each part of the Old Testament. */
const PERIODS: [name: string, lastBook: number][] = [
  ['Torah', 5],
  ['History', 17],
  ['Wisdom', 22],
  ['Prophets', 39],
];

/** Written forms that are not read are left out. */
export function readConcordance(originals: Folder): Map<string, Concordance> {
  const concordance = new Map<string, Concordance>();
  const chapters = new Set(originals.list());
  for (const book of books.filter(({ testament }) => testament === 'OT')) {
    for (let chapter = 1; ; chapter++) {
      const path = `data/hebrewOT/${bookCode(book)}_${chapter}.json`;
      // Chapters are tried from 1 upwards, and the first one without a file ends the book.
      if (!chapters.has(path)) break;
      const { verses }: HebrewChapter = JSON.parse(originals.text(path));
      for (const { v, words } of verses) {
        const english = hebrewToEnglishRef(book.name, chapter, v);
        const ref = refText(book.name, english.chapter, english.verse ?? 1);
        for (const { t, s } of words.filter(({ k, nq }) => !k && !nq)) {
          const found = concordance.get(s) ?? createConcordance();
          concordance.set(s, found);
          found.occurrences.push({ ref, form: pointedHebrew(t) });
          found.books.set(book, (found.books.get(book) ?? 0) + 1);
          const last = found.uses.at(-1);
          // The verses come in order, so the last use is the one that may be of the same verse.
          // Two Hebrew verses that share an English number merge here too, if the word is in both.
          if (last?.ref === ref) last.count++;
          else found.uses.push({ ref, book: book.name, count: 1, words: words.length });
        }
      }
    }
  }
  return concordance;
}

function createConcordance(): Concordance {
  return { occurrences: [], books: new Map(), uses: [] };
}

export function concordanceDetail({
  occurrences,
  books,
}: Concordance): HebrewLexiconDetail['conc'] {
  // Beginning from zero keeps the periods without uses in the result.
  const periods = new Map(PERIODS.map(([name]) => [name, 0]));
  for (const [{ id }, count] of books) {
    // The first period that does not end before this book: id 19 is past 5 and 17, and 22 puts it
    // under Wisdom.
    const [name = ''] = PERIODS.find(([, last]) => id <= last) ?? [];
    periods.set(name, (periods.get(name) ?? 0) + count);
  }
  return {
    total: occurrences.length,
    unique_forms: new Set(occurrences.map(({ form }) => form)).size,
    by_book: Object.fromEntries([...books].map(([{ name }, count]) => [name, count])),
    by_period: Object.fromEntries(periods),
    occurrences,
  };
}
