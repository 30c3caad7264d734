/*
 * Checks the built books against their catalog and against the sources they were made from. The
 * catalog is read while the tests are being collected, because it decides which tests there are:
 * one for each book, and two more that run only if their book is in it. Books go through the
 * loader's own parser, and the result is compared with the source text, with the raw file and with
 * the page maps and advertisement lists built beside it. The source reader is shared by the tests
 * and closed after the last.
 */
import { existsSync, readFileSync } from 'node:fs';
import { CATALOG_FILE, type CatalogBook } from '@contract/libraryCatalog';
import { bookParagraphs } from '@core/books/bookParagraphs';
import { plainParagraphText } from '@core/books/paragraphText';
import { parseBook } from '@core/books/parse/parseBook';
import { elementText } from '@core/books/parse/xmlText';
import { searchTextOf } from '@core/books/searchText';
import { replaceFootnoteNumbers } from '@core/books/text/footnoteNumbers';
import type { BookSection } from '@core/books/types';
import { runGeneratorSync } from '@core/steps';
import { afterAll, expect, test } from 'vitest';
import { FOLDER, readBuilt } from '../checks/built';
import { hasContent, isAllContentRequired } from '../checks/hasContent';
import { createSourceReader } from '../checks/sourceTexts';
import { leftoversIn } from './leftovers';

const catalog = hasContent(CATALOG_FILE) ? readBuilt<CatalogBook[]>(CATALOG_FILE) : [];
/**
 * "/xml-v3/some-book.xml" becomes "some-book", the name under which the other built files of the
 * book are found.
 */
const slugOf = ({ xmlUrl }: CatalogBook) => xmlUrl.replace(/.*\/|\.xml$/g, '');
const sources = createSourceReader();
afterAll(sources.close);

const LABELS = new Set(['verse', 'verses', 'chapter', 'scofield']);
/**
 * These can stand inside a word and are removed without a space, so that a word with an emphasised
 * first letter stays whole.
 */
const INLINE_TAG = /<\/?(?:em|greek|scripture)\b[^>]*>/g;
/**
 * These separate words and become a space, or the texts of neighbouring cells would run together.
 */
const TABLE_TAG = /<\/?(?:table|t[rdh]|br|strong)\b[^>]*>/g;
function textOf(sections: BookSection[]): string {
  return sections
    .flatMap(({ title, paragraphs }) => [
      title,
      ...paragraphs.flatMap((p) => [p.text, ...(p.notes ?? [])]),
    ])
    .join('\n')
    .replace(INLINE_TAG, '')
    .replace(TABLE_TAG, ' ');
}

/** Shorter words are too often labels of notes, or short names of books. "Verse 3" and "See Scofield" become references. */
function wordsOf(text: string): string[] {
  // Runs of four or more Latin or Greek letters. An accented Latin letter ends a run, but source
  // and book are split by the same rule.
  const words = text.toLowerCase().match(/[a-z\u0370-\u03ff\u1f00-\u1fff]{4,}/g) ?? [];
  return words.filter((word) => !LABELS.has(word));
}

/**
 * Compares how often a word occurs, not just whether it does. A source with "faith" twice and
 * "hope" once, against a book with "faith" once and "love" once, has lost two. Added words count
 * below zero and are cut to 0, so they cannot make up for lost ones.
 */
function countLost(source: string[], kept: string[]): number {
  const counts = new Map<string, number>();
  for (const word of source) counts.set(word, (counts.get(word) ?? 0) + 1);
  for (const word of kept) counts.set(word, (counts.get(word) ?? 0) - 1);
  return [...counts.values()].reduce((sum, count) => sum + Math.max(count, 0), 0);
}

test.each(catalog.map((book) => [slugOf(book), book] as const))(
  '%s loads with its sections, its words and its notes, and nothing is left over from its source',
  async (_, { xmlUrl, title }) => {
    // A wrong title or number of sections ends the test at once. The soft checks let it go on, so
    // that one run reports leftovers and lost words together.
    const xml = readFileSync(FOLDER + xmlUrl, 'utf8');
    const { meta, sections } = runGeneratorSync(parseBook(xml));
    expect(meta.title).toBe(title);
    // The loader collapses a list of sections that it does not believe.
    expect(sections).toHaveLength(meta.sectionCount);

    const text = textOf(sections);
    expect.soft(leftoversIn(xml)).toEqual([]);

    const [type = '', id = ''] = ['sourceType', 'sourceId'].map((name) => elementText(xml, name));
    const source = wordsOf(await sources.sourceText(type, id));
    const lost = countLost(source, wordsOf(text));
    // Guards the share below: with an empty source there would be nothing to lose and a division
    // by zero.
    expect(source.length).toBeGreaterThan(1000);
    // One word in a hundred may go: 500 of a source of 50,000.
    expect.soft(lost / source.length, `${lost} words`).toBeLessThanOrEqual(0.01);

    const unplaced = sections
      .flatMap(({ paragraphs }) => paragraphs)
      .filter(({ text: words, noteNums }) => {
        // The replacement is used just to count: the callback notes each number found in the text,
        // and the new text is thrown away. A paragraph fails if fewer numbers are found than it
        // has notes with a number.
        const placed: string[] = [];
        replaceFootnoteNumbers(words, noteNums, (number) => `${placed.push(number)}`);
        return placed.length < (noteNums ?? []).filter(Boolean).length;
      });
    expect(unplaced).toEqual([]);

    // Indexed by paragraph number over the whole file. Paragraphs with note numbers must read the
    // same on the page as in the text made for searching, or a hit would not match what is
    // displayed.
    const inFile = bookParagraphs(xml);
    const misread = sections
      .flatMap(({ paragraphs }) => paragraphs)
      .filter(({ noteNums, pn }) => noteNums && pn !== undefined)
      .map((it) => [plainParagraphText(it), searchTextOf(inFile[it.pn ?? -1] ?? '')])
      .filter(([shown, printed]) => shown !== printed);
    // In two books a text has the same number twice, of which one calls for no note.
    expect(misread.length, String(misread[0])).toBeLessThanOrEqual(1);
  },
);

test('ids and slugs are unique, and every book has a description and a title page', () => {
  expect(new Set(catalog.map(({ id }) => id)).size).toBe(catalog.length);
  expect(new Set(catalog.map(slugOf)).size).toBe(catalog.length);
  for (const book of catalog) {
    expect(book.xmlUrl).toMatch(/^\/xml-v3\/[a-z\d-]+\.xml$/);
    expect(book.description.length).toBeGreaterThan(20);
    expect(existsSync(`${FOLDER}/data/titlepages/${slugOf(book)}.json`)).toBe(true);
  }
  // A partial build may have fewer books, so the full number is asked for only where all content
  // is required.
  if (isAllContentRequired) expect(catalog).toHaveLength(163);
});

/**
 * Without a list of hidden paragraphs the whole book is loaded.
 */
function paragraphsOf(slug: string, hidden?: number[]) {
  const xml = readFileSync(`${FOLDER}/xml-v3/${slug}.xml`, 'utf8');
  const { sections } = runGeneratorSync(parseBook(xml, null, hidden && new Set(hidden)));
  return { sections, paragraphs: sections.flatMap(({ paragraphs }) => paragraphs) };
}

const history = catalog.find(({ id }) => id === 59);

test.runIf(history)('book 59 treats baptism, and its page map counts as the loader does', () => {
  const slug = slugOf(history as CatalogBook);
  const { sections, paragraphs } = paragraphsOf(slug);
  expect(sections.map(({ title }) => title)).toContain('Chapter III. Infant Baptism');
  const { byParagraph } = readBuilt<{ byParagraph: object }>(`/data/pageMaps/${slug}.json`);
  const pages = Object.entries(byParagraph).filter(([, page]) => typeof page === 'number');
  // Keeps the comparison below from passing on an empty or nearly empty map.
  expect(pages.length).toBeGreaterThan(200);
  const pageOf = (number: string) => paragraphs.find(({ pn }) => pn === Number(number))?.page;
  // The map's keys are paragraph numbers as strings. Looking up each one's page in the loaded book
  // must give back the same pairs.
  expect(pages.map(([number]) => [number, pageOf(number)])).toEqual(pages);
});

const FARMERS = 'spurgeon-talks-to-farmers';

test.runIf(catalog.map(slugOf).includes(FARMERS))('advertisements are hidden, and no more', () => {
  expect(readBuilt('/data/ads/index.json')).toMatchObject({ volumes: { [FARMERS]: true } });
  const { hide } = readBuilt<{ hide: number[] }>(`/data/ads/${FARMERS}.json`);
  const [all, shown] = [paragraphsOf(FARMERS), paragraphsOf(FARMERS, hide)];
  expect(textOf(all.sections)).toMatch(/12mo/);
  expect(textOf(shown.sections)).not.toMatch(/12mo/);
  // The last section left is the last but one of the whole book: the advertisements were the final
  // section, and the one before it is untouched.
  expect(shown.sections.at(-1)).toEqual(all.sections.at(-2));
});
