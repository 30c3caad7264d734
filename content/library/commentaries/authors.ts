/** Who wrote on which books, in commentaries that several finished. */
import { findBook } from '@core/bible/books';
import type { Section } from '../book';

/** For each commentary, by its slug, the last Bible book that a writer treats, in order. */
const SHARES: Record<string, [last: string, author: string][]> = {
  'jamieson-fausset-brown': [
    ['Esther', 'Robert Jamieson'],
    ['Malachi', 'A. R. Fausset'],
    ['Romans', 'David Brown'],
    ['Revelation', 'A. R. Fausset'],
  ],
  'henry-new-testament': [
    ['Acts', 'Matthew Henry'],
    ['Romans', 'John Evans'],
    ['1 Corinthians', 'Simon Browne'],
    ['2 Corinthians', 'Daniel Mayo'],
    ['Galatians', 'Joshua Bayes'],
    ['Ephesians', 'Samuel Rosewell'],
    ['Colossians', 'William Harris'],
    ['2 Thessalonians', 'Daniel Mayo'],
    ['2 Timothy', 'Benjamin Andrews Atkinson'],
    ['Philemon', 'Jeremiah Smith'],
    ['Hebrews', 'William Tong'],
    ['James', 'Samuel Wright'],
    ['1 Peter', 'Zechariah Merrell'],
    ['2 Peter', 'Joseph Hill'],
    ['3 John', 'John Reynolds'],
    ['Jude', 'John Billingsley'],
    ['Revelation', 'William Tong'],
  ],
};

/** Undefined where one man wrote it all. */
export function writerOn(book: string, commentary: string): string | undefined {
  const numberOf = (name: string) => findBook(name)?.id ?? 0;
  return SHARES[commentary]?.find(([last]) => numberOf(book) <= numberOf(last))?.[1];
}

export function withAuthors(commentary: string, sections: Section[]): Section[] {
  if (!SHARES[commentary]) return sections;
  return sections.map((section) => {
    const book = section.title.replace(/ \d+$/, '').replace('Psalm', 'Psalms');
    return { ...section, author: writerOn(book, commentary) };
  });
}
