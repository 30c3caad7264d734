/** Who wrote on which books, in commentaries that several finished. */
import { findBook } from '@core/bible/books';
import type { Section } from '../book';

/** For each commentary, the last Bible book that a writer treats, in order. */
const SHARES: Record<string, [last: string, author: string][]> = {
  'jamieson-fausset-brown': [
    ['Esther', 'Robert Jamieson'],
    ['Malachi', 'A. R. Fausset'],
    ['Romans', 'David Brown'],
    ['Revelation', 'A. R. Fausset'],
  ],
  'matthew-henry': [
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

export function withAuthors(commentary: string, sections: Section[]): Section[] {
  const shares = SHARES[commentary];
  if (!shares) return sections;
  const numberOf = (name: string) => findBook(name)?.id ?? 0;
  return sections.map((section) => {
    const book = numberOf(section.title.replace(/ \d+$/, '').replace('Psalm', 'Psalms'));
    return { ...section, author: shares.find(([last]) => book <= numberOf(last))?.[1] };
  });
}
