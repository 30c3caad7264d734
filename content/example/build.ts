/** Takes the example study's passage from its book, with the place that it has in the reader. */
import { createHash } from 'node:crypto';
import { EXAMPLE_PASSAGE_FILE, type ExamplePassage } from '@contract/exampleStudy';
import { CATALOG_FILE, type CatalogBook } from '@contract/libraryCatalog';
import { slugOfBookPath } from '@core/books/catalog';
import { plainParagraphText } from '@core/books/paragraphText';
import { parseSectionsSync } from '@core/books/parse/parseBook';
import { buildReaderSections } from '@core/books/readerSections';
import type { ReaderParagraph } from '@core/books/types';
import { writersOf } from '@core/citations/model';
import type { StepContext } from '../step';

const BOOK_ID = 59;
/** The paragraph is the one that cites all three: Alexander Campbell's, on baptism. */
const VERSES = ['Acts 2:38', 'Acts 22:16', 'Titus 3:5'];
/**
 * Counted from 0, so this is the fourth sentence.
 */
const SENTENCE_INDEX = 3;

/**
 * If the catalogue lacks the book, nothing is written and no error raised, whereas a book without
 * the passage stops the build in `passageOf`.
 */
export function build({ outputOf, output }: StepContext): void {
  const library = outputOf('library');
  const catalog: CatalogBook[] = JSON.parse(library.text(CATALOG_FILE));
  const book = catalog.find(({ id }) => id === BOOK_ID);
  if (book) output.json(EXAMPLE_PASSAGE_FILE, passageOf(book, library.bytes(book.xmlUrl)));
}

function passageOf(book: CatalogBook, file: Buffer): ExamplePassage {
  const sections = buildReaderSections({ ...book, sections: parseSectionsSync(file.toString()) });
  // This looks in the marked-up text, where the references must be written just as in `VERSES`; a
  // paragraph with two of the three does not count.
  const citesVerses = ({ text }: ReaderParagraph) =>
    VERSES.every((verse) => text.includes(`ref="${verse}"`));
  const section = sections.find(({ paragraphs }) => paragraphs.some(citesVerses));
  const paragraph = section?.paragraphs.find(citesVerses);
  // The lookbehind leaves each full stop with its sentence: "A. B. C. D." gives "D." at index 3.
  // The stop of an abbreviation cuts too, and fewer than four pieces lead to the error below.
  const sentence = plainParagraphText(paragraph).split(/(?<=\.) /)[SENTENCE_INDEX];
  if (!section || !paragraph || !sentence) throw new Error(`${book.title} lacks the passage`);

  // The indexes count from 0 in the sections that `buildReaderSections` gives, not in those
  // parsed. The hash covers the bytes of the whole file, so an edit outside the passage changes it
  // too.
  const place = {
    bookId: book.id,
    slug: slugOfBookPath(book.xmlUrl),
    bookTitle: book.title,
    author: writersOf({ book, section, paragraph }),
    bookHash: createHash('sha1').update(file).digest('hex').slice(0, 10),
    sectionIdx: sections.indexOf(section),
    paraIdx: section.paragraphs.indexOf(paragraph),
    sectionTitle: section.title,
    paragraph: { text: paragraph.text, pn: paragraph.pn },
  };
  return { place, sentence, year: book.year };
}
