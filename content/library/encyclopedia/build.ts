/*
 * Builds the encyclopedia as one book. Every file of the source is parsed as an article, and the
 * articles are sorted, made into sections, cleared of stray ends and given their authors before
 * the book writer gets them.
 */
import type { StepContext } from '../../step';
import type { CatalogRow } from '../book';
import { withOthersWordsApart } from '../othersWords';
import { createBookWriter } from '../writeBook';
import { type Article, articleSection } from './articles';
import { withAuthors } from './authors';
import type { encyclopedia } from './step';
import { withoutStrayEnds } from './strayEnds';

const row: CatalogRow = {
  id: 496,
  slug: 'international-standard-bible-encyclopaedia',
  title: 'The International Standard Bible Encyclopaedia',
  shortTitle: 'Bible Encyclopaedia (ISBE)',
  author: 'James Orr (editor)',
  year: 1915,
  place: 'Chicago',
  publisher: 'Howard-Severance',
  unsigned: 'Short articles, and those that only refer to another, bear no name.',
  categories: ['Language & Exegesis'],
  description: 'The persons, places, books, customs and doctrines of the Bible, from A to Z.',
  featured: true,
};

export function build(context: StepContext<typeof encyclopedia>): void {
  const { isbe } = context.sources;
  // The source is optional; without it no book is written and the step ends quietly.
  if (!isbe) return;
  // Sorted by term before titles are made, with numbers by value, so that 2 comes before 10.
  // Articles left without blocks are dropped.
  const articles = isbe
    .list()
    .map((path): Article => JSON.parse(isbe.text(path)))
    .sort((a, b) => a.term.localeCompare(b.term, 'en', { numeric: true }))
    .map(articleSection)
    .filter(({ blocks }) => blocks.length > 0);
  // What a writer quotes is not signed with his share.
  const sections = withAuthors(withoutStrayEnds(articles).map(withOthersWordsApart));
  const source = { type: 'json', id: 'isbe' };
  createBookWriter(context)({ row, sections, source, listsChapters: true });
}
