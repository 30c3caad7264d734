/** Every book, section and paragraph of the library, as a citation names them. */
import { readFileSync } from 'node:fs';
import { CATALOG_FILE, type CatalogBook } from '@contract/libraryCatalog';
import { PEOPLE_INDEX_FILE, type PeopleIndexFile } from '@contract/people';
import { slugOfBookPath } from '@core/books/catalog';
import { lettersOnly } from '@core/books/paragraphText';
import { parseSectionsSync } from '@core/books/parse/parseBook';
import { bookCitation } from '@core/citations/model';
import { splitAuthors } from '@core/citations/names';
import { originalYear } from '@core/citations/pieces';
import { expect, test } from 'vitest';
import { FOLDER, readBuilt } from '../checks/built';
import { hasContent } from '../checks/hasContent';
import { MISPRINTED_NAMES } from './misprintedNames';

/**
 * Without a built catalogue the list is empty, and `test.each` then makes no tests instead of
 * failing.
 */
const catalog = hasContent(CATALOG_FILE) ? readBuilt<CatalogBook[]>(CATALOG_FILE) : [];

/** Of our own making: "Hymns 81 to 100", "Apology, from Chapter X", "Isaiah (article)" */
const MADE_UP = / \d+ to \d+$|, from Chapter |, continued$|\((?:article|\d+ of \d+)\)$/;
/** The texts lack the title pages that name them: those who finished Henry’s Exposition, and three others. */
const NAMED_ELSEWHERE = new Set([
  ...['Benjamin Andrews Atkinson', 'Jeremiah Smith', 'John Billingsley', 'John Evans'],
  ...['John Reynolds', 'Joshua Bayes', 'Samuel Rosewell', 'Simon Browne'],
  ...['William Harris', 'Zechariah Merrell'],
  ...['Henry Morley', 'P. T. Russell', 'S. L. Tyrrell'],
]);
/**
 * Any of these shows that a string is no person's name: a digit, an opening bracket, a curly
 * quotation mark, the word "editor", or a small first letter.
 */
const NO_NAME = /\d|[(“”]|\b[Ee]ditor|^\p{Ll}/u;

// Faults are gathered in a set and compared with an empty list at the end, so one run shows all
// that is wrong with a book, and each fault once.
test.each(catalog.map((book) => [slugOfBookPath(book.xmlUrl) ?? '', book] as const))(
  'what is cited of %s is by who wrote it, and called what the book calls it',
  (_, book) => {
    const xml = readFileSync(FOLDER + book.xmlUrl, 'utf8');
    // A name that occurs only before `<content>` or inside a tag does not count as printed.
    const printed = lettersOnly(xml.slice(xml.indexOf('<content>')).replace(/<[^>]*>/g, ''));
    const { authors: ofBook, editors } = splitAuthors(book);
    const faults = new Set<string>();
    for (const section of parseSectionsSync(xml, null, null, { windowed: true })) {
      // `undefined` cites the section as a whole. After it come the paragraphs with an author of
      // their own, and an empty author counts as one.
      for (const paragraph of [
        undefined,
        ...section.paragraphs.filter(({ author }) => author !== undefined),
      ]) {
        const cited = bookCitation({ book, section, paragraph });
        const signed = paragraph?.author ?? section.author;
        if (MADE_UP.test(cited.section ?? '')) faults.add(`${cited.section} is no piece`);
        for (const name of cited.authors) {
          // The book's own authors and the names listed above need no search. For others the
          // surname, as it should be or as misprinted, must occur in the text.
          const isKnown = ofBook.includes(name) || NAMED_ELSEWHERE.has(name);
          const forms = [name, ...(MISPRINTED_NAMES[name] ?? [])];
          const isNamed = isKnown || forms.some((form) => printed.includes(surnameOf(form)));
          if (NO_NAME.test(name) || !isNamed) faults.add(`${name} wrote nothing in it`);
          // An editor may be cited only for what is signed; editing the book does not make him the
          // author of its pieces.
          if (editors.includes(name) && !signed) faults.add(`${name} is its editor`);
        }
      }
    }
    expect([...faults]).toEqual([]);
  },
);

test.runIf(hasContent(CATALOG_FILE, PEOPLE_INDEX_FILE))(
  'a book has the year of its work, and neither that of a translation nor one after its author’s death',
  () => {
    const { people } = readBuilt<PeopleIndexFile>(PEOPLE_INDEX_FILE);
    // A missing or unreadable year of death becomes NaN, then Infinity, so that it never makes a
    // book too late.
    const diedIn = new Map(
      people.map(({ name, dates }) => [name, Number(dates?.died) || Infinity]),
    );
    const misdated = catalog.filter((book) => {
      const cited = bookCitation({ book });
      // A book with translators must also have the year of the original work.
      const isTranslations = cited.translators.length > 0 && !originalYear(cited);
      // A book of the very year of the death passes, and one without a year counts as 0.
      const isTooLate = cited.authors.some(
        (name) => (book.year ?? 0) > (diedIn.get(name) ?? Infinity),
      );
      return isTranslations || isTooLate;
    });
    expect(misdated.map(({ title, year }) => `${title} (${year})`)).toEqual([]);
  },
);

/**
 * The last piece after a blank or a full stop: "P. T. Russell" gives "Russell". It goes through
 * `lettersOnly` as the printed text does, or the two could not be compared.
 */
const surnameOf = (name: string) => lettersOnly(name.split(/[ .]/).at(-1));
